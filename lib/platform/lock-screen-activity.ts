/**
 * Live activities on the lock screen. Neither Android nor a browser has them, so both calls do nothing and
 * `content` is never called.
 */
export const lockScreenActivity = {
  refresh(_name: string, _content: () => Promise<object | null>): void {},
  end(_name: string): void {},
};
