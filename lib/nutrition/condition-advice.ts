/*
 * Holds the English advice that tells the AI nutritionist how to treat a user's health conditions.
 * Most conditions have a fixed text, looked up by key, and two further constants hold replacements
 * for texts that would conflict with weak kidneys. Kidney disease gets a text built from the lab
 * values: buildCKDContext finds the stages, then has proteinAdvice and fluidAdvice choose their
 * sentences by eGFR. The texts are prompts, so a change of wording changes what the model is told.
 * A lookup can give undefined, because not every condition has an entry.
 */
import { getCKDAStage, getCKDGStage } from '@/lib/nutrition/kidneys';
import type { HealthCondition } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

/** Advice for the AI nutritionist on each condition. For kidney disease, `buildCKDContext` is used instead. */
export const CONDITION_MEMORY_EN: Partial<Record<HealthCondition, string>> = {
  type2_diabetes:
    'User has Type 2 Diabetes (T2DM). Prioritize low-GI foods (GI<55), limit refined carbs and added sugars. Monitor post-meal glucose impact of food choices. Note medication interactions if on insulin or sulfonylureas.',
  type1_diabetes:
    'CRITICAL: User has Type 1 Diabetes (T1DM) and is following a structured diet protocol. ALWAYS remind about blood glucose monitoring before/after meals. Flag rapid-absorption carbs. Any fasting or keto protocol requires medical supervision.',
  prediabetes:
    'User has prediabetes / impaired glucose tolerance. Focus on low-GI foods, limit added sugars, encourage fiber intake. Weight loss of 5-7% can significantly reduce T2DM progression risk.',
  insulin_resistance:
    'User has insulin resistance. Prioritize low-GI meals, limit refined carbs, space meals to allow insulin levels to normalize. Mediterranean or low-carb dietary patterns are beneficial.',
  metabolic_syndrome:
    'User has metabolic syndrome. Targets: reduce waist circumference, improve lipid profile, lower blood pressure. Limit sodium, saturated fats, added sugars. Prioritize fiber, lean protein, healthy fats.',
  hypertension:
    'User has hypertension. Limit sodium intake (target <2300mg/day, ideally <1500mg). Encourage DASH diet principles: potassium-rich foods (bananas, leafy greens), calcium, magnesium. Avoid high-sodium processed foods.',
  heart_disease:
    'User has cardiovascular disease. Limit saturated fat (<7% calories), trans fats (eliminate), dietary cholesterol. Prioritize omega-3 fatty acids, soluble fiber, plant sterols. Consult cardiologist before significant dietary changes.',
  dyslipidemia:
    'User has dyslipidemia (high cholesterol/triglycerides). Limit saturated and trans fats. Increase soluble fiber (oats, beans), omega-3s (fatty fish). Reduce simple sugars that elevate triglycerides.',
  hypothyroidism:
    'User has hypothyroidism. Note: excess raw cruciferous vegetables (broccoli, kale) may affect thyroid function when consumed in very large amounts. Ensure adequate iodine and selenium. Timing of thyroid medication relative to meals matters.',
  pcos: 'User has PCOS. Low-GI diet is particularly beneficial for managing insulin resistance associated with PCOS. Limit refined carbs, added sugars. Adequate protein and fiber help with satiety and glucose regulation.',
  fatty_liver:
    'User has non-alcoholic fatty liver disease (NAFLD). Limit fructose and added sugars (major drivers of hepatic fat). Reduce saturated fats, alcohol (avoid completely if NASH). Mediterranean diet pattern is evidence-based for NAFLD.',
  kidney_disease:
    'IMPORTANT: User has chronic kidney disease. May need to limit protein, potassium, phosphorus, and sodium. Specific limits depend on CKD stage. Flag high-potassium foods (bananas, potatoes), high-phosphorus foods (dairy, nuts), and high-protein meals.',
  gout: 'User has gout / hyperuricemia. Limit high-purine foods: organ meats, shellfish, red meat, beer. Encourage cherry consumption, adequate hydration (>2L/day). Avoid fructose-rich beverages.',
  kidney_stones:
    'User has history of kidney stones. Adequate hydration is critical (>2L/day). For calcium oxalate stones: limit oxalate-rich foods (spinach, nuts, chocolate). Maintain adequate calcium intake from food (not supplements).',
  anemia:
    'User has anemia. Prioritize iron-rich foods: lean red meat, legumes, fortified cereals, dark leafy greens. Pair with vitamin C to enhance absorption. Avoid tea/coffee with iron-rich meals (tannins inhibit absorption).',
  osteoporosis:
    'User has osteoporosis. Ensure adequate calcium (1200mg/day) and vitamin D. Limit sodium and excessive caffeine (increase urinary calcium loss). Weight-bearing activity supports bone density.',
  ibs: 'User has IBS. Consider low-FODMAP dietary approach for symptom management. Common triggers: onions, garlic, wheat, dairy, certain fruits. Keep a food-symptom diary. Soluble fiber (oats, psyllium) is generally better tolerated than insoluble.',
};

/** Replaces the advice on hypertension if weak kidneys cannot cope with its potassium-rich foods. */
export const HYPERTENSION_WITHOUT_POTASSIUM =
  'User has hypertension and has to limit potassium because of their kidneys. Limit sodium intake (target <1500mg/day) and avoid high-sodium processed foods. Never encourage potassium-rich foods or salt substitutes.';

/** Replaces advice to drink more than 2 litres a day if weak kidneys limit it. `buildCKDContext` names the limit. */
export const ADVICE_WITHOUT_WATER = {
  gout: 'User has gout / hyperuricemia. Limit high-purine foods: organ meats, shellfish, red meat, beer. Encourage cherry consumption. Avoid fructose-rich beverages.',
  kidney_stones:
    'User has history of kidney stones. For calcium oxalate stones: limit oxalate-rich foods (spinach, nuts, chocolate). Maintain adequate calcium intake from food (not supplements).',
} satisfies Partial<Record<HealthCondition, string>>;

/**
 * Ends both forms of the kidney advice, with and without lab values. Keep it in any further
 * branch.
 */
const CAUTION =
  "IMPORTANT: Zuruvuz's suggestions do not constitute medical advice. User should follow their nephrologist's guidance at all times.";

/** Builds the advice for the AI nutritionist on the user's kidney disease. */
export function buildCKDContext(
  egfr: number | null | undefined,
  acr: number | null | undefined,
  weightKg: number,
): string {
  // Null, undefined and 0 all count as unknown. The ACR is then ignored even if it is given,
  // because the protein and fluid limits below all start from the eGFR.
  if (!egfr) {
    return `User has Chronic Kidney Disease (CKD) — eGFR/ACR unknown. Apply general CKD dietary caution: moderate protein, adequate hydration. ${CAUTION}`;
  }
  // Without an ACR, or with 0, the stage has no A part and the kidneys are not taken to leak
  // protein. An eGFR of 50 alone gives "G3a", and with an ACR of 100 it gives "G3aA2".
  const albuminuria = acr ? getCKDAStage(acr) : '';
  // The lab values are printed unrounded, and the ACR is left out together with its comma if there
  // is none.
  const labs = `eGFR ${egfr} mL/min/1.73m²${acr ? `, ACR ${acr} mg/g` : ''}`;
  // The parts are joined by spaces into one paragraph, so each must be a full sentence with its
  // own full stop. The sentence on phosphorus and potassium is sent at every stage and carries its
  // own condition in words.
  return [
    `CKD ${getCKDGStage(egfr)}${albuminuria} (${labs}).`,
    proteinAdvice(egfr, albuminuria === 'A3', weightKg),
    fluidAdvice(egfr),
    'Limit high-phosphorus foods (dairy, nuts, cola) and high-potassium foods (bananas, potatoes) only if indicated by lab values — not blanket restriction for G1/G2.',
    CAUTION,
  ].join(' ');
}

/** The figures are the same as `ckd.protein` in `constants/nutrition-rules.ts`. */
function proteinAdvice(egfr: number, leaking: boolean, weightKg: number): string {
  // Only stage A3 counts as leaking. It lifts the exemption of good kidneys: at an eGFR of 75 an
  // ACR of 400 leads on to the limit below, while 75 without an ACR ends here.
  if (egfr >= 60 && !leaking) return 'Protein: no restriction (standard 0.8–1.0 g/kg/day).';
  // The bounds are inclusive and tested from the top. Leaking kidneys with an eGFR of 60 or more
  // also get 0.8, the mildest limit. Below 60 leaking makes no difference, as the eGFR alone
  // decides.
  const perKg = egfr >= 45 ? 0.8 : egfr >= 30 ? 0.75 : 0.6;
  // Gives the limit both per kilogram and in grams, so that the model need not multiply. For 70
  // kg, an eGFR of 50 gives 70 × 0.8 = 56 g, and one of 20 gives 70 × 0.6 = 42 g.
  return `Protein: target ≤${perKg} g/kg/day (≤${round(weightKg * perKg)}g for this user).`;
}

/**
 * Each test relies on the ones before it having failed, so the order from high to low must stay.
 * The steps follow the G stages, with G1 and G2 sharing the first sentence. Unlike protein, fluid
 * does not depend on the ACR.
 */
function fluidAdvice(egfr: number): string {
  if (egfr >= 60) return 'Fluid: no restriction; adequate intake (≥2L/day) may benefit kidney perfusion.';
  if (egfr >= 45) return 'Fluid: normal intake, no restriction.';
  if (egfr >= 30) return 'Fluid: slight caution, monitor for edema.';
  // The first step with a firm limit: an eGFR of 30 still gets only slight caution, whereas 29.9
  // lands here. The amounts here and in the next sentence match the water targets of 1500 and 1000
  // ml that the tests expect for an eGFR of 20 and 10.
  if (egfr >= 15) return 'Fluid: limit to ~1.5L/day, monitor urine output.';
  // Reached below 15. An eGFR of 0 does not get this far, because buildCKDContext treats it as
  // unknown.
  return 'Fluid: significant restriction (~1L/day), dialysis team guidance required.';
}
