/**
 * Acceleration in g: x towards the phone's right edge, y towards its top. While the phone is at rest, both show its
 * tilt.
 */
export interface Motion {
  x: number;
  y: number;
}

/** Calls the listener about every `everyMs` until the returned function is called. Does nothing without the sensor. */
export function onMotion(everyMs: number, listener: (motion: Motion) => void): () => void {
  let stopped = false;
  let subscription: { remove: () => void } | undefined;
  void import('expo-sensors')
    .then(({ Accelerometer }) => {
      if (stopped) return;
      Accelerometer.setUpdateInterval(everyMs);
      subscription = Accelerometer.addListener(listener);
    })
    .catch(() => {});
  return () => {
    stopped = true;
    subscription?.remove();
  };
}
