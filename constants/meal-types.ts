import type { AppLocale } from './i18n/locale';

export type MealType =
  | 'breakfast'
  | 'brunch'
  | 'lunch'
  | 'afternoon_tea'
  | 'dinner'
  | 'late_night'
  | 'snack'
  | 'beverage'
  | 'supplement'
  | 'other';

export interface MealTypeInfo {
  /** The value stored in a meal record. */
  type: MealType;
  emoji: string;
  labels: Record<AppLocale, string>;
  group: 'meal' | 'snack_drink' | 'supplement' | 'other';
  /** Local hours [from, to). A range whose end is lower than its start crosses midnight. */
  timeRange?: readonly [number, number];
  matchPattern: RegExp;
  order: number;
}

/** Words that match only at the beginning or end of a word, as in "milkshake" and "iced tea". So "steak" is no tea. */
const DRINKS = 'beverage|drink|coffee|tea|juice|cola|milk|soda|latte|cappuccino|espresso|matcha|smoothie';

/** The order matters: the first pattern that matches a text wins. */
export const MEAL_TYPES: readonly MealTypeInfo[] = [
  {
    type: 'breakfast',
    emoji: '🌅',
    labels: { zh: '早餐', en: 'Breakfast' },
    group: 'meal',
    timeRange: [5, 10],
    matchPattern: /早餐|早饭|breakfast|早上/i,
    order: 1,
  },
  {
    type: 'brunch',
    emoji: '🌤️',
    labels: { zh: '早午餐', en: 'Brunch' },
    group: 'meal',
    timeRange: [10, 11],
    matchPattern: /早午餐|brunch/i,
    order: 2,
  },
  {
    type: 'lunch',
    emoji: '☀️',
    labels: { zh: '午餐', en: 'Lunch' },
    group: 'meal',
    timeRange: [11, 14],
    matchPattern: /午餐|午饭|lunch|中午|中饭/i,
    order: 3,
  },
  {
    type: 'afternoon_tea',
    emoji: '🍵',
    labels: { zh: '下午茶', en: 'PM Tea' },
    group: 'meal',
    timeRange: [14, 17],
    matchPattern: /下午茶|afternoon\s*tea|tea\s*time/i,
    order: 4,
  },
  {
    type: 'dinner',
    emoji: '🌙',
    labels: { zh: '晚餐', en: 'Dinner' },
    group: 'meal',
    timeRange: [17, 21],
    matchPattern: /晚餐|dinner|晚上|晚饭/i,
    order: 5,
  },
  {
    type: 'late_night',
    emoji: '🌃',
    labels: { zh: '夜宵', en: 'Late Night' },
    group: 'meal',
    timeRange: [21, 5],
    matchPattern: /夜宵|late\s*night|宵夜|夜食/i,
    order: 6,
  },
  {
    type: 'snack',
    emoji: '🍪',
    labels: { zh: '零食', en: 'Snack' },
    group: 'snack_drink',
    matchPattern: /零食|加餐|snack|点心/i,
    order: 7,
  },
  {
    type: 'beverage',
    emoji: '🥤',
    labels: { zh: '饮品', en: 'Beverage' },
    group: 'snack_drink',
    matchPattern: new RegExp(
      `饮品|饮料|咖啡|茶|果汁|可乐|奶|豆浆|汽水|\\b(?:${DRINKS})|(?:${DRINKS})\\b`,
      'i',
    ),
    order: 8,
  },
  {
    type: 'supplement',
    emoji: '💊',
    labels: { zh: '补剂', en: 'Supplement' },
    group: 'supplement',
    matchPattern: /补剂|补充|supplement|维生素|vitamin|蛋白粉|protein\s*powder|营养素|保健品/i,
    order: 9,
  },
  {
    type: 'other',
    emoji: '📝',
    labels: { zh: '其他', en: 'Other' },
    group: 'other',
    matchPattern: /其他|other/i,
    order: 10,
  },
];

const byType = new Map<string, MealTypeInfo>(MEAL_TYPES.map((info) => [info.type, info]));
const language = (locale: string): AppLocale => (locale === 'zh' ? 'zh' : 'en');

/** The label, or the text itself for a type that the catalogue does not know. */
export function getMealLabel(type: string, locale: string): string {
  return byType.get(type)?.labels[language(locale)] ?? type;
}

export function getMealEmoji(type: string): string {
  return byType.get(type)?.emoji ?? '';
}

export function getMealLabelsMap(locale: string): Record<MealType, string> {
  return Object.fromEntries(MEAL_TYPES.map(({ type, labels }) => [type, labels[language(locale)]])) as Record<
    MealType,
    string
  >;
}

export function guessMealTypeByTime(now = new Date()): MealType {
  const hour = now.getHours();
  const current = MEAL_TYPES.find(({ timeRange }) => {
    if (!timeRange) return false;
    const [from, to] = timeRange;
    return from < to ? from <= hour && hour < to : hour >= from || hour < to;
  });
  return current?.type ?? 'other';
}

/** The first meal type that the text names; never "other". */
export function matchMealTypeFromText(text: string): MealType | null {
  const trimmed = text.trim();
  if (!trimmed) return null;
  return MEAL_TYPES.find((info) => info.type !== 'other' && info.matchPattern.test(trimmed))?.type ?? null;
}

export function isDrinkItem(text: string): boolean {
  return byType.get('beverage')!.matchPattern.test(text);
}

/** The meal that the newest of the user's last four messages names; else the one that fits the hour. */
export function inferMealTypeFromHistory(
  messages: readonly { role: string; content: string }[],
  now = new Date(),
): MealType {
  const recent = messages.filter(({ role }) => role === 'user').slice(-4);
  for (const { content } of recent.reverse()) {
    const named = matchMealTypeFromText(content);
    if (named) return named;
  }
  return guessMealTypeByTime(now);
}
