import { useEffect, useState } from 'react';

import { useToday } from '@/hooks/useToday';
import { deficitPoints, type PastDay, readPastDays } from '@/lib/home/deficit-history';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** The balance of the days before today. They are read when the panel opens, once a day. */
export function useDeficitHistory(userId: string, profile: ProfileRow, open: boolean) {
  const today = useToday();
  const [held, setHeld] = useState<{ days: PastDay[]; readOn: string | null } | null>(null);
  const [attempt, setAttempt] = useState(0);
  const [failed, setFailed] = useState(false);

  const wanted = open && held?.readOn !== today;
  useEffect(() => {
    if (!wanted) return;
    let current = true;
    void readPastDays(userId).then((past) => {
      if (!current) return;
      setFailed(!past);
      // Days without their activity are shown, and read again at the next opening.
      if (past) setHeld({ days: past.days, readOn: past.complete ? today : null });
    });
    return () => {
      current = false;
    };
  }, [wanted, userId, today, attempt]);

  return {
    /** Null until they were read. What was shown before stays while they are read again. */
    points: held && deficitPoints(held.days, profile),
    failed,
    retry: () => {
      setFailed(false);
      setAttempt(attempt + 1);
    },
  };
}
