/*
 * Runs answers from the set-up through the plan, the first day's targets and their later renewal,
 * and checks that the limits on energy and water hold on the whole path. `setUp` builds the stored
 * rows and itself asserts that a renewal agrees with the first targets, so every case that calls
 * it also tests this. The tables then check single numbers, and the last two tests move the clock
 * or the weight on to see how a running plan reacts.
 */
import { expect, it } from 'vitest';

import { addDays } from '@/lib/dates/local-date';
import { renewTargets } from '@/lib/nutrition/daily-targets';
import { type Answers, DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import { targetsOfDay } from '@/lib/onboarding/day-targets';
import { buildGoalRow, calculatePlan } from '@/lib/onboarding/goal-plan';
import type { ProfileRow, UserGoalRow } from '@/lib/tables/profile-row';

/**
 * Months count from 0, so this is 1 June 2026, the same day as the text in `inDays`. The two must
 * change together.
 */
const NOW = new Date(2026, 5, 1);
const inDays = (days: number) => addDays('2026-06-01', days);

type Person = Partial<Answers>;

/** Returns what the set-up stores for a woman of 36 years, 60 kg and 165 cm, with the changes in `person`. */
function setUp(person: Person) {
  // Later spreads win, so `person` can override the woman's values as well as the defaults.
  const answers: Answers = {
    ...DEFAULT_ANSWERS,
    ...{ gender: 'female', birthday: '1990-04-01', height: 165, weight: 60, goalMode: 'maintain' },
    ...person,
  };
  const calc = calculatePlan(answers, null, NOW)!;
  const plan = buildGoalRow(answers, calc, NOW) as UserGoalRow;
  // Holds the answers under the column names of the stored profile, which is what a renewal reads.
  // An empty gender becomes null.
  const profile: Partial<ProfileRow> = {
    gender: answers.gender || null,
    birthday: answers.birthday,
    height: answers.height,
    weight: answers.weight,
    activity_level: answers.activityLevel,
    health_goal: answers.goalMode,
    health_conditions: answers.healthConditions,
    ckd_egfr: answers.ckdEgfr,
    reproductive_mode: answers.reproductiveMode,
    due_date: answers.dueDate,
  };
  const targets = targetsOfDay(answers, calc, NOW);
  // On later days the targets are checked against the stored profile and plan.
  const made = renewTargets(null, profile, plan, NOW)!;
  // Without an earlier `person` the renewal has to return targets, and they must equal those of
  // the set-up.
  expect(made.targets).toEqual(targets);
  // Null means that nothing has to be rewritten. After 20 days a plan of 28 days has only 8 left,
  // and that alone must not make it stricter.
  for (const later of [1, 20]) {
    expect(renewTargets(made.person, profile, plan, new Date(2026, 5, 1 + later))).toBeNull();
  }
  return { calc, plan, profile, targets, made };
}

const loss = { goalMode: 'flexible_loss', targetDate: inDays(28) } as const;

// `aboveNeed` is the calories minus the need. Gaining 5 kg takes 38500 kcal; at no more than 500 a
// day that is 77 days, so the date moves from 28 days to 77. For 11 kg the time rounds up to 170
// days, and 84700 / 170 gives 498. The girl's plan becomes one to keep her 41 kg, while the boy's
// request of 1100 kcal a day is cut to 275.
it.each<[who: string, Person, aboveNeed: number, targetWeight: number, targetDate: string]>([
  ['a BMI of 17', { ...loss, height: 170, weight: 49, targetWeight: 54 }, 500, 54, inDays(77)],
  [
    'a BMI of 14.9 after an eating disorder',
    { ...loss, height: 170, weight: 43, targetWeight: 54, healthConditions: ['eating_disorder_history'] },
    ...([498, 54, inDays(170)] as const),
  ],
  [
    'a BMI of 17 and a year of time',
    { ...loss, height: 170, weight: 49, targetWeight: 54, targetDate: inDays(365) },
    ...([105, 54, inDays(365)] as const),
  ],
  [
    'a healthy girl of 13',
    { ...loss, birthday: '2013-02-01', height: 157, weight: 41, targetWeight: 46 },
    ...([0, 41, inDays(28)] as const),
  ],
  [
    'a heavy boy of 13',
    { ...loss, gender: 'male', birthday: '2013-02-01', height: 160, weight: 70, targetWeight: 66 },
    ...([-275, 66, inDays(28)] as const),
  ],
  ['a healthy woman', { ...loss, targetWeight: 58 }, -550, 58, inDays(28)],
])('%s is asked to eat no more and no less than is healthy', (_, person, above, weight, date) => {
  const { calc, plan, targets } = setUp(person);
  expect(targets.intake_calories_target! - calc.tdee).toBe(above);
  // `0 - above` is used because `-above` would be -0 for the girl, which the matcher does not
  // accept as 0.
  expect(plan).toMatchObject({ target_weight: weight, target_date: date, daily_deficit: 0 - above });
});

const keto = { goalMode: 'cellular_repair', fastingSubMode: 'keto' } as const;
const ill = (...healthConditions: string[]) => ({ healthConditions });
/**
 * A null eGFR stands for kidney disease without a known blood value.
 */
const kidneys = (ckdEgfr: number | null, ...others: string[]) => ({
  ckdEgfr,
  ...ill('kidney_disease', ...others),
});
const pregnant = { reproductiveMode: 'pregnant', dueDate: inDays(150) } as const;

// The base is 60 kg times 35 ml, or 2100. The combined cases fix which rule wins: gout raises the
// amount to 2500 at an eGFR of 50 but not at 40, and pregnancy keeps its 1900 at 40 but yields to
// the 1000 of failing kidneys. Heart disease leaves 2100 alone but cuts the 6000 of a heavy person
// on keto to 2500.
it.each<[who: string, Person, ml: number]>([
  ['nothing', {}, 2100],
  ['gout', ill('gout'), 2500],
  ['failing kidneys and gout', kidneys(10, 'gout'), 1000],
  ['weak kidneys and stones', kidneys(20, 'kidney_stones'), 1500],
  ['an eGFR of 40', kidneys(40), 1890],
  ['an eGFR of 40 and gout', kidneys(40, 'gout'), 1890],
  ['an eGFR of 50 and gout', kidneys(50, 'gout'), 2500],
  ['kidneys of which no value is known, and gout', kidneys(null, 'gout'), 2500],
  ['a child to come', pregnant, 1900],
  ['a child to come and gout', { ...pregnant, ...ill('gout') }, 1900],
  ['a child to come and an eGFR of 40', { ...pregnant, ...kidneys(40) }, 1900],
  ['a child to come and failing kidneys', { ...pregnant, ...kidneys(10) }, 1000],
  ['heart disease', ill('heart_disease'), 2100],
  ['heart disease and gout', ill('heart_disease', 'gout'), 2500],
  ['150 kg on keto', { ...keto, weight: 150 }, 6000],
  ['150 kg on keto with heart disease', { ...keto, weight: 150, ...ill('heart_disease') }, 2500],
  ['45 kg', { height: 150, weight: 45 }, 1800],
  ['45 kg on keto', { ...keto, height: 150, weight: 45 }, 2500],
  ['45 kg and gout', { height: 150, weight: 45, ...ill('gout') }, 2500],
  ['45 kg, an eGFR of 40 and gout', { height: 150, weight: 45, ...kidneys(40, 'gout') }, 1800],
])('with %s a day asks for no more water than the body takes', (_, person, ml) =>
  expect(setUp(person).targets.intake_water_target).toBe(ml),
);

// At 170 cm, 54 kg is the lowest healthy weight in whole kg: 18.5 * 1.7² = 53.5, rounded up.
it('does not go on with a plan that has led into underweight', () => {
  const { plan, profile, made } = setUp({ ...loss, height: 170, weight: 57, targetWeight: 54 });
  // Undefined means that the renewal returned null and the earlier targets stay. By 1 August the
  // plan's date has passed.
  const energyAt = (weight: number) =>
    renewTargets(made.person, { ...profile, weight }, plan, new Date(2026, 7, 1))?.targets
      .intake_calories_target;
  expect(energyAt(55)).toBeUndefined();
  // At the target weight the deficit ends, so the calories equal the need of someone who keeps 54
  // kg.
  expect(energyAt(54)).toBe(setUp({ height: 170, weight: 54 }).calc.tdee);
  expect(energyAt(53)).toBeGreaterThan(setUp({ height: 170, weight: 53 }).calc.tdee);
});

// Both plans move 5 kg in 365 days: 38500 / 365 is about 105 kcal a day, down or up.
it.each<[what: string, Person, aboveNeed: number]>([
  ['to lose weight', { targetWeight: 55 }, -105],
  ['to gain weight', { height: 170, weight: 49, targetWeight: 54 }, 105],
])('goes on with a plan %s as it was made, although its date is near', (_, person, above) => {
  const { profile, plan, made } = setUp({ ...loss, ...person, targetDate: inDays(365) });
  // The higher activity changes the need, so there are new targets to compare.
  const moreActive: Partial<ProfileRow> = { ...profile, activity_level: 'active' };
  // Only 12 days remain. Counted as the minimum of 28, they would ask for 38500 / 28 = 1375 kcal a
  // day if the plan's own 105 did not limit them.
  const later = new Date(2027, 4, 20);
  // Keeping the weight yields the bare need. It is taken on the same later day, so the year she
  // has aged cancels out of the difference.
  const need = renewTargets(null, { ...moreActive, health_goal: 'maintain' }, null, later)!;
  const { targets } = renewTargets(made.person, moreActive, plan, later)!;
  expect(targets.intake_calories_target! - need.targets.intake_calories_target!).toBe(above);
});
