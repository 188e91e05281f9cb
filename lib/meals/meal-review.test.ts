// @vitest-environment jsdom
import { renderHook } from '@testing-library/react';
import { beforeEach, expect, it, vi } from 'vitest';

import { sendMealReviewStream } from '@/lib/ai-service';
import { callTable } from '@/lib/http/table';
import type { MealRecordRow } from '@/lib/records/meals';

import { keepMealReview, requestMealReview, useMealReview } from './meal-review';

vi.mock('@/lib/ai-context/meal-review-context');
vi.mock('@/lib/ai-service');
vi.mock('@/lib/http/table');

const meal = (id: number, meal_review: string | null = null) => ({ id, meal_review }) as MealRecordRow;
/**
 * The ids differ from test to test because `written` and `running` live in the module and
 * `resetAllMocks` does not empty them: a reused id could show an earlier review.
 */
const ask = (id: number) => requestMealReview({ meal: meal(id), userId: 'anna', locale: 'en' });
const shown = (row: MealRecordRow) => renderHook(() => useMealReview(row)).result.current;

/** Lets the AI's stream send this text and then end with or without success. */
const write = (text: string, success: boolean) =>
  vi.mocked(sendMealReviewStream).mockImplementation(async (_food, _context, _locale, _user, onDelta) => {
    // The whole text arrives as one delta before the reply resolves, so the module's `write` has
    // its `text` when it looks at `success`.
    onDelta?.(text);
    return { success };
  });

beforeEach(() => void vi.resetAllMocks());

it.each([
  { id: 1, text: ' Well balanced. ', success: true, answer: 'Well balanced.', saved: 1 },
  { id: 2, text: 'Well bal', success: false, answer: 'Well bal', saved: 0 },
  { id: 3, text: ' \n', success: true, answer: '', saved: 0 },
])('stores a review only when it is whole: $text', async ({ id, text, success, answer, saved }) => {
  write(text, success);
  expect(await ask(id)).toBe(answer);
  // `saveMealReview` gets as far as its table call before `write` returns, so no further waiting
  // is needed. White space leaves an empty text, which is not saved even on success.
  expect(callTable).toHaveBeenCalledTimes(saved);
  // The screen still has the row from before the review.
  expect(shown(meal(id))).toBe(saved ? answer : '');
});

it('asks once for a meal that is opened again meanwhile', async () => {
  write('Good.', true);
  // The first call for 4 enters its promise in `running` before it gives up control, and the
  // second one receives it. 5 has none yet, which makes two streams.
  expect(await Promise.all([ask(4), ask(4), ask(5)])).toEqual(['Good.', 'Good.', 'Good.']);
  expect(sendMealReviewStream).toHaveBeenCalledTimes(2);
});

it('waits for the review of a meal that was recorded before it was written', async () => {
  // This text would give away a second request: `keepMealReview` enters its own promise in
  // `running` at once, and `ask(8)` must get that one.
  write('Another one.', true);
  keepMealReview('anna', 8, Promise.resolve('Light.'));
  expect(await ask(8)).toBe('Light.');
  expect(sendMealReviewStream).not.toHaveBeenCalled();
  expect(shown(meal(8))).toBe('Light.');
  expect(callTable).toHaveBeenCalledTimes(1);
});

it('takes a stored review of white space for none', () => {
  expect([shown(meal(6, ' ')), shown(meal(7, ' Fine. '))]).toEqual(['', 'Fine.']);
});
