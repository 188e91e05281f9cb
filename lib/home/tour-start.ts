import { isTourBlocked } from '@/lib/home-tour/flags';
import { getAppPhase } from '@/lib/platform/app-state';
import { APP_EVENT_TOUR_UNBLOCKED, APP_EVENT_WELCOME_DONE, onAppEvent } from '@/lib/tab-events';

/** Home has come to rest by then. */
const SETTLED_MS = 1100;
const UNBLOCKED_MS = 700;
const WELCOMED_MS = 600;

interface Offer {
  /** The welcome of a new user comes before the tour. */
  isWelcomed: () => boolean;
  open: () => void;
}

/** Opens the tour as soon as nothing covers the home tab any more, unless the returned function is called. */
export function offerHomeTour({ isWelcomed, open }: Offer): () => void {
  let timer = setTimeout(attempt, SETTLED_MS);
  let stopWaiting = () => {};

  function attempt(): void {
    // The next visit of the home tab offers it again.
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
