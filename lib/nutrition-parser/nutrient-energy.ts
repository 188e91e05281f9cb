import type { MetricEntry } from '@/constants/nutrition-metrics';
import { CALORIES, jsonKeys, knownAmountIn, valueIn } from '@/lib/nutrition-parser/amount';
import { readLabel } from '@/lib/nutrition-parser/labels';
import { isTotal, withKnownKeys } from '@/lib/nutrition-parser/meal';
import { readAmount } from '@/lib/nutrition/printed-amount';
import { type JsonRecord, printable } from '@/lib/utils/json';
import { sum } from '@/lib/utils/sum';

/** Prefix of the keys for the energy of single nutrients, as in "Protein: 30 g (120 kcal)" */
const ENERGY_OF = 'energy_of_';
export const energyKey = ({ field }: Pick<MetricEntry, 'field'>): string => ENERGY_OF + field;

/** All energy comes from these nutrients. Sugar and fibre are parts of them. */
const MACROS = ['protein', 'carbs', 'fat', 'alcohol'].map((field) => ENERGY_OF + field);

/** The text between an amount and its energy, as in "30 g (120 kcal)" and "30 g × 4 = 120 kcal" */
const TO_ENERGY = /^\s*(?:[(（](?:\d+\s*%[,，]?)?|(?:[×x*]\s*\d+\s*)?[=≈])\s*(?:about |[约~≈])?\s*$/i;
/** Highest energy of one gram, in kcal: that of fat, with room for rounding */
const MOST_IN_GRAM = 10;

/** Whether an energy belongs to the nutrient before it. In "6 g protein (78 kcal)" it is too high and is the food's. */
export const isOfNutrient = (amount: string, between: string, energy: string): boolean =>
  TO_ENERGY.test(between) && readAmount('calories', energy) <= MOST_IN_GRAM * readAmount('protein', amount);

/** Sets missing calories to the sum of the nutrients' energy. */
export function withEnergy(food: JsonRecord): JsonRecord {
  if (valueIn(food, CALORIES) !== undefined) return food;
  const keys = Object.keys(food).filter((key) => key.startsWith(ENERGY_OF));
  const macros = keys.filter((key) => MACROS.includes(key));
  const told = macros.length > 0 ? macros : keys.slice(0, 1);
  return told.length > 0
    ? { ...food, calories: sum(told.map((key) => readAmount('calories', food[key]))) }
    : food;
}

/** Converts table rows that each have the grams and energy of a nutrient to one food. Null if the rows are foods. */
export function foodOfMacros(rows: JsonRecord[]): JsonRecord | null {
  const food: JsonRecord = { calories: valueIn(withKnownKeys(rows.find(isTotal) ?? {}), CALORIES) };
  for (const { food_name: name, ...row } of rows) {
    const [nutrient] = readLabel(printable(name))?.metrics ?? [];
    if (!nutrient) continue;
    const [key] = jsonKeys(nutrient);
    food[key] = Object.entries(row).find(
      ([heading, cell]) => !readLabel(heading) && knownAmountIn({ [key]: cell }, nutrient) !== undefined,
    )?.[1];
    food[energyKey(nutrient)] = valueIn(withKnownKeys(row), CALORIES);
  }
  return MACROS.filter((key) => food[key]).length > 1 ? withEnergy(food) : null;
}
