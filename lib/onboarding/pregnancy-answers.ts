import { addDays, getLocalDateString, parseLocalDate } from '@/lib/dates/local-date';
import { withoutPastIllness } from '@/lib/nutrition/pregnancy';
import type { Answers, WeightUnit } from '@/lib/onboarding/answers';
import { leadingNumber, WEIGHT_LIMITS } from '@/lib/onboarding/measures';
import { kgToLb, lbToKg } from '@/lib/onboarding/units';
import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

type ConditionAnswers = Pick<Answers, 'reproductiveMode' | 'pregnancyComplications'>;

/** The answers hold the conditions chosen for both stages. After the birth, those of the pregnancy are left out. */
const conditionsOfStage = ({ reproductiveMode, pregnancyComplications }: ConditionAnswers) => ({
  pregnancy_complications: withoutPastIllness({
    reproductive_mode: reproductiveMode,
    pregnancy_complications: pregnancyComplications,
  }).pregnancy_complications,
});

/** The answers as columns of the profile. An empty text becomes null, because the question was not asked. */
export const pregnancyColumns = (
  answers: ConditionAnswers & Pick<Answers, 'dueDate' | 'prePregnancyWeight' | 'fetusCount'>,
) => ({
  due_date: answers.dueDate || null,
  pre_pregnancy_weight: answers.prePregnancyWeight,
  fetus_count: answers.fetusCount,
  ...conditionsOfStage(answers),
});
export const nursingColumns = (
  answers: ConditionAnswers & Pick<Answers, 'babyBirthDate' | 'feedingType'>,
) => ({
  baby_birth_date: answers.babyBirthDate || null,
  feeding_type: answers.feedingType,
  ...conditionsOfStage(answers),
});

/** The first and last possible due date, as seen from `today`. */
export function dueDates(today: string) {
  const from = parseLocalDate(today) ?? new Date();
  const last = new Date(from.getFullYear(), from.getMonth() + 10, from.getDate());
  return { minDate: today, maxDate: getLocalDateString(last) };
}

/** The first and last possible birth date of the child, as seen from `today`. */
export const birthDates = (today: string) => ({
  minDate: addDays(today, -365),
  maxDate: addDays(today, 365),
});

const TYPED = { kg: { min: 30, max: 150 }, lb: { min: 66, max: 331 } } as const;

/** Converts the typed weight before the pregnancy to kg, within the limits. Null for a text without a number. */
export function typedFormerWeight(text: string, unit: WeightUnit): number | null {
  const number = leadingNumber(text);
  if (number === null) return null;
  const within = clamp(number, TYPED[unit].min, TYPED[unit].max);
  return unit === 'lb' ? lbToKg(within) : within;
}

/** Converts a weight to the number on the three wheels: tenths of a kilogram, or pounds. */
export function toDial(kg: number, unit: WeightUnit): number {
  const { min, max } = WEIGHT_LIMITS[unit];
  return unit === 'lb' ? clamp(round(kgToLb(kg)), min, max) : round(clamp(kg, min, max) * 10);
}

/** Converts the number on the wheels to kg, within the limits, because the wheels can be turned beyond them. */
export function fromDial(dial: number, unit: WeightUnit): number {
  const { min, max } = WEIGHT_LIMITS[unit];
  return unit === 'lb' ? lbToKg(clamp(dial, min, max)) : clamp(dial / 10, min, max);
}
