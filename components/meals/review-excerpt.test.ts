import { expect, it } from 'vitest';

import { reviewExcerpt } from '@/components/meals/review-excerpt';

const long = 'a'.repeat(200);

it.each([
  ['First. Second. Third.', 'First. Second.'],
  ['好吃。少油！多喝水。', '好吃。 少油！'],
  ['It has 25.5 g of protein. Good!! More greens.', 'It has 25.5 g of protein. Good!!'],
  ['  No end', 'No end'],
  ['\n ', ''],
  ['a'.repeat(130), 'a'.repeat(130)],
  [long, `${'a'.repeat(128)}…`],
  // The family emoji is eight units long and must not be cut in two.
  [`${'a'.repeat(125)}👨‍👩‍👧${long}`, `${'a'.repeat(125)}…`],
])('of %j a card shows %j', (review, excerpt) => {
  expect(reviewExcerpt(review)).toBe(excerpt);
});
