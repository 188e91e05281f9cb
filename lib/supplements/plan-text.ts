import { getMetric, type NutrientKey } from '@/constants/nutrition-metrics';
import type { SupplementIntakeSummary } from '@/lib/records/supplement-doses';
import type { UserSupplement } from '@/lib/supplements/model';

const PERIOD_DAYS = 7;

/** The server reads this text line by line, with the nutrients in this order and under these names. */
const SHORT_LABELS: Readonly<Record<Exclude<NutrientKey, 'gi'>, string>> = {
  calories: 'Cal',
  protein: 'Protein',
  carbs: 'Carb',
  fat: 'Fat',
  fiber: 'Fiber',
  water: 'Water',
  vitamin_b1: 'B1',
  vitamin_b2: 'B2',
  vitamin_b6: 'B6',
  vitamin_c: 'C',
  vitamin_d2: 'D2',
  vitamin_d3: 'D3',
  vitamin_k2: 'K2',
  vitamin_k1: 'K1',
  vitamin_a: 'A',
  calcium: 'Ca',
  folic_acid: 'Folate',
  cholesterol: 'Chol',
  purine: 'Purine',
  iron: 'Fe',
  dha: 'DHA',
  vitamin_b12: 'B12',
  vitamin_b3: 'B3',
  vitamin_b5: 'B5',
  vitamin_b7: 'B7',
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
  vitamin_e: 'E',
  saturated_fat: 'SatFat',
  monounsaturated_fat: 'MUFA',
  polyunsaturated_fat: 'PUFA',
  trans_fat: 'TransFat',
  sugars: 'Sugar',
  added_sugars: 'AddedSugar',
  sugar_alcohols: 'SugarAlc',
  caffeine: 'Caffeine',
  alcohol: 'Alcohol',
};

/** The nutrients with their names in the text. */
export const PLAN_NUTRIENTS = (Object.keys(SHORT_LABELS) as (keyof typeof SHORT_LABELS)[]).map((key) => {
  const { field, unit } = getMetric(key);
  return { field, key, label: SHORT_LABELS[key], unit };
});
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
