import { round } from '@/lib/utils/round';
import type { Bilingual } from '../locale';
import { FOODS, type Food } from './foods';
import type { Amounts } from './micronutrients';

/** Makes a kind of a food in the table, such as cod for fish. It differs from that food only in these amounts. */
function kindOf(english: string, name: Bilingual, amounts: Amounts): Food[] {
  return FOODS.filter(({ names }) => names[0][1] === english).map((food) => ({
    ...food,
    names: [name],
    also: [],
    own: { ...food.own, ...amounts },
  }));
}

const WITHOUT_SUGAR = ['无糖', '无糖的', '零糖', '零度', '健怡', '不加糖的', 'diet ', 'sugar-free ', 'zero '];

/** Makes the sugar-free kind of a sweet drink. */
function sugarFree(food: Food): Food {
  const { names, also = [], own, portion } = food;
  const [weight, calories, protein, carbs, fat, fiber, gi] = portion;
  const { sugars = 0, added_sugars: added = 0 } = own;
  const less = Math.min(carbs, round((added * weight) / 100));
  const called = [...names.flat(), ...also];
  return {
    ...food,
    names: [[`无糖${names[0][0]}`, `sugar-free ${names[0][1]}`]],
    also: called.flatMap((name) => [
      ...WITHOUT_SUGAR.map((word) => word + name),
      `${name} zero`,
      `${name} without sugar`,
    ]),
    portion: [
      weight,
      // With 0 kcal the app would take the drink for water, and drop its caffeine and phosphorus.
      Math.max(1, calories - 4 * less),
      protein,
      carbs - less,
      fat,
      fiber,
      less < carbs ? gi : 0,
    ],
    own: { ...own, sugars: sugars - added, added_sugars: 0 },
    note: [
      '没有添加糖，比含糖的好得多；平时解渴，还是白开水最好。',
      'No added sugar, so it is a far better choice than the sweet one. For everyday thirst, plain water is still the best.',
    ],
  };
}

/** Foods that are found in texts only. The result for a photo is always one of `FOODS`. */
export const KINDS: readonly Food[] = [
  ...kindOf('fish', ['鳕鱼', 'cod'], { potassium: 244, phosphorus: 138 }),
  ...kindOf('nuts', ['核桃', 'walnuts'], { potassium: 441 }),
  ...FOODS.filter(({ drink, own }) => drink && own.added_sugars).map(sugarFree),
];
