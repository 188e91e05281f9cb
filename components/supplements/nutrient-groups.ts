import { MEAL_NUTRIENT_GROUPS } from '@/constants/nutrient-groups';
import type { NutrientKey } from '@/constants/nutrition-metrics';

/** Bottles say these otherwise than the lists of a meal. */
const ON_BOTTLES: Partial<Record<NutrientKey, string>> = {
  saturated_fat: 'Saturated Fat',
  sugars: 'Sugars',
  folic_acid: 'Folate',
};

/** The nutrients of a dose as its label groups them. */
export const SUPP_NUTRIENT_GROUPS = MEAL_NUTRIENT_GROUPS.map(({ titleZh, titleEn, fields }) => ({
  zh: `${titleZh} · ${titleEn}`,
  en: titleEn,
  fields: fields.map((field) => ({ ...field, en: ON_BOTTLES[field.col] ?? field.en })),
}));
