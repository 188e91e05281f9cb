import { isTourBlocked } from '@/lib/home-tour/flags';
import { getAppPhase } from '@/lib/platform/app-state';
import { APP_EVENT_TOUR_UNBLOCKED, APP_EVENT_WELCOME_DONE, onAppEvent } from '@/lib/tab-events';

/** The home screen no longer moves after this time. */
const SETTLED_MS = 1100;
const UNBLOCKED_MS = 700;
const WELCOMED_MS = 600;

interface Offer {
  /** Whether the welcome, which new users see before the tour, is over. */
  isWelcomed: () => boolean;
  open: () => void;
}

/** Opens the tour as soon as nothing covers the home tab any more. The returned function cancels this. */
export function offerHomeTour({ isWelcomed, open }: Offer): () => void {
  let timer = setTimeout(attempt, SETTLED_MS);
  let stopWaiting = () => {};

  function attempt(): void {
    // The app is in the background. The next visit to the home tab offers the tour again.
    if (getAppPhase() !== 'active') return;
    if (isTourBlocked()) attemptAfter(APP_EVENT_TOUR_UNBLOCKED, UNBLOCKED_MS);
    else if (isWelcomed()) open();
    else attemptAfter(APP_EVENT_WELCOME_DONE, WELCOMED_MS);
  }

  function attemptAfter(event: typeof APP_EVENT_TOUR_UNBLOCKED | typeof APP_EVENT_WELCOME_DONE, ms: number) {
    stopWaiting = onAppEvent(event, () => {
      stopWaiting();
      timer = setTimeout(attempt, ms);
    });
  }

  return () => {
    clearTimeout(timer);
    stopWaiting();
  };
}
