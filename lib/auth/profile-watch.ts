import { isCancellationDue, isEchoOfCancellation } from '@/lib/auth/deletion';
import { endSession, loadProfile } from '@/lib/auth/profile-load';
import { isOtherDevice } from '@/lib/auth/session-marker';
import { currentPeriod } from '@/lib/auth/signed-in-period';
import { applyAppConfigPayload, refreshAppConfig } from '@/lib/startup/app-config';
import { supabase } from '@/lib/supabase';
import type { ProfileRow } from '@/lib/tables/profile-row';

function onProfileChange(row: Partial<ProfileRow>): void {
  const period = currentPeriod();
  if (!period || row.id !== period.userId) return;
  const takenBack = isCancellationDue(period.userId) || isEchoOfCancellation(Date.now());
  if (row.deletion_confirmed_at && !takenBack) {
    void endSession();
  } else if (isOtherDevice(row.current_session_id)) {
    // The change may be older than this device's sign-in, so the current row is loaded and decides.
    void loadProfile(period, { silent: true });
  }
}

/**
 * Reacts at once when another device signs in, the account is deleted, or the app's configuration changes.
 */
export function watchProfile(userId: string): () => void {
  const update = { event: 'UPDATE', schema: 'public' } as const;
  let wasConnected = false;
  const channel = supabase
    .channel(`profile-watch:${userId}`)
    .on<ProfileRow>(
      'postgres_changes',
      { ...update, table: 'profiles', filter: `id=eq.${userId}` },
      (change) => onProfileChange(change.new),
    )
    .on('postgres_changes', { ...update, table: 'app_config' }, applyAppConfigPayload)
    .subscribe((status) => {
      if (status !== 'SUBSCRIBED') return;
      const period = currentPeriod();
      // Changes made while this device was offline are not sent later, so the profile is loaded again.
      if (wasConnected && period) void loadProfile(period, { silent: true });
      wasConnected = true;
    });
  void refreshAppConfig();
  return () => void supabase.removeChannel(channel);
}
