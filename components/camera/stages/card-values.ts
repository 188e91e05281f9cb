import type { NutrientField } from '@/constants/nutrition-metrics';
import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { nutrientOf, type FoodData } from '@/lib/nutrition/food-record';
import { clamp } from '@/lib/utils/clamp';
import { PRINTED_DIGITS } from '@/lib/utils/printed-number';
import { unitLength } from '@/lib/utils/text-width';

/** The nutrients in the card's grids, below the calories and macronutrients. */
export const CARD_GRIDS = {
  basic: ['fiber', 'water', 'gi'],
  vitamins: ['vitaminB1', 'vitaminB2', 'vitaminB6', 'vitaminC', 'vitaminD2', 'vitaminK2'],
  minerals: ['calcium', 'folicAcid', 'cholesterol', 'purine', 'iron'],
  more: [
    'vitaminB12',
    'vitaminD3',
    'vitaminA',
    'vitaminE',
    'vitaminK1',
    'vitaminB3',
    'vitaminB5',
    'vitaminB7',
    'sodium',
    'phosphorus',
    'copper',
    'iodine',
    'manganese',
    'chromium',
    'molybdenum',
    'chloride',
    'magnesium',
    'zinc',
    'selenium',
    'potassium',
    'saturatedFat',
    'monounsaturatedFat',
    'polyunsaturatedFat',
    'transFat',
    'sugars',
    'addedSugars',
    'sugarAlcohols',
    'dha',
    'coq10',
    'caffeine',
    'alcohol',
  ],
} as const satisfies Record<string, readonly NutrientField[]>;

export type CardNutrient = (typeof CARD_GRIDS)[keyof typeof CARD_GRIDS][number];

const UNITS = new Map(NUTRITION_METRICS.map(({ field, unit }) => [field, unit]));

export const amountOf = (food: FoodData, field: NutrientField): string =>
  `${nutrientOf(food, field)}${UNITS.get(field)}`;

const WEIGHT_LINE = new RegExp(`^\\s*(?:~|约|≈)?\\s*(?:${PRINTED_DIGITS})\\s*g\\s*(?:\\n|$)`);

/** The portion without a first line that only repeats the weight shown above it. */
export const portionBesideWeight = ({ portion, totalWeightG }: FoodData): string =>
  (totalWeightG ? portion.replace(WEIGHT_LINE, '') : portion).trim();

const NAME_SIZE = 28;
/** The room for a name in three lines of the largest size on a narrow phone, in widths of a Latin letter. */
const NAME_ROOM = 48;

/** The text size that lets the name fit into three lines, but not below 55 % of the largest size. */
export function cardNameSize(name: string): { fontSize: number; lineHeight: number } {
  const fontSize = Math.round(NAME_SIZE * clamp(NAME_ROOM / unitLength(name), 0.55, 1));
  return { fontSize, lineHeight: Math.round(fontSize * 1.25) };
}
