import { kv } from '@/lib/kv';

/*
 * Apple's rules for health data, for the texts and screens that mention them. This app runs on Android, where none of
 * them applies.
 */

/** The name of the page in the iPhone's settings where access to health data is granted. */
export const iosPrivacySettingsName = (zh: boolean): string => (zh ? '隐私与安全性' : 'Privacy & Security');

/** Whether the system regularly asks the user if the app may keep reading health data. */
export const isIOS27Plus = (): boolean => false;

/** Stores the last day (in UTC) on which steps could be read. */
export const recordHealthStepsSeen = (): void =>
  void kv.set('hk_steps_last_seen_v1', new Date().toISOString().slice(0, 10));

/** Whether the user has revoked access to health data. Null when this is unknown. */
export const probeHealthAccessLost = async (): Promise<boolean | null> => null;

export const isBackgroundRefreshOff = async (): Promise<boolean | null> => null;

/** Calls `wake` when new data arrives in the background. Returns a function that stops this. */
export const setupHealthBackgroundDelivery =
  (_wake: () => void): (() => void) =>
  () => {};
