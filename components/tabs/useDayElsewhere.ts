import { useEffect } from 'react';

import { currentPeriod } from '@/lib/auth/signed-in-period';
import { onForeground } from '@/lib/platform/app-state';
import { isChangedElsewhere } from '@/lib/records/ledger';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';

async function catchUp(): Promise<void> {
  const userId = currentPeriod()?.userId;
  if (userId && (await isChangedElsewhere(userId))) emitAppEvent(APP_EVENT_MEALS_CHANGED);
}

/** Lets the screens read the day again when it was changed elsewhere while the app was in the background. */
export const useDayElsewhere = (): void => useEffect(() => onForeground(() => void catchUp()), []);
