import { useEffect } from 'react';

import { supplementsOf } from '@/lib/supplements/store';
import { useStore } from '@/lib/utils/store';

/**
 * The user's supplements with today's check-ins, the same in all views. Each operation resolves to `{ success }`. The
 * view has to report a failure, except that of a check-in: there the request itself shows a message.
 */
export function useSupplements(userId: string | null | undefined) {
  const { store, follow, ...operations } = supplementsOf(userId ?? '');
  useEffect(() => follow(), [follow]);
  return { ...useStore(store), ...operations };
}
