import { noteProfileWrite } from '@/lib/auth/profile-load';
import { writtenMarker } from '@/lib/auth/session-marker';
import { currentPeriod } from '@/lib/auth/signed-in-period';
import { noteRemindersSent, takeServerReminders, unsentReminders } from '@/lib/reminders/settings';
import { supabase } from '@/lib/supabase';
import { createQueue } from '@/lib/utils/queue';

/** Runs reads and writes one after the other: writes arrive in order, and no read returns an overwritten value. */
const queue = createQueue();

const inTurn = (task: () => Promise<void>): Promise<void> =>
  queue(task).catch((error) => console.warn('[useReminders] sync error:', error));

/** Sends the reminder settings, if the server does not have them yet. After a failure the next call sends them. */
export const uploadReminders = (): Promise<void> =>
  inTurn(async () => {
    const period = currentPeriod();
    const settings = unsentReminders();
    if (!period || !settings) return;
    // This avoids `updateProfile`, because a new profile renders the whole app and updates the AI's memory.
    const row = supabase.from('profiles').update({ reminder_settings: settings }).eq('id', period.userId);
    // A late upload must not overwrite settings that the user has since chosen on another phone.
    const marker = writtenMarker();
    const ownRow = marker ? row.or(`current_session_id.is.null,current_session_id.eq.${marker}`) : row;
    const { data } = await ownRow.select('id').throwOnError();
    noteProfileWrite();
    if (data.length > 0 && period.isCurrent()) noteRemindersSent(settings);
  });

/** Takes over reminder settings that were changed on another phone after the profile was loaded. */
export const refreshReminders = (): Promise<void> =>
  inTurn(async () => {
    const period = currentPeriod();
    if (!period) return;
    const { data } = await supabase
      .from('profiles')
      .select('reminder_settings')
      .eq('id', period.userId)
      .limit(1)
      .retry(false)
      .throwOnError();
    if (period.isCurrent()) takeServerReminders(data[0]?.reminder_settings);
  });
