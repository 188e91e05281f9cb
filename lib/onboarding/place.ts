import { isReturnedTo, type Step } from '@/lib/onboarding/steps';
import { haptic } from '@/lib/platform/haptics';
import { createStore, type ReadableStore } from '@/lib/utils/store';

/** How long a page takes to leave. */
export const LEAVE_MS = 220;

/** Forwards or backwards. */
export type Direction = 1 | -1;

export interface Place {
  step: Step;
  /** The page on its way in. Until then `step` is on its way out. */
  next: Step | null;
  /** The direction of the last movement; null where the run began. */
  direction: Direction | null;
  /** The mounted pages. Those to which Back can lead stay, with what was typed into them. */
  mounted: readonly Step[];
}

export interface PlaceStore extends ReadableStore<Place> {
  /** Of two calls while a page leaves, the later one counts. */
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
