import type { HealthStoreStatus } from './health-store';
import { pageHooks } from './page-hooks.web';

export type { HealthStoreStatus };
export const HEALTH_STORE_PACKAGE = '';

/** A browser has no store of health data. A test can play one. */
export const healthStore = {
  status: async (): Promise<HealthStoreStatus> => pageHooks().healthStore?.status ?? 'absent',
  requestRead: async (): Promise<boolean> => pageHooks().healthStore?.grants ?? false,
  openSettings(): void {},
};
