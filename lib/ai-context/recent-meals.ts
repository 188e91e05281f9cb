/*
 * Reads the user's latest meals from the table and writes them as one line per day for the AI, the
 * newest day first. The query picks and sorts the rows; the formatting only groups them and relies
 * on that order. A failed request gives the same empty text as a period without meals.
 */
import { addDays, daysBetween, getLocalDateString } from '@/lib/dates/local-date';
import { callTable } from '@/lib/http/table';
import type { MealRecordRow } from '@/lib/records/meals';
import { round } from '@/lib/utils/round';

/**
 * Keyed by meal type and also by source, which is looked up when a record has no meal type.
 */
const LABELS: Record<string, { zh: string; en: string }> = {
  breakfast: { zh: '早餐', en: 'breakfast' },
  lunch: { zh: '午餐', en: 'lunch' },
  dinner: { zh: '晚餐', en: 'dinner' },
  snack: { zh: '加餐', en: 'snack' },
  brunch: { zh: '早午餐', en: 'brunch' },
  supper: { zh: '宵夜', en: 'supper' },
  quick_juice: { zh: '果汁', en: 'juice' },
  quick_coffee: { zh: '咖啡', en: 'coffee' },
  quick_beverage: { zh: '饮料', en: 'beverage' },
};

type RecentMeal = Pick<MealRecordRow, 'date' | 'meal_type' | 'source' | 'food_name' | 'calories'>;

function heading(date: string, today: string, chinese: boolean): string {
  const ago = daysBetween(date, today);
  if (chinese) return `${ago === 0 ? '今天' : ago === 1 ? '昨天' : `${ago}天前`}(${date})`;
  return `${ago === 0 ? 'Today' : ago === 1 ? 'Yesterday' : `${ago} days ago`} (${date})`;
}

function itemText(meal: RecentMeal, locale: 'zh' | 'en'): string {
  // A type without a label is shown as it is, but an unknown source is not shown at all.
  const label = LABELS[meal.meal_type || meal.source]?.[locale] ?? meal.meal_type;
  const kcal = round(meal.calories ?? 0);
  // Energy that is missing or rounds to 0 is left out, so that the AI does not read it as a meal
  // without calories.
  return `${label ? `${label} ` : ''}${meal.food_name}${kcal ? ` ~${kcal}kcal` : ''}`;
}

/** Formats the meals with one line per day, in the order in which they are passed. */
function formatRecentMeals(meals: readonly RecentMeal[], today: string, locale: string): string {
  const chinese = locale === 'zh';
  // A Map keeps the order in which days are first seen, and so the order of the query.
  const days = new Map<string, string[]>();
  for (const meal of meals) {
    if (!meal.food_name) continue;
    days.set(meal.date, [...(days.get(meal.date) ?? []), itemText(meal, chinese ? 'zh' : 'en')]);
  }
  return [...days]
    .map(([date, items]) => `${heading(date, today, chinese)}: ${items.join(' · ')}`)
    .join('\n');
}

/** The user's meals of the last days, today included, as text for the AI. Empty when there are none. */
export async function getRecentMealsContext(
  userId: string | null | undefined,
  days: number,
  locale: string,
): Promise<string> {
  if (!userId) return '';
  const today = getLocalDateString();
  // Today counts as one of the days: 1 starts at today, and 7 starts six days earlier.
  const result = await callTable<RecentMeal[]>('GET', 'meal_records', {
    query: {
      user_id: `eq.${userId}`,
      // Records of jogging have energy that was burned, not eaten.
      source: 'not.in.(quick_water,slow_jogging)',
      date: `gte.${addDays(today, 1 - days)}`,
      select: 'date,meal_type,source,food_name,calories',
      order: 'date.desc,id.asc',
    },
    label: 'getRecentMealsContext',
  });
  return result.success ? formatRecentMeals(result.data ?? [], today, locale) : '';
}
