/**
 * Counts down to 0 in whole seconds. The time left is computed from a deadline, since timers pause while the phone
 * sleeps.
 */
export function createCountdown(onTick: (secondsLeft: number) => void) {
  let timer: ReturnType<typeof setInterval> | undefined;
  let deadline = 0;
  const left = () => Math.max(0, (deadline - Date.now()) / 1000);
  const stop = () => {
    clearInterval(timer);
    deadline = 0;
  };
  function tick() {
    const seconds = Math.round(left());
    if (seconds === 0) stop();
    onTick(seconds);
  }
  return {
    /** The seconds left, not rounded */
    left,
    /** Calls `onTick` at once, and then every second. */
    start(seconds: number) {
      stop();
      deadline = Date.now() + seconds * 1000;
      timer = setInterval(tick, 1000);
      onTick(Math.round(seconds));
    },
    /** Stops without another call of `onTick`. */
    stop,
  };
}
