import { useEffect, useState } from 'react';

import { useLoad } from '@/hooks/useLoad';
import { useToday } from '@/hooks/useToday';
import { getTodayDoses, type TakenDose } from '@/lib/records/taken-doses';
import { APP_EVENT_MEALS_CHANGED, onAppEvent } from '@/lib/tab-events';

/** What was taken of supplements today, for views that explain the day's sums. Null until it was read. */
export function useTodayDoses(userId: string | null) {
  const today = useToday();
  const [changes, setChanges] = useState(0);
  useEffect(() => onAppEvent(APP_EVENT_MEALS_CHANGED, () => setChanges((count) => count + 1)), []);
  const [doses, setDoses] = useState<readonly TakenDose[] | null>(null);
  const { failed } = useLoad(
    `${userId} ${today} ${changes}`,
    userId ? () => getTodayDoses(userId) : null,
    setDoses,
  );
  // After midnight yesterday's are still there until today's were loaded.
  return { doses: doses?.filter(({ date }) => date >= today) ?? null, failed };
}
