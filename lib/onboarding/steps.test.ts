/*
 * Follows Continue through the questions for two sets of answers and compares the whole path with
 * the expected one, then checks page by page when Continue is enabled. The answers of a case are
 * laid over the defaults, so a change to the defaults can alter results here.
 */
import { describe, expect, it } from 'vitest';

import { getLocalDateString } from '@/lib/dates/local-date';
import { type Answers, DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import {
  canGoBack,
  canProceed,
  isQuestion,
  nextStep,
  positionOf,
  previousStep,
  progressOf,
  type Step,
  STEP,
} from '@/lib/onboarding/steps';

const answersWith = (answers: Partial<Answers>): Answers => ({ ...DEFAULT_ANSWERS, ...answers });

/** Lists the questions to which Continue leads, each with its position in the header. */
function walk(answers: Partial<Answers>) {
  const path = answersWith(answers);
  const seen: string[] = [];
  // Ends by itself, because nextStep leads a signed-in user from the preview to the permissions
  // page, which is not a question.
  for (let step: Step = STEP.gender; isQuestion(step); step = nextStep(step, path, true)) {
    const { number, total } = positionOf(step, path);
    seen.push(`${step}: ${number}/${total}`);
    const next = nextStep(step, path, true);
    // The goal page has no Back button, so this skips it, while the pregnancy page before it is
    // checked.
    if (isQuestion(next) && canGoBack(next)) expect(previousStep(next, path)).toBe(step);
    // The bar must also grow around the pregnancy page, which has no full share of it. With
    // fasting, the gender page gives 1/14, the pregnancy page 1/14 + 0.01 and the goal page 2/14.
    if (isQuestion(next)) expect(progressOf(next, path)).toBeGreaterThan(progressOf(step, path));
  }
  return seen.join(' ');
}

it('asks what concerns this person, and counts only that', () => {
  // Page 5 is left out for a man and page 15 for a goal other than fasting, which leaves 12
  // questions.
  expect(walk({ gender: 'male', goalMode: 'maintain' })).toBe(
    '3: 1/12 4: 2/12 6: 3/12 7: 4/12 8: 5/12 9: 6/12 10: 7/12 11: 8/12 12: 9/12 13: 10/12 14: 11/12 16: 12/12',
  );
  // Both extra pages count here, and 5 comes before 4, so the path does not follow the page
  // numbers.
  expect(walk({ gender: 'female', goalMode: 'cellular_repair' })).toBe(
    '3: 1/14 5: 2/14 4: 3/14 6: 4/14 7: 5/14 8: 6/14 9: 7/14 10: 8/14 11: 9/14 12: 10/14 13: 11/14 14: 12/14 15: 13/14 16: 14/14',
  );
});

it('asks guests for an account after the preview, and leads back to it', () => {
  expect(nextStep(STEP.preview, DEFAULT_ANSWERS, false)).toBe(STEP.signUp);
  expect(nextStep(STEP.preview, DEFAULT_ANSWERS, true)).toBe(STEP.permissions);
  expect(previousStep(STEP.signUp, DEFAULT_ANSWERS)).toBe(STEP.preview);
});

describe('Continue', () => {
  const fasting = { goalMode: 'cellular_repair' } as const;
  const consents = { consent1: true, consent2: true, consent3: true };
  // The last three rows give all consents, so a health concern alone keeps Continue disabled. The
  // birthday is computed because canProceed uses the present time by default. The 49 kg are below
  // the 54 kg that minBMI185Weight gives for 170 cm.
  it.each<[Step, Partial<Answers>, boolean]>([
    [STEP.gender, {}, false],
    [STEP.gender, { gender: 'other' }, true],
    [STEP.goal, {}, false],
    [STEP.goal, { ...fasting, reproductiveMode: 'pregnant' }, false],
    [STEP.pregnancy, {}, true],
    [STEP.pregnancy, { reproductiveMode: 'pregnant' }, false],
    [STEP.pregnancy, { reproductiveMode: 'breastfeeding', babyBirthDate: '2027-01-01' }, true],
    [STEP.birthday, {}, false],
    [STEP.goalDetails, { goalMode: 'maintain' }, true],
    [STEP.goalDetails, { goalMode: 'flexible_loss', targetWeight: 60 }, false],
    [STEP.goalDetails, { goalMode: 'flexible_loss', targetWeight: 60, targetDate: '2027-06-01' }, true],
    [STEP.goalDetails, { ...fasting, fastingSubMode: 'keto' }, true],
    [STEP.goalDetails, { ...fasting, fastingSubMode: 'trf_keto', fastingProtocol: '16:8' }, false],
    [STEP.safety, { consent1: true, consent2: true }, false],
    [STEP.safety, consents, true],
    [STEP.safety, { ...consents, healthConditions: ['eating_disorder_history'] }, false],
    [STEP.safety, { ...consents, birthday: getLocalDateString() }, false],
    [STEP.safety, { ...consents, height: 170, weight: 49 }, false],
  ])('on page %d with %o: %s', (step, answers, enabled) =>
    expect(canProceed(step, answersWith(answers))).toBe(enabled),
  );
});
