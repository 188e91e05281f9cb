import { authStore } from '@/lib/auth/state';
import { kv } from '@/lib/kv';
import { extractReminderData } from '@/lib/notifications/routing';
import { notifications } from '@/lib/platform/notifications';
import { scheduleAllReminders } from '@/lib/reminders/schedule';
import { DEFAULT_REMINDER_SETTINGS } from '@/lib/reminders/settings';
import { getQuickLocale } from '@/lib/settings/locale';

/** Whose reminders still ring here although somebody else has ended the session. It goes with the next sign-in. */
const KEY = 'reminders_kept_for_v1';
export const releaseReminders = (): void => void kv.remove(KEY);

/** Call it before the session ends. */
export function keepReminders(): void {
  const owner = kv.get('local_data_owner');
  if (owner) kv.set(KEY, owner);
}

export const areRemindersKept = (): boolean => kv.get(KEY) !== null;

/** Whether what rings on this phone is for the user who is signed in. */
export function ringsForUser(): boolean {
  const userId = authStore.get().user?.id;
  return userId !== undefined && (kv.get(KEY) ?? userId) === userId;
}

/** Cancels all reminders and removes the shown ones, so that the next user's inbox does not copy them. */
async function clearReminders(): Promise<void> {
  await scheduleAllReminders(DEFAULT_REMINDER_SETTINGS, getQuickLocale());
  for (const { identifier, data } of await notifications.listPresented()) {
    if (extractReminderData(data).reminderType) await notifications.dismiss(identifier);
  }
}

/** Call it at each start, sign-in and sign-out. */
export async function settleReminders(userId: string | undefined): Promise<void> {
  const goOn = userId ? ringsForUser() : areRemindersKept();
  if (!goOn) await clearReminders().catch(() => {});
  if (userId) releaseReminders();
}
