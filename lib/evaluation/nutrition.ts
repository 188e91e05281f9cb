/*
 * Turns a day's row into the pairs of current value and target that the AI gets. The table of
 * nutrients fixes both which keys appear and their order, getMetric supplies the column names, and
 * the defaults step in where a column is empty.
 */
import { getMetric, type NutrientKey } from '@/constants/nutrition-metrics';
import type { EvaluationNutrition } from '@/lib/ai-service/evaluation';
import type { DailyInputRow } from '@/lib/tables/daily-row';

/** The nutrients in the order in which the AI reads them, with the values that replace empty columns. */
const NUTRIENTS: Readonly<Record<NutrientKey, readonly [target?: number, current?: number]>> = {
  calories: [],
  protein: [],
  carbs: [],
  fat: [],
  fiber: [],
  water: [],
  gi: [],
  calcium: [],
  sodium: [2000, 0],
  potassium: [],
  phosphorus: [700, 0],
  iodine: [150, 0],
  iron: [],
  magnesium: [],
  zinc: [],
  selenium: [],
  vitamin_a: [700, 0],
  vitamin_b1: [],
  vitamin_b2: [],
  vitamin_b3: [14, 0],
  vitamin_b5: [5, 0],
  vitamin_b6: [],
  vitamin_b7: [30, 0],
  vitamin_b12: [],
  vitamin_c: [],
  vitamin_d2: [],
  vitamin_d3: [],
  vitamin_e: [15, 0],
  vitamin_k1: [90, 0],
  vitamin_k2: [],
  folic_acid: [],
  saturated_fat: [20, 0],
  monounsaturated_fat: [30, 0],
  polyunsaturated_fat: [20, 0],
  trans_fat: [0, 0],
  cholesterol: [],
  purine: [400],
  dha: [],
  coq10: [],
  caffeine: [400, 0],
  alcohol: [0, 0],
  sugars: [50, 0],
  added_sugars: [25, 0],
  sugar_alcohols: [50, 0],
  copper: [900, 0],
  manganese: [1.8, 0],
  chromium: [30, 0],
  molybdenum: [45, 0],
  chloride: [2300, 0],
};

/** The day's 49 nutrients for the evaluation. */
export function buildEvaluationNutrition(row: DailyInputRow): EvaluationNutrition {
  const entries = (Object.keys(NUTRIENTS) as NutrientKey[]).map((key) => {
    // The target comes first in the table, the current value second. For purine, [400] gives a
    // target of 400 and a current value of null; an empty list gives null for both.
    const [target = null, current = null] = NUTRIENTS[key];
    const { field, currentField, targetField } = getMetric(key);
    // Only null and undefined give way to the default, so a stored 0 stays 0.
    const values = { current: row[currentField] ?? current, target: row[targetField] ?? target };
    return [key === 'gi' ? 'avgGI' : field, values] as const;
  });
  return Object.fromEntries(entries) as EvaluationNutrition;
}
