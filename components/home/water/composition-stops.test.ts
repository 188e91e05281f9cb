/*
 * Checks the places and colours of the gradient stops, from an ordinary mix to very small shares,
 * a single kind and no water.
 */
import { expect, it } from 'vitest';

import { compositionStops } from '@/components/home/water/composition-stops';

const none = { plain: 0, coffee: 0, drinks: 0, food: 0, active: 0, total: 0 };

// The border lies at 300 / 400 = 0.75. The blend takes 5 of 100 points on each side, which gives
// 0.7 and 0.8.
it('paints each kind of drink as wide as its share, and blends them where they meet', () => {
  const stops = compositionStops({ ...none, plain: 300, food: 100, active: 300, total: 400 }, 100);
  expect(stops.map(({ at }) => Number(at.toFixed(3)))).toEqual([0, 0.7, 0.75, 0.8, 1]);
  expect(stops[0].color).toBe('#3fbbf3');
});

// Four kinds give two stops each, plus one at each of the three borders: 11.
it('keeps its places in order for a sip among litres, and on a bar that has hardly begun', () => {
  const composition = { plain: 5, coffee: 2, drinks: 1990, food: 3, active: 1997, total: 2000 };
  for (const width of [0, 3, 300]) {
    const places = compositionStops(composition, width).map(({ at }) => at);
    expect(places).toHaveLength(11);
    expect(places).toEqual([...places].sort((a, b) => a - b));
  }
});

it('darkens a single kind from end to end, and paints nothing without water', () => {
  const only = compositionStops({ ...none, plain: 250, active: 250, total: 250 }, 80);
  expect(only).toEqual([
    { at: 0, color: '#3fbbf3' },
    { at: 1, color: '#0c8fca' },
  ]);
  expect(compositionStops(none, 80)).toEqual([]);
});
