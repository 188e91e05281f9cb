import { type NutrientKey, NUTRITION_METRICS, type TargetColumn } from '@/constants/nutrition-metrics';

/** Nutrients for which the app's own rules set no target. */
const WITHOUT_TARGET: readonly NutrientKey[] = [
  'manganese',
  'chromium',
  'molybdenum',
  'chloride',
  'vitamin_k1',
  'vitamin_b3',
  'vitamin_b5',
  'vitamin_b7',
  'monounsaturated_fat',
];
const WITHOUT_UNIT: readonly NutrientKey[] = ['vitamin_e', 'copper'];

/** Names that differ from those in the rest of the app. */
const OTHER_NAMES: Partial<Record<NutrientKey, { zh?: string; en?: string }>> = {
  gi: { zh: '平均 GI' },
  saturated_fat: { en: 'Sat. Fat' },
  polyunsaturated_fat: { en: 'PUFA' },
};

const WITH_TARGET = NUTRITION_METRICS.filter(({ key }) => !WITHOUT_TARGET.includes(key));

/** Names of the targets. Published rules may contain columns that are missing here and in the table of units. */
export const TARGET_FIELD_LABELS: Partial<Record<TargetColumn, { zh: string; en: string }>> =
  Object.fromEntries(
    WITH_TARGET.map(({ key, targetField, label, labelEn }) => [
      targetField,
      { zh: label, en: labelEn, ...OTHER_NAMES[key] },
    ]),
  );

export const TARGET_FIELD_UNITS: Partial<Record<TargetColumn, string>> = Object.fromEntries(
  WITH_TARGET.filter(({ key }) => !WITHOUT_UNIT.includes(key)).map(({ targetField, unit }) => [
    targetField,
    // The preview writes the micro sign (U+00B5), other lists the Greek letter.
    unit.replace('μ', 'µ'),
  ]),
);

/** The targets that the preview shows first, each on a card of its own. */
export const CORE_TARGET_FIELDS: ReadonlySet<TargetColumn> = new Set(
  NUTRITION_METRICS.filter(({ tier }) => tier === 1).map(({ targetField }) => targetField),
);
