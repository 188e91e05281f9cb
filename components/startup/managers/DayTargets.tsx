import { useEffect } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { useAppActive } from '@/hooks/useLive';
import { isSomebodyElse } from '@/lib/nutrition/target-person';
import { renewTodayTargets } from '@/lib/records/renew-targets';
import { scheduleStartupTask } from '@/lib/startup/startup-queue';
import { dayOf } from '@/lib/today/day';
import { useStore } from '@/lib/utils/store';

/**
 * Renews today's targets when the profile has changed. After a failure this is tried again when the user
 * returns to the app.
 */
export function DayTargets() {
  const { user, profile } = useAuthContext();
  const day = dayOf(user?.id ?? '');
  const { row } = useStore(day.store);
  const active = useAppActive();
  useEffect(() => {
    if (!active || !profile || !row || !isSomebodyElse(row.targets_for, profile)) return;
    scheduleStartupTask(async () => {
      const latest = await renewTodayTargets(profile.id);
      if (latest) day.keep(latest);
    }, 'day-targets');
  }, [active, profile, row, day]);
  return null;
}
