import { NUTRITION_METRICS, type NutrientField } from '@/constants/nutrition-metrics';
import type { SupplementIntakeSummary } from '@/lib/records/supplement-doses';
import type { UserSupplement } from '@/lib/supplements/model';

const PERIOD_DAYS = 7;

/** The server reads this text line by line, with the nutrients in this order and under these names. */
const SHORT_LABELS: Readonly<Record<Exclude<NutrientField, 'gi'>, string>> = {
  calories: 'Cal',
  protein: 'Protein',
  carbs: 'Carb',
  fat: 'Fat',
  fiber: 'Fiber',
  water: 'Water',
  vitaminB1: 'B1',
  vitaminB2: 'B2',
  vitaminB6: 'B6',
  vitaminC: 'C',
  vitaminD2: 'D2',
  vitaminD3: 'D3',
  vitaminK2: 'K2',
  vitaminK1: 'K1',
  vitaminA: 'A',
  calcium: 'Ca',
  folicAcid: 'Folate',
  cholesterol: 'Chol',
  purine: 'Purine',
  iron: 'Fe',
  dha: 'DHA',
  vitaminB12: 'B12',
  vitaminB3: 'B3',
  vitaminB5: 'B5',
  vitaminB7: 'B7',
  magnesium: 'Mg',
  zinc: 'Zn',
  potassium: 'K',
  selenium: 'Se',
  coq10: 'CoQ10',
  sodium: 'Na',
  phosphorus: 'P',
  copper: 'Cu',
  iodine: 'I',
  manganese: 'Mn',
  chromium: 'Cr',
  molybdenum: 'Mo',
  chloride: 'Cl',
  vitaminE: 'E',
  saturatedFat: 'SatFat',
  monounsaturatedFat: 'MUFA',
  polyunsaturatedFat: 'PUFA',
  transFat: 'TransFat',
  sugars: 'Sugar',
  addedSugars: 'AddedSugar',
  sugarAlcohols: 'SugarAlc',
  caffeine: 'Caffeine',
  alcohol: 'Alcohol',
};

/** The nutrients with their names in the text. */
export const PLAN_NUTRIENTS = Object.entries(SHORT_LABELS).flatMap(([name, label]) =>
  NUTRITION_METRICS.filter(({ field }) => field === name).map(({ field, key, unit }) => ({
    field,
    key,
    label,
    unit,
  })),
);
type Nutrient = (typeof PLAN_NUTRIENTS)[number];

function listNutrients(
  amountOf: (nutrient: Nutrient) => number,
  show: (n: Nutrient, amount: number) => string,
) {
  const items = PLAN_NUTRIENTS.flatMap((nutrient) => {
    const amount = amountOf(nutrient);
    return amount > 0 ? show(nutrient, amount) : [];
  });
  return `[${items.join(', ') || 'no tracked nutrients'}]`;
}

function describeSupp(supplement: UserSupplement, history: SupplementIntakeSummary | undefined): string {
  const { name, dosage, frequency, timeSlots, timeOfDay, takeWithMeal } = supplement;
  const slots = timeSlots.join('+') || timeOfDay;
  const plan = `${name} · dose=${dosage} · ${frequency} · ${slots}${takeWithMeal ? ' · with meal' : ''}`;
  const dose = listNutrients(
    ({ field }) => supplement[field],
    ({ label, unit }, amount) => `${label} ${amount}${unit}`,
  );
  if (!history) return `${plan}\n  per-dose: ${dose}`;

  const taken = listNutrients(
    ({ key }) => history.nutritionTotal[key],
    ({ label, unit }, total) =>
      // The total and the average are those of the whole week, even if the supplement was taken on a few days only.
      `${label} 7d=${total.toFixed(1)}${unit} (avg ${(total / PERIOD_DAYS).toFixed(1)}${unit}/day)`,
  );
  const { activeDays, checkins } = history;
  const week = `history (${activeDays}/${PERIOD_DAYS} days, ${checkins} check-ins)`;
  return `${plan}\n  per-dose: ${dose}\n  ${week}: ${taken}`;
}

/** Describes for the AI what the user takes, and what they have taken in the last week. */
export const describePlan = (
  supplements: readonly UserSupplement[],
  history: readonly SupplementIntakeSummary[],
): string =>
  supplements
    .map((supplement) =>
      describeSupp(
        supplement,
        history.find(({ supplementId }) => supplementId === supplement.id),
      ),
    )
    .join('\n\n') || 'None';
