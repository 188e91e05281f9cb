import { createStore, useStore } from '@/lib/store';

/**
 * Notices at the top of the app show one at a time, in this order. The sheet with the terms is none,
 * but what comes after the terms waits for its answer too.
 */
const ORDER = ['terms', 'termsSheet', 'update'] as const;
export type TopBannerId = (typeof ORDER)[number];

const wantedBanners = createStore<readonly TopBannerId[]>([]);

/** Announces that a banner would show if it had its turn. Its owner takes that back when it goes away. */
export function setTopBannerWanted(id: TopBannerId, wanted: boolean): void {
  wantedBanners.set((now) => {
    if (now.includes(id) === wanted) return now;
    return wanted ? [...now, id] : now.filter((other) => other !== id);
  });
}

/** True while no banner that goes first wants to show. */
export function useTopBannerTurn(id: TopBannerId): boolean {
  const now = useStore(wantedBanners);
  return !ORDER.slice(0, ORDER.indexOf(id)).some((earlier) => now.includes(earlier));
}
