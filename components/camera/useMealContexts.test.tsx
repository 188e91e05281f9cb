// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, it, vi } from 'vitest';

import { useMealContexts } from '@/components/camera/useMealContexts';

/**
 * Holds one resolver for each call of `build`, in order, so the test decides when each review
 * arrives. It is hoisted because `vi.mock` runs before ordinary declarations.
 */
const answers = vi.hoisted(() => [] as ((text: string) => void)[]);

vi.mock('@/lib/ai-context/today', () => ({ readHealthContext: async () => 'Steps: 8,000' }));
vi.mock('@/lib/ai-context/meal-review-context', () => ({
  MealReviewContext: class {
    build = () => new Promise<string>((answer) => answers.push(answer));
  },
}));

it('tells of the day as it is at each opening of the camera, never of an earlier one', async () => {
  const camera = renderHook(
    (shown) => useMealContexts({ userId: 'anna', profile: null, locale: 'en', ...shown }).review,
    {
      initialProps: { opening: {}, visible: true },
    },
  );
  // The default creates a new `opening` object at each call, which is how the hook tells one
  // opening from the next.
  const open = (visible: boolean, opening = {}) => camera.rerender({ opening, visible });
  await act(async () => answers[0]('breakfast'));
  expect(camera.result.current).toBe('breakfast');

  open(false);
  open(true);
  open(true);
  expect(camera.result.current).toBe('');
  // The later request is answered first. Lunch belongs to an effect that was already cleaned up,
  // so its late answer must not replace dinner.
  await act(async () => answers[2]('dinner'));
  await act(async () => answers[1]('lunch'));
  expect(camera.result.current).toBe('dinner');
});
