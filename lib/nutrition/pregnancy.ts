/*
 * Derives a nutrition stage from the profile's dates and turns it into daily target columns. The
 * stage depends on the due date or the baby's birth date relative to `now`, and it selects the
 * changes applied to a copy of the base values. Complications then tighten single values,
 * additional fetuses add to the result, and the values are finally renamed to columns. The order
 * matters, since each step works on the numbers left by the one before.
 */
import { type DailyTargetsPatch, getMetricFields } from '@/constants/nutrition-metrics';
import {
  DEFAULT_NUTRITION_RULES,
  type NutritionRules,
  type NutritionStage,
} from '@/constants/nutrition-rules';
import { POSTPARTUM_CONDITION_OPTIONS } from '@/constants/onboarding/pregnancy';
import { daysBetween, getLocalDateString, parseLocalDate } from '@/lib/dates/local-date';
import { monthsSince, trimesterOfWeek } from '@/lib/dates/pregnancy-dates';
import { getNutritionRules } from '@/lib/nutrition/rules';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

export type { NutritionStage };

/** Any record with the pregnancy columns of the profile, the profile itself included. */
export type PregnancyProfile = Partial<
  Pick<
    ProfileRow,
    | 'reproductive_mode'
    | 'due_date'
    | 'pre_pregnancy_weight'
    | 'fetus_count'
    | 'baby_birth_date'
    | 'feeding_type'
    | 'pregnancy_complications'
    | 'gender'
  >
>;

/** Removes illnesses that end with the pregnancy, so that they do not affect the targets during breastfeeding. */
export const withoutPastIllness = <P extends PregnancyProfile>(profile: P): P =>
  profile.reproductive_mode === 'breastfeeding'
    ? {
        ...profile,
        pregnancy_complications: profile.pregnancy_complications?.filter((key) =>
          POSTPARTUM_CONDITION_OPTIONS.some((asked) => asked.key === key),
        ),
      }
    : profile;

const STAGE_NAMES: Record<NutritionStage, { zh: string; en: string }> = {
  none: { zh: '', en: '' },
  t1: { zh: '孕早期', en: '1st Trimester' },
  t2: { zh: '孕中期', en: '2nd Trimester' },
  t3: { zh: '孕晚期', en: '3rd Trimester' },
  bf_early: { zh: '哺乳期 (0-6月)', en: 'Breastfeeding (0-6m)' },
  bf_late: { zh: '哺乳期 (7-12月)', en: 'Breastfeeding (7-12m)' },
};

export function getNutritionStage(profile: PregnancyProfile, now = new Date()): NutritionStage {
  const mode = profile.reproductive_mode || 'none';
  if (mode === 'none') return 'none';
  if (mode === 'pregnant') {
    // Without a readable due date the pregnancy counts as its first trimester. The check also
    // justifies the `!` below.
    if (!parseLocalDate(profile.due_date)) return 't1';
    // The due date is day 280. With 100 days left it is day 180, which is week 25 and the second
    // trimester. A due date in the past gives more than 280 and stays in the third.
    const gestationalDay = 280 - daysBetween(getLocalDateString(now), profile.due_date!);
    return `t${trimesterOfWeek(Math.floor(gestationalDay / 7))}`;
  }
  // Any mode other than 'none' and 'pregnant' gets here. An unknown birth date counts as a young
  // baby.
  const months = monthsSince(profile.baby_birth_date, now);
  return months === null || months <= 6 ? 'bf_early' : 'bf_late';
}

export function getStageDescription(profile: PregnancyProfile, locale: string, now = new Date()): string {
  return STAGE_NAMES[getNutritionStage(profile, now)][locale === 'en' ? 'en' : 'zh'];
}

type Values = NutritionRules['pregnancy']['base'];
/** The keys come from the built-in record, because the database sorts those of a published record differently. */
const KEYS = Object.keys(DEFAULT_NUTRITION_RULES.pregnancy.base) as (keyof Values)[];

/** The reference intakes of the stage, or null for somebody who is neither pregnant nor breastfeeding. */
export function calculateAdjustedTargets(
  profile: PregnancyProfile,
  rules: NutritionRules = getNutritionRules(),
  now = new Date(),
): DailyTargetsPatch | null {
  const stage = getNutritionStage(profile, now);
  if (stage === 'none') return null;

  const { base, stageDeltas, complications, multipleFetus } = rules.pregnancy;
  // A copy, because the steps below write into it. Otherwise each call would start from the
  // targets of the previous one.
  const values: Values = { ...base };
  for (const [name, number] of Object.entries(stageDeltas[stage])) {
    const key = name.replace(/_abs$/, '');
    // `parseRules` does not compare the keys of the stage changes, so a published record may name
    // nutrients that the base lacks. They are skipped.
    if (!isValueKey(key)) continue;
    // A name with `_abs` replaces the value. Other numbers are added and rounded: 1.4 + 0.4 is 1.7999999999999998.
    values[key] = key === name ? round(values[key] + number, 2) : number;
  }

  // Complications come before the extra fetuses, so that the additions go on top of a raised
  // minimum. In the other order the minimum could swallow them.
  for (const complication of profile.pregnancy_complications ?? []) {
    tighten(values, complication, complications);
  }

  // An unknown count means one fetus, and 0 gives -1, which the next check ignores. Three fetuses
  // add each amount twice.
  const extra = (profile.fetus_count ?? 1) - 1;
  if (extra > 0 && !stage.startsWith('bf')) {
    values.calories += multipleFetus.caloriesPerExtra * extra;
    values.protein += multipleFetus.proteinPerExtra * extra;
    values.iron += multipleFetus.ironPerExtra * extra;
    values.calcium += multipleFetus.calciumPerExtra * extra;
  }

  values.calories = round(values.calories);
  values.water = round(values.water);
  return Object.fromEntries(KEYS.map((key) => [getMetricFields(key)!.targetField, values[key]]));
}

const isValueKey = (key: string): key is keyof Values => (KEYS as string[]).includes(key);

/**
 * Changes `values` in place. Limits apply through `min` and `max`, so a stricter value stays and a
 * repeated complication has no further effect: with 'gdm', a fiber target of 28 rises to 30. Only
 * the GI is replaced outright. Names without a case change nothing.
 */
function tighten(values: Values, complication: string, rules: NutritionRules['pregnancy']['complications']) {
  switch (complication) {
    case 'gdm':
      values.gi = rules.gdm.gi;
      values.carbs = Math.min(values.carbs, rules.gdm.carbsMax);
      values.fiber = Math.max(values.fiber, rules.gdm.fiberMin);
      break;
    case 'hypertension':
    case 'preeclampsia':
      values.calcium = Math.max(values.calcium, rules[complication].calciumMin);
      values.protein = Math.max(values.protein, rules[complication].proteinMin);
      break;
    case 'anemia':
      values.iron = Math.max(values.iron, rules.anemia.ironMin);
      values.vitamin_c = Math.max(values.vitamin_c, rules.anemia.vitaminCMin);
      break;
    case 'hyperemesis':
      values.vitamin_b6 = Math.max(values.vitamin_b6, rules.hyperemesis.vitaminB6Min);
      break;
  }
}
