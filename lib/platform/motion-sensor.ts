/** How the phone is held and shaken, in g: x to its right edge, y to its top. At rest both tell the tilt. */
export interface Motion {
  x: number;
  y: number;
}

/** Calls the listener about every `everyMs` until the returned function is called; never on a phone without the sensor. */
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
