import { useEffect, useEffectEvent } from 'react';

import { setTopBannerWanted, type TopBannerId, useTopBannerTurn } from '@/lib/top-banner';

const SHOWN_MS = 30_000;

/** Announces a notice for as long as it would show if it had its turn. */
export function useBannerWanted(id: TopBannerId, wanted: boolean): void {
  useEffect(() => {
    setTopBannerWanted(id, wanted);
    return () => setTopBannerWanted(id, false);
  }, [id, wanted]);
}

/**
 * True while a notice that is wanted also has its turn. One that was shown for half a minute
 * is dismissed; the time starts anew whenever it comes back.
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
