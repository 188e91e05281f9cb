import { kv } from '@/lib/kv';
import { device } from '@/lib/platform/device';
import { sendIntent } from '@/lib/platform/intents';
import { notifications, type PermissionStatus } from '@/lib/platform/notifications';
import { supabase } from '@/lib/supabase';

/** The key for this phone's push token, which the sign-out deletes on the server. */
const TOKEN_KEY = 'push_token_v1';

export const getNotificationPermissionStatus = (): Promise<PermissionStatus> => notifications.getPermission();

/** Asks the user for the permission unless it is already granted. */
export async function requestNotificationPermission(): Promise<boolean> {
  if ((await notifications.getPermission()) === 'granted') return true;
  return (await notifications.requestPermission()) === 'granted';
}

/**
 * Whether the system may delay reminders. Since Android 14 only the user can allow an app to set exact alarms, and no
 * installed package can read whether they have.
 */
export const mayDelayReminders = (): boolean => (device.apiLevel ?? 0) >= 34;

/** Opens the system's setting for exact alarms. The reminders are scheduled again when the user returns. */
export const openAlarmSettings = (): Promise<boolean> =>
  sendIntent('android.settings.REQUEST_SCHEDULE_EXACT_ALARM', { aboutThisApp: true });

/**
 * Lets the server send messages to this phone. Does nothing without the permission to notify. Errors are only logged.
 */
export async function registerPushToken(userId: string): Promise<void> {
  try {
    if ((await notifications.getPermission()) !== 'granted') return;
    const token = await notifications.getPushToken();
    if (!token) return;
    kv.set(TOKEN_KEY, token);
    const row = {
      user_id: userId,
      token,
      platform: 'android',
      sandbox: false,
      updated_at: new Date().toISOString(),
    };
    await supabase.from('device_push_tokens').upsert(row, { onConflict: 'user_id,token' }).throwOnError();
  } catch (error) {
    // This is expected in an app without Firebase, which has no token. In development a warning would cover the page.
    console.log('[reminders] registerPushToken error:', error);
  }
}

/** Call this at sign-out, since the next user of the phone may be somebody else. */
export async function forgetPushToken(userId: string): Promise<void> {
  const token = kv.get(TOKEN_KEY);
  if (token) await supabase.from('device_push_tokens').delete().match({ user_id: userId, token });
}
