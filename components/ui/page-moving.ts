import { createStore, type ReadableStore } from '@/lib/utils/store';

/** Time without a step after which a page counts as still. Scrolling reports its steps more often. */
const REST_MS = 120;

const moving = createStore(false);
let rest: ReturnType<typeof setTimeout> | undefined;

/**
 * Whether a page is being scrolled, or is opening or closing a part of itself. Decorative animations pause meanwhile.
 */
export const pageMoving: ReadableStore<boolean> = moving;

/** Reports one step of such a movement. */
export function notePageMove(): void {
  clearTimeout(rest);
  rest = setTimeout(() => moving.set(false), REST_MS);
  moving.set(true);
}
