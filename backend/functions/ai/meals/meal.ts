import { createHash } from 'node:crypto';
import { round } from '@/lib/utils/round';
import { FOODS, HOME_MEAL } from '../foods/foods';
import { nutritionOf, replyNutrients, sumOf, type Nutrition } from '../foods/nutrition';
import { capital, listOf, pick, type Locale } from '../locale';
import type { FoundFoods, Portion } from '../reading/find-foods';
import type { Clause } from '../reading/message';

interface Item {
  name: string;
  count: number;
  weight_g: number;
}

/** A recognised meal with its nutrients, from which the replies are written. */
export interface Meal {
  name: string;
  /**
   * Texts about foods that were named but are unknown: an addition to the meal's name, and a sentence for the reply.
   */
  missing: { inName: string; says: string } | null;
  portion: string;
  grams: number;
  nutrition: Nutrition;
  items: Item[];
  foods: Portion[];
  waterOnly: boolean;
}

const LONGEST_NAME = 40;
const MOST_ITEMS = 6;

const plural = (unit: string, count: number) => (count > 1 && !unit.endsWith('s') ? `${unit}s` : unit);

/** "2 bowls (about 400 g)", or only the weight if it is neither half a portion nor a whole number of them. */
function portionText({ food, grams }: Portion, locale: Locale): string {
  const zh = locale === 'zh';
  const unit = food.drink ? 'ml' : 'g';
  const weight = zh ? `约${round(grams)}${unit}` : `about ${round(grams)} ${unit}`;
  const count = grams / food.portion[0];
  if (count === 0.5)
    return zh ? `半${food.serving[0]}（${weight}）` : `half a ${food.serving[1]} (${weight})`;
  if (!Number.isInteger(count)) return weight;
  return zh
    ? `${count}${food.serving[0]}（${weight}）`
    : `${count} ${plural(food.serving[1], count)} (${weight})`;
}

function itemsOf(foods: Portion[], locale: Locale): Item[] {
  if (foods.length === 1 && foods[0].food.parts) {
    const scale = foods[0].grams / foods[0].food.portion[0];
    return foods[0].food.parts.map((part) => ({
      name: pick(part.name, locale),
      count: Math.min(99, Math.max(1, Math.round((part.count ?? 1) * scale))),
      weight_g: Math.max(1, round(part.grams * scale)),
    }));
  }
  return foods.slice(0, MOST_ITEMS).map(({ food, name, grams }) => ({
    name: capital(pick(name, locale)),
    count: Math.min(99, Math.max(1, Math.round(grams / food.portion[0]))),
    weight_g: round(grams),
  }));
}

function nameOf(foods: Portion[], locale: Locale): string {
  const names = foods.map((portion) => pick(portion.name, locale));
  const shown = names.length > 4 ? [...names.slice(0, 3), locale === 'zh' ? '其他' : 'more'] : names;
  return capital(listOf(shown, locale));
}

function missingIn(unlisted: string[], locale: Locale): Meal['missing'] {
  if (!unlisted.length) return null;
  const names = listOf(unlisted, locale);
  return locale === 'zh'
    ? {
        inName: `（不含${names}）`,
        says: `我不认识“${names}”，没有算进去；换个说法告诉我，就能补上。`,
      }
    : {
        inName: ` (without ${names})`,
        says: `I don’t know “${names}”, so that is not counted. Describe it in other words to add it.`,
      };
}

interface Besides {
  waterMl?: number;
  unlisted?: string[];
  /** The user's name for an unknown dish */
  ownWords?: string;
}

function mealOf(
  foods: Portion[],
  locale: Locale,
  { waterMl = 0, unlisted = [], ownWords }: Besides = {},
): Meal {
  const nutrition = sumOf(foods.map(({ food, grams }) => nutritionOf(food, grams)));
  nutrition.water += waterMl;
  // Water beside food does not count toward the weight of the meal.
  const grams = foods.length ? foods.reduce((sum, portion) => sum + portion.grams, 0) : waterMl;
  const items = ownWords ? [] : itemsOf(foods, locale);
  const together = locale === 'zh' ? `约${round(grams)}g` : `about ${round(grams)} g`;
  return {
    name: ownWords ?? nameOf(foods, locale),
    missing: missingIn(unlisted, locale),
    portion: foods.length === 1 ? portionText(foods[0], locale) : together,
    grams,
    nutrition,
    items,
    foods,
    waterOnly: false,
  };
}

const portionOf = (food: (typeof FOODS)[number]): Portion => ({
  food,
  name: food.names[0],
  grams: food.portion[0],
});

/** The meal of the foods in a text, or null if it names no known food. */
export function mealFrom({ foods, waterMl, unlisted }: FoundFoods, locale: Locale): Meal | null {
  if (foods.length) return mealOf(foods, locale, { waterMl, unlisted });
  if (!waterMl) return null;
  return {
    ...mealOf([], locale, { waterMl, unlisted, ownWords: locale === 'zh' ? '饮水' : 'Water' }),
    portion: `${waterMl}ml`,
    waterOnly: true,
  };
}

/** The same meal with only some of its foods */
export const partOf = (meal: Meal, foods: Portion[], locale: Locale): Meal =>
  foods.length === meal.foods.length ? meal : { ...mealOf(foods, locale), missing: meal.missing };

/** Like `mealFrom`, but unknown food becomes an ordinary meal with the user's text as its name. */
export function describedMeal(message: Clause, locale: Locale): Meal {
  const meal = mealFrom(message, locale);
  if (meal) return meal;
  const words = [...message.text.replace(/\s+/g, ' ').trim()].slice(0, LONGEST_NAME).join('').trim();
  return mealOf([portionOf(HOME_MEAL)], locale, { ownWords: words || undefined });
}

/** A number below `choices` that depends only on the bytes. */
export const choiceOf = (bytes: Uint8Array, choices: number) =>
  createHash('sha256').update(bytes).digest().readUInt32BE(0) % choices;

/** The same photo always gives the same food, so that the first result and the full analysis agree. */
export const photographedMeal = (photo: Uint8Array, locale: Locale) =>
  mealOf([portionOf(FOODS[choiceOf(photo, FOODS.length)])], locale);

/**
 * The data of a reply. If unknown foods are missing in them, a sentence before the data says so, and also the meal's
 * name, since the app's record keeps no other text of the reply.
 */
export function dataBlock(meal: Meal, more: { advice?: string } = {}): string {
  const { missing } = meal;
  const data = {
    ...more,
    food_name: missing ? meal.name + missing.inName : meal.name,
    portion: meal.portion,
    ...(meal.grams >= 30 && meal.grams <= 8000 ? { total_weight_g: round(meal.grams) } : {}),
    ...(meal.items.length ? { items: meal.items } : {}),
    ...replyNutrients(meal.nutrition),
    ...(meal.items.length ? { ingredients: meal.items.map((item) => item.name) } : {}),
  };
  const fenced = `\`\`\`json\n${JSON.stringify(data)}\n\`\`\``;
  return missing ? `${missing.says}\n\n${fenced}` : fenced;
}
