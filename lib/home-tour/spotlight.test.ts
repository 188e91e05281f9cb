/*
 * Checks how the tour finds, scrolls to and labels its targets, using plain rectangles instead of
 * mounted views. `search` plays a list of measured places to `bringIntoView` and records the
 * scrolling.
 */
import type { View } from 'react-native';
import { expect, it, vi } from 'vitest';

import { getRegisteredTourTarget, registerTourTarget } from '@/lib/home-tour/flags';
import { bringIntoView, placeCallout, type Rect } from '@/lib/home-tour/spotlight';

const room = { top: 8, bottom: 632 };
const at = (y: number, height = 100): Rect => ({ x: 20, y, width: 320, height });

/** Searches for a target that is measured at these places, one after the other. */
function search(...places: (Rect | null)[]) {
  const scrollTo = vi.fn();
  // The last place is repeated for as long as it is asked for, so the target comes to rest there.
  const locate = async () => (places.length > 1 ? (places.shift() ?? null) : places[0]);
  const found = bringIntoView({
    locate,
    room,
    listBottom: 582,
    calloutHeight: 0,
    scroller: { scrollTo },
    getScrollY: () => 50,
    still: true,
  });
  return { found, scrollTo };
}

it('scrolls only to a target that is out of view, behind the tab bar or without room for the callout', async () => {
  // With no callout height, 190 of free space is wanted above or below. The target at 500 ends at
  // 600, under the tab bar at 582, so the list goes to 500 + 50 - 8 - 16 = 526. The one 400 high
  // is in view but leaves just 132 below and 92 above.
  const cases: [Rect, number | null][] = [
    [at(100), null],
    [at(480, 102), null],
    [at(500), 526],
    [at(-30), 0],
    [at(100, 400), 126],
  ];
  for (const [target, y] of cases) {
    const { found, scrollTo } = search(target);
    expect(await found).toMatchObject({ y: target.y });
    expect(scrollTo.mock.calls).toEqual(y === null ? [] : [[{ y, animated: false }]]);
  }
});

it('waits until the target stands still, and leaves out one that is missing or has no size', async () => {
  expect(await search(at(900), at(500), at(300), at(200), at(200)).found).toEqual(at(200));
  // A height of exactly 4 still counts as too small.
  for (const missing of [null, at(100, 4)]) {
    const { found, scrollTo } = search(missing);
    expect(await found).toBeNull();
    expect(scrollTo).not.toHaveBeenCalled();
  }
});

it('puts the callout below the hole, else above, else at the bottom of the screen', () => {
  const placed = (hole: Rect, calloutHeight = 0) => placeCallout(hole, room, calloutHeight);
  expect([placed(at(100)), placed(at(400)), placed(at(150, 330))]).toEqual(['below', 'above', 'dock']);
  // A callout of 200 wants 222, and below the hole there are 632 - 414 = 218.
  expect(placed(at(100, 300), 200)).toBe('dock');
});

it('points at the log button registered last, whatever other tabs take away', () => {
  const [home, track] = [{}, {}] as View[];
  const leaveTrack = registerTourTarget('fab', track);
  const leaveHome = registerTourTarget('fab', home);
  leaveTrack();
  expect(getRegisteredTourTarget('fab')).toBe(home);
  leaveHome();
  expect(getRegisteredTourTarget('fab')).toBeNull();
});
