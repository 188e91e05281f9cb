import { useEffect, useState } from 'react';

import { getLocalDateString } from '@/lib/dates/local-date';
import { APP_EVENT_DAY_CHANGED, onAppEvent } from '@/lib/tab-events';

/** The device's date. It changes at midnight, because tabs and visited pages stay mounted. */
export function useToday(): string {
  const [today, setToday] = useState(() => getLocalDateString());
  useEffect(() => onAppEvent(APP_EVENT_DAY_CHANGED, () => setToday(getLocalDateString())), []);
  return today;
}
