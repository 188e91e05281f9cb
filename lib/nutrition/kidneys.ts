import type { NutrientKey } from '@/constants/nutrition-metrics';
import type { NutritionRules } from '@/constants/nutrition-rules';

export type KidneyStage = 'G1' | 'G2' | 'G3a' | 'G3b' | 'G4' | 'G5';
type AlbuminuriaStage = 'A1' | 'A2' | 'A3';

/** eGFR in mL/min/1.73 m² */
export function getCKDGStage(egfr: number): KidneyStage {
  if (egfr >= 90) return 'G1';
  if (egfr >= 60) return 'G2';
  if (egfr >= 45) return 'G3a';
  if (egfr >= 30) return 'G3b';
  return egfr >= 15 ? 'G4' : 'G5';
}

/** Albumin-creatinine ratio in mg/g */
export function getCKDAStage(acr: number): AlbuminuriaStage {
  if (acr < 30) return 'A1';
  return acr <= 300 ? 'A2' : 'A3';
}

/**
 * The nutrients that weak kidneys cannot clear well. Without an eGFR all of them are limited, because only blood values
 * show which ones are still harmless.
 */
export function limitsOfKidneys(
  egfr: number | null | undefined,
  acr: number | null | undefined,
  { egfrThresholds: from }: NutritionRules['ckd'],
): NutrientKey[] {
  if (!egfr) return ['potassium', 'phosphorus', 'protein', 'water'];
  const leaking = acr != null && getCKDAStage(acr) === 'A3';
  return [
    ...(egfr < from.g3a ? (['potassium', 'water'] as const) : []),
    ...(egfr < from.g2 ? (['phosphorus'] as const) : []),
    ...(egfr < from.g2 || leaking ? (['protein'] as const) : []),
  ];
}
