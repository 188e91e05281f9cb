import { type MetricEntry, NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import type { EvaluationNutrition } from '@/lib/ai-service/evaluation';
import type { DailyInputRow } from '@/lib/tables/daily-row';

/** The nutrients in the order in which the AI reads them, with the values that replace empty columns. */
const NUTRIENTS: Readonly<Record<keyof EvaluationNutrition, readonly [target?: number, current?: number]>> = {
  calories: [],
  protein: [],
  carbs: [],
  fat: [],
  fiber: [],
  water: [],
  avgGI: [],
  calcium: [],
  sodium: [2000, 0],
  potassium: [],
  phosphorus: [700, 0],
  iodine: [150, 0],
  iron: [],
  magnesium: [],
  zinc: [],
  selenium: [],
  vitaminA: [700, 0],
  vitaminB1: [],
  vitaminB2: [],
  vitaminB3: [14, 0],
  vitaminB5: [5, 0],
  vitaminB6: [],
  vitaminB7: [30, 0],
  vitaminB12: [],
  vitaminC: [],
  vitaminD2: [],
  vitaminD3: [],
  vitaminE: [15, 0],
  vitaminK1: [90, 0],
  vitaminK2: [],
  folicAcid: [],
  saturatedFat: [20, 0],
  monounsaturatedFat: [30, 0],
  polyunsaturatedFat: [20, 0],
  transFat: [0, 0],
  cholesterol: [],
  purine: [400],
  dha: [],
  coq10: [],
  caffeine: [400, 0],
  alcohol: [0, 0],
  sugars: [50, 0],
  addedSugars: [25, 0],
  sugarAlcohols: [50, 0],
  copper: [900, 0],
  manganese: [1.8, 0],
  chromium: [30, 0],
  molybdenum: [45, 0],
  chloride: [2300, 0],
};

const metrics = new Map<string, MetricEntry>(
  NUTRITION_METRICS.map((metric) => [metric.field === 'gi' ? 'avgGI' : metric.field, metric]),
);

/** The day's 49 nutrients for the evaluation. */
export function buildEvaluationNutrition(row: DailyInputRow): EvaluationNutrition {
  const entries = Object.entries(NUTRIENTS).map(([name, [target = null, current = null]]) => {
    const metric = metrics.get(name);
    if (!metric) throw new Error(`unknown nutrient: ${name}`);
    return [
      name,
      { current: row[metric.currentField] ?? current, target: row[metric.targetField] ?? target },
    ] as const;
  });
  return Object.fromEntries(entries) as EvaluationNutrition;
}
