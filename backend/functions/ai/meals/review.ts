/*
 * Turns a meal's nutrition data, given as JSON, and the app's context into a short review.
 * `remarkOn` goes through the special cases first: unreadable data, a caution for the person, and
 * plain water. Only then does it combine the share of the daily calories with one good point and
 * one improvement. `reviewMeal` passes that text through `adaptAdvice`, together with the meal's
 * names and the context.
 */
import { isRecord, parseJson } from '@/lib/utils/json';
import { round } from '@/lib/utils/round';
import { figure, ounces, pick, readsOunces, sentences, type Locale } from '../locale';
import { mealCaution, TOO_MUCH_WATER, WATER_LIMIT } from '../person/cautions';
import { adaptAdvice } from '../person/suitable-advice';
import { todaysCalories } from '../person/todays-intake';
import { readPerson } from '../person/traits';
import { remarksOn, type Figures } from './remarks';

/**
 * Missing, negative, infinite and unreadable values all become 0: "350" gives 350, but "12 g"
 * gives 0. Later code therefore cannot tell a missing amount from a real zero.
 */
const number = (value: unknown) => {
  const read = Number(value);
  return Number.isFinite(read) && read > 0 ? read : 0;
};

/**
 * Null only when the JSON is not an object; an object without some nutrients still gives figures,
 * with 0 in their place. `net_carbs` is preferred, and `carbs` steps in when it is missing or 0.
 */
function figuresOf(mealFood: string): Figures | null {
  const food = parseJson(mealFood);
  if (!isRecord(food)) return null;
  const of = (key: string) => number(food[key]);
  return {
    calories: of('calories'),
    protein: of('protein'),
    fiber: of('fiber'),
    fat: of('fat'),
    sodium: of('sodium'),
    saturated_fat: of('saturated_fat'),
    added_sugars: of('added_sugars'),
    gi: of('gi'),
    carbs: of('net_carbs') || of('carbs'),
    water: of('water'),
    potassium: of('potassium'),
    phosphorus: of('phosphorus'),
    vitamin_a: of('vitamin_a'),
  };
}

function energyLine({ calories }: Figures, context: string, locale: Locale): string {
  const day = todaysCalories(context);
  // Without a daily target there is no share to give, so the line stays empty. With a target of
  // 2000, a meal of 500 kcal gives 25%.
  if (!day || calories < 1) return '';
  const share = round((calories / day.target) * 100);
  return locale === 'zh'
    ? `这份约${round(calories)}千卡，占你一天目标的${share}%。`
    : `This is about ${figure(calories, locale)} kcal, ${share}% of your daily target.`;
}

/** Two or three sentences on one meal, based on its nutrients and the day's calorie target. */
export function reviewMeal(mealFood: string, context: string, locale: Locale): string {
  // `flat` lets the ingredients be a list or a single string: "soup" with "tofu" and "leek"
  // becomes "soup tofu leek".
  const food = parseJson(mealFood);
  // Only the meal's names: those of its nutrients could be taken for food that somebody must not have.
  const about = isRecord(food) ? [food.food_name, food.ingredients].flat().join(' ') : '';
  return adaptAdvice({ text: remarkOn(mealFood, context, locale), about, known: context }, locale);
}

function remarkOn(mealFood: string, context: string, locale: Locale): string {
  const figures = figuresOf(mealFood);
  if (!figures)
    return locale === 'zh'
      ? '这一餐的营养数据不完整，暂时不好细评。主食、蛋白质和蔬菜各占一份，一般就不会差。'
      : 'Some of this meal’s nutrition data is missing, so I can’t say much about it. One part grains, one part protein and two parts vegetables is always a good start.';
  const person = readPerson(context);
  // This has to come before the usual remarks, which may praise plenty of protein to somebody who
  // must limit it.
  const care = mealCaution(figures, person, locale);
  // Somebody who has had an eating disorder is better off without counting.
  if (care)
    return sentences(
      [person.has('eatingDisorder') ? '' : energyLine(figures, context, locale), care],
      locale,
    );
  // The warning must be tested first, because the praise below would also match: 5000 ml is warned
  // about, 4999 ml is praised. Drinks with calories skip both and are reviewed as meals.
  if (figures.calories === 0 && figures.water >= WATER_LIMIT) return pick(TOO_MUCH_WATER, locale);
  if (figures.calories === 0 && figures.water > 0) {
    const [zh, en] = readsOunces(context)
      ? [`${ounces(figures.water)}盎司`, `${ounces(figures.water)} oz`]
      : [`${round(figures.water)}毫升`, `${round(figures.water)} ml`];
    return locale === 'zh'
      ? `补了${zh}水，很好。一天分多次喝，比一次喝很多更有效。`
      : `That’s ${en} of water, well done. Small amounts through the day work better than a lot at once.`;
  }
  const { good, better } = remarksOn(figures, locale);
  // Only the first line of each list is used, so the order in `remarksOn` decides what the user
  // reads.
  return sentences([energyLine(figures, context, locale), good[0], better[0]], locale);
}
