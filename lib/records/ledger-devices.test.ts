/*
 * Runs whole instances of the app against one test bench with a real database and network faults
 * on demand, and checks that the stored meals and the day's totals agree. startApp loads the app's
 * modules anew at each call, so two calls in one test act as two phones, or as one phone before
 * and after a restart when keepStorage was called first. A test moves the clock with at(), injects
 * faults, logs meals through eat() and reads the totals back through today() and past(). All
 * instances in a test share one user, one clock and one bench.
 */
import { afterAll, afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { getUserAccessToken } from '@/lib/http/access-token';
import { foodWith } from '@/lib/nutrition/food-record';

/** These tests log meals on two phones, with bad networks and across midnight. */

let bench: Bench;
let user: string;

beforeAll(async () => {
  bench = await startBench();
  // The first start loads all modules and takes seconds; later starts are fast.
  await startApp();
});
afterAll(() => bench.close());

beforeEach(async () => {
  // Fakes nothing but Date, so timers and delayed answers still run in real time while a test
  // moves the calendar.
  vi.useFakeTimers({ toFake: ['Date'] });
  vi.spyOn(console, 'log').mockImplementation(() => {});
  at('2027-03-05', '12:00');
  user = await bench.signIn();
});
afterEach(() => {
  bench.clearFaults();
  vi.useRealTimers();
  vi.restoreAllMocks();
  // Removes the stubs of localStorage and fetch. Without this, a test would start with the storage
  // of the one before.
  vi.unstubAllGlobals();
});

/**
 * The string has no zone, so it is read as local time, and 23:59 and 00:01 lie on either side of
 * the local midnight.
 */
const at = (date: string, time: string) => vi.setSystemTime(new Date(`${date}T${time}:00`));

/** Starts the app as if on a phone of its own. */
async function startApp() {
  // Empties the module cache, so the imports below create new queues, notes and other module
  // state. Instances that were started earlier keep their own modules and go on working.
  vi.resetModules();
  const ai = await import('@/lib/ai-service');
  const { createNutritionTotals } = await import('@/lib/today/nutrition-totals');
  // Comes from the copy of the module that was loaded at the top, not from a fresh one, so the
  // token is handed to the new instance explicitly.
  const token = getUserAccessToken();
  ai.setAiServiceAccessToken(token);
  const screen = createNutritionTotals(user);
  // Gives the calories or the error text, so a failed read shows up in the comparison itself.
  const calories = <T extends { intake_calories_current: number | null }>(
    day: { success: true; data: T } | { success: false; error: string },
  ) => (day.success ? day.data.intake_calories_current : day.error);

  return {
    ai,
    screen,
    signOut: () => ai.setAiServiceAccessToken(null),
    signIn: () => ai.setAiServiceAccessToken(token),
    /** Logs a meal. Resolves to null when the user was told that it was not recorded. */
    async eat(kcal: number) {
      // The name is derived from the calories, so two calls with the same number log equal meals.
      // The tests of repeated attempts depend on that.
      const foodData = foodWith({ name: `food of ${kcal}`, portion: '', calories: kcal });
      // The totals are raised before the record is stored. When the first step fails, the second
      // is not tried, and a failure of either gives null.
      if (!(await screen.recordMeal(foodData)).ok) return null;
      const meal = await ai.insertMealRecord(user, { source: 'ai_chat', foodName: foodData.name, foodData });
      return meal.success ? meal.data : null;
    },
    today: async () => calories(await ai.getTodayNutrition(user)),
    past: async (date: string) => calories(await ai.getHistoryNutrition(user, date)),
  };
}

/** Keeps the local storage from one start of the app to the next. */
function keepStorage() {
  // The map lives outside the app's modules and therefore outlasts their reset. The tests call
  // this function before they first start the app.
  const values = new Map<string, string>();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => values.get(key) ?? null,
    setItem: (key: string, value: string) => values.set(key, value),
    removeItem: (key: string) => values.delete(key),
  });
}

it.each(['as the first thing', 'after the new day began'])(
  'a meal of yesterday, deleted past midnight %s, leaves yesterday',
  async (moment) => {
    const app = await startApp();
    const meal = await app.eat(300);
    await app.eat(100);
    at('2027-03-06', '00:01');
    // Decides what the deletion meets: a row that still belongs to yesterday, or a day that has
    // already been turned.
    if (moment !== 'as the first thing') await app.today();
    expect(await app.ai.deleteMealRecord(user, meal!.id, meal!)).toEqual({ success: true });
    // 300 + 100 - 300 leaves 100 for yesterday, and the new day has nothing. Today is read first,
    // so the day has turned before the history is asked.
    expect([await app.today(), await app.past('2027-03-05')]).toEqual([0, 100]);
  },
);

it.each([
  ['at once', false],
  ['when the user tries again', true],
])('a meal whose answer is lost is found %s, and stored once', async (_, networkIsGone) => {
  const app = await startApp();
  // The write reaches the database and only its answer is dropped, so the app sees a failure for a
  // meal that is stored.
  bench.fault({ method: 'POST', path: 'rest/v1/meal_records', lost: true });
  // Cuts the reads as well, so the app cannot look up whether the meal arrived and has to report
  // it as not recorded.
  if (networkIsGone) bench.fault({ method: 'GET', path: 'meal_records', cut: true, times: Infinity });
  const first = await app.eat(300);
  expect(Boolean(first)).toBe(!networkIsGone);
  bench.clearFaults();
  // The repeated meal must be matched with the one already stored. Otherwise the total below would
  // be 600 and not 300.
  if (!first) expect(await app.eat(300)).not.toBeNull();
  expect(await app.today()).toBe(300);
  // The earlier attempt is settled by now, so the same food is a new meal: 300 + 300 = 600.
  await app.eat(300);
  expect(await app.today()).toBe(600);
});

describe('a meal that was not recorded, so the user was told, although it was', () => {
  // Asks the database directly, so the answer does not depend on what the app believes.
  const meals = () => bench.sql('select id from public.meal_records where user_id = $1', [user]);
  /** Logs a meal that is stored although its answer is lost. The check whether it was stored fails, too. */
  async function loseAnswers(app: Awaited<ReturnType<typeof startApp>>) {
    bench.fault({ method: 'POST', path: 'rest/v1/meal_records', lost: true });
    // Both answers to the check are errors, after which the app gives up and eat() resolves to
    // null.
    bench.fault({ method: 'GET', path: 'attempt_id=eq', status: 503, times: 2 });
    expect(await app.eat(300)).toBeNull();
    bench.clearFaults();
    expect(await meals()).toHaveLength(1);
  }

  it.each([
    ['at once', '12:00', '2027-03-05'],
    ['past midnight', '23:59', '2027-03-06'],
  ])('is stored once when the user tries again %s, also after a restart', async (_, time, then) => {
    keepStorage();
    at('2027-03-05', time);
    // The first instance is dropped after its failed attempt. The second can know of that attempt
    // only through the kept storage.
    await loseAnswers(await startApp());
    const app = await startApp();
    // In the second case the user tries again two minutes later, on the next date. In the first
    // the clock stays at 12:00.
    at(then, time === '23:59' ? '00:01' : time);
    // The meal counts for the day of the second attempt. As there is still one record, it has left
    // the 5th, whose total is checked to be 0 below.
    expect(await app.eat(300)).toMatchObject({ date: then });
    expect(await meals()).toHaveLength(1);
    expect(await app.today()).toBe(300);
    if (then !== '2027-03-05') expect(await app.past('2027-03-05')).toBe(0);
    // The user logs a second meal on purpose.
    expect(await app.eat(300)).not.toBeNull();
    expect(await meals()).toHaveLength(2);
  });

  // In the first case both meals fall on one day, 300 + 300 = 600. In the second only the later
  // one belongs to the new day, so its total is 300.
  it.each([
    ['the same day, after a list has shown it', '09:01', '2027-03-05', '11:00', 600],
    ['the next day', null, '2027-03-06', '07:00', 300],
  ])('is another one than the next of its kind, %s', async (_, listedAt, date, time, total) => {
    const app = await startApp();
    at('2027-03-05', '09:00');
    await loseAnswers(app);
    // Once the list has shown the lost meal, the app knows that it was stored, and the next equal
    // meal is no longer a repetition.
    if (listedAt) {
      at('2027-03-05', listedAt);
      expect(await app.ai.getTodayMealRecords(user)).toMatchObject({ data: [{ calories: 300 }] });
    }
    // Without a list, it is the time between them that separates the two meals: 22 hours here,
    // against two minutes in the test above.
    at(date, time);
    await app.eat(300);
    expect(await meals()).toHaveLength(2);
    expect(await app.today()).toBe(total);
  });

  /** Logs a meal whose request times out at a gateway. The returned function lets it reach the server after all. */
  async function writeLate(app: Awaited<ReturnType<typeof startApp>>) {
    await app.today();
    const send = fetch;
    let land = async () => {};
    // Intercepts the first POST of a meal and lets everything else through to the bench.
    vi.stubGlobal('fetch', async (url: string, init: RequestInit) => {
      if (init.method !== 'POST' || !url.includes('meal_records')) return send(url, init);
      // Puts the real fetch back at once, so one request is held and the app's later checks and
      // attempts get through.
      vi.stubGlobal('fetch', send);
      // Drops the abort signal, because the app may have aborted the request by the time it is
      // sent, and an aborted request would never arrive.
      land = async () => void (await send(url, { ...init, signal: null }));
      // A gateway's 504 does not say whether the server behind it received the request.
      return new Response('', { status: 504 });
    });
    expect(await app.eat(300)).toBeNull();
    return land;
  }

  it('counts as soon as a list shows it', async () => {
    const app = await startApp();
    const land = await writeLate(app);
    // The failed meal is not in the totals, and its record does not exist yet.
    expect(await app.today()).toBe(0);
    await land();
    // Imported after the start of the app, so this is the copy of the module through which the
    // running instance sends its events.
    const { APP_EVENT_MEALS_CHANGED, onAppEvent } = await import('@/lib/tab-events');
    // Reads the totals inside the listener, as a screen would. They must therefore be right by the
    // time the event is sent.
    const home = new Promise((resolve) => onAppEvent(APP_EVENT_MEALS_CHANGED, () => resolve(app.today())));
    await app.ai.getTodayMealRecords(user);
    expect(await home).toBe(300);
  });

  it.each([
    ['is stored once', false],
    ['does not come back after its deletion', true],
  ])('%s when the first writing ends after the second', async (_, isDeleted) => {
    const app = await startApp();
    const land = await writeLate(app);
    const meal = await app.eat(300);
    if (isDeleted) await app.ai.deleteMealRecord(user, meal!.id, meal!);
    // The held request arrives last. It must not add a second row beside the meal, nor bring a
    // deleted one back.
    await land();
    expect(await meals()).toEqual(isDeleted ? [] : [{ id: meal?.id }]);
  });

  it.each(['here', 'on another phone'])('can be logged again after its deletion %s', async (place) => {
    const app = await startApp();
    await loseAnswers(app);
    // The other phone is an instance with its own module state, so the first one does not learn of
    // the deletion.
    const { ai } = place === 'here' ? app : await startApp();
    const listed = await ai.getTodayMealRecords(user);
    const [meal] = listed.success ? listed.data : [];
    await ai.deleteMealRecord(user, meal.id, meal);
    // The first attempt repeats the id of the deleted meal and fails. Only then does this phone use a new id.
    if (place !== 'here') expect(await app.eat(300)).toBeNull();
    expect(await app.eat(300)).not.toBeNull();
    expect(await app.today()).toBe(300);
  });
});

it('a deleted meal is taken off after a restart, when the app was closed before it came to that', async () => {
  keepStorage();
  const app = await startApp();
  await app.eat(100);
  const meal = await app.eat(300);
  await app.today();
  const send = fetch;
  // Never answers the re-sync, and resolves when the app asks for it. At that moment the meal is
  // deleted while the totals still contain it.
  const closed = new Promise<void>((close) => {
    vi.stubGlobal('fetch', (url: string, init: RequestInit) =>
      url.includes('sync_daily_input') ? new Promise(() => close()) : send(url, init),
    );
  });
  // The deletion reports success without an answer to the re-sync.
  expect(await app.ai.deleteMealRecord(user, meal!.id, meal!)).toEqual({ success: true });
  await closed;
  vi.stubGlobal('fetch', send);
  // The new instance finds the day noted in the storage and has it added up again: 400 - 300 =
  // 100.
  expect(await (await startApp()).today()).toBe(100);
});

it('two equal meals logged at the same time are two', async () => {
  const app = await startApp();
  await app.today();
  // The two calls overlap, and neither may be taken for a repetition of the other, although name
  // and calories are equal.
  expect((await Promise.all([app.eat(50), app.eat(50)])).filter(Boolean)).toHaveLength(2);
  expect(await app.today()).toBe(100);
});

it('a meal whose app was closed before it was stored does not stay in the totals', async () => {
  keepStorage();
  const app = await startApp();
  await app.eat(300);
  // Raises the totals and stops there, as if the app had been closed before insertMealRecord.
  await app.screen.recordMeal(foodWith({ name: 'Soup', portion: '', calories: 90 }));
  // While the app is running, the record may still follow.
  expect(await app.today()).toBe(390);
  // The new instance has not raised this day itself, so it no longer waits for the record and
  // re-syncs: 390 becomes 300.
  const next = await startApp();
  expect(await next.today()).toBe(300);
});

it('totals that were written although the app heard nothing are put right after a restart', async () => {
  keepStorage();
  const app = await startApp();
  await app.eat(100);
  await app.today();
  // The raised total of 400 is written, but the app hears of a failure and stores no record for
  // the 300.
  bench.fault({ method: 'PATCH', path: 'rest/v1/daily_input', lost: true });
  expect(await app.eat(300)).toBeNull();
  expect(await (await startApp()).today()).toBe(100);
});

it('a new day that began without its re-sync gets it after a restart', async () => {
  keepStorage();
  const [app, tablet] = [await startApp(), await startApp()];
  await app.eat(500);
  // Puts a meal of the new day straight into the database, so neither instance has it in its
  // totals.
  await bench.sql(
    `insert into public.meal_records (user_id, date, source, calories) values ($1, '2027-03-06', 'ai_chat', 70)`,
    [user],
  );
  at('2027-03-06', '08:00');
  // The tablet can begin the new day but cannot have it added up, so it shows 0 despite the 70 on
  // record. The day stays noted for the next start.
  bench.fault({ path: 'sync_daily_input', cut: true, times: Infinity });
  expect(await tablet.today()).toBe(0);
  bench.clearFaults();
  expect(await (await startApp()).today()).toBe(70);
});

it('a day that one phone ends while another still logs on it keeps everything', async () => {
  const [phone, tablet] = [await startApp(), await startApp()];
  await phone.eat(500);
  at('2027-03-06', '00:00');
  // Keeps the tablet's archiving under way long enough for the phone to write in the middle of it.
  bench.fault({ method: 'POST', path: 'daily_input_history', delayMs: 600 });
  const turning = tablet.today();
  // Waits in real time until the tablet's request has been sent but not yet answered.
  await new Promise((resolve) => setTimeout(resolve, 300));
  // Both instances share one clock, so it is set back to let the phone log on a day that the
  // tablet is already ending.
  at('2027-03-05', '23:59');
  await phone.eat(100);
  at('2027-03-06', '00:01');
  await phone.today();
  await turning;
  // The late 100 joins the 500 in the archived day, and nothing of it appears in the new one.
  expect([await phone.today(), await phone.past('2027-03-05')]).toEqual([0, 600]);
});

it('whoever flies back over midnight finds both days as they were', async () => {
  const app = await startApp();
  await app.eat(500);
  at('2027-03-06', '01:00');
  await app.eat(60);
  // The local date goes back to a day that was already archived. It must continue from its 500,
  // not start from 0.
  at('2027-03-05', '14:00');
  await app.eat(40);
  expect(await app.today()).toBe(540);
  at('2027-03-06', '08:00');
  expect(await app.today()).toBe(60);
  at('2027-03-07', '08:00');
  expect([await app.today(), await app.past('2027-03-05'), await app.past('2027-03-06')]).toEqual([
    0, 540, 60,
  ]);
});

it('a sign-out between totals and record leaves nothing behind', async () => {
  const app = await startApp();
  await app.eat(100);
  const tea = foodWith({ name: 'tea', portion: '', calories: 30 });
  // Raises the totals to 130 while still signed in. The record is then refused because the token
  // is gone.
  await app.screen.recordMeal(tea);
  app.signOut();
  const lost = await app.ai.insertMealRecord(user, { source: 'ai_chat', foodName: 'tea', foodData: tea });
  expect(lost.success).toBe(false);
  await app.today();
  app.signIn();
  // The 30 kcal without a record are off the totals again after the next sign-in.
  expect(await app.today()).toBe(100);
});

it('two phones that log at the same time take nothing from each other', async () => {
  // The starts run one after the other, which matters because each of them resets the shared
  // module cache.
  const phones = [await startApp(), await startApp()];
  await phones[0].today();
  // Ten meals from each phone overlap. If one phone wrote its total over the other's, the sum
  // would fall short of 20 * 10 = 200.
  const meals = await Promise.all(Array.from({ length: 20 }, (_, i) => phones[i % 2].eat(10)));
  expect(meals.filter(Boolean)).toHaveLength(20);
  expect(await phones[0].today()).toBe(200);
});

it('a phone notices on its return that the day was changed on another one, and only then', async () => {
  const [phone, tablet] = [await startApp(), await startApp()];
  // These are the tablet's modules, since it started last.
  const { isChangedElsewhere } = await import('@/lib/records/ledger');
  await tablet.eat(100);
  await tablet.today();
  // The tablet's own changes do not count as changes from elsewhere.
  expect(await isChangedElsewhere(user)).toBe(false);
  at('2027-03-05', '12:05');
  await phone.eat(50);
  await phone.today();
  // The first call reports the change and remembers the new state, so the second has nothing more
  // to report.
  expect([await isChangedElsewhere(user), await isChangedElsewhere(user)]).toEqual([true, false]);
  // The tablet starts the new day itself.
  at('2027-03-06', '08:00');
  expect(await isChangedElsewhere(user)).toBe(false);
  // The tablet has no network at midnight, so it does not see how the phone starts the day.
  at('2027-03-07', '00:01');
  // Fails one read, so the tablet still knows only the old day when the phone begins the new one.
  bench.fault({ method: 'GET', path: 'daily_input', status: 500 });
  expect(await tablet.today()).toBe('HTTP 500');
  await phone.eat(50);
  await phone.today();
  expect([await isChangedElsewhere(user), await isChangedElsewhere(user)]).toEqual([true, false]);
});
