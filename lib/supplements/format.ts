import { formatNutrientDetail } from '@/lib/nutrition/nutrient-value';

/** The amounts of a dose are written like those of a meal. */
export const formatSuppNutrientValue = formatNutrientDetail;
