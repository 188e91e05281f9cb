import { addDays, getLocalDateString, parseLocalDate } from '@/lib/dates/local-date';
import { withoutPastIllness } from '@/lib/nutrition/pregnancy';
import type { Answers, WeightUnit } from '@/lib/onboarding/answers';
import { leadingNumber, WEIGHT_LIMITS } from '@/lib/onboarding/measures';
import { kgToLb, lbToKg } from '@/lib/onboarding/units';
import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

type ConditionAnswers = Pick<Answers, 'reproductiveMode' | 'pregnancyComplications'>;

/** The answers hold what was chosen for either stage. After the birth, the conditions of the pregnancy are over. */
const conditionsOfStage = ({ reproductiveMode, pregnancyComplications }: ConditionAnswers) => ({
  pregnancy_complications: withoutPastIllness({
    reproductive_mode: reproductiveMode,
    pregnancy_complications: pregnancyComplications,
  }).pregnancy_complications,
});

/** The answers as the profile's columns. An empty text is a question that was not asked. */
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

/** The days between which a due date can lie, seen from `today`. */
export function dueDates(today: string) {
  const from = parseLocalDate(today) ?? new Date();
  const last = new Date(from.getFullYear(), from.getMonth() + 10, from.getDate());
  return { minDate: today, maxDate: getLocalDateString(last) };
}

/** The same for the birth of a child that is being fed. */
export const birthDates = (today: string) => ({
  minDate: addDays(today, -365),
  maxDate: addDays(today, 365),
});

const TYPED = { kg: { min: 30, max: 150 }, lb: { min: 66, max: 331 } } as const;

/** The kilograms of a typed weight before the pregnancy, within the limits; null for a text without a number. */
export function typedFormerWeight(text: string, unit: WeightUnit): number | null {
  const number = leadingNumber(text);
  if (number === null) return null;
  const within = clamp(number, TYPED[unit].min, TYPED[unit].max);
  return unit === 'lb' ? lbToKg(within) : within;
}

/** What three wheels show of a weight: tenths of a kilogram, or pounds. */
export function toDial(kg: number, unit: WeightUnit): number {
  const { min, max } = WEIGHT_LIMITS[unit];
  return unit === 'lb' ? clamp(round(kgToLb(kg)), min, max) : round(clamp(kg, min, max) * 10);
}

/** The weight in kg. The wheels can also be turned beyond the limits. */
export function fromDial(dial: number, unit: WeightUnit): number {
  const { min, max } = WEIGHT_LIMITS[unit];
  return unit === 'lb' ? lbToKg(clamp(dial, min, max)) : clamp(dial / 10, min, max);
}
