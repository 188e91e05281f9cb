import { useEffect, useState } from 'react';

import { useToday } from '@/hooks/useToday';
import { getTodayDoses, type TakenDose } from '@/lib/records/taken-doses';
import { APP_EVENT_MEALS_CHANGED, onAppEvent } from '@/lib/tab-events';

const RETRY_MS = 4000;

/**
 * The doses of supplements taken today, for views that explain the day's sums. Null until they were read.
 * After a failure the read is repeated.
 */
export function useTodayDoses(userId: string | null) {
  const today = useToday();
  const [changes, setChanges] = useState(0);
  useEffect(() => onAppEvent(APP_EVENT_MEALS_CHANGED, () => setChanges((count) => count + 1)), []);
  const [doses, setDoses] = useState<readonly TakenDose[] | null>(null);
  const [failed, setFailed] = useState(false);

  useEffect(() => {
    if (!userId) return;
    let over = false;
    let retry: ReturnType<typeof setTimeout> | undefined;
    const load = async (again = false) => {
      const result = await getTodayDoses(userId, again);
      if (over) return;
      setFailed(!result.success);
      if (result.success) setDoses(result.data);
      else retry = setTimeout(load, RETRY_MS, true);
    };
    void load();
    return () => {
      over = true;
      clearTimeout(retry);
    };
  }, [userId, today, changes]);

  // After midnight, `doses` holds yesterday's doses until today's are loaded. They are left out.
  return { doses: doses?.filter(({ date }) => date >= today) ?? null, failed };
}
