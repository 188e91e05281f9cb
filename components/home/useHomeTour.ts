import { useEffect, useEffectEvent, useState } from 'react';

import type { HomeList } from '@/components/home/useHomeList';
import { useCenterTabMode } from '@/hooks/useCenterTabMode';
import { useScreensOnTop } from '@/hooks/useLayer';
import { useTexts } from '@/hooks/useTexts';
import { offerHomeTour } from '@/lib/home/tour-start';
import {
  getRegisteredTourTarget,
  HOME_TOUR_STEP_KEYS,
  type HomeTourStepKey,
  isHomeTourSeen,
  markHomeTourSeen,
} from '@/lib/home-tour/flags';
import { closeHomeTourOverlay, openHomeTour } from '@/lib/home-tour/host';
import type { ProfileRow } from '@/lib/tables/profile-row';

export interface HomeTourProps {
  userId: string | null;
  profile: ProfileRow | null;
  focused: boolean;
  list: HomeList;
}

/** Shows a new user the tour of home's cards, once on each phone. */
export function useHomeTour({ userId, profile, focused, list }: HomeTourProps): void {
  const { homeTour } = useTexts();
  const mode = useCenterTabMode();
  // The terms may appear during the tour, or a notification may open another page. The tour closes then, and starts
  // again when home is visible.
  const inView = useScreensOnTop() && focused;
  const [open, setOpen] = useState(false);
  const finished = Boolean(profile?.onboarding_completed_at);
  const welcomed = Boolean(profile?.welcome_shown_at);

  useEffect(() => {
    if (!focused || !userId || !finished || open || isHomeTourSeen(userId)) return;
    return offerHomeTour({ isWelcomed: () => welcomed, open: () => setOpen(true) });
  }, [focused, userId, finished, welcomed, open]);

  const getTarget = useEffectEvent((key: HomeTourStepKey) => {
    // The centre tab opens one of these two, and the floating button the other.
    if (key === 'ravo' || key === 'record') {
      const inCentre = (key === 'ravo') === (mode === 'ravo');
      return getRegisteredTourTarget(inCentre ? 'centerTab' : 'fab');
    }
    return list.anchors[key].current;
  });

  const { scroller, scrollY } = list;
  useEffect(() => {
    if (!open || !userId || !inView) return;
    openHomeTour({
      steps: HOME_TOUR_STEP_KEYS.map((key) => ({ key, ...homeTour.steps[key] })),
      getTarget: (key) => getTarget(key),
      scrollRef: scroller,
      getScrollY: () => scrollY.current,
      onClose: (reason) => {
        setOpen(false);
        if (reason === 'done') markHomeTourSeen(userId, reason);
      },
    });
    return closeHomeTourOverlay;
    // `mode` is listed, because it decides which buttons the steps point at.
  }, [open, userId, inView, homeTour, mode, scroller, scrollY]);
}
