import { formatNutrientDetail } from '@/lib/nutrition/nutrient-value';

/** A dose lists its amounts as a meal does. */
export const formatSuppNutrientValue = formatNutrientDetail;
