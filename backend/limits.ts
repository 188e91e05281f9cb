import type { Backend } from './contract';

/**
 * Limits how often something happens within `seconds`. The returned function returns whether it may happen once more
 * for the key, and counts it if so. Each server keeps its own counts, in memory.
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
