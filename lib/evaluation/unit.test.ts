/*
 * Drives the evaluation of a day through its whole life: loading, changes during a request,
 * failures, restarts and midnight. Calls to the AI end in a fake that files them in `asked` and
 * stays open until a test ends them or the unit aborts them, so a test decides what happens while
 * one is under way. A test usually sets the inputs as the home screen does, settles the latest
 * request and looks at the store. The phone's storage outlives startApp(), which thereby acts as a
 * restart, whereas clearUserCaches() gives the next test an empty start.
 */
import { afterAll, beforeAll, beforeEach, expect, it, vi } from 'vitest';

import type { EvaluationHandlers } from '@/lib/ai-service/evaluation';
import type { EvaluationInputs } from '@/lib/evaluation/request';
import { createEvaluation } from '@/lib/evaluation/unit';
import { clearUserCaches } from '@/lib/auth/user-cache';
import { giveUpEvaluation } from '@/lib/records/evaluation-cache';
import { APP_EVENT_MEALS_CHANGED, emitAppEvent } from '@/lib/tab-events';
import type { DailyInputRow } from '@/lib/tables/daily-row';

interface Asked {
  calories: number | null;
  force: boolean;
  locale: string;
  handlers: EvaluationHandlers;
  /** Closes the connection. */
  end: () => void;
}
const asked: Asked[] = [];
/**
 * The factory for chat-history reads this as soon as it runs, and vi.mock is moved above the
 * imports, so the mock has to be hoisted too. `asked` needs no hoisting, as it is first touched
 * when a request is made.
 */
const saved = vi.hoisted(() => vi.fn(async (..._message: unknown[]) => ({ success: true })));

vi.mock('@/lib/ai-service/evaluation', async (original) => ({
  ...(await original<object>()),
  getDailyEvaluationStream: (
    _user: string,
    nutrition: { calories: { current: number | null } },
    _name: string,
    force: boolean,
    _tdee: unknown,
    _exercise: unknown,
    locale: string,
    _context: unknown,
    handlers: EvaluationHandlers,
  ) =>
    new Promise<void>((end) => {
      // An aborted request has to settle as well, or the unit would wait for it without end.
      handlers.signal?.addEventListener('abort', () => end());
      asked.push({ calories: nutrition.calories.current, force, locale, handlers, end });
    }),
}));
vi.mock('@/lib/evaluation/context', () => ({ evaluationContext: async () => ({}) }));
vi.mock('@/lib/http/table', () => ({ callTable: async () => ({ success: true }), failed: () => {} }));
vi.mock('@/lib/auth/profile-load', () => ({ validateSessionOrSignOut: vi.fn() }));
vi.mock('@/lib/records/chat-history', () => ({ saveChatMessage: saved }));

const row = (calories: number) => ({ intake_calories_current: calories }) as DailyInputRow;
const BREAKFAST = row(500);
const LUNCH = row(900);
const inputs = (more: Partial<EvaluationInputs> = {}): EvaluationInputs => ({
  row: BREAKFAST,
  userName: 'Anna',
  tdee: null,
  exercise: null,
  locale: 'en',
  ...more,
});

/**
 * Without a zone this is local time, so the local date is 5 March wherever the tests run.
 */
const NOON = new Date('2027-03-05T12:00:00');
/**
 * Even 0 ms lets pending promises go on, which a request needs: it awaits the context before it
 * reaches the fake.
 */
const pass = (ms = 0) => vi.advanceTimersByTimeAsync(ms);

let unit: ReturnType<typeof createEvaluation>;
let stopListening = () => {};
function startApp(locale: 'zh' | 'en' = 'en') {
  stopListening();
  unit = createEvaluation('anna', locale);
  stopListening = unit.listen();
}

beforeAll(() => vi.useFakeTimers({ now: NOON }));
afterAll(() => vi.useRealTimers());
beforeEach(() => {
  vi.setSystemTime(NOON);
  // This has to come before startApp(), because a new unit shows the stored evaluation at once. It
  // also cuts off a request that the last test left open.
  clearUserCaches();
  asked.length = 0;
  saved.mockClear();
  startApp();
});

const shown = () => unit.store.get();
/** Does what the home screen does when it has loaded the day. */
async function read(more?: Partial<EvaluationInputs>) {
  unit.setInputs(inputs(more));
  // Not awaited, because the promise settles only after the answer, which the test has yet to
  // give.
  void unit.fetchEvaluation();
  await pass();
}
/** Answers the last request in full. */
async function answer(status: string) {
  const { handlers, end } = asked[asked.length - 1];
  handlers.onChunk?.(`${status}\n\nEat greens.`);
  handlers.onMeta?.({ status, recommendation: 'Eat greens.', evaluatedAt: new Date().toISOString() });
  end();
  await pass();
}
async function fail(how: 'offline' | 'used up' = 'offline') {
  const { handlers, end } = asked[asked.length - 1];
  if (how === 'offline') handlers.onError?.('network: HTTP 0');
  else handlers.onUsedUp?.();
  end();
  await pass();
}

it('evaluates a day once, however often it is read, and anew when it has changed or after two hours', async () => {
  await read();
  expect(shown()).toMatchObject({ isLoading: true, status: null });
  await answer('Fine');
  expect(shown()).toMatchObject({ isLoading: false, failed: false, status: 'Fine', evaluatedAt: NOON });
  for (let i = 0; i < 10; i++) await read();
  expect(asked).toHaveLength(1);
  expect(saved.mock.calls.map(([, role, text, , , , hidden]) => [role, text, hidden])).toEqual([
    ['user', 'Evaluate my nutrition today', true],
    ['assistant', 'Fine\n\nEat greens.', true],
  ]);

  await read({ row: LUNCH });
  // setInputs() sends this request itself, since 900 kcal no longer match the 500 judged. The
  // fetchEvaluation() after it finds the request running and sends no second one.
  expect(asked[1]).toMatchObject({ force: true, calories: 900 });
  expect(shown()).toMatchObject({ isLoading: true, status: null });
  await answer('Full');

  // An age of exactly two hours already counts as stale. The food is unchanged, so the server's
  // copy will do and the old text stays visible meanwhile.
  await pass(2 * 3_600_000);
  await read({ row: LUNCH });
  expect(asked[2]).toMatchObject({ force: false });
  expect(shown()).toMatchObject({ isLoading: true, status: 'Full' });
});

it.each([
  ['another row', LUNCH],
  ['the same one, since water has no calories', BREAKFAST],
])('waits after a meal until the day was read: %s', async (_, next) => {
  await read();
  await answer('Fine');
  emitAppEvent(APP_EVENT_MEALS_CHANGED);
  // A new name with the same row is no sign that the day was loaded, so the unit keeps waiting.
  unit.setInputs(inputs({ userName: 'Ann' }));
  await pass();
  expect(shown()).toMatchObject({ isLoading: true, status: null });
  expect(asked).toHaveLength(1);
  // With the same row it is fetchEvaluation() that ends the wait; another row ends it in
  // setInputs() already.
  await read({ row: next });
  expect(asked).toHaveLength(2);
  expect(asked[1]).toMatchObject({ force: true, calories: next.intake_calories_current });
});

it('answers all changes during a request by one further request, and shows nothing outdated', async () => {
  await read();
  for (const next of [row(600), row(700), LUNCH]) {
    emitAppEvent(APP_EVENT_MEALS_CHANGED);
    await read({ row: next });
  }
  await answer('Outdated');
  expect(shown()).toMatchObject({ isLoading: true, status: null });
  // 600 and 700 are skipped: the follow-up starts when the outdated answer has ended, and takes
  // the inputs of that moment.
  expect(asked.map(({ calories }) => calories)).toEqual([500, 900]);
  expect(saved).not.toHaveBeenCalled();
  await answer('Full');
  expect(shown()).toMatchObject({ isLoading: false, status: 'Full' });
});

it('asks anew in the new language, whatever was under way in the old one', async () => {
  await read();
  const [english] = asked;
  unit.setInputs(inputs({ locale: 'zh' }));
  await pass();
  expect(asked[1]).toMatchObject({ locale: 'zh', force: true });
  // The old request may still deliver something, but its texts are dropped because its signal is
  // aborted.
  english.handlers.onMeta?.({ status: 'Fine' });
  expect(shown().status).toBeNull();
  await answer('很好');
  startApp('en');
  expect(shown().status).toBeNull();
  startApp('zh');
  expect(shown().status).toBe('很好');
});

it('shows and keeps nothing that arrives after the user has left', async () => {
  await read();
  clearUserCaches();
  await answer('Fine');
  expect(shown()).toMatchObject({ isLoading: false, status: null });
  expect(saved).not.toHaveBeenCalled();
  startApp();
  expect(shown().status).toBeNull();
});

it('is there again after a restart, until the next day, and also when no new one comes', async () => {
  await read();
  await answer('Fine');
  startApp();
  expect(shown()).toMatchObject({ status: 'Fine', recommendation: 'Eat greens.', evaluatedAt: NOON });
  await read();
  expect(asked).toHaveLength(1);

  await pass(2 * 3_600_000);
  startApp();
  await read();
  await fail();
  expect(shown()).toMatchObject({ status: 'Fine', isLoading: false });
  // The server answers with the same evaluation again.
  await read();
  asked[2].handlers.onMeta?.({
    status: 'Fine',
    recommendation: 'Eat greens.',
    evaluatedAt: NOON.toISOString(),
  });
  asked[2].end();
  await pass();
  // Both are from the first answer. An evaluation with the stored time is neither stored nor added
  // to the chat again.
  expect(saved).toHaveBeenCalledTimes(2);

  vi.setSystemTime(new Date('2027-03-06T07:00:00'));
  startApp();
  expect(shown().status).toBeNull();
});

it('does not show again what no longer fits the day', async () => {
  await read();
  await answer('Fine');
  startApp();
  // A restarted unit has no earlier row to compare with. Only the stored 500 kcal reveal the
  // change to 900.
  await read({ row: LUNCH });
  expect(shown()).toMatchObject({ isLoading: true, status: null });
  expect(asked[1]).toMatchObject({ force: true, calories: 900 });
});

it.each(['offline', 'used up'] as const)(
  'shows the last one again after a glass of water: %s',
  async (how) => {
    const drink = async () => {
      emitAppEvent(APP_EVENT_MEALS_CHANGED);
      await read({ row: row(500) });
    };
    await read();
    await answer('Fine');
    await drink();
    expect(shown()).toMatchObject({ isLoading: true, status: null });
    await fail(how);
    const again = { status: 'Fine', recommendation: 'Eat greens.', evaluatedAt: NOON, isLoading: false };
    expect(shown()).toMatchObject(again);

    await drink();
    // Until the next day another request would be refused, too.
    expect(asked).toHaveLength(how === 'offline' ? 3 : 2);
    if (how === 'offline') await fail();
    expect(shown()).toMatchObject({ ...again, usedUp: how === 'used up' });
    // Given in UTC, because the allowance starts anew at midnight UTC, whatever the local date is.
    vi.setSystemTime(new Date('2027-03-06T00:30:00Z'));
    await read({ row: LUNCH });
    expect(asked.at(-1)).toMatchObject({ calories: 900, force: true });
    expect(shown()).toMatchObject({ isLoading: true, usedUp: false });
  },
);

it('shows nothing of yesterday after midnight, also when neither day had any food', async () => {
  const emptyDay = (date: string) => ({ row: { ...row(0), date } });
  await read(emptyDay('2027-03-05'));
  await answer('Eat something');
  vi.setSystemTime(new Date('2027-03-06T00:00:10'));
  await read(emptyDay('2027-03-06'));
  await fail();
  // The new date clears the time as well as the texts, and the stored evaluation is refused for
  // its date although both days have 0 kcal.
  expect(shown()).toMatchObject({ status: null, recommendation: null, evaluatedAt: null, failed: true });
});

it('evaluates a new day by its own targets, which come a moment after midnight', async () => {
  const emptyDay = (date: string, kcal: number) => ({
    row: { ...row(0), date, intake_calories_target: kcal },
  });
  await read(emptyDay('2027-03-05', 1650));
  await answer('Eat something');
  vi.setSystemTime(new Date('2027-03-06T00:00:10'));
  await read(emptyDay('2027-03-06', 1650));
  // Calories and date are the same as in the request under way; the target of 1750 alone makes its
  // answer outdated.
  await read(emptyDay('2027-03-06', 1750));
  await answer('By the old targets');
  expect(shown()).toMatchObject({ status: null, isLoading: true });
  expect(asked).toHaveLength(3);
  await answer('By the new ones');
  await read(emptyDay('2027-03-06', 1750));
  expect(shown().status).toBe('By the new ones');
  expect(asked).toHaveLength(3);
});

it('after a failure waits for the next look at the day, and then wants none from before the change', async () => {
  await read();
  await answer('Fine');
  await read({ row: LUNCH });
  await fail();
  expect(shown()).toMatchObject({ failed: true, isLoading: false, status: null });
  // The failed request has used up the reason to start, so a change of the name does not try
  // again.
  unit.setInputs(inputs({ row: LUNCH, userName: 'Ann' }));
  await pass();
  expect(asked).toHaveLength(2);
  await read({ row: LUNCH });
  // The need for a new evaluation outlasts the failure. Otherwise the server could answer with its
  // copy from before lunch.
  expect(asked[2]).toMatchObject({ force: true });
});

it('brings none back from before other targets, also when no new one can be had', async () => {
  await read();
  await answer('Drink more');
  await giveUpEvaluation('anna');
  emitAppEvent(APP_EVENT_MEALS_CHANGED);
  await read({ row: row(500) });
  expect(asked[1]).toMatchObject({ force: true });
  await fail();
  expect(shown()).toMatchObject({ failed: true, status: null });
  // The new unit learns from the recorded time of giving up that its next request must be forced.
  startApp();
  expect(shown().status).toBeNull();
  await read();
  // The server may still have the evaluation for the old targets.
  expect(asked[2]).toMatchObject({ force: true });
  await answer('Drink less');
  startApp();
  expect(shown().status).toBe('Drink less');
});

it('shows and keeps no answer that was asked for before the targets changed', async () => {
  await read();
  await giveUpEvaluation('anna');
  await answer('Drink more');
  // The unit shows that it is loading but sends nothing yet: the day it holds still has the old
  // targets.
  expect(shown()).toMatchObject({ isLoading: true, status: null });
  emitAppEvent(APP_EVENT_MEALS_CHANGED);
  await read({ row: row(500) });
  expect(asked).toHaveLength(2);
  await fail();
  expect(shown()).toMatchObject({ failed: true, status: null });
});
