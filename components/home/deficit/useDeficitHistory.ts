import { useState } from 'react';

import { useLoad } from '@/hooks/useLoad';
import { useToday } from '@/hooks/useToday';
import { deficitPoints, type PastDay, readPastDays } from '@/lib/home/deficit-history';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** The deficits of the days before today. They are loaded once a day, when the panel opens. */
export function useDeficitHistory(userId: string, profile: ProfileRow, open: boolean) {
  const today = useToday();
  const [held, setHeld] = useState<{ days: PastDay[]; readOn: string | null } | null>(null);
  const wanted = open && held?.readOn !== today;
  const { failed, retry } = useLoad(
    `${userId} ${today}`,
    wanted ? () => readPastDays(userId) : null,
    // Days without their activity are shown, but loaded again at the next opening.
    ({ days, complete }) => setHeld({ days, readOn: complete ? today : null }),
  );

  return {
    /** Null until the days are loaded. The old ones stay while they are loaded again. */
    points: held && deficitPoints(held.days, profile),
    failed,
    retry,
  };
}
