import { device } from '@/lib/platform/device';
import type { AppConfig } from '@/lib/startup/app-config';

export interface UpdateRequirement {
  mode: 'remind' | 'force';
  /** The running version. */
  current: string;
  minVersion: string;
  /** Address of the update; empty if it is unknown or unsafe. */
  url: string;
}

export const currentAppVersion = (): string => device.appVersion || '0';

const partsOf = (version: string): number[] =>
  version.split('.').map((part) => Number.parseInt(part, 10) || 0);

/** Negative if `a` is the lower version. A missing part counts as 0, and text after a number is ignored. */
export function compareVersions(a: string, b: string): number {
  const [left, right] = [partsOf(a), partsOf(b)];
  for (let index = 0; index < Math.max(left.length, right.length); index++) {
    const difference = (left[index] ?? 0) - (right[index] ?? 0);
    if (difference !== 0) return difference;
  }
  return 0;
}

/** Addresses of secure pages and of the phone's store. Others could call somebody or start another app. */
const SAFE_ADDRESS = /^(https|market):\/\//i;

/** The update that this version needs, or null. A minimum that is not a plain version number is ignored. */
export function getUpdateRequirement(
  config: Pick<AppConfig, 'update_mode' | 'update_min_version_android' | 'update_android_url'>,
  current = currentAppVersion(),
): UpdateRequirement | null {
  const { update_mode: mode, update_min_version_android: minVersion, update_android_url: url } = config;
  if (mode !== 'remind' && mode !== 'force') return null;
  if (!minVersion || !/^\d+(\.\d+){0,3}$/.test(minVersion)) return null;
  if (compareVersions(current, minVersion) >= 0) return null;
  return { mode, current, minVersion, url: SAFE_ADDRESS.test(url) ? url : '' };
}
