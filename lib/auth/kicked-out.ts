import { SIGNED_IN_ELSEWHERE } from '@/lib/auth/errors';
import { keepReminders } from '@/lib/auth/reminder-owner';
import { patchAuth } from '@/lib/auth/state';
import { notifications } from '@/lib/platform/notifications';
import { getQuickLocale } from '@/lib/settings/locale';

const TITLE = { zh: '已在其他设备登录', en: 'Signed in on another device' };

/** Tells the user why this device is signed out now, also on the sign-in page: notifications may be off. */
export function tellKickedOut(): void {
  const locale = getQuickLocale();
  notifications.show({ title: TITLE[locale], body: SIGNED_IN_ELSEWHERE[locale] }).catch(() => null);
  patchAuth({ error: SIGNED_IN_ELSEWHERE.zh });
  // They are on the phone for a reason, whatever the user does at the computer.
  keepReminders();
}
