import { kv } from '@/lib/kv';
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
    console.warn('[reminders] registerPushToken error:', error);
  }
}

/** At the sign-out: the phone may be somebody else's next. */
export async function forgetPushToken(userId: string): Promise<void> {
  const token = kv.get(TOKEN_KEY);
  if (token) await supabase.from('device_push_tokens').delete().match({ user_id: userId, token });
}
