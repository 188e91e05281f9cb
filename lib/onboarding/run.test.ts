/*
 * Runs the set-up against a test world with a database and phones, and checks what ends up in the
 * tables, in the phone's state and in the saved draft. `enter` makes a person and a phone, signs
 * in and begins a run. A test then gives answers, may let requests fail or change the profile by
 * SQL unknown to the run, and calls complete(). Later groups check the plan row, and the page and
 * answers with which a run begins. All tests share one world, but each `enter` adds its own
 * person.
 */
import { afterAll, afterEach, beforeAll, describe, expect, it, vi } from 'vitest';

import { startWorld, type World } from '@/backend/test-device';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import type { Answers } from '@/lib/onboarding/answers';
import { STEP } from '@/lib/onboarding/steps';

/**
 * Assigned only before the first test, so the tables of `it.each`, which are built earlier, cannot
 * use it.
 */
let world: World;
beforeAll(async () => {
  world = await startWorld();
});
// A fault set with world.fail may not be used up within its test. Healing keeps it from reaching
// the next one.
afterEach(() => world.heal());
afterAll(() => world.end());

/**
 * The three consents are missing because this goal is completed without them. The date lies far
 * ahead, as one that has passed would send the run back to the goal details.
 */
const LOSS: Partial<Answers> = {
  goalMode: 'flexible_loss',
  gender: 'male',
  birthday: '1990-05-04',
  height: 180,
  weight: 80,
  targetWeight: 76,
  targetDate: '2099-01-01',
  healthConditions: ['gout'],
  weightUnit: 'lb',
  glucoseUnit: 'mg_dl',
};
/**
 * The consents hold for the illnesses known when they were given. A new one in the profile clears
 * them.
 */
const FASTING: Partial<Answers> = {
  goalMode: 'cellular_repair',
  fastingSubMode: 'if',
  fastingProtocol: '16:8',
  ...{ consent1: true, consent2: true, consent3: true },
};
/**
 * A profile whose set-up is done. Together with `returning` it makes a run that is `again`.
 */
const FINISHED = { onboarding_completed_at: '2026-01-01T00:00:00Z', weight: 70, height: 170, gender: 'male' };

/** Signs a person in and begins their run of the set-up. */
async function enter(profile: Record<string, unknown> = {}, { returning = false, draft = {} } = {}) {
  const { id, email } = await world.person(profile);
  // The draft is stored under the person's id before the sign-in, so that beginRun finds it like
  // one left by an earlier session.
  const phone = await world.phone({ [`onboarding_draft_v2::${id}`]: JSON.stringify(draft) });
  await phone.enter(email);
  const { beginRun } = await import('@/lib/onboarding/run');
  // The profile is taken once, after the sign-in, and complete() gets this same object at each
  // try. What a test changes by SQL later is not in it, so the run has to find that out itself.
  const person = { id, profile: phone.state().profile };
  const run = await beginRun(person, returning);
  // Each answer goes through its own setter, so it counts as given in this run even if the value
  // stays the same. The cast is needed because Object.entries loses the link between a key and the
  // type of its value.
  const answer = (answers: Partial<Answers>) => {
    for (const [key, value] of Object.entries(answers)) run.answers.set[key as keyof Answers](value as never);
  };
  const explain = vi.fn();
  // Names of tables and columns cannot be query parameters, so they go into the text; the id is a
  // parameter.
  const rows = <Row>(table: string, columns = '*') =>
    world.sql<Row>(`select ${columns} from public.${table} where user_id = $1`, [id]);
  return {
    ...{ phone, run, person, answer, explain, rows },
    // One `explain` serves all tries of a test, so its list of calls covers the first and the
    // second together.
    complete: () => run.complete(person, 'en', explain),
    draft: () => phone.kv.get(`onboarding_draft_v2::${id}`),
  };
}

describe('the completion', () => {
  it('stores what the preview shows: profile, one plan, the targets of the day, two consents', async () => {
    const { phone, run, person, answer, complete, draft, rows } = await enter();
    // From here on changes are written to the draft, until `stop` is called.
    const stop = run.keepDraft(person.id, 'en');
    answer(LOSS);
    await run.savePlan(person);
    run.place.goTo(STEP.allSet);
    // The draft is written with a delay, so the test has to wait for it. 21 is the number of
    // STEP.allSet.
    await vi.waitFor(() => expect(draft()).toContain('"step":21'));

    // The write of a change at the same moment must not bring the draft back.
    const completed = complete();
    expect(await completed).toBe(true);
    answer({ focusAreas: ['sleep'] });
    // keepDraft is still on. The pause gives a late write time to show itself, which is why `stop`
    // comes only after the check.
    await new Promise((done) => setTimeout(done, 20));
    expect(draft()).toBeNull();
    stop();

    expect(phone.state().profile).toMatchObject({
      ...{ gender: 'male', birthday: '1990-05-04', weight: 80, health_goal: 'flexible_loss' },
      ...{ health_conditions: ['gout'], language: 'en', onboarding_version: 1 },
      onboarding_completed_at: expect.any(String),
    });
    // The phone's store spells the glucose unit differently: `mg_dl` among the answers becomes
    // `mg/dL`.
    expect([phone.kv.get('unit_weight'), phone.kv.get('unit_glucose')]).toEqual(['lb', 'mg/dL']);

    const { calculatePlan } = await import('@/lib/onboarding/goal-plan');
    const { targetsOfDay } = await import('@/lib/onboarding/day-targets');
    // The expected deficit and targets are computed from the final answers, so the test holds no
    // figures that a change of the rules would make stale.
    const plan = calculatePlan(run.answers.get(), null, new Date())!;
    // toMatchObject compares the length of an array, too, so this also proves that there is
    // exactly one row.
    expect(await rows('user_goals')).toMatchObject([
      { goal_type: 'flexible_loss', status: 'active', target_weight: 76, daily_deficit: plan.dailyDeficit },
    ]);
    expect(await rows('daily_input')).toMatchObject([targetsOfDay(run.answers.get(), plan)]);
    expect(await rows('user_agreements')).toHaveLength(2);
  });

  // Each case refuses a different write of the completion, so the second try has to cope with
  // another half-stored state each time.
  it.each([
    ['user_goals', 'POST'],
    ['user_agreements', 'POST'],
    ['ai_memories', 'PATCH'],
    ['daily_input', 'PATCH'],
    ['profiles', 'PATCH'],
  ])(
    'says so when the write to %s is refused, and makes good for it the second time',
    async (table, method) => {
      const { phone, run, person, answer, complete, explain, draft, rows } = await enter();
      const stop = run.keepDraft(person.id, 'en');
      answer(LOSS);
      run.place.goTo(STEP.allSet);
      await vi.waitFor(() => expect(draft()).toContain('"step":21'));
      // Limited to three requests, because the second complete() must get through without heal().
      world.fail(`rest/v1/${table}`, { method, status: 400, body: { message: 'refused' }, times: 3 });
      expect(await complete()).toBe(false);
      expect(explain.mock.calls).toEqual([['failed']]);
      // A failed try must leave the set-up open and the draft in place, or the answers would be
      // lost with a restart.
      expect(phone.state().profile?.onboarding_completed_at).toBeNull();
      expect(draft()).not.toBeNull();

      expect(await complete()).toBe(true);
      expect(draft()).toBeNull();
      expect(phone.state().profile?.onboarding_completed_at).toBeTruthy();
      // What the first try has stored already must not be added again by the second.
      for (const [stored, count] of [
        ['user_goals', 1],
        ['daily_input', 1],
        ['user_agreements', 2],
      ] as const) {
        expect(await rows(stored)).toHaveLength(count);
      }
      stop();
    },
  );

  // With `lost` the write reaches the database and only the reply is missing. The database then
  // says finished while the person handed to complete() does not, just as with an account that was
  // set up elsewhere. `exists` stays false only if the run tells the two cases apart.
  it('knows the profile again that it has finished itself, when only the answer got lost', async () => {
    const { answer, complete, run } = await enter();
    answer(LOSS);
    // `updateProfile` repeats each request without a reply, so three attempts make six requests.
    world.fail('rest/v1/profiles', { method: 'PATCH', lost: true, times: 6 });
    expect(await complete()).toBe(false);
    expect(await complete()).toBe(true);
    expect(run.exists.get()).toBe(false);
  });

  it('asks nobody for their consent again because an answer got lost', async () => {
    const { answer, complete, explain } = await enter();
    answer({ gender: 'male', birthday: '1990-05-04', ...FASTING });
    world.fail('rest/v1/profiles', { method: 'PATCH', lost: true, times: 6 });
    expect(await complete()).toBe(false);
    expect(await complete()).toBe(true);
    // A single `failed` from the first try. An `incomplete` from the second would mean that the
    // consents had been cleared by the run's own write.
    expect(explain.mock.calls).toEqual([['failed']]);
  });

  it('leaves an account alone that was set up elsewhere meanwhile, and its reminders', async () => {
    const { phone, person, answer, complete, run, rows } = await enter();
    answer(LOSS);
    const { storeReminderChoices } = await import('@/lib/onboarding/reminder-choices');
    // With `false` for a first run the choices are held back. uploadReminders then has nothing to
    // send and cannot replace the reminders of the account.
    storeReminderChoices({ water: true, meals: true, supplement: true, exercise: true }, null, false);
    const { uploadReminders } = await import('@/lib/auth/reminder-sync');
    await uploadReminders();
    const reminders = { meals: { breakfast: { enabled: true, time: '06:45' } } };
    // Plays the part of another device, which finishes the set-up while this phone still holds the
    // unfinished profile.
    await world.sql(
      `update public.profiles set onboarding_completed_at = $2, weight = 99, reminder_settings = $3 where id = $1`,
      [person.id, FINISHED.onboarding_completed_at, reminders],
    );
    expect(await complete()).toBe(false);
    // Water was switched on in this run and is off now: the reminders of the account have replaced
    // the choices made here.
    expect(JSON.parse(phone.kv.get('reminder_settings_v1') ?? '')).toMatchObject({
      ...reminders,
      water: { enabled: false },
    });
    // The run notices the finished account and keeps its own answers back: the weight stays 99,
    // not 80, and no goal is stored.
    expect(run.exists.get()).toBe(true);
    expect(phone.state().profile?.weight).toBe(99);
    expect(await rows('user_goals')).toEqual([]);
  });
});

it('counts the last page, too, which comes after everything is stored', async () => {
  const { phone, run, person, answer, complete, draft } = await enter();
  const stop = run.keepDraft(person.id, 'en');
  answer(LOSS);
  expect(await complete()).toBe(true);
  // The draft is gone by now, but keepDraft is still on. Moving to the last page must record its
  // event without writing a draft again.
  run.place.goTo(STEP.allSet);
  // The event arrives with a delay. It is looked up by the id of the device, which the phone keeps
  // in its store.
  await vi.waitFor(async () =>
    expect(
      await world.sql(
        'select step_label from public.onboarding_events where device_id = $1 and step = 21 and not completed',
        [phone.kv.get('funnel_device_id')],
      ),
    ).toEqual([{ step_label: 'All Set' }]),
  );
  expect(draft()).toBeNull();
  stop();
});

it.each([
  ['pregnant', ['gdm', 'mental_health'], 200],
  // Gestational diabetes ends with the pregnancy and must not limit the carbohydrates of a breastfeeding mother.
  ['breastfeeding', ['mental_health'], 250],
] as const)('stores the conditions of somebody %s', async (reproductiveMode, stored, carbs) => {
  // The profile already contains `gdm`, so the breastfeeding case proves that the completion
  // removes it, not merely that it does not add it.
  const { phone, run, answer, complete, rows } = await enter({ pregnancy_complications: ['gdm'] });
  answer({ ...LOSS, goalMode: 'maintain', gender: 'female' });
  // Both dates are set in both cases, so only the stage makes the difference.
  answer({ reproductiveMode, dueDate: '2027-05-01', babyBirthDate: '2026-12-01' });
  answer({ pregnancyComplications: ['gdm', 'mental_health'] });
  expect(await complete()).toBe(true);
  expect(phone.state().profile?.pregnancy_complications).toEqual(stored);
  expect(await rows('daily_input')).toMatchObject([{ intake_carbs_target: carbs }]);
  // The answers keep all conditions, in case the user switches back to the other stage.
  expect(run.answers.get().pregnancyComplications).toEqual(['gdm', 'mental_health']);
});

describe('what was changed elsewhere while the set-up was open', () => {
  // Starts with weight 70, light activity and two focus areas. MEANWHILE changes all three and
  // adds gout, so each field of the result tells which side has won.
  const BEFORE = { ...FINISHED, activity_level: 'light', focus_areas: ['sleep', 'heart'] };
  // `'{gout}'` is how PostgreSQL writes an array with one element.
  const MEANWHILE =
    "weight = 74, health_conditions = '{gout}', activity_level = 'active', focus_areas = '{gut}'";
  const change = (id: string, columns: string) =>
    world.sql(`update public.profiles set ${columns} where id = $1`, [id]);

  // Weight 74, gout and the focus on `gut` come from elsewhere, as nobody answered these questions
  // here. The run's own answers win for the activity, `light` over `active`, and for the height,
  // 171 over 170.
  it('stays, but for the questions that were answered here', async () => {
    const { phone, person, run, answer, complete, rows } = await enter(BEFORE, { returning: true });
    expect(run.answers.get().focusAreas).toEqual(['sleep', 'heart']);
    // The activity level is confirmed as it was. That counts as an answer, too.
    answer({ goalMode: 'maintain', activityLevel: 'light', height: 171 });
    await change(person.id, MEANWHILE);
    expect(await complete()).toBe(true);
    expect(phone.state().profile).toMatchObject({
      ...{ weight: 74, health_conditions: ['gout'], focus_areas: ['gut'], gender: 'male' },
      ...{ activity_level: 'light', height: 171, health_goal: 'maintain' },
    });
    // The goal starts from the merged weight of 74, not from the 70 with which the run began. The
    // cast lets the value compare as a number.
    expect(await rows('user_goals', 'initial_weight::float')).toEqual([{ initial_weight: 74 }]);
  });

  it('does not stay where a draft of this run has answered the question', async () => {
    // `profile` records what the profile held when the draft was written. As 82 differs from that
    // 70, the weight counts as answered and beats the later 74. The draft has no focus areas, so
    // they follow the profile.
    const draft = { step: STEP.permissions, weight: 82, goalMode: 'maintain', profile: { weight: 70 } };
    const { phone, person, complete } = await enter(BEFORE, { returning: true, draft });
    await change(person.id, MEANWHILE);
    expect(await complete()).toBe(true);
    expect(phone.state().profile).toMatchObject({ weight: 82, focus_areas: ['gut'] });
  });

  // The consents are given while the run knows of no illness. The first complete() takes over the
  // gout, which clears them and makes the safety page the open question again.
  it('asks for a new consent to fasting with an illness that nobody has seen yet', async () => {
    const { phone, person, run, answer, complete, explain } = await enter(BEFORE, { returning: true });
    answer(FASTING);
    await change(person.id, MEANWHILE);
    expect(await complete()).toBe(false);
    expect(explain.mock.calls).toEqual([['incomplete']]);
    const { openQuestion } = await import('@/lib/onboarding/steps');
    expect(openQuestion(run.answers.get())).toBe(STEP.safety);
    // The new goal must not reach the profile while a consent is still open.
    expect(phone.state().profile?.health_goal).toBeNull();

    answer({ consent1: true, consent2: true, consent3: true });
    expect(await complete()).toBe(true);
    expect(phone.state().profile).toMatchObject({ health_conditions: ['gout'], weight: 74 });
  });
});

describe('the plan', () => {
  it('is one row, however quickly it is stored again, and forgets what its earlier goal needed', async () => {
    const { run, person, answer, rows, draft } = await enter();
    answer(LOSS);
    // Not awaited, so that the second call starts while the first may still be under way. The
    // later goal has to win, whichever request is quicker.
    const first = run.savePlan(person);
    answer({ goalMode: 'maintain' });
    await Promise.all([first, run.savePlan(person)]);
    expect(await rows('user_goals', 'goal_type')).toEqual([{ goal_type: 'maintain' }]);

    // A new run begins from the draft, as after a restart of the app.
    const stop = run.keepDraft(person.id, 'en');
    await vi.waitFor(() => expect(draft()).toContain('"goalMode":"maintain"'));
    stop();
    const { beginRun } = await import('@/lib/onboarding/run');
    // This run has not stored the plan itself, so it must recognise the existing row instead of
    // adding a second one.
    await (await beginRun(person, false)).savePlan(person);
    expect(await rows('user_goals')).toHaveLength(1);

    // The weight loss fills the deficit and the target weight. Going back to `maintain` must clear
    // both, or the active goal would carry figures of the earlier one.
    answer(LOSS);
    await run.savePlan(person);
    answer({ goalMode: 'maintain' });
    await run.savePlan(person);
    const { getActiveGoal } = await import('@/lib/records/goal');
    expect(await getActiveGoal(person.id)).toMatchObject({
      data: { goal_type: 'maintain', daily_deficit: null, target_weight: null },
    });
  });

  it('of another run counts only once that run is finished, and needs no consent', async () => {
    const { run, person, answer, complete, rows } = await enter(FINISHED, {
      returning: true,
      draft: { step: STEP.signUp },
    });
    // A run that is `again` begins at the welcome page with the weight of the profile, whatever
    // page the draft was left at. That page is only kept as `savedStep`.
    expect([run.again, run.place.get().step, run.answers.get().weight]).toEqual([true, STEP.welcome, 70]);
    // A signed-in user skips the page for signing up.
    expect(run.savedStep).toBe(STEP.permissions);
    answer(LOSS);
    await run.savePlan(person);
    const { getActiveGoal } = await import('@/lib/records/goal');
    // The plan is stored but not active yet, so someone who leaves the run here does not get a new
    // goal.
    expect(await getActiveGoal(person.id)).toMatchObject({ success: false });
    // These targets come from an illness that is no longer among the answers.
    const { createTodayNutrition, updateTodayNutrition } = await import('@/lib/records/ledger');
    const today = await createTodayNutrition(person.id);
    if (today.success) {
      // Both values lie below the 45 and 2300 expected at the end, so a target that was merely
      // left as it was would be noticed.
      const strict = { intake_molybdenum_target: 1, intake_sodium_target: 1500 };
      await updateTodayNutrition(person.id, strict, today.data.id);
    }
    expect(await complete()).toBe(true);
    expect(await rows('daily_input')).toMatchObject([
      { intake_molybdenum_target: 45, intake_sodium_target: 2300 },
    ]);
    expect(await getActiveGoal(person.id)).toMatchObject({ data: { goal_type: 'flexible_loss' } });
    // No consent was stored for this person, and completing a finished account again does not add
    // one.
    expect(await rows('user_agreements')).toEqual([]);
  });
});

describe('a run begins', () => {
  // Stores the acceptance of the current versions in the database. Without it, or a matching one
  // in the draft, a run begins at the terms.
  const consent = async (id: string) => {
    const { acceptLegalVersions, fetchLegalVersions } = await import('@/lib/auth/legal');
    await acceptLegalVersions(id, (await fetchLegalVersions())!);
  };
  // Replaces the draft and begins a further run on the same phone. The profile is null, so the
  // page follows from the draft and from what the database holds for this id.
  const begin = async (id: string, draft: object, returning = false) => {
    const { kv } = await import('@/lib/kv');
    const { beginRun } = await import('@/lib/onboarding/run');
    kv.setJson(`onboarding_draft_v2::${id}`, draft);
    return (await beginRun({ id, profile: null }, returning)).place.get().step;
  };

  it('with what is missing, and at the end when only the storing is left', async () => {
    const { person, run, answer } = await enter();
    const { id } = person;
    const draft = { step: STEP.dietary, gender: 'female' };
    // The draft had got as far as the dietary page, but no consent is stored, and the terms come
    // before everything else.
    expect(await begin(id, draft)).toBe(STEP.terms);
    // `returning` makes no difference for a profile that was never finished.
    expect(await begin(id, draft, true)).toBe(STEP.terms);
    await consent(id);
    // With the consent in place the earliest gap decides. This draft lacks a goal; the next one
    // lacks the gender, too, which is asked before it.
    expect(await begin(id, draft)).toBe(STEP.goal);
    expect(await begin(id, { step: STEP.goal })).toBe(STEP.gender);
    answer(LOSS);
    await run.savePlan(person);
    // The same draft now leads to the dietary page, because the stored plan makes up for the
    // missing goal.
    expect(await begin(id, draft)).toBe(STEP.dietary);
    expect(await begin(id, { ...draft, step: STEP.signUp })).toBe(STEP.permissions);
    await world.sql('delete from public.user_goals where user_id = $1', [id]);
    // The last page would claim that all is stored. Without the plan row the run therefore begins
    // one stage earlier, at finalizing.
    expect(await begin(id, { ...draft, step: STEP.allSet })).toBe(STEP.finalizing);
  });

  it('where a woman left who has not been asked about a pregnancy yet', async () => {
    const { id } = (await enter()).person;
    await consent(id);
    // Nothing in this draft tells whether the pregnancy question was seen, so a woman goes on at
    // exactly the page she left. Skipping ahead from the gender page would pass that question
    // over.
    const draft = { gender: 'female' };
    expect(await begin(id, { ...draft, step: STEP.gender })).toBe(STEP.gender);
    expect(await begin(id, { ...draft, step: STEP.pregnancy })).toBe(STEP.pregnancy);
    expect(await begin(id, { ...draft, step: STEP.goal })).toBe(STEP.goal);
    // The next question for a man is the one about the goal.
    expect(await begin(id, { gender: 'male', step: STEP.gender })).toBe(STEP.goal);
  });

  it('with the answers of the draft, then of the profile, and none that the pages cannot show', async () => {
    // Each answer is settled by itself: the empty weight gives way to the 71 of the profile, while
    // 160 beats its 170. `extreme` and `[7]` are no valid answers, so the default `moderate` and
    // the gout of the profile replace them.
    const draft = { step: 4, weight: null, height: 160, activityLevel: 'extreme', healthConditions: [7] };
    const profile = { weight: 71, height: 170, health_conditions: ['gout'], glucose_unit: 'mg_dl' };
    const { run } = await enter(profile, { draft });
    expect(run.answers.get()).toMatchObject({
      ...{ weight: 71, height: 160, activityLevel: 'moderate', healthConditions: ['gout'] },
      ...{ glucoseUnit: 'mg_dl', goalMode: null },
    });
    // The height comes from the draft and the weight from the profile; either source counts as
    // touched.
    expect(run.touched).toEqual({ height: { current: true }, weight: { current: true } });
  });

  // `before` is the profile as the draft remembers it. If it equals the draft's own answers, 82
  // and no illness, nothing was changed there, and the profile's 74 wins. If it equals the present
  // profile, 74 and gout, the 82 is the newer answer. `undefined` disappears in JSON, so the third
  // draft has no such record and its answers stand.
  it.each([
    ['changed in the profile since', { weight: 82, health_conditions: [] }, 74, ['gout']],
    ['of a draft that is newer than the profile', { weight: 74, health_conditions: ['gout'] }, 82, []],
    ['of a draft that does not tell', undefined, 82, []],
  ])('with the answers %s', async (_, before, weight, healthConditions) => {
    const draft = { step: STEP.weight, weight: 82, healthConditions: [], profile: before };
    const { run } = await enter({ weight: 74, health_conditions: ['gout'] }, { draft });
    expect(run.answers.get()).toMatchObject({ weight, healthConditions });
  });

  // Gout was unknown when the consents were given, so it clears them and takes the run back from
  // the preview to the safety page. Without a new illness both page and consents stay.
  it.each([
    ['another illness', ['gout'], STEP.safety],
    ['nothing new', [], STEP.preview],
  ])('with the risks of fasting when the profile has learnt of %s since', async (_, held, step) => {
    const draft = {
      step: STEP.preview,
      ...FASTING,
      healthConditions: [],
      profile: { health_conditions: [] },
    };
    const { run } = await enter({ health_conditions: held }, { draft });
    expect(run.savedStep).toBe(step);
    expect(run.answers.get().consent1).toBe(step === STEP.preview);
  });

  // The case with the eating disorder has all three consents from FASTING and still leads back to
  // the safety page.
  it.each([
    ['where it was left', {}, STEP.permissions],
    ['at a date that has passed', { targetDate: '2020-01-01' }, STEP.goalDetails],
    ['at a goal that a pregnancy rules out', { ...FASTING, reproductiveMode: 'pregnant' }, STEP.goal],
    [
      'at the risks of an illness',
      { ...FASTING, healthConditions: ['eating_disorder_history'] },
      STEP.safety,
    ],
  ])('%s, though no plan and no consent are stored yet', async (_, answers, step) => {
    const { fetchLegalVersions } = await import('@/lib/auth/legal');
    const { person } = await enter();
    // A draft can carry the versions that were accepted before the sign-up. As long as they are
    // the current ones, they count like a stored consent.
    const agreed = await fetchLegalVersions();
    // Counted from today, so the date is ahead whenever the test runs.
    const targetDate = addDays(getLocalDateString(), 60);
    // The order of the spreads matters: the `answers` of the case come last and replace the date,
    // goal or conditions set before them.
    const left = { step: STEP.permissions, ...LOSS, gender: 'female', targetDate, ...answers };
    expect(await begin(person.id, { ...left, agreed })).toBe(step);
    // Other versions of the terms must be accepted first. The questions stay answered.
    expect(await begin(person.id, { ...left, agreed: { ...agreed, terms: 'older' } })).toBe(STEP.terms);
  });

  it('goes on for whoever signs up in its middle, and for nobody else', async () => {
    const { beginRun } = await import('@/lib/onboarding/run');
    // The run begins without an owner, and goOnFor changes that: the first id takes it over, after
    // which null and any other id are refused. The calls below depend on this order.
    const guest = await beginRun(null, false);
    guest.place.goTo(STEP.preview);
    // The step need not have changed yet when goTo returns, so the test waits for it.
    await vi.waitFor(() => expect(guest.place.get().step).toBe(STEP.preview));
    expect(guest.goOnFor(null)).toBe(true);
    expect(guest.goOnFor('anna')).toBe(true);
    expect(guest.goOnFor(null)).toBe(false);
    expect(guest.goOnFor('ben')).toBe(false);
  });
});
