/**
 * Counts whole seconds down to 0. The time left comes from a deadline, since the ticks sleep with the phone.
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
    /** Seconds, not rounded */
    left,
    /** Also tells the new time at once. */
    start(seconds: number) {
      stop();
      deadline = Date.now() + seconds * 1000;
      timer = setInterval(tick, 1000);
      onTick(Math.round(seconds));
    },
    /** Without a last tick. */
    stop,
  };
}
