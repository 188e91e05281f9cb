/*
 * Polls a view on animation frames until both its place in the window and the frame rate hold
 * steady. `watch` counts smooth frames and requests one measurement at a time; `judge` receives
 * the result, counts equal places and decides whether to finish. They share the counters in the
 * closure, and `over` keeps `then` from running twice or after a cancel.
 */
import type { View } from 'react-native';

const SMOOTH_FRAME_MS = 40;
const SMOOTH_FRAMES = 8;
const SAME_PLACES = 3;
const LONGEST_MS = 3000;

/**
 * Calls `then` once the view has stopped moving and frames are smooth, or after 3 s. Returns a function that cancels
 * it.
 */
export function whenSettled(view: View, then: () => void): () => void {
  let frame = 0;
  let begun: number | undefined;
  let last = 0;
  let smooth = 0;
  let place = '';
  let same = 0;
  let measuring = false;
  let over = false;

  const stop = () => {
    over = true;
    cancelAnimationFrame(frame);
  };
  const judge = (...[x, y, width, height]: number[]) => {
    measuring = false;
    if (over) return;
    const next = [x, y, width, height].map(Math.round).join();
    // The first measurement has nothing to match, so three equal places take four measurements. A
    // view without a size starts the count again.
    same = width > 0 && height > 0 && next === place ? same + 1 : 0;
    place = next;
    const settled = same >= SAME_PLACES && smooth >= SMOOTH_FRAMES;
    if (!settled && last - (begun ?? last) <= LONGEST_MS) return;
    stop();
    then();
  };
  const watch = (now: number) => {
    begun ??= now;
    smooth = now - last < SMOOTH_FRAME_MS ? smooth + 1 : 0;
    last = now;
    if (!measuring) {
      measuring = true;
      view.measureInWindow(judge);
    }
    frame = requestAnimationFrame(watch);
  };
  frame = requestAnimationFrame(watch);
  return stop;
}
