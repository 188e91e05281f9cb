/*
 * Checks the numbers derived for the full cup and for the lower one, whose parts below the rim
 * line at y 16 shrink to 0.62.
 */
import { expect, it } from 'vitest';

import { CUP, HOME_CUP } from '@/lib/water/cup-geometry';

it('makes the full cup 200 high, and the low one without touching its rim', () => {
  expect(CUP).toMatchObject({ viewBox: '0 0 80 200', fillTopY: 16, fillBotY: 199 });
  expect(CUP.strawBody.height).toBe(185);
  expect(CUP.strawBodyHl).toMatchObject({ y: 20, height: 170 });

  // The height is 16 + 184 × 0.62 = 130.08, rounded up to 131.
  expect(HOME_CUP).toMatchObject({ viewBox: '0 0 80 131', height: 131, fillTopY: 16, fillBotY: 129.5 });
  expect(HOME_CUP.strawBody).toEqual({ x: 56.5, y: 14, width: 3.2, rx: 1.6, height: 115.5 });
  expect(HOME_CUP.strawBodyHl).toMatchObject({ y: 18.5, height: 105.4 });
  expect(HOME_CUP.bodyPath).toMatch(/^M4 16 L76 16 .* 59 128\.2 L21 128\.2 .* 4 16 Z$/);
});
