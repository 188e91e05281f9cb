import type { Backend } from './contract';

/**
 * Limits how often something may happen for a key within `seconds`. The returned function is called before each time:
 * it returns false when the limit is reached, and otherwise counts the call. Each server has its own counts, in memory.
 */
export const makeLimit = (seconds: number) => {
  const servers = new WeakMap<Backend, Map<string, number[]>>();
  return (backend: Backend, key: string, most: number): boolean => {
    const times = servers.get(backend) ?? new Map<string, number[]>();
    servers.set(backend, times);
    const now = Date.now();
    const recent = (times.get(key) ?? []).filter((at) => now - at < seconds * 1000);
    if (recent.length >= most) return false;
    times.set(key, [...recent, now]);
    return true;
  };
};
