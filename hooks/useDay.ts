import { useEffect } from 'react';

import { dayOf } from '@/lib/today/day';
import { useStore } from '@/lib/utils/store';

/** The user's totals of today, shared by all screens. This hook does not load them: the screen calls `day.load`. */
export function useDay(userId: string | null | undefined) {
  const day = dayOf(userId ?? '');
  useEffect(() => day.follow(), [day]);
  return { day, ...useStore(day.store) };
}
