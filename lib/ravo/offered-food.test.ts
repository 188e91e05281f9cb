/*
 * Checks how a described food becomes an offer, which meal type it gets from the user's messages,
 * and whether a text names it. `foodWith` builds the foods from a few fields, and the clock is
 * fixed because the meal type can depend on it.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { foodWith } from '@/lib/nutrition/food-record';
import { isNamedIn, mealFor, offeredFood } from '@/lib/ravo/offered-food';

// Months count from 0, so this is 5 March. Rows that expect lunch although no message names a meal
// need this midday time.
beforeEach(() => void vi.useFakeTimers({ now: new Date(2026, 2, 5, 12, 30) }));

// Without energy, the amount of water decides: 矿泉水 gets its 500 from the portion, while "Water"
// without an amount gives null.
it.each([
  [
    { name: 'Water', water: 500, isWaterOnly: true },
    { name: 'Water', water: 500, isWaterOnly: true },
  ],
  [
    { name: 'A glass of cold water', water: 250, isWaterOnly: true },
    { name: 'Water', portion: '250ml' },
  ],
  // AI models may leave out `water` or give it another name.
  [
    { name: '矿泉水', portion: '一瓶（500毫升）' },
    { name: 'Water', water: 500, isWaterOnly: true },
  ],
  [
    { name: 'Black coffee', water: 240, caffeine: 95, isWaterOnly: true },
    { caffeine: 95, isWaterOnly: false },
  ],
  [
    { name: 'Coconut water', calories: 45, water: 230 },
    { name: 'Coconut water', calories: 45 },
  ],
  [{ name: 'Water' }, null],
  [{ name: 'Stevia', portion: '1 g' }, null],
])('offers %j as %j', (told, offered) => {
  // `told` is spread last, so its portion replaces the empty one.
  const food = offeredFood(foodWith({ portion: '', ...told }), 'Water');
  if (offered) expect(food).toMatchObject(offered);
  else expect(food).toBeNull();
});

// For "Bananas", the question about milk is ignored, since the food is no drink.
it.each([
  ['Rice', ['What should I drink with it?', 'I ate rice'], ['lunch', false]],
  ['Bananas', ['I ate two bananas', 'Is milk a good drink?', 'yes'], ['lunch', false]],
  ['Rice, Milk', ['我吃了米饭，喝了牛奶'], ['lunch', false]],
  ['Rice', ['I had rice for dinner', 'Is milk a good drink?', 'yes'], ['dinner', true]],
  ['Rice', ['I ate rice', 'yes, as a beverage'], ['beverage', true]],
  ['Milk', ['I had a glass of milk', 'yes'], ['beverage', true]],
  ['豆浆', ['早餐吃了包子', '还有一杯豆浆'], ['beverage', true]],
  ['Latte', ['A latte at breakfast'], ['breakfast', true]],
])('%s after %j', (name, words, [type, told]) => {
  const history = words.map((content) => ({ role: 'user' as const, content }));
  expect(mealFor(foodWith({ name, portion: '' }), history)).toEqual({ type, told });
});

it.each([
  ['Banana', 'Two bananas and rice', true],
  ['米饭', '米饭和香蕉', true],
  ['Tea', 'Steak', false],
  ['Ham', 'Hamburger', false],
])('knows whether %s is named in "%s"', (name, text, isNamed) => {
  expect(isNamedIn(text, foodWith({ name, portion: '' }))).toBe(isNamed);
});

// 12 ml of water allow 1.5 × 12 = 18 kcal for a drink, and 98 is far more.
it('takes no cheese for a drink, although its name has one', () => {
  const history = [{ role: 'user' as const, content: '我吃了奶酪' }];
  const cheese = foodWith({ name: '奶酪', portion: '30g', calories: 98, water: 12 });
  expect(mealFor(cheese, history)).toEqual({ type: 'lunch', told: false });
});
