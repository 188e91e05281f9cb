import { useEffect } from 'react';

import { dayOf } from '@/lib/today/day';
import { useStore } from '@/lib/utils/store';

/** The user's day, the same on all screens. Nothing is read before `day.load`. */
export function useDay(userId: string | null | undefined) {
  const day = dayOf(userId ?? '');
  useEffect(() => day.follow(), [day]);
  return { day, ...useStore(day.store) };
}
