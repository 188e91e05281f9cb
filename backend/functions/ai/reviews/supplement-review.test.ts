/*
 * Checks that a supplement review adds up the day's doses of all products and names the ones that
 * reach an upper limit. Each row builds its list with `product`, joins the blocks with the blank
 * line that the parser splits on, and states who is blamed and part of the reason. The age in the
 * health text selects the limit.
 */
import { expect, it } from 'vitest';
import { reviewSupplements } from './supplement-review';

/**
 * Two active days are fewer than the review's threshold of four, so a product without a risk is
 * reported as taken irregularly.
 */
const product = (name: string, nutrients: string, frequency = 'daily') =>
  `${name} · dose=1 · ${frequency} · morning\n  per-dose: [${nutrients}]\n  history (2/7 days, 2 check-ins): [no tracked nutrients]`;

const ADULT = 'User profile: Age: ~35.';
const CHILD = 'User profile: Age: ~10.';
const KELP = product('Kelp', 'I 3000μg');

it.each<[health: string, list: string[], tooMuch: string[], reason: string]>([
  [ADULT, [KELP], ['Kelp'], 'Iodine 3,000 μg (limit 1,100 μg)'],
  [ADULT, [product('Folic', 'Folate 5000μg')], ['Folic'], 'Folic Acid 5,000 μg (limit 1,000 μg)'],
  [ADULT, [product('Niacin', 'B3 500mg')], ['Niacin'], '500 mg (limit 35 mg)'],
  [ADULT, [product('Copper', 'Cu 20000μg')], ['Copper'], 'Copper 20,000 μg (limit 10,000 μg)'],
  // Two doses that are harmless alone may be too much together. The small third one is not named as a cause.
  [
    ADULT,
    [product('One', 'Zn 25mg'), product('Two', 'Zn 10mg', 'twice_daily'), product('Multi', 'Zn 5mg')],
    ['One', 'Two'],
    'Zinc 50 mg (limit 40 mg)',
  ],
  [ADULT, [KELP, product('Multi', 'I 150μg')], ['Kelp'], 'Iodine 3,150 μg'],
  [ADULT, [product('Sun', 'D3 60μg'), product('Mushroom', 'D2 50μg')], ['Sun', 'Mushroom'], '110 μg'],
  // The same dose is fine for an adult.
  [CHILD, [product('Zinc', 'Zn 25mg')], ['Zinc'], 'this age: Zinc 25 mg (limit 23 mg)'],
  [ADULT, [product('Zinc', 'Zn 25mg')], [], ''],
])('%s %j', (health, list, tooMuch, reason) => {
  const { recommendations, summary } = JSON.parse(reviewSupplements(list.join('\n\n'), health, 'en'));
  const told = recommendations.filter((item: { reason: string }) => item.reason.includes('upper limit'));
  expect(told.map(({ name }: { name: string }) => name)).toEqual(tooMuch);
  for (const item of told) expect(item.reason).toContain(reason);
  // Those few check-ins would add the sentence about getting into a routine, but a risk has to
  // displace it.
  if (tooMuch.length) expect(summary).not.toContain('routine');
});
