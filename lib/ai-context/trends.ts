/*
 * Condenses the rows of several days into one line of averages for the AI. Two tables give the
 * labels, columns and units, and their order is the order in the text; sleep and blood pressure
 * follow the second table. Intake is divided by all days, but a health measure only by the days
 * that have one, so a day without a weighing does not lower the weight.
 */
import type { CurrentColumn } from '@/constants/nutrition-metrics';
import type { DailyOutputRow, OutputMeasure } from '@/lib/records/activity';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import { round } from '@/lib/utils/round';

const INTAKE: readonly (readonly [label: string, column: CurrentColumn, unit: string])[] = [
  ['calories', 'intake_calories_current', 'kcal'],
  ['protein', 'intake_protein_current', 'g'],
  ['fat', 'intake_fat_current', 'g'],
  ['fiber', 'intake_fiber_current', 'g'],
  ['iron', 'intake_iron_current', 'mg'],
  ['calcium', 'intake_calcium_current', 'mg'],
  ['sodium', 'intake_sodium_current', 'mg'],
  ['vitamin C', 'intake_vitamin_c_current', 'mg'],
  ['vitamin D2', 'intake_vitamin_d2_current', 'μg'],
  ['vitamin B12', 'intake_vitamin_b12_current', 'μg'],
  ['net carbs', 'intake_carbs_current', 'g'],
  ['water', 'intake_water_current', 'ml'],
  ['magnesium', 'intake_magnesium_current', 'mg'],
  ['zinc', 'intake_zinc_current', 'mg'],
  ['folic acid', 'intake_folic_acid_current', 'μg'],
  ['DHA', 'intake_dha_current', 'mg'],
];

/**
 * Rounding comes first and toFixed then keeps the zeros, so 500 with one decimal reads 500.0.
 */
const fixed = (value: number, decimals: number) => round(value, decimals).toFixed(decimals);

/** The average intake per day. A day without a value for a nutrient counts as 0. */
export function formatNutritionTrend(days: readonly DailyInputRow[]): string {
  return INTAKE.flatMap(([label, column, unit]) => {
    // Without days this is 0 / 0, which is NaN and not above 0, so each nutrient is left out and
    // the text is empty.
    const average = days.reduce((sum, day) => sum + (day[column] ?? 0), 0) / days.length;
    return average > 0 ? [`${label} ${fixed(average, 1)}${unit}/day`] : [];
  }).join(', ');
}

const MEASURES: readonly (readonly [
  label: string,
  column: OutputMeasure,
  unit: string,
  decimals?: number,
])[] = [
  ['steps', 'steps_count', '/day'],
  ['active calories', 'exercise_calories_burned', 'kcal/day'],
  ['exercise', 'exercise_duration_minutes', 'min/day'],
  ['HR', 'heart_rate_avg', 'bpm'],
  ['resting HR', 'resting_heart_rate', 'bpm'],
  ['glucose', 'blood_glucose_avg', 'mg/dL'],
  ['SpO2', 'blood_oxygen_avg', '%'],
  ['respiratory rate', 'respiratory_rate', '/min'],
  ['BMR', 'bmr', 'kcal/day'],
  ['TDEE', 'tdee_total', 'kcal/day'],
  ['deficit', 'calorie_deficit', 'kcal/day'],
  ['weight', 'body_weight', 'kg', 1],
];

/** The average of each health measure, over the days with a value above 0. */
export function formatHealthTrend(days: readonly DailyOutputRow[]): string {
  const averageOf = (column: OutputMeasure) => {
    // Number(null) is 0 and Number(undefined) is NaN, so missing values fail the comparison as
    // well. Steps of 9000, 0 and 6000 become 15000 / 2 = 7500.
    const values = days.map((day) => Number(day[column])).filter((value) => value > 0);
    return values.length > 0 ? values.reduce((sum, value) => sum + value, 0) / values.length : null;
  };
  const sleep = averageOf('sleep_total_minutes');
  const [systolic, diastolic] = [averageOf('blood_pressure_systolic'), averageOf('blood_pressure_diastolic')];
  // An entry without an average is false here, and the filter removes it before the join. Blood
  // pressure needs both of its averages.
  return [
    ...MEASURES.map(([label, column, unit, decimals = 0]) => {
      const average = averageOf(column);
      return average !== null && `${label} ${fixed(average, decimals)}${unit}`;
    }),
    sleep !== null && `sleep ${fixed(sleep / 60, 1)}h/day`,
    systolic !== null && diastolic !== null && `BP ${round(systolic)}/${round(diastolic)}`,
  ]
    .filter(Boolean)
    .join(', ');
}
