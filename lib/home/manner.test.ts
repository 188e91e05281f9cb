/*
 * Checks how the app may speak about a day: which manner follows from profile, intake, target and
 * hour, and how that manner then changes whether a deficit is judged and which number is shown.
 */
import { expect, it } from 'vitest';

import { isUnjudged, mannerOf, spokenDeficit } from '@/lib/home/manner';

/**
 * This hour already counts as evening, so the intakes in the first table must reach half of the
 * calorie floor, or they would give unfed.
 */
const now = new Date('2026-03-09T21:00');

it.each([
  ['exactly the target, as it is shown', 2150.4, 2150, 'within_target'],
  ['more than the target', 2151, 2150, 'free'],
  ['something without a target', 700, null, 'free'],
  ['something with an empty target', 700, 0, 'free'],
] as const)('who has eaten %s', (_, eaten, target, manner) =>
  expect(mannerOf({ profile: null, eaten, target, now })).toBe(manner),
);

it('judges no balance of who needs the food, and no excess that the target allows', () => {
  const profile = { reproductive_mode: 'breastfeeding' } as const;
  const gentle = mannerOf({ profile, eaten: 3000, target: 2300, now });
  expect([isUnjudged(gentle, 900), isUnjudged(gentle, -900)]).toEqual([true, true]);
  expect([isUnjudged('within_target', 900), isUnjudged('within_target', -280)]).toEqual([false, true]);
  expect(isUnjudged('free', -280)).toBe(false);
});

// Both limits are exact: 600 is no longer below half of the woman's floor, and 20:59 is not yet
// evening.
it.each([
  ['a woman who has eaten next to nothing', 'female', 599, '21:00', 'unfed'],
  ['a woman who has eaten half of the least', 'female', 600, '21:00', 'within_target'],
  ['a man, who needs more', 'male', 700, '23:59', 'unfed'],
  ['somebody whose dinner may still come', 'male', 0, '20:59', 'within_target'],
] as const)('praises no gap of the day at its end: %s', (_, gender, eaten, time, manner) =>
  expect(mannerOf({ profile: { gender }, eaten, target: 1700, now: new Date(`2026-03-09T${time}`) })).toBe(
    manner,
  ),
);

it('calls a small excess within the target a balance, and names it to who ate more', () => {
  const spoken = (manner: Parameters<typeof spokenDeficit>[0]) =>
    [215, -50, -51].map((deficit) => spokenDeficit(manner, deficit));
  // An excess of 50 is shown as 0, while 51 keeps its number and goes unjudged instead.
  expect(spoken('within_target')).toEqual([215, 0, -51]);
  expect(spoken('free')).toEqual([215, -50, -51]);
  expect([-50, -51].map((deficit) => isUnjudged('within_target', deficit))).toEqual([false, true]);
});
