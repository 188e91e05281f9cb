/*
 * Describes a user's medical situation in English for the AI: pregnancy or breastfeeding, chronic
 * conditions with diet advice, activity and focus areas. Each helper returns a list of parts,
 * which buildMedicalContext joins into one text. Kidney limits cut across the helpers: where
 * potassium or water is limited, advice to take more of it is removed or replaced, so that the
 * text does not contradict itself. The goal summary starts with this text, so new wording here
 * also changes the stored memory.
 */
import { gestationWeek, monthsSince, trimesterOfWeek } from '@/lib/dates/pregnancy-dates';
import {
  ADVICE_WITHOUT_WATER,
  buildCKDContext,
  CONDITION_MEMORY_EN,
  HYPERTENSION_WITHOUT_POTASSIUM,
} from '@/lib/nutrition/condition-advice';
import { kidneyLimits, limitsWater } from '@/lib/nutrition/conditions';
import type {
  ActivityLevel,
  FeedingType,
  HealthCondition,
  PregnancyComplication,
  ProfileRow,
} from '@/lib/tables/profile-row';

/**
 * Typed by the complication keys, so a key added to that type does not compile until it has a name
 * here. The same holds for the conditions, feeding and activity tables.
 */
const COMPLICATIONS: Record<PregnancyComplication, string> = {
  gdm: 'Gestational Diabetes (GDM)',
  hypertension: 'Gestational Hypertension',
  preeclampsia: 'Preeclampsia',
  anemia: 'Anemia',
  hyperemesis: 'Hyperemesis Gravidarum',
  sleep_apnea: 'Obstructive Sleep Apnea (OSA)',
  preterm_labor: 'Preterm Labor / Birth',
  infections: 'Infections (UTI, STD, Viral)',
  pregnancy_loss: 'Miscarriage / Pregnancy Loss History',
  mental_health: 'Mental Health (Depression, Anxiety)',
};

const CONDITIONS: Record<HealthCondition, string> = {
  type1_diabetes: 'Type 1 Diabetes',
  type2_diabetes: 'Type 2 Diabetes',
  prediabetes: 'Prediabetes',
  insulin_resistance: 'Insulin Resistance',
  metabolic_syndrome: 'Metabolic Syndrome',
  hypertension: 'Hypertension',
  heart_disease: 'Heart Disease',
  dyslipidemia: 'Dyslipidemia (High Cholesterol)',
  hypothyroidism: 'Hypothyroidism',
  pcos: 'PCOS (Polycystic Ovary Syndrome)',
  fatty_liver: 'Fatty Liver (NAFLD)',
  kidney_disease: 'Chronic Kidney Disease',
  kidney_stones: 'Kidney Stones',
  ibs: 'IBS (Irritable Bowel Syndrome)',
  gout: 'Gout / High Uric Acid',
  anemia: 'Anemia',
  osteoporosis: 'Osteoporosis',
  eating_disorder_history: 'Eating Disorder History',
};

const FEEDING: Record<FeedingType, string> = {
  exclusive: 'exclusive breastfeeding',
  mixed: 'mixed feeding',
  formula: 'formula feeding',
};

/**
 * The words are a step stronger than the keys: `active` is told as "very active", and
 * `very_active` as "extremely active".
 */
const ACTIVITY: Record<ActivityLevel, string> = {
  sedentary: 'sedentary',
  light: 'lightly active',
  moderate: 'moderately active',
  active: 'very active',
  very_active: 'extremely active',
};

/**
 * Keys are plain strings here, so the compiler does not notice a missing one; wordFor then passes
 * the key on as it is.
 */
const FOCUS: Record<string, string> = {
  energy: 'energy management',
  sleep: 'sleep quality',
  skin: 'skin health',
  glucose: 'blood sugar stability',
  heart: 'cardiovascular health',
  gut: 'gut health',
};

/** Keys that this version of the app does not know are passed on unchanged. */
const wordFor = (words: Record<string, string>, key: string) => words[key] ?? key;
const wordsFor = (words: Record<string, string>, keys: readonly string[]) =>
  keys.map((key) => wordFor(words, key)).join(', ');

/**
 * Asked both for high blood pressure in pregnancy and for the chronic kind, whose usual advice
 * recommends potassium.
 */
const limitsPotassium = (profile: Partial<ProfileRow>) => kidneyLimits(profile).includes('potassium');

function pregnancyParts(profile: Partial<ProfileRow>, now: Date): string[] {
  const { due_date, fetus_count, pre_pregnancy_weight } = profile;
  const complications = profile.pregnancy_complications ?? [];
  // True if at least one of the keys is present, so hypertension and preeclampsia together still
  // give their shared advice only once.
  const has = (...keys: PregnancyComplication[]) => keys.some((key) => complications.includes(key));

  let status = 'Status: PREGNANT';
  const week = gestationWeek(due_date, now);
  // Without a week, the due date is left out as well. Trimesters count from 1, so trimester 2
  // takes '2nd' at index 1.
  if (week !== null) {
    const trimester = ['1st', '2nd', '3rd'][trimesterOfWeek(week) - 1];
    status += ` (week ${week}, ${trimester} trimester, due ${due_date})`;
  }
  // A single child is not mentioned; 2 adds ", twins" and 3 adds ", 3 fetuses".
  if (fetus_count && fetus_count > 1) status += fetus_count === 2 ? ', twins' : `, ${fetus_count} fetuses`;
  if (pre_pregnancy_weight) status += `, pre-pregnancy weight: ${pre_pregnancy_weight}kg`;

  // The first entry applies to every pregnancy, the others only to their complication.
  // Complications without an entry, such as preterm labor, are still named in the list of
  // complications.
  const restrictions = [
    'DIETARY RESTRICTIONS: Avoid raw/undercooked food, limit caffeine <200mg/day, avoid high-mercury fish (shark, swordfish, king mackerel), avoid alcohol. ',
    has('gdm') && 'GDM: strict glycemic control, low GI foods, limit refined carbs. ',
    has('hypertension', 'preeclampsia') &&
      `Hypertension: limit sodium <2g/day, increase calcium${limitsPotassium(profile) ? '' : ' and potassium'}. `,
    has('anemia') &&
      'Anemia: prioritize iron-rich foods (red meat, spinach, legumes), pair with vitamin C for absorption, avoid calcium/tea with iron-rich meals. ',
    has('sleep_apnea') &&
      'Sleep Apnea: control weight gain, avoid heavy meals before bed, anti-inflammatory foods (omega-3, berries). ',
  ];
  return [
    status,
    ...(complications.length > 0
      ? [`Pregnancy complications: ${wordsFor(COMPLICATIONS, complications)}`]
      : []),
    restrictions.filter(Boolean).join(''),
  ];
}

function breastfeedingParts(profile: Partial<ProfileRow>, now: Date): string[] {
  const { baby_birth_date, feeding_type } = profile;
  const months = monthsSince(baby_birth_date, now);
  // A birth date in the future is only a plan.
  const age = months === null || months < 0 ? '' : ` (${months} months postpartum)`;
  const feeding = feeding_type ? `, ${wordFor(FEEDING, feeding_type)}` : '';
  // Feeding normally calls for more fluids, but that advice is dropped when the conditions limit
  // water.
  return [
    `Status: BREASTFEEDING${age}${feeding}`,
    `DIETARY NOTE: Needs extra calories (~500 kcal/day)${limitsWater(profile) ? '' : ' and fluids'} for milk production. Ensure adequate DHA, calcium, and iron. Limit caffeine <300mg/day, avoid alcohol.`,
  ];
}

function conditionParts(profile: Partial<ProfileRow>): string[] {
  const conditions = profile.health_conditions ?? [];
  if (conditions.length === 0) return [];
  // Later spreads win, so the order matters: the general advice comes first, then the hypertension
  // text without potassium, and the texts for limited water last. Spreading `false` adds nothing.
  const advice: Record<string, string> = {
    ...CONDITION_MEMORY_EN,
    ...(limitsPotassium(profile) && { hypertension: HYPERTENSION_WITHOUT_POTASSIUM }),
    ...(limitsWater(profile) && ADVICE_WITHOUT_WATER),
  };
  // Kidney disease is kept out of the general advice, because its text is worked out from the
  // user's own eGFR, ACR and weight and comes last. A missing weight or 0 counts as 70. Conditions
  // without advice are still named in the first part.
  return [
    `Chronic conditions: ${wordsFor(CONDITIONS, conditions)}`,
    ...conditions.filter((key) => key !== 'kidney_disease' && advice[key]).map((key) => advice[key]),
    ...(conditions.includes('kidney_disease')
      ? [buildCKDContext(profile.ckd_egfr, profile.ckd_acr, profile.weight || 70)]
      : []),
  ];
}

/** The user's medical situation as text for the AI. Empty when nothing applies. */
export function buildMedicalContext(
  profile: Partial<ProfileRow> | null | undefined,
  now = new Date(),
): string {
  if (!profile) return '';
  // A reproductive mode left over in the profile has no effect unless the gender is female.
  const mode = profile.gender === 'female' ? profile.reproductive_mode : null;
  const parts = [
    ...(mode === 'pregnant' ? pregnancyParts(profile, now) : []),
    ...(mode === 'breastfeeding' ? breastfeedingParts(profile, now) : []),
    ...conditionParts(profile),
    ...(profile.activity_level ? [`Activity level: ${wordFor(ACTIVITY, profile.activity_level)}`] : []),
    ...(profile.focus_areas?.length
      ? [`Focus areas (tailor advice toward these): ${wordsFor(FOCUS, profile.focus_areas)}`]
      : []),
  ];
  // Without parts the result must be '' and not a lone full stop, since buildStaticMemoryContent
  // drops only empty texts.
  return parts.length > 0 ? `${parts.join('. ')}.` : '';
}
