import { authStore } from '@/lib/auth/state';
import { kv } from '@/lib/kv';
import { extractReminderData } from '@/lib/notifications/routing';
import { notifications } from '@/lib/platform/notifications';
import { scheduleAllReminders } from '@/lib/reminders/schedule';
import { DEFAULT_REMINDER_SETTINGS } from '@/lib/reminders/settings';
import { getQuickLocale } from '@/lib/settings/locale';

/**
 * Id of the user whose reminders still ring here after another device or the server has ended the session. The next
 * sign-in removes it.
 */
const KEY = 'reminders_kept_for_v1';
export const releaseReminders = (): void => void kv.remove(KEY);

/** Must be called before the session ends, because its end removes `local_data_owner`. */
export function keepReminders(): void {
  const owner = kv.get('local_data_owner');
  if (owner) kv.set(KEY, owner);
}

export const areRemindersKept = (): boolean => kv.get(KEY) !== null;

/** Whether the reminders on this phone belong to the signed-in user. */
export function ringsForUser(): boolean {
  const userId = authStore.get().user?.id;
  return userId !== undefined && (kv.get(KEY) ?? userId) === userId;
}

/** Cancels all reminders and removes their shown notifications, which the next user's inbox would copy. */
async function clearReminders(): Promise<void> {
  await scheduleAllReminders(DEFAULT_REMINDER_SETTINGS, getQuickLocale());
  for (const { identifier, data } of await notifications.listPresented()) {
    if (extractReminderData(data).reminderType) await notifications.dismiss(identifier);
  }
}

/** Clears the reminders of a user who has left, unless they are kept. Called at each start, sign-in and sign-out. */
export async function settleReminders(userId: string | undefined): Promise<void> {
  const goOn = userId ? ringsForUser() : areRemindersKept();
  if (!goOn) await clearReminders().catch(() => {});
  if (userId) releaseReminders();
}
