import { useEffect } from 'react';

import { setTourBlocker, type TourBlocker } from '@/lib/home-tour/flags';

/** Holds the home screen's tour back for as long as `on` is true. */
export function useTourBlocker(key: TourBlocker, on: boolean): void {
  useEffect(() => {
    setTourBlocker(key, on);
    return () => setTourBlocker(key, false);
  }, [key, on]);
}
