import { ACTIVITY_LEVELS } from '@/constants/onboarding/activity-levels';
import { kv } from '@/lib/kv';
import type { AnswerStore } from '@/lib/onboarding/answer-store';
import { type Answers, DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import { targetDateLimits } from '@/lib/onboarding/flex-loss';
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
  /** Not checked yet. Another version of the app may have written the answers. */
  answers: JsonRecord;
  /** Id of the plan's row, so that a run continued after a restart stores no second one. */
  planId: string;
  /** The versions of the terms that a guest has accepted. Not checked yet. */
  agreed: unknown;
  /** The profile's values when the run began. Null for guests, and in drafts of earlier versions. */
  profile: JsonRecord | null;
}

/**
 * The page at which a stored run continues. Signed-in users skip the page for signing up. A draft exists only until the
 * answers are stored, so a run left on the last page returns to the page that stores them.
 */
function stepAfter(left: unknown, signedIn: boolean): Step {
  if (left === STEP.signUp && signedIn) return STEP.permissions;
  if (left === STEP.allSet) return STEP.finalizing;
  return isStep(left) ? left : STEP.welcome;
}

/** Reads the stored draft. If there is none or it is unreadable, returns an empty one. */
export function readDraft(userId: string | null): Draft {
  const stored = kv.getJson(keyOf(userId));
  if (!isRecord(stored)) {
    return { step: STEP.welcome, answers: {}, planId: uuid(), agreed: null, profile: null };
  }
  const { step: left, planId, agreed = null, profile, ...answers } = stored;
  return {
    step: stepAfter(left, userId !== null),
    answers,
    planId: typeof planId === 'string' ? planId : uuid(),
    agreed,
    profile: isRecord(profile) ? profile : null,
  };
}

/** Stores the draft. A guest's draft has no plan id, because several users may continue it with plans of their own. */
export const writeDraft = (
  userId: string | null,
  { step, answers, planId, agreed, profile }: Omit<Draft, 'answers'> & { answers: Answers },
): void =>
  void kv.setJson(keyOf(userId), {
    step,
    ...answers,
    ...(userId && { planId }),
    ...(agreed !== null && { agreed }),
    ...(profile && { profile }),
  });

/** Removes the draft. The code that was sent is forgotten, too, because the next run may be another person's. */
export function removeDraft(userId: string | null): void {
  kv.remove(keyOf(userId));
  kv.remove(KEY);
  forgetSentCode();
}

/** Copies the guest's draft to a user who has just signed in, unless they have a draft of their own. */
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

/** The check of each answer's value, and the profile's column that has the answer already or on which it depends. */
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
  focusAreas: [isTextList, 'focus_areas'],
  targetWeight: [isAmount],
  targetDate: [isDate],
  fastingSubMode: [oneOf('if', 'keto', 'trf_keto')],
  fastingProtocol: [oneOf('12:12', '14:10', '16:8', '18:6', '5:2', 'trf_keto_16_8', 'trf_keto_18_6')],
  eatingStart: [isTime],
  fastingExperience: [oneOf('first_time', 'some_exp', 'experienced')],
  ketoType: [oneOf('standard', 'cyclical')],
  healthConditions: [isTextList, 'health_conditions'],
  dietaryRestrictions: [isTextList, 'dietary_restrictions'],
  // The user has consented to the risks of the stored health conditions. Other conditions need a new consent.
  consent1: [isFlag, 'health_conditions'],
  consent2: [isFlag, 'health_conditions'],
  consent3: [isFlag, 'health_conditions'],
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

const KEYS = Object.keys(QUESTIONS) as (keyof Answers)[];

/** The profile's columns that answer questions. They are kept in order to recognize later changes of the profile. */
export const answeredBy = (profile: ProfileRow | null): JsonRecord | null =>
  profile &&
  Object.fromEntries(
    Object.values(QUESTIONS).flatMap(([, column]) => (column ? [[column, profile[column]]] : [])),
  );

/** An empty list counts as null, because the first run stores one where the profile had null. */
const contentOf = (value: unknown) => (Array.isArray(value) && value.length === 0 ? null : (value ?? null));
const same = (one: unknown, other: unknown) =>
  JSON.stringify(contentOf(one)) === JSON.stringify(contentOf(other));

type Given = Pick<Draft, 'answers' | 'profile'>;
const NOTHING: Given = { answers: {}, profile: null };

/** The draft's answer, or the profile's if that is newer or the draft has none. */
function answerTo(key: keyof Answers, draft: Given, profile: ProfileRow | null): unknown {
  const [fits, column] = QUESTIONS[key];
  const held = column && profile?.[column];
  const changed = column && profile && draft.profile && !same(draft.profile[column], held);
  return [changed ? undefined : draft.answers[key], held].find(fits);
}

/** The answers with which a run begins, from the draft, the profile or the defaults. */
export function seedAnswers(draft: Given, profile: ProfileRow | null, now = new Date()): Answers {
  const known = KEYS.flatMap((key) => {
    const found = answerTo(key, draft, profile);
    return found === undefined ? [] : [[key, found]];
  });
  const answers: Answers = { ...DEFAULT_ANSWERS, ...Object.fromEntries(known) };
  // The draft's target date may have come too close, so that the calendar no longer offers it.
  const { minDate, maxDate } = targetDateLimits(now);
  const reachable = answers.targetDate >= minDate && answers.targetDate <= maxDate;
  return reachable ? answers : { ...answers, targetDate: '' };
}

/** The questions whose answers differ from the profile. */
export function ownAnswers(answers: Answers, profile: ProfileRow | null): (keyof Answers)[] {
  const offered = seedAnswers(NOTHING, profile);
  return KEYS.filter((key) => !same(answers[key], offered[key]));
}

/**
 * The answers, updated with what has changed in the profile since `before`. Questions that were answered in this run
 * keep their answers. Returns the same object when nothing has changed.
 */
export function withLaterChanges(
  { get, answered }: Pick<AnswerStore, 'get' | 'answered'>,
  before: JsonRecord,
  profile: ProfileRow,
): Answers {
  const later = KEYS.filter((key) => {
    const [fits, column] = QUESTIONS[key];
    const question = fits === isFlag ? 'healthConditions' : key;
    return column && !answered.has(question) && !same(before[column], profile[column]);
  });
  if (later.length === 0) return get();
  const offered = seedAnswers(NOTHING, profile);
  return { ...get(), ...Object.fromEntries(later.map((key) => [key, offered[key]])) };
}

/** Whether the draft or the profile has this answer, so that it is not just the default value. */
export const isKnown = (key: 'height' | 'weight', draft: Draft, profile: ProfileRow | null): boolean =>
  answerTo(key, draft, profile) !== undefined;
