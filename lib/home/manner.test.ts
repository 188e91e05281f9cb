import { expect, it } from 'vitest';

import { isUnjudged, mannerOf } from '@/lib/home/manner';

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
