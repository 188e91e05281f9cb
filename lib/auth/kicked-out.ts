import { SIGNED_IN_ELSEWHERE } from '@/lib/auth/errors';
import { areRemindersKept, keepReminders, releaseReminders } from '@/lib/auth/reminder-owner';
import { currentPeriod, type SignedInPeriod } from '@/lib/auth/signed-in-period';
import { patchAuth } from '@/lib/auth/state';
import { notifications } from '@/lib/platform/notifications';
import { getQuickLocale } from '@/lib/settings/locale';

/** The period whose user is signing out by hand. */
let leaving: SignedInPeriod | null = null;

/** Call it first when the user signs out: their reminders end, whoever else ends the session meanwhile. */
export function leaveByHand(): void {
  leaving = currentPeriod();
  releaseReminders();
}

/** Call it when another device or the server ends the session, before it is removed: other tabs read the reason then. */
export function noteKickedOut(): void {
  // The reminders are on the phone for a reason, whatever the user does at the computer.
  if (leaving === null || leaving !== currentPeriod()) keepReminders();
}

/** Whether somebody else has ended the last session. Only then do reminders go on without one. */
export const isKickedOut = areRemindersKept;

const TITLE = { zh: '已在其他设备登录', en: 'Signed in on another device' };

/** Tells the user why this device is signed out now, also on the sign-in page: notifications may be off. */
export function tellKickedOut(): void {
  const locale = getQuickLocale();
  notifications.show({ title: TITLE[locale], body: SIGNED_IN_ELSEWHERE[locale] }).catch(() => null);
  patchAuth({ error: SIGNED_IN_ELSEWHERE.zh });
}
