import { getMetric, type NutrientKey } from '@/constants/nutrition-metrics';
import { waterUnitNote } from '@/lib/ai-context/water-unit';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { round } from '@/lib/utils/round';

/** All nutrients in the order of the text. The number replaces a target that is missing or 0. */
const ORDINARY_TARGETS: Readonly<Record<NutrientKey, number>> = {
  calories: 0,
  protein: 0,
  carbs: 0,
  fat: 0,
  fiber: 0,
  water: 0,
  gi: 55,
  calcium: 0,
  sodium: 2000,
  potassium: 0,
  phosphorus: 700,
  iodine: 150,
  iron: 0,
  magnesium: 0,
  zinc: 0,
  selenium: 0,
  vitamin_a: 700,
  vitamin_b1: 0,
  vitamin_b2: 0,
  vitamin_b3: 14,
  vitamin_b5: 5,
  vitamin_b6: 0,
  vitamin_b7: 30,
  vitamin_b12: 0,
  vitamin_c: 0,
  vitamin_d2: 0,
  vitamin_d3: 0,
  vitamin_e: 15,
  vitamin_k1: 90,
  vitamin_k2: 0,
  folic_acid: 0,
  saturated_fat: 20,
  monounsaturated_fat: 30,
  polyunsaturated_fat: 20,
  trans_fat: 0,
  cholesterol: 0,
  purine: 400,
  dha: 0,
  coq10: 0,
  copper: 900,
  manganese: 1.8,
  chromium: 30,
  molybdenum: 45,
  caffeine: 400,
  alcohol: 0,
  sugars: 50,
  added_sugars: 25,
  sugar_alcohols: 50,
  chloride: 2300,
};

const OTHER_NAMES: Partial<Record<NutrientKey, string>> = {
  vitamin_b3: 'Vitamin B3',
  vitamin_b5: 'Vitamin B5',
  vitamin_b7: 'Vitamin B7',
  sugars: 'Total sugars',
};
const OTHER_UNITS: Partial<Record<NutrientKey, string>> = { calories: ' kcal', vitamin_a: 'μg RAE' };

/** Nutrients whose lines also say how much of the day's target is left, with the unit of that amount */
const BUDGETS: Partial<Record<NutrientKey, string>> = { calories: '', protein: 'g', carbs: 'g', fat: 'g' };
const NOTES: Partial<Record<NutrientKey, string>> = {
  trans_fat: ' (should be 0)',
  alcohol: ' (should be 0 if pregnant/breastfeeding)',
};

/** "Folic acid" for "Folic Acid", but "Avg GI" as it is. */
const inSentenceCase = (name: string) => name.replace(/ [A-Z](?=[a-z])/g, (start) => start.toLowerCase());

/** Removes the rounding noise of binary sums. The server keeps four decimals, too. */
const plain = (value: number) => round(value, 4);

/** Today's intake as text for the AI, with one line per nutrient. Empty without a row. */
export function formatNutritionContext(row: DailyInputRow | null | undefined): string {
  if (!row) return '';
  const lines = (Object.keys(ORDINARY_TARGETS) as NutrientKey[]).map((key) => {
    const { labelEn, unit, currentField, targetField } = getMetric(key);
    const current = row[currentField] ?? 0;
    const target = row[targetField] || ORDINARY_TARGETS[key];
    const budgetUnit = BUDGETS[key];
    const note =
      budgetUnit === undefined
        ? (NOTES[key] ?? '')
        : ` (remaining ${plain(Math.max(0, target - current))}${budgetUnit})`;
    const label = OTHER_NAMES[key] ?? inSentenceCase(labelEn);
    return `- ${label}: ${plain(current)}/${plain(target)}${OTHER_UNITS[key] ?? unit}${note}`;
  });
  return ["User's today intake:", ...lines, waterUnitNote()].filter(Boolean).join('\n');
}
