import { SIGNED_IN_ELSEWHERE } from '@/lib/auth/errors';
import { areRemindersKept, keepReminders, releaseReminders } from '@/lib/auth/reminder-owner';
import { currentPeriod, type SignedInPeriod } from '@/lib/auth/signed-in-period';
import { patchAuth } from '@/lib/auth/state';
import { notifications } from '@/lib/platform/notifications';
import { getQuickLocale } from '@/lib/settings/locale';

/** The signed-in period that the user is ending by signing out. */
let leaving: SignedInPeriod | null = null;

/** Called first when the user signs out: their reminders end, even if another device ends the session meanwhile. */
export function leaveByHand(): void {
  leaving = currentPeriod();
  releaseReminders();
}

/**
 * Called when another device or the server ends the session. This must happen before the session is removed, because
 * other tabs then check `isKickedOut`.
 */
export function noteKickedOut(): void {
  // A sign-in on a computer must not silence the reminders on the phone.
  if (leaving === null || leaving !== currentPeriod()) keepReminders();
}

/** Whether another device or the server has ended the last session. Only then are reminders kept without a session. */
export const isKickedOut = areRemindersKept;

const TITLE = { zh: '已在其他设备登录', en: 'Signed in on another device' };

/** Shows why this device was signed out: as a notification and, because those may be off, on the sign-in page. */
export function tellKickedOut(): void {
  const locale = getQuickLocale();
  notifications.show({ title: TITLE[locale], body: SIGNED_IN_ELSEWHERE[locale] }).catch(() => null);
  patchAuth({ error: SIGNED_IN_ELSEWHERE.zh });
}
