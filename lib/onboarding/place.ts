import { isReturnedTo, type Step } from '@/lib/onboarding/steps';
import { haptic } from '@/lib/platform/haptics';
import { createStore, type ReadableStore } from '@/lib/utils/store';

/** Duration of the movement with which a page leaves, in milliseconds. */
export const LEAVE_MS = 220;

/** Forwards or backwards. */
export type Direction = 1 | -1;

export interface Place {
  step: Step;
  /** The page that is about to be shown while `step` leaves. Null when no page is leaving. */
  next: Step | null;
  /** The direction of the last change of page. Null on the first page of a run. */
  direction: Direction | null;
  /** The mounted pages. Pages to which Back can lead stay mounted and keep what was typed into them. */
  mounted: readonly Step[];
}

export interface PlaceStore extends ReadableStore<Place> {
  /** Moves to another page. A second call while a page is leaving replaces the first one. */
  goTo(step: Step, direction?: Direction): void;
}

export function createPlace(start: Step): PlaceStore {
  const { get, subscribe, set } = createStore<Place>({
    step: start,
    next: null,
    direction: null,
    mounted: [start],
  });
  let leaving: ReturnType<typeof setTimeout> | undefined;
  return {
    get,
    subscribe,
    goTo(next, direction = next > get().step ? 1 : -1) {
      haptic('light');
      const { step, mounted } = get();
      set({ step, next, direction, mounted: mounted.includes(next) ? mounted : [...mounted, next] });
      clearTimeout(leaving);
      leaving = setTimeout(() => {
        const kept = get().mounted.filter((id) => id === next || isReturnedTo(id));
        set({ step: next, next: null, direction, mounted: kept });
      }, LEAVE_MS);
    },
  };
}
