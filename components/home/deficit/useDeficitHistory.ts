import { useState } from 'react';

import { useLoad } from '@/hooks/useLoad';
import { useToday } from '@/hooks/useToday';
import { deficitPoints, type PastDay, readPastDays } from '@/lib/home/deficit-history';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** The balance of the days before today. They are read when the panel opens, once a day. */
export function useDeficitHistory(userId: string, profile: ProfileRow, open: boolean) {
  const today = useToday();
  const [held, setHeld] = useState<{ days: PastDay[]; readOn: string | null } | null>(null);
  const wanted = open && held?.readOn !== today;
  const { failed, retry } = useLoad(
    `${userId} ${today}`,
    wanted ? () => readPastDays(userId) : null,
    // Days without their activity are shown, and read again at the next opening.
    ({ days, complete }) => setHeld({ days, readOn: complete ? today : null }),
  );

  return {
    /** Null until they were read. What was shown before stays while they are read again. */
    points: held && deficitPoints(held.days, profile),
    failed,
    retry,
  };
}
