import type { Backend } from './contract';

/**
 * Limits how often something happens within `seconds`, for each key by itself. The returned function counts one more
 * and tells whether it may happen. Each server counts for itself, in memory.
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
