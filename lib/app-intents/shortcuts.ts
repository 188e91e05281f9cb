import { kv } from '@/lib/kv';
import { APP_EVENT_WATER_UNIT_CHANGED, emitAppEvent } from '@/lib/tab-events';

/**
 * The system's voice shortcuts. Their native module exists neither on Android nor in the browser, so these functions
 * only update the local keys.
 */
const KEY_ISSUED_FOR = 'siri_key_issued_for_v1';
const LOCALE = 'siri_locale_v1';

const nothing = () => {};

/** An intent may carry the local address of a picture to analyse. */
export const subscribeAppIntents = (_handler: (intent: { image?: string }) => void): (() => void) => nothing;
export const subscribeQuickLogs = (_handler: () => void): (() => void) => nothing;
export const flushPendingQuickLogs = nothing;
export const pendingQuickLogMl = (): number => 0;

export const ensureSiriDeviceKey = async (_userId: string): Promise<void> => {};
export const clearLocalSiriKey = (): void => void kv.remove(KEY_ISSUED_FOR);
export const revokeSiriDeviceKey = async (): Promise<void> => clearLocalSiriKey();

export const syncSiriEntities = (_entities: unknown): void => {};
export const resyncSiriEntities = nothing;

export function syncSiriLocale(locale: string): void {
  const before = kv.get(LOCALE);
  kv.set(LOCALE, locale);
  if (!before || before === locale) return;
  resyncSiriEntities();
  emitAppEvent(APP_EVENT_WATER_UNIT_CHANGED);
}
