import { createStore, type ReadableStore } from '@/lib/utils/store';

/** A scroll reports its steps more often than this. */
const REST_MS = 120;

const moving = createStore(false);
let rest: ReturnType<typeof setTimeout> | undefined;

/** Whether a page is scrolled, or opens or closes a part of itself. What only decorates keeps still meanwhile. */
export const pageMoving: ReadableStore<boolean> = moving;

/** Called with each step of such a movement. */
export function notePageMove(): void {
  clearTimeout(rest);
  rest = setTimeout(() => moving.set(false), REST_MS);
  moving.set(true);
}
