/*
 * Runs the supplement list against a test backend and checks that what is shown, what is stored
 * and which events are sent fit together. Each test signs in a user, follows a new list and
 * changes it through the list's own methods. Faults set on the bench refuse or delay requests, or
 * lose their answers, by path and method; the outcome is then compared with a fresh load or with
 * SQL. The clock is set by hand, because doses count for a date, and Bedtime before 5:00 belongs
 * to the day before.
 */
import { afterAll, afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import type { SupplementTimeSlot } from '@/constants/supplement-slots';
import { emitAppEvent, onAppEvent, type PlainEvent } from '@/lib/tab-events';

import { supplementFrom, type SupplementRow } from './model';
import type { createSupplements } from './store';

let bench: Bench;
let create: typeof createSupplements;
let dayOf: typeof import('@/lib/today/day').dayOf;
let user: string;
let list: ReturnType<typeof createSupplements>;
let stop: () => void;
let events: PlainEvent[];

beforeAll(async () => {
  bench = await startBench();
  // Imported here and not at the top, because a static import would run the module before the
  // bench has started.
  create = (await import('./store')).createSupplements;
  ({ dayOf } = await import('@/lib/today/day'));
});
afterAll(() => bench.close());

beforeEach(async () => {
  // Only Date is faked, so delayed answers and polling still take real time. The string has no
  // zone and therefore means local noon, far from midnight and from 5:00, where days change.
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2027-03-05T12:00:00') });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  user = await bench.signIn();
  list = create(user);
  events = [];
  // The list must be followed before it is loaded: a read that ends without followers drops its
  // answer and leaves `loaded` false.
  const stops = [
    list.follow(),
    dayOf(user).follow(),
    onAppEvent('meals-changed', () => void events.push('meals-changed')),
    onAppEvent('supplements-changed', () => void events.push('supplements-changed')),
  ];
  stop = () => stops.forEach((end) => end());
  // Joins the read that follow() has just begun, so each test starts with an empty list that
  // counts as loaded.
  await list.loadSupplements();
});
afterEach(() => {
  stop();
  bench.clearFaults();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

const plan = { dosage: '1 capsule', frequency: 'daily', timeSlots: ['morning'] } as const;
/**
 * Returns the id of the last entry, which is the new one because addSupplement appends the stored
 * row. This holds only if the insert succeeds.
 */
async function add(name: string, nutrition = {}): Promise<string> {
  await list.addSupplement({ ...plan, timeSlots: ['morning'], name, nutrition });
  return list.store.get().supplements.at(-1)!.id;
}
/**
 * Sorted, since a set keeps the order in which slots were tapped: noon and then before_bed reads
 * "Zinc: before_bed,noon".
 */
const shown = () =>
  list.store.get().supplements.map(({ name, takenSlots }) => `${name}: ${[...takenSlots].sort().join()}`);

// Each case gives a row, the slots taken and the fields expected. Weekly is read as daily with one
// dose. Without time slots the time of day decides: night stays night, while with_meal becomes
// morning. Twice daily needs two doses, so noon alone gives dosesTaken 1 and takenToday false.
// Nutrients that are null or absent become 0.
it.each<[Partial<SupplementRow>, SupplementTimeSlot[], object]>([
  [{ frequency: 'weekly' }, [], { frequency: 'daily', dosesRequired: 1, takenToday: false }],
  [{ time_slots: [], time_of_day: 'with_meal' }, [], { timeSlots: ['morning'], timeOfDay: 'with_meal' }],
  [{ time_slots: null, time_of_day: 'night' }, [], { timeSlots: ['night'] }],
  [{ frequency: 'twice_daily' }, ['noon'], { dosesTaken: 1, takenToday: false }],
  [{ frequency: 'twice_daily' }, ['noon', 'night'], { dosesTaken: 2, takenToday: true }],
  [{ vitamin_b12: 2.4, zinc: null }, [], { vitaminB12: 2.4, zinc: 0, alcohol: 0 }],
])('a row %o with %o taken', (row, taken, expected) => {
  expect(supplementFrom(row as SupplementRow, new Set(taken))).toMatchObject(expected);
});

it('stores all nutrients under either name, edits the plan and removes', async () => {
  const id = await add('Zinc', { zinc: 15, vitamin_b12: 2, folicAcid: 400, calories: 4.6 });
  const [row] = await bench.sql('select * from public.user_supplements where user_id = $1', [user]);
  // Both spellings, vitamin_b12 and folicAcid, reach their columns. Calories are stored whole, so
  // 4.6 becomes 5, and a nutrient that was not given is stored as 0.
  expect(row).toMatchObject({ zinc: 15, vitamin_b12: 2, folic_acid: 400, calories: 5, alcohol: 0 });

  await list.toggleTakenToday(id);
  expect(list.store.get().supplements[0].takenToday).toBe(true);
  expect(await list.updateSupplement(id, { frequency: 'twice_daily' })).toEqual({ success: true });
  // The morning dose is kept, but it is now one of two, so the supplement no longer counts as
  // taken.
  expect(list.store.get().supplements[0]).toMatchObject({ dosesTaken: 1, takenToday: false });
  await list.updateSupplementNutrition(id, { iron: 8 });
  // New nutrition replaces the old set and is not merged into it: giving only iron resets zinc
  // from 15 to 0.
  expect(list.store.get().supplements[0]).toMatchObject({ iron: 8, zinc: 0 });
  expect(await list.removeSupplement(id)).toEqual({ success: true });
  await list.loadSupplements();
  expect(shown()).toEqual([]);
  // In order: the addition, the check-in, the removal. The edits send nothing, because
  // updateSupplement sends an event only when time slots are given.
  expect(events).toEqual(['supplements-changed', 'meals-changed', 'supplements-changed']);
});

it('the AI is told of each change, also of a dose', async () => {
  const { AIContextBuilder } = await import('@/lib/ai-context/builder');
  // Each call makes a new builder, so an old text could only come from something kept outside it.
  // The list's save() marks the supplements as outdated after every request, before its caller
  // goes on.
  const told = async () =>
    (await new AIContextBuilder({ userId: user, locale: 'en' }).build()).raw.supplements;
  const id = await add('Zinc');
  expect(await told()).toBe('- Zinc 1 capsule (daily, morning)');
  await list.updateSupplement(id, { dosage: '2 capsules' });
  expect(await told()).toBe('- Zinc 2 capsules (daily, morning)');
  await list.updateSupplement(id, { frequency: 'twice_daily' });
  expect(await told()).toBe('- Zinc 2 capsules (twice_daily, morning)');
  await list.removeSupplement(id);
  expect(await told()).toBe('');
});

it('a refused change leaves the list as it was, tells its caller, and sends no event', async () => {
  const id = await add('Zinc', { zinc: 15 });
  const before = list.store.get().supplements;
  events = [];
  // Kept as functions, so that each request starts only after its faults have been set.
  const changes = [
    () => list.addSupplement({ ...plan, timeSlots: ['noon'], name: 'Iron' }),
    () => list.updateSupplement(id, { timeSlots: ['noon'] }),
    () => list.updateSupplementNutrition(id, { zinc: 1 }),
    () => list.removeSupplement(id),
    () => list.toggleTakenToday(id),
  ];
  // The three faults cover all five changes: removal is a PATCH that makes the row inactive, and
  // the check-in is a POST to the log. Reads are GET requests and still succeed.
  for (const change of changes) {
    bench.fault({ path: 'rest/v1/supplement_intake_log', method: 'POST', status: 500 });
    bench.fault({ path: 'rest/v1/user_supplements', method: 'POST', status: 500 });
    bench.fault({ path: 'rest/v1/user_supplements', method: 'PATCH', status: 500 });
    expect(await change()).toMatchObject({ success: false });
    bench.clearFaults();
    await list.loadSupplements();
    expect(list.store.get().supplements).toEqual(before);
  }
  expect(events).toEqual([]);
});

/**
 * The two steps of a removal with doses, in the order in which they run.
 */
const doses = { method: 'DELETE', path: 'rest/v1/supplement_intake_log' };
const pills = { method: 'PATCH', path: 'rest/v1/user_supplements' };
// Zinc gives 15 and Oyster 3, so the day holds 18 while Zinc's dose is stored and 3 without it. A
// refused request changes nothing; a lost one is carried out, though the caller hears of a
// failure. If the first step fails either way, the second is not tried and the supplement stays
// listed.
it.each<[string, object | null, string[], number]>([
  ['goes', null, [], 3],
  ['stays with them when they are refused', { ...doses, status: 500 }, ['Zinc: morning'], 18],
  ['stays without them when only they could go', { ...pills, status: 500 }, ['Zinc: '], 3],
  ['stays without them after a lost answer', { ...doses, lost: true }, ['Zinc: '], 3],
  ['is gone after a lost answer to the last step', { ...pills, lost: true }, [], 3],
])('a supplement that is removed with its doses of today %s', async (_, fault, left, zinc) => {
  const { getTodayDoses } = await import('@/lib/records/taken-doses');
  const [id, other] = [await add('Zinc', { zinc: 15 }), await add('Oyster', { zinc: 3 })];
  // Yesterday's dose is written directly to the log. It must survive, as only today's doses are
  // deleted.
  await bench.sql(
    `insert into public.supplement_intake_log (user_id, supplement_id, date, time_slot) values ($1, $2, $3, 'noon')`,
    [user, id, '2027-03-04'],
  );
  await list.toggleTakenToday(id);
  await list.toggleTakenToday(other);
  // Removed without its doses, so its 3 of zinc still count today.
  await list.removeSupplement(other);

  if (fault) bench.fault(fault);
  expect(await list.removeSupplement(id, true)).toMatchObject({ success: fault === null });
  await list.loadSupplements();
  expect(shown()).toEqual(left);
  await dayOf(user).load();
  expect(dayOf(user).store.get().row?.intake_zinc_current).toBe(zinc);
  // Doses of a removed supplement are still listed under its name.
  const taken = await getTodayDoses(user);
  expect(taken.success && taken.data.map(({ food_name }) => food_name)).toEqual(
    zinc === 18 ? ['Oyster', 'Zinc'] : ['Oyster'],
  );
  expect(
    await bench.sql(`select 1 from public.supplement_intake_log where date = '2027-03-04' and user_id = $1`, [
      user,
    ]),
  ).toHaveLength(1);
});

it('many taps at once, some refused and some late, end with the list, the log and the day agreeing', async () => {
  const ids = [];
  // Each amount is a different power of two, so a total belongs to just one set of pills: 5 can
  // only be 1 and 4.
  for (const zinc of [1, 2, 4, 8, 16, 32]) ids.push(await add(`pill ${zinc}`, { zinc }));
  await list.toggleTakenToday(ids[5]);
  const log = { path: 'rest/v1/supplement_intake_log' };
  bench.fault({ ...log, method: 'POST', delayMs: 80, times: 2 });
  bench.fault({ ...log, method: 'POST', status: 500 });
  bench.fault({ ...log, method: 'DELETE', status: 500 });
  // The dose is stored, and its answer lost.
  bench.fault({ ...log, method: 'POST', lost: true });
  const reads = vi.spyOn(globalThis, 'fetch');

  const taps = [ids[0], ids[1], ids[2], ids[5], ids[3], ids[4], ids[0], ids[4]];
  const results = taps.map((id) => list.toggleTakenToday(id));
  const wanted = ['', 'morning', 'morning', 'morning', '', ''];
  // Checked before anything is awaited: a tap is shown before its request is answered. Pills 0 and
  // 4 are tapped in and out again, and pill 5 was already taken.
  expect(list.store.get().supplements.map(({ takenSlots }) => [...takenSlots].join())).toEqual(wanted);
  await Promise.all(results);
  // One read follows them all.
  const lists = () => reads.mock.calls.filter(([url]) => /user_supplements\?.*select/.test(String(url)));
  await vi.waitFor(() => expect(lists()).toHaveLength(1));
  await vi.waitFor(() => expect(list.store.get().loading).toBe(false));

  // The log decides what is right, whichever taps were refused. The left join keeps pills without
  // a dose, with an empty slot and zinc 0, in the form that shown() gives.
  const taken = await bench.sql<{ line: string; zinc: number }>(
    `select s.name || ': ' || coalesce(l.time_slot, '') as line, coalesce(l.zinc, 0) as zinc
     from public.user_supplements s left join public.supplement_intake_log l on l.supplement_id = s.id
     where s.user_id = $1 order by s.created_at`,
    [user],
  );
  expect(shown()).toEqual(taken.map(({ line }) => line));
  const total = taken.reduce((sum, { zinc }) => sum + zinc, 0);
  await vi.waitFor(() => expect(dayOf(user).store.get().row?.intake_zinc_current).toBe(total), 10_000);
  expect(lists()).toHaveLength(1);
});

it('a tap and an addition stay while an older list arrives', async () => {
  const id = await add('Zinc');
  bench.fault({ path: 'rest/v1/user_supplements', method: 'GET', delayMs: 300 });
  const read = list.loadSupplements();
  // The read must have begun first. Otherwise it would wait for the tap to end, and no older list
  // could arrive.
  await vi.waitFor(() => expect(list.store.get().loading).toBe(true));
  const tap = list.toggleTakenToday(id, 'night');
  await add('Iron');
  await read;
  expect(shown()).toEqual(['Zinc: night', 'Iron: ']);
  await tap;
  await list.loadSupplements();
  expect(shown()).toEqual(['Zinc: night', 'Iron: ']);
});

it('stores a supplement once when it is added again after a lost answer', async () => {
  // The caller chooses the id, so the second attempt names the same supplement and replaces the
  // entry that the reload has already listed.
  const id = crypto.randomUUID();
  const add = () => list.addSupplement({ ...plan, timeSlots: ['noon'], id, name: 'Iron' });
  bench.fault({ path: 'rest/v1/user_supplements', method: 'POST', lost: true });
  expect(await add()).toMatchObject({ success: false });
  await list.loadSupplements();
  expect(await add()).toEqual({ success: true });
  expect(shown()).toEqual(['Iron: ']);
  await list.loadSupplements();
  expect(shown()).toEqual(['Iron: ']);
});

it('keeps a dose that is taken between midnight and the news of it', async () => {
  const id = await add('Zinc');
  vi.setSystemTime(new Date('2027-03-06T00:00:20'));
  // The list still stands on 5 March here. The tap itself moves it to 6 March, the date for which
  // the dose is stored.
  const tap = list.toggleTakenToday(id);
  emitAppEvent('day-changed');
  expect(shown()).toEqual(['Zinc: morning']);
  await tap;
  await list.loadSupplements();
  expect(shown()).toEqual(['Zinc: morning']);
});

it('knows last night’s dose after a flight to the west, also offline, and removes it with those of today', async () => {
  const id = await add('Zinc', { zinc: 15 });
  await list.toggleTakenToday(id, 'noon');
  vi.setSystemTime(new Date('2027-03-06T00:30:00'));
  await list.toggleTakenToday(id, 'before_bed');
  await list.loadSupplements();
  // The noon dose belongs to 5 March and is hidden on the 6th. Bedtime at 00:30 still counts for
  // the 5th and is shown.
  expect(shown()).toEqual(['Zinc: before_bed']);
  bench.fault({ path: 'rest/v1/supplement_intake_log', method: 'GET', status: 500, times: 3 });
  vi.setSystemTime(new Date('2027-03-05T20:30:00'));
  await list.loadSupplements();
  // Back on 5 March, both doses come from the log in memory, which reaches back to the day before
  // the last successful read.
  expect(shown()).toEqual(['Zinc: before_bed,noon']);

  bench.clearFaults();
  // At 00:40 the removal takes the Bedtime dose dated 5 March, but leaves noon of the same date,
  // which is no longer today.
  vi.setSystemTime(new Date('2027-03-06T00:40:00'));
  expect(await list.removeSupplement(id, true)).toEqual({ success: true });
  expect(
    await bench.sql('select date::text, time_slot from public.supplement_intake_log where user_id = $1', [
      user,
    ]),
  ).toEqual([{ date: '2027-03-05', time_slot: 'noon' }]);
});

it('keeps the known check-ins when they cannot be read, and begins each day without any', async () => {
  const id = await add('Zinc');
  await list.toggleTakenToday(id);
  await list.loadSupplements();
  const refused = { path: 'rest/v1/supplement_intake_log', method: 'GET', status: 500, times: 3 };
  bench.fault(refused);
  expect(await list.loadSupplements()).toEqual({ success: true });
  expect(shown()).toEqual(['Zinc: morning']);

  // Midnight passes while the check-ins are read.
  bench.clearFaults();
  // An undefined status turns the refusal into a mere delay.
  bench.fault({ ...refused, status: undefined, delayMs: 200, times: 1 });
  const read = list.loadSupplements();
  await vi.waitFor(() => expect(list.store.get().loading).toBe(true));
  vi.setSystemTime(new Date('2027-03-06T00:00:01'));
  emitAppEvent('day-changed');
  expect(shown()).toEqual(['Zinc: ']);
  await read;
  expect(shown()).toEqual(['Zinc: ']);
  await list.loadSupplements();

  // Another phone has not loaded any check-ins yet, so it must not show the supplement as still to take. Its first
  // request was given up before the answer came.
  const other = create(user);
  // Follows and stops at once. The read it began finds no followers, so the list must not count as
  // loaded afterwards.
  other.follow()();
  await other.loadSupplements();
  bench.fault(refused);
  const leave = other.follow();
  expect(await other.loadSupplements()).toMatchObject({ success: false });
  expect(other.store.get()).toMatchObject({ loaded: false, loading: false, supplements: [] });

  // A supplement that is added now is listed, and its doses are known.
  await other.addSupplement({ ...plan, timeSlots: ['noon'], name: 'Iron' });
  await other.toggleTakenToday(other.store.get().supplements[0].id);
  expect(other.store.get().supplements[0].takenToday).toBe(true);
  // This second list is not among those that afterEach stops, so its clock and listeners end here.
  leave();
});
