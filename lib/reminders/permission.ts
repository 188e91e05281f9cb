import { kv } from '@/lib/kv';
import { device } from '@/lib/platform/device';
import { sendIntent } from '@/lib/platform/intents';
import { notifications, type PermissionStatus } from '@/lib/platform/notifications';
import { supabase } from '@/lib/supabase';

/** Under which the server knows this phone, so that a sign-out can end that. */
const TOKEN_KEY = 'push_token_v1';

export const getNotificationPermissionStatus = (): Promise<PermissionStatus> => notifications.getPermission();

/** Asks the user, unless they have allowed it already. */
export async function requestNotificationPermission(): Promise<boolean> {
  if ((await notifications.getPermission()) === 'granted') return true;
  return (await notifications.requestPermission()) === 'granted';
}

/**
 * Since Android 14 only people can allow an app to set exact alarms. Without them the system delays reminders.
 * No installed package tells whether they are allowed.
 */
export const mayDelayReminders = (): boolean => (device.apiLevel ?? 0) >= 34;

/** The reminders are scheduled anew when the person returns, then as exact alarms. */
export const openAlarmSettings = (): Promise<boolean> =>
  sendIntent('android.settings.REQUEST_SCHEDULE_EXACT_ALARM', { aboutThisApp: true });

/** Lets the server send messages to this phone. Does nothing where notifications are not allowed. Never throws. */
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
    // No warning, which would lie over the page in development: an app without Firebase has no token.
    console.log('[reminders] registerPushToken error:', error);
  }
}

/** At the sign-out: the phone may be somebody else's next. */
export async function forgetPushToken(userId: string): Promise<void> {
  const token = kv.get(TOKEN_KEY);
  if (token) await supabase.from('device_push_tokens').delete().match({ user_id: userId, token });
}
