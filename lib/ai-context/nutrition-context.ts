import type { CurrentColumn, TargetColumn } from '@/constants/nutrition-metrics';
import { waterUnitNote } from '@/lib/ai-context/water-unit';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { round } from '@/lib/utils/round';

type Stem = CurrentColumn extends `intake_${infer S}_current` ? S : never;

/** Nutrients in the order of the text. The last number replaces a target that is missing or 0. */
const LINES: readonly (readonly [label: string, stem: Stem, unit: string, ordinaryTarget?: number])[] = [
  ['Calories', 'calories', ' kcal'],
  ['Protein', 'protein', 'g'],
  ['Net carbs', 'carbs', 'g'],
  ['Fat', 'fat', 'g'],
  ['Fiber', 'fiber', 'g'],
  ['Water', 'water', 'ml'],
  ['Avg GI', 'avg_gi', '', 55],
  ['Calcium', 'calcium', 'mg'],
  ['Sodium', 'sodium', 'mg', 2000],
  ['Potassium', 'potassium', 'mg'],
  ['Phosphorus', 'phosphorus', 'mg', 700],
  ['Iodine', 'iodine', 'μg', 150],
  ['Iron', 'iron', 'mg'],
  ['Magnesium', 'magnesium', 'mg'],
  ['Zinc', 'zinc', 'mg'],
  ['Selenium', 'selenium', 'μg'],
  ['Vitamin A', 'vitamin_a', 'μg RAE', 700],
  ['Vitamin B1', 'vitamin_b1', 'mg'],
  ['Vitamin B2', 'vitamin_b2', 'mg'],
  ['Vitamin B3', 'vitamin_b3', 'mg', 14],
  ['Vitamin B5', 'vitamin_b5', 'mg', 5],
  ['Vitamin B6', 'vitamin_b6', 'mg'],
  ['Vitamin B7', 'vitamin_b7', 'μg', 30],
  ['Vitamin B12', 'vitamin_b12', 'μg'],
  ['Vitamin C', 'vitamin_c', 'mg'],
  ['Vitamin D2', 'vitamin_d2', 'μg'],
  ['Vitamin D3', 'vitamin_d3', 'μg'],
  ['Vitamin E', 'vitamin_e', 'mg', 15],
  ['Vitamin K1', 'vitamin_k1', 'μg', 90],
  ['Vitamin K2', 'vitamin_k2', 'μg'],
  ['Folic acid', 'folic_acid', 'μg'],
  ['Saturated fat', 'saturated_fat', 'g', 20],
  ['Monounsaturated fat', 'monounsaturated_fat', 'g', 30],
  ['Polyunsaturated fat', 'polyunsaturated_fat', 'g', 20],
  ['Trans fat', 'trans_fat', 'g', 0],
  ['Cholesterol', 'cholesterol', 'mg'],
  ['Purine', 'purine', 'mg', 400],
  ['DHA', 'dha', 'mg'],
  ['CoQ10', 'coq10', 'mg'],
  ['Copper', 'copper', 'μg', 900],
  ['Manganese', 'manganese', 'mg', 1.8],
  ['Chromium', 'chromium', 'μg', 30],
  ['Molybdenum', 'molybdenum', 'μg', 45],
  ['Caffeine', 'caffeine', 'mg', 400],
  ['Alcohol', 'alcohol', 'g', 0],
  ['Total sugars', 'sugars', 'g', 50],
  ['Added sugars', 'added_sugars', 'g', 25],
  ['Sugar alcohols', 'sugar_alcohols', 'g', 50],
  ['Chloride', 'chloride', 'mg', 2300],
];

/** Nutrients whose lines also say how much of the day's target is left, with the unit of that amount */
const BUDGETS: Partial<Record<Stem, string>> = { calories: '', protein: 'g', carbs: 'g', fat: 'g' };
const NOTES: Partial<Record<Stem, string>> = {
  trans_fat: ' (should be 0)',
  alcohol: ' (should be 0 if pregnant/breastfeeding)',
};

/** Removes the rounding noise of binary sums. The server keeps four decimals, too. */
const plain = (value: number) => round(value, 4);

/** Today's intake as text for the AI, with one line per nutrient. Empty without a row. */
export function formatNutritionContext(row: DailyInputRow | null | undefined): string {
  if (!row) return '';
  const lines = LINES.map(([label, stem, unit, ordinaryTarget = 0]) => {
    const current = row[`intake_${stem}_current` satisfies CurrentColumn] ?? 0;
    const target = row[`intake_${stem}_target` satisfies TargetColumn] || ordinaryTarget;
    const budgetUnit = BUDGETS[stem];
    const note =
      budgetUnit === undefined
        ? (NOTES[stem] ?? '')
        : ` (remaining ${plain(Math.max(0, target - current))}${budgetUnit})`;
    return `- ${label}: ${plain(current)}/${plain(target)}${unit}${note}`;
  });
  return ["User's today intake:", ...lines, waterUnitNote()].filter(Boolean).join('\n');
}
