import { useEffect } from 'react';

import { dayOf } from '@/lib/today/day';
import { useStore } from '@/lib/utils/store';

/** The user's totals of today, shared by all screens. Nothing is read before `day.load` is called. */
export function useDay(userId: string | null | undefined) {
  const day = dayOf(userId ?? '');
  useEffect(() => day.follow(), [day]);
  return { day, ...useStore(day.store) };
}
