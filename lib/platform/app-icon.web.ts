/*
 * Gives the web null, so callers find no icon switch there.
 */
import type { AppIconSwitch } from './app-icon';

export const appIconSwitch: AppIconSwitch | null = null;
