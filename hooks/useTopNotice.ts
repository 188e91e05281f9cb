import { useEffect, useEffectEvent } from 'react';

import { createStore, useStore } from '@/lib/utils/store';

const SHOWN_MS = 30_000;

/**
 * Notices at the top of the app show one at a time, in this order. The terms sheet is no notice, but the
 * notices after it wait until it is answered.
 */
const ORDER = ['terms', 'termsSheet', 'update'] as const;
export type TopBannerId = (typeof ORDER)[number];

const wantedBanners = createStore<readonly TopBannerId[]>([]);

/** Registers a notice that would show if it had its turn, or removes it. */
function setTopBannerWanted(id: TopBannerId, wanted: boolean): void {
  wantedBanners.set((now) => {
    if (now.includes(id) === wanted) return now;
    return wanted ? [...now, id] : now.filter((other) => other !== id);
  });
}

/** True while no earlier notice in the order wants to show. */
function useTopBannerTurn(id: TopBannerId): boolean {
  const now = useStore(wantedBanners);
  return !ORDER.slice(0, ORDER.indexOf(id)).some((earlier) => now.includes(earlier));
}

/** Registers a notice for as long as it would show if it had its turn. */
export function useBannerWanted(id: TopBannerId, wanted: boolean): void {
  useEffect(() => {
    setTopBannerWanted(id, wanted);
    return () => setTopBannerWanted(id, false);
  }, [id, wanted]);
}

/**
 * True while a wanted notice has its turn. After half a minute on screen the notice is dismissed; the time
 * restarts whenever it comes back.
 */
export function useTopNotice(id: TopBannerId, wanted: boolean, dismiss: () => void): boolean {
  const shown = useTopBannerTurn(id) && wanted;
  const onTimeout = useEffectEvent(dismiss);

  useBannerWanted(id, wanted);
  useEffect(() => {
    if (!shown) return;
    const timer = setTimeout(onTimeout, SHOWN_MS);
    return () => clearTimeout(timer);
  }, [shown]);

  return shown;
}
