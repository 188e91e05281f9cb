import { round } from '@/lib/utils/round';
import { pick, sentences, type Bilingual, type Locale } from '../locale';
import { cautionFor, mealCaution, TOO_MUCH_WATER, WATER_LIMIT } from '../person/cautions';
import { emergencyHelp } from '../person/emergencies';
import { adaptAdvice } from '../person/suitable-advice';
import { readPerson, type Person } from '../person/traits';
import { dataBlock, type Meal } from './meal';
import { remarksOn } from './remarks';

/**
 * Advice on a meal: what this person has to be careful with, else the note of a single food, or remarks on the
 * nutrients of several. `context` describes the person, `said` is their own description of the meal. If a part of it is
 * not understood, `help` takes the place of all praise.
 */
export function mealAdvice(
  meal: Meal,
  locale: Locale,
  context = '',
  said = '',
  help: Bilingual | null = null,
): string {
  const person = readPerson(context, said);
  const emergency = emergencyHelp(said, person);
  if (emergency) return pick(emergency, locale);
  const parts = meal.foods.flatMap(({ food }) => [
    food.names[0],
    ...(food.parts ?? []).map(({ name }) => name),
  ]);
  const about = [said, meal.name, ...parts.flat()].join(' ');
  return adaptAdvice(
    { text: remarkOn(meal, locale, said, person, help), about, known: `${context}\n${said}` },
    locale,
  );
}

function remarkOn(meal: Meal, locale: Locale, said: string, person: Person, help: Bilingual | null): string {
  if (meal.waterOnly && meal.nutrition.water >= WATER_LIMIT) return pick(TOO_MUCH_WATER, locale);
  if (help) return pick(help, locale);
  const caution = cautionFor(`${said} ${meal.name}`, person);
  return caution ? pick(caution, locale) : commentOn(meal, locale, person);
}

/** What the nutrients of the meal mean for this person. */
function commentOn(meal: Meal, locale: Locale, person: Person): string {
  const care = mealCaution(meal.nutrition, person, locale);
  if (care) return care;
  if (meal.waterOnly)
    return locale === 'zh'
      ? '补水很及时，继续保持少量多次。'
      : 'Good that you’re drinking enough. Keep taking small amounts often.';
  if (meal.foods.length === 1) return pick(meal.foods[0].food.note, locale);
  const { good, better } = remarksOn(meal.nutrition, locale);
  return sentences([good[0], better[0]], locale);
}

/** The full analysis: the advice, then the data for the app. */
export const analyseMeal = (
  meal: Meal,
  locale: Locale,
  context?: string,
  said?: string,
  help?: Bilingual | null,
) => `${mealAdvice(meal, locale, context, said, help)}\n\n${dataBlock(meal)}`;

/**
 * The analysis of a meal that the app shows as a card. Only urgent advice stands beside the data. An ordinary comment
 * goes into the data, since a review of the meal follows.
 */
export function analyseForCard(meal: Meal, locale: Locale, context: string, said: string): string {
  const advice = mealAdvice(meal, locale, context, said);
  const known = `${context}\n${said}`;
  const comment = adaptAdvice({ text: commentOn(meal, locale, readPerson(context, said)), known }, locale);
  return advice === comment ? dataBlock(meal, { advice }) : `${advice}\n\n${dataBlock(meal)}`;
}

/**
 * The first result for a photo. It has the Chinese words 蛋白质, 碳水 and 脂肪 in both languages: the app replaces
 * them by its own.
 */
export function firstPhotoResult(meal: Meal, locale: Locale) {
  const { protein, carbs, fat, calories } = meal.nutrition;
  const zh = locale === 'zh';
  const serving = meal.portion.split(/[（(]/)[0].trim();
  const about = (value: number, unit: string) =>
    zh ? `约${round(value)}${unit}` : `about ${round(value)} ${unit}`;
  return {
    foodNames: meal.name,
    foodSummary: [
      [serving, about(meal.grams, 'g')].join(zh ? '，' : ', '),
      `蛋白质约${round(protein)}g 碳水约${round(carbs)}g 脂肪约${round(fat)}g`,
      about(calories, zh ? '千卡' : 'kcal'),
    ].join('\n'),
  };
}
