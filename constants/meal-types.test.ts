/*
 * Checks the meal catalogue through its public functions: the hour ranges, the text patterns, the
 * drink test, the search through chat history and the labels. The cases sit on the borders, where
 * a changed range or a reordered catalogue entry shows first. Times are passed in, so no result
 * depends on the clock.
 */
import { expect, it } from 'vitest';

import {
  getMealLabel,
  getMealLabelsMap,
  guessMealTypeByTime,
  inferMealTypeFromHistory,
  isDrinkItem,
  matchMealTypeFromText,
} from './meal-types';

/**
 * Builds a local time, matching the getHours call in the code under test, so the cases hold in any
 * time zone. Months count from 0, so 4 is May.
 */
const at = (hour: number, minute = 0) => new Date(2026, 4, 4, hour, minute);

// Start hours are included and end hours are not: 13:59 is still lunch, 14:00 is tea. The range
// [21, 5) crosses midnight, so 21:00, 0:00 and 4:59 all give late_night.
it.each([
  [4, 59, 'late_night'],
  [5, 0, 'breakfast'],
  [10, 30, 'brunch'],
  [13, 59, 'lunch'],
  [14, 0, 'afternoon_tea'],
  [20, 59, 'dinner'],
  [21, 0, 'late_night'],
  [0, 0, 'late_night'],
])('at %i:%i people eat %s', (hour, minute, type) => {
  expect(guessMealTypeByTime(at(hour, minute))).toBe(type);
});

// Several texts fit more than one pattern, so these cases pin the catalogue order. "晚上吃了夜宵"
// matches dinner by "晚上" before late_night is tried, and "下午茶" would be a beverage by "茶" if
// afternoon_tea did not come first.
it.each([
  ['  ', null],
  ['Lunch box', 'lunch'],
  ['奶酪', 'beverage'],
  ['afternoontea', 'afternoon_tea'],
  ['下午茶', 'afternoon_tea'],
  ['早午餐', 'brunch'],
  ['当午饭吧', 'lunch'],
  ['加餐', 'snack'],
  ['晚上吃了夜宵', 'dinner'],
  ['other', null],
])('%j names %s', (text, type) => {
  expect(matchMealTypeFromText(text)).toBe(type);
});

it('tells drinks from food', () => {
  const drinks = ['Coca-Cola', 'iced tea', 'Buttermilk', 'milkshake', '一杯latte', '奶茶'];
  expect([...drinks, 'rice', 'steak', 'steamed fish', 'chocolate'].filter(isDrinkItem)).toEqual(drinks);
});

it('infers the meal from the newest user message that names one, four back at most', () => {
  const user = (content: string) => ({ role: 'user', content });
  const breakfast = user('早餐吃了包子');
  const reply = { role: 'assistant', content: 'dinner?' };
  expect(inferMealTypeFromHistory([breakfast, reply, user('还有一杯豆浆')], at(12))).toBe('beverage');
  const fourMore = ['a', 'b', 'c', 'd'].map(user);
  // Five user messages: the last four name no meal and breakfast is the fifth from the end, so the
  // hour decides, and 12 lies in [11, 14).
  expect(inferMealTypeFromHistory([breakfast, ...fourMore], at(12))).toBe('lunch');
  expect(inferMealTypeFromHistory([breakfast, user('a'), user('b'), user('c')], at(12))).toBe('breakfast');
});

it('labels by language, and leaves unknown types as they are', () => {
  expect(getMealLabel('afternoon_tea', 'en')).toBe('PM Tea');
  expect(getMealLabel('supper', 'en')).toBe('supper');
  expect(getMealLabelsMap('fr').dinner).toBe('Dinner');
});
