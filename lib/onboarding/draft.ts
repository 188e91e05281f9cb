import { ACTIVITY_LEVELS } from '@/constants/onboarding/activity-levels';
import { kv } from '@/lib/kv';
import { type Answers, DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import { forgetSentCode } from '@/lib/onboarding/sent-code';
import { isStep, type Step, STEP } from '@/lib/onboarding/steps';
import { uuid } from '@/lib/platform/random';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { isRecord, isTextList, type JsonRecord } from '@/lib/utils/json';

const KEY = 'onboarding_draft_v2';
const keyOf = (userId: string | null) => `${KEY}::${userId ?? 'guest'}` as const;

/** An unfinished run, as it is stored on the phone. */
export interface Draft {
  step: Step;
  /** Not checked: another version of the app may have written them. */
  answers: JsonRecord;
  /** The row of its plan: a run that goes on after a restart stores no second one. */
  planId: string;
}

/** An unreadable draft counts as none. Who is signed in has passed the page for signing up. */
export function readDraft(userId: string | null): Draft {
  const stored = kv.getJson(keyOf(userId));
  if (!isRecord(stored)) return { step: STEP.welcome, answers: {}, planId: uuid() };
  const { step: left, planId, ...answers } = stored;
  const step = userId !== null && left === STEP.signUp ? STEP.permissions : left;
  return {
    step: isStep(step) ? step : STEP.welcome,
    answers,
    planId: typeof planId === 'string' ? planId : uuid(),
  };
}

/** Several people can go on with a guest's draft, and each has a plan of their own. */
export const writeDraft = (
  userId: string | null,
  { step, answers, planId }: { step: Step; answers: Answers; planId: string },
): void => void kv.setJson(keyOf(userId), { step, ...answers, ...(userId && { planId }) });

/** Whoever starts anew may be somebody else, for whom the code is not. */
export function removeDraft(userId: string | null): void {
  kv.remove(keyOf(userId));
  kv.remove(KEY);
  forgetSentCode();
}

/** Gives a user who has just signed in what was answered before, unless they have a draft of their own. */
export function adoptGuestDraft(userId: string): void {
  const guest = kv.get(keyOf(null));
  if (guest !== null && readDraft(userId).step === STEP.welcome) kv.set(keyOf(userId), guest);
}

type Check = (value: unknown) => boolean;
const oneOf =
  (...words: unknown[]): Check =>
  (value) =>
    words.includes(value);
const isDate: Check = (value) => typeof value === 'string' && /^(\d{4}-\d\d-\d\d)?$/.test(value);
const isTime: Check = (value) => typeof value === 'string' && /^\d\d:\d\d$/.test(value);
const isAmount: Check = (value) => typeof value === 'number' && value > 0;
const isFlag: Check = (value) => typeof value === 'boolean';

/** What an answer may be, and the profile's column that knows it already. */
const QUESTIONS: { [Key in keyof Answers]: readonly [fits: Check, column?: keyof ProfileRow] } = {
  goalMode: [oneOf('maintain', 'flexible_loss', 'cellular_repair')],
  gender: [oneOf('male', 'female', 'other', ''), 'gender'],
  birthday: [isDate, 'birthday'],
  height: [isAmount, 'height'],
  weight: [isAmount, 'weight'],
  heightUnit: [oneOf('cm', 'ft_in'), 'height_unit'],
  weightUnit: [oneOf('kg', 'lb'), 'weight_unit'],
  volumeUnit: [oneOf('ml', 'oz'), 'volume_unit'],
  glucoseUnit: [oneOf('mmol', 'mg_dl'), 'glucose_unit'],
  activityLevel: [oneOf(...ACTIVITY_LEVELS.map(({ key }) => key)), 'activity_level'],
  focusAreas: [isTextList],
  targetWeight: [isAmount],
  targetDate: [isDate],
  fastingSubMode: [oneOf('if', 'keto', 'trf_keto')],
  fastingProtocol: [oneOf('12:12', '14:10', '16:8', '18:6', '5:2', 'trf_keto_16_8', 'trf_keto_18_6')],
  eatingStart: [isTime],
  fastingExperience: [oneOf('first_time', 'some_exp', 'experienced')],
  ketoType: [oneOf('standard', 'cyclical')],
  healthConditions: [isTextList, 'health_conditions'],
  dietaryRestrictions: [isTextList, 'dietary_restrictions'],
  consent1: [isFlag],
  consent2: [isFlag],
  consent3: [isFlag],
  reproductiveMode: [oneOf('none', 'pregnant', 'breastfeeding'), 'reproductive_mode'],
  dueDate: [isDate, 'due_date'],
  prePregnancyWeight: [isAmount, 'pre_pregnancy_weight'],
  fetusCount: [oneOf(1, 2, 3), 'fetus_count'],
  babyBirthDate: [isDate, 'baby_birth_date'],
  feedingType: [oneOf('exclusive', 'mixed', 'formula'), 'feeding_type'],
  pregnancyComplications: [isTextList, 'pregnancy_complications'],
  ckdEgfr: [isAmount, 'ckd_egfr'],
  ckdAcr: [isAmount, 'ckd_acr'],
};

/** The answers that a run begins with: the draft's, else the profile's, else the usual ones. */
export function seedAnswers({ answers }: Draft, profile: ProfileRow | null): Answers {
  const known = Object.entries(QUESTIONS).flatMap(([key, [fits, column]]) => {
    const found = [answers[key], column && profile?.[column]].find(fits);
    return found === undefined ? [] : [[key, found]];
  });
  return { ...DEFAULT_ANSWERS, ...Object.fromEntries(known) };
}

/** Whether somebody has said it before, so that a default value is not taken for an answer. */
export const isKnown = (key: 'height' | 'weight', { answers }: Draft, profile: ProfileRow | null): boolean =>
  [answers[key], profile?.[key]].some(QUESTIONS[key][0]);
