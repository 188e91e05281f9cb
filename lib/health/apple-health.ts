import { kv } from '@/lib/kv';

/*
 * Apple's rules for health data, as far as texts and screens ask for them. This app runs on Android, where none of
 * them applies.
 */

/** The page of the iPhone's settings on which access to health data is given. */
export const iosPrivacySettingsName = (zh: boolean): string => (zh ? '隐私与安全性' : 'Privacy & Security');

/** Whether the system asks again now and then if the app may go on reading. */
export const isIOS27Plus = (): boolean => false;

/** Notes the day (in UTC) on which steps could be read. */
export const recordHealthStepsSeen = (): void =>
  void kv.set('hk_steps_last_seen_v1', new Date().toISOString().slice(0, 10));

/** Whether access was taken away again; null when that cannot be told. */
export const probeHealthAccessLost = async (): Promise<boolean | null> => null;

export const isBackgroundRefreshOff = async (): Promise<boolean | null> => null;

/** Calls `wake` when new data arrive in the background, until the returned function is called. */
export const setupHealthBackgroundDelivery =
  (_wake: () => void): (() => void) =>
  () => {};
