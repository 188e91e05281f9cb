import { MEAL_NUTRIENT_GROUPS } from '@/constants/nutrient-groups';
import type { NutrientKey } from '@/constants/nutrition-metrics';

/** English names on supplement labels that differ from those in the lists of a meal. */
const ON_BOTTLES: Partial<Record<NutrientKey, string>> = {
  saturated_fat: 'Saturated Fat',
  sugars: 'Sugars',
  folic_acid: 'Folate',
};

/** The groups in which the nutrients of a dose are listed. */
export const SUPP_NUTRIENT_GROUPS = MEAL_NUTRIENT_GROUPS.map(({ titleZh, titleEn, fields }) => ({
  zh: `${titleZh} · ${titleEn}`,
  en: titleEn,
  fields: fields.map((field) => ({ ...field, en: ON_BOTTLES[field.col] ?? field.en })),
}));
