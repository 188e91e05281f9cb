import type { Motion } from './motion-sensor';

const METRES_PER_G = 9.80665;

/** The package reports angles in a browser, so this listens to the browser's own event. */
export function onMotion(everyMs: number, listener: (motion: Motion) => void): () => void {
  let last = -Infinity;
  const own = ({ accelerationIncludingGravity: force, timeStamp }: DeviceMotionEvent) => {
    // A computer without the sensor sends one empty event.
    if (typeof force?.x !== 'number' || typeof force.y !== 'number' || timeStamp - last < everyMs) return;
    last = timeStamp;
    listener({ x: force.x / METRES_PER_G, y: force.y / METRES_PER_G });
  };
  window.addEventListener('devicemotion', own);
  return () => window.removeEventListener('devicemotion', own);
}
