import type { View } from 'react-native';

import { wait, withTimeout } from '@/lib/utils/wait';

/** Must be a type alias: the animation library does not accept an interface for an animated object. */
export type Rect = { x: number; y: number; width: number; height: number };

/** The part of the screen that the status bar and the system's buttons leave free. */
export interface Room {
  top: number;
  bottom: number;
}

/** The lit hole around a step's target is this much larger on every side. */
export const HOLE_MARGIN = 6;
/** Distance between the hole and the callout. */
export const CALLOUT_GAP = 14;
/** Smallest height that a callout needs above or below its target. */
const MIN_CALLOUT_SPACE = 190;

/** Targets of this size or smaller are skipped: their hole would be too small to notice. */
const LEAST_SIZE = 4;
const MEASURE_MS = 500;
/** After this many changes, the tour no longer waits for a layout that keeps moving. */
const MOST_CHANGES = 5;
const ABOVE_TARGET = 16;

/** A view's position and size in the window. Null if the view is not laid out. */
export async function measure(view: Pick<View, 'measureInWindow'> | null | undefined): Promise<Rect | null> {
  if (!view) return null;
  // A view that has just been unmounted may never call back.
  const rect = await withTimeout(
    MEASURE_MS,
    new Promise<Rect>((resolve) =>
      view.measureInWindow((x, y, width, height) => resolve({ x, y, width, height })),
    ),
  );
  return rect && Object.values(rect).every(Number.isFinite) ? rect : null;
}

const isSame = (one: Rect, other: Rect) =>
  (['x', 'y', 'width', 'height'] as const).every((side) => Math.abs(one[side] - other[side]) <= 0.5);

interface Search {
  /** Returns the target's position in the overlay, or null if the target is missing. */
  locate: () => Promise<Rect | null>;
  room: Room;
  /** Lower edge of the list that contains the target. The tab bar covers everything below it. */
  listBottom: number;
  calloutHeight: number;
  scroller: { scrollTo: (to: { y: number; animated: boolean }) => void } | null;
  getScrollY: () => number;
  /** Whether to scroll without an animation. */
  still: boolean;
}

/** Scrolls the target into view, with room for the callout beside it, and waits until it stands still. */
export async function bringIntoView(search: Search): Promise<Rect | null> {
  const { locate, room, listBottom, calloutHeight, scroller, getScrollY, still } = search;
  const first = await present(locate);
  if (!first) return null;
  const wanted = spaceWanted(calloutHeight);
  const bottom = first.y + first.height;
  const isInView = first.y >= room.top && bottom <= Math.min(room.bottom, listBottom);
  if (!isInView || Math.max(room.bottom - bottom, first.y - room.top) < wanted) {
    const y = Math.max(0, first.y + getScrollY() - room.top - ABOVE_TARGET);
    scroller?.scrollTo({ y, animated: !still });
    await wait(still ? 50 : 320);
  }
  const target = (await settle(locate, still ? 30 : 80)) ?? first;
  return { ...target, height: Math.min(target.height, listBottom - target.y) };
}

async function present(locate: Search['locate']): Promise<Rect | null> {
  const rect = await locate();
  return rect && rect.width > LEAST_SIZE && rect.height > LEAST_SIZE ? rect : null;
}

/** Waits until the target stops moving and returns its position. */
async function settle(locate: Search['locate'], pauseMs: number): Promise<Rect | null> {
  let last = await present(locate);
  for (let changes = 0; last && changes < MOST_CHANGES; changes++) {
    await wait(pauseMs);
    const next = await present(locate);
    if (!next || isSame(next, last)) break;
    last = next;
  }
  return last;
}

const spaceWanted = (calloutHeight: number) => Math.max(MIN_CALLOUT_SPACE, calloutHeight + CALLOUT_GAP + 8);

export const holeAround = ({ x, y, width, height }: Rect): Rect => ({
  x: x - HOLE_MARGIN,
  y: y - HOLE_MARGIN,
  width: width + 2 * HOLE_MARGIN,
  height: height + 2 * HOLE_MARGIN,
});

/** A docked callout stands at the bottom of the screen, over the hole. */
export type Placement = 'below' | 'above' | 'dock';

export function placeCallout(hole: Rect, room: Room, calloutHeight: number): Placement {
  const wanted = spaceWanted(calloutHeight);
  if (room.bottom - (hole.y + hole.height + CALLOUT_GAP) >= wanted) return 'below';
  if (hole.y - CALLOUT_GAP - room.top >= wanted) return 'above';
  return 'dock';
}
