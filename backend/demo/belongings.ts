/*
 * Gives an account its supplements, remembered facts and favourite meals. Each of three inserts
 * maps a constant list to rows that carry `since` as their creation time. Supplements state their
 * nutrients directly, while those of a favourite are calculated from its dish. The inserts have no
 * conflict clause, so this is meant to run once, when the account is opened.
 */
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import type { Sql } from '../contract';
import { insertRows } from './insert';
import type { Dish } from './menu';
import { mealOf, nutrients } from './food';

/** One supplement for each time slot of a demo day. */
const SUPPLEMENTS = [
  {
    name: '维生素D3 Vitamin D3',
    dosage: '1000 IU',
    frequency: 'daily',
    time_of_day: 'morning',
    time_slots: ['morning'],
    take_with_meal: true,
    ...nutrients({ calories: 5, fat: 0.5, vitamin_d3: 25 }),
  },
  {
    name: '鱼油 Fish oil',
    dosage: '1000 mg',
    frequency: 'daily',
    time_of_day: 'noon',
    time_slots: ['noon'],
    take_with_meal: true,
    ...nutrients({ calories: 10, fat: 1, dha: 250, polyunsaturated_fat: 0.6 }),
  },
  {
    name: '甘氨酸镁 Magnesium glycinate',
    dosage: '200 mg',
    frequency: 'daily',
    time_of_day: 'before_bed',
    time_slots: ['before_bed'],
    take_with_meal: false,
    ...nutrients({ magnesium: 200 }),
  },
];

/**
 * Each entry holds content, displayed content and category, in the order in which `giveBelongings`
 * unpacks them.
 */
const MEMORIES = [
  ['Allergic to peanuts', '对花生过敏 Allergic to peanuts', 'health_condition'],
  ['Prefers light dinners before 7 pm', '晚餐清淡，七点前吃完 Light dinners before 7 pm', 'dietary'],
  [
    'Jogs slowly at home two or three times a week',
    '每周在家慢跑两三次 Jogs two or three times a week',
    'lifestyle',
  ],
  ['Wants to fit more vegetables into lunch', '想在午餐多吃蔬菜 More vegetables at lunch', 'goal'],
];

/**
 * `mealOf` looks for foods in `made`, not in `name`, and throws if it finds none.
 */
const FAVOURITES: Dish[] = [
  { name: '牛肉面 Beef noodles', made: 'beef noodles' },
  { name: '三文鱼沙拉 Salmon salad', made: 'salmon, salad' },
];

/**
 * Amounts are stored under a metric's `key`, but the card needs them under its `field`, hence the
 * renaming.
 */
const favourite = (dish: Dish) => {
  const { portion, amounts } = mealOf(dish);
  const card = Object.fromEntries(NUTRITION_METRICS.map(({ key, field }) => [field, amounts[key]]));
  return { food_name: dish.name, food_portion: portion, food_data: { name: dish.name, portion, ...card } };
};

export const giveBelongings = async (sql: Sql, userId: string, since: Date) => {
  // Must happen before the history is filled: doses are logged by joining active supplements on
  // their time slots, and without them no dose is written.
  await insertRows(
    sql,
    'user_supplements',
    userId,
    SUPPLEMENTS.map((supplement) => ({ ...supplement, active: true, created_at: since })),
  );
  await insertRows(
    sql,
    'ai_memories',
    userId,
    MEMORIES.map(([content, content_display, category]) => ({
      content,
      content_display,
      category,
      source: 'ai',
      confidence: 0.9,
      is_active: true,
      created_at: since,
    })),
  );
  await insertRows(
    sql,
    'user_favorite_meals',
    userId,
    FAVOURITES.map((dish) => ({ ...favourite(dish), created_at: since })),
  );
};
