/**
 * Drops late answers. Each `begin()` starts a run and makes all older ones stale;
 * a run checks its own `isCurrent()` after every wait before it changes any state.
 *
 *   const run = latest.begin();
 *   const reply = await load(date);
 *   if (!run.isCurrent()) return;
 */
export function createLatest() {
  let generation = 0;
  return {
    begin() {
      const mine = ++generation;
      return { isCurrent: () => mine === generation };
    },
    /** Makes every running call stale without starting another (unmount, sign-out). */
    cancel() {
      generation++;
    },
  };
}
