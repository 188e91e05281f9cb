// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';

import { getSupplementRecommendation } from '@/lib/ai-service/chat';
import { markExplained } from '@/lib/ai-service/explained';
import { clearUserCaches } from '@/lib/auth/user-cache';
import { kv } from '@/lib/kv';
import { NetToast } from '@/lib/net-toast';
import type { SupplementIntakeSummary } from '@/lib/records/supplement-doses';
import { formatSuppNutrientValue } from '@/lib/supplements/format';
import { supplementFrom, type SupplementRow } from '@/lib/supplements/model';
import { describePlan } from '@/lib/supplements/plan-text';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { syncPrefToServer } from '@/lib/user-prefs';

import { reviewOf } from './review';
import { actionOf, discussionText, inCapitals, parseAIResponse, readReview } from './review-text';

vi.mock('@/lib/ai-service/chat');
// With `spy`, the real functions still run and their calls are recorded.
vi.mock('@/lib/user-prefs', { spy: true });
vi.mock('@/lib/records/chat-history', () => ({ saveChatMessage: async () => ({ success: true }) }));
vi.mock('@/lib/records/goal', () => ({ getActiveGoal: async () => ({ success: false, data: null }) }));
vi.mock('@/lib/records/supplement-doses', () => ({ getSupplementIntakeSummary: async () => [] }));
vi.mock('@/lib/ai-context/builder', () => ({
  AIContextBuilder: class {
    /**
     * The memory is empty, so an allergy in the request can only come from the profile.
     */
    build = async () => ({ raw: { memory: '' } });
  },
}));
vi.mock('@/lib/supplements/store', () => ({
  supplementsOf: () => ({ store: { get: () => ({ supplements: [], loaded: true }) } }),
}));

/**
 * The device keeps the raw reply under this key, while the server's copy is named
 * `supplement_ai_rec`.
 */
const KEY = 'supplement_ai_recommendation_v2';
const request = { locale: 'en', profile: null } as const;

beforeEach(() => {
  // The tests share the user "ann", so her unit and her stored review must not outlive a test.
  clearUserCaches();
  vi.clearAllMocks();
});

/**
 * A missing frequency reads as "daily" and a missing time as "morning", as the expected texts
 * show.
 */
const pill = (row: Partial<SupplementRow>) =>
  supplementFrom({ id: 'd3', name: 'D3', dosage: '1 softgel', ...row } as SupplementRow);

it('tells the AI what is taken, line by line', () => {
  // The average divides by 7 although only 2 days were active: 250 / 7 gives 35.7. B12 has a total
  // of 0 and is left out of the history.
  const history = {
    ...{ supplementId: 'd3', activeDays: 2, checkins: 3 },
    nutritionTotal: { vitamin_d3: 250, calcium: 600, vitamin_b12: 0 },
  } as unknown as SupplementIntakeSummary;
  const d3 = pill({ take_with_meal: true, vitamin_d3: 50, vitamin_b12: 2.4, gi: 9 });
  const other = pill({ id: 'x', name: 'X', frequency: 'twice_daily', time_slots: ['noon', 'night'] });
  expect(describePlan([d3, other], [history])).toBe(
    `D3 · dose=1 softgel · daily · morning · with meal
  per-dose: [D3 50μg, B12 2.4μg]
  history (2/7 days, 3 check-ins): [D3 7d=250.0μg (avg 35.7μg/day), Ca 7d=600.0mg (avg 85.7mg/day)]

X · dose=1 softgel · twice_daily · noon+night
  per-dose: [no tracked nutrients]`,
  );
  expect(describePlan([], [])).toBe('None');
});

// A reply without a list of recommendations becomes the summary as a whole, and its JSON is not
// shown. In the reply that breaks off, the unfinished dosage is dropped but the name survives.
it.each([
  ['Take less.', { summary: 'Take less.', recommendations: [] }],
  ['Prose.\n```json\n{"recommendations": []}\n```', { summary: 'Prose.', status: '' }],
  ['{"recommendations": {"a": 1}}', { summary: '', recommendations: [] }],
  [
    '{"status": "**Fine**", "summary": "- Go on", "recommendations": [{"name": "D3", "dosage": "10',
    { status: 'Fine', summary: '• Go on', recommendations: [{ name: 'D3', dosage: '' }] },
  ],
  [
    '{"recommendations": [null, {"name": {}, "dosage": 5, "reason": ["x"]}], "status": {}, "summary": " Yes "}',
    { status: '', summary: 'Yes', recommendations: [{ name: '', dosage: '5', reason: '', action: '' }] },
  ],
])('reads the reply %j safely', (message, expected) => {
  // Only the named fields are compared, but lists must have the same length, so the `null` item
  // has to be gone.
  expect(readReview(parseAIResponse(message))).toMatchObject(expected);
});

// The words may stand anywhere in the text and in either case. "replace" matches none of them and
// so falls to "add".
it.each([
  ['keep', ['keep', 'Keep', 'KEEP taking it', 'continue', '保留', '建议继续']],
  ['adjust', ['adjust', 'Reduce', 'Lower the dose', '调整', '减量']],
  ['remove', ['remove', 'Remove', 'stop', 'Discontinue', '停用', '建议移除']],
  ['add', ['add', 'Add', '新增', 'replace', '']],
])('advises to %s in many words', (action, words) => {
  expect(words.map(actionOf)).toEqual(words.map(() => action));
});

it('keeps the whole reply, and reads it again with care', async () => {
  // No type knows `score`. It survives because the reply is stored as it came, not as it was
  // parsed.
  const reply = '{"recommendations":[{"name":"Zinc","score":7}],"status":"ok","summary":"Fine"}';
  vi.mocked(getSupplementRecommendation).mockResolvedValue({ success: true, message: reply });
  await reviewOf('ann').refresh(request);
  expect(kv.get(KEY)).toBe(reply);
  expect(syncPrefToServer).toHaveBeenCalledWith('supplement_ai_rec', reply);

  clearUserCaches();
  // Here the review lies under the server's name and has the wrong types: the text in place of a
  // list becomes an empty list, and the object becomes "".
  kv.set('supplement_ai_rec', '{"recommendations":"none","summary":{"text":"x"}}');
  expect(reviewOf('ann').store.get().review).toEqual({ status: '', summary: '', recommendations: [] });
});

it('tells of an allergy also before it is stored as a memory', async () => {
  vi.mocked(getSupplementRecommendation).mockResolvedValue({ success: true, message: 'Fine' });
  const profile = { dietary_restrictions: ['nut_allergy'] } as ProfileRow;
  await reviewOf('ann').refresh({ ...request, profile });
  expect(vi.mocked(getSupplementRecommendation).mock.lastCall?.[0].memoryCtx).toContain('nut_allergy');
});

it('a review that comes after the sign-out belongs to nobody; a failed one changes nothing', async () => {
  // Replaced at once by the promise's own resolver, so that the test decides when the AI answers.
  let answer = (_: Awaited<ReturnType<typeof getSupplementRecommendation>>) => {};
  vi.mocked(getSupplementRecommendation).mockReturnValueOnce(new Promise((done) => (answer = done)));
  const unit = reviewOf('ann');
  const run = unit.refresh(request);
  // Returns while the first run still waits for its answer, and does not ask the AI again.
  await unit.refresh(request);
  // The request goes out only after other asynchronous steps. Signing out before it would test
  // another case.
  await vi.waitFor(() => expect(getSupplementRecommendation).toHaveBeenCalledTimes(1));
  clearUserCaches();
  const next = reviewOf('bob');
  answer({ success: true, message: 'For Ann' });
  await run;
  // Ann's late answer must reach neither the storage nor the unit of the next user.
  expect([kv.get(KEY), next.store.get().review]).toEqual([null, null]);
  expect(syncPrefToServer).not.toHaveBeenCalled();

  vi.mocked(getSupplementRecommendation).mockRejectedValueOnce(new Error('broken'));
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await next.refresh(request);
  expect(next.store.get()).toEqual({ review: null, askedAt: null });
});

const heard = { success: false, error: 'HTTP 500' };
// The user already knows of this error, so its row below expects no toast.
markExplained(heard);

// The first two replies report success but hold nothing to show, so they count as failures. `null`
// means that no toast may appear.
it.each([
  ['nothing', { success: true, message: ' ' }, 'No supplement review this time. Please try again later.'],
  [
    'an empty review',
    { success: true, message: '{"recommendations": []}' },
    'No supplement review this time.',
  ],
  ['that it is busy', { success: false, model_busy: true, error: 'AI is busy' }, 'AI is busy'],
  ['what the user has heard', heard, null],
])('the AI says %s: the last review stays, and the user is told once', async (_, reply, expected) => {
  // Stored before the unit is first used, so that the unit starts with this review.
  kv.set(KEY, '{"summary":"Fine"}');
  const toast = vi.spyOn(NetToast, 'error').mockReturnValue();
  vi.mocked(getSupplementRecommendation).mockResolvedValueOnce(reply);
  await reviewOf('ann').refresh(request);
  expect(reviewOf('ann').store.get()).toMatchObject({ review: { summary: 'Fine' }, askedAt: null });
  expect(kv.get(KEY)).toBe('{"summary":"Fine"}');
  // Comparing the whole list of calls also catches a second toast.
  expect(toast.mock.calls).toEqual(expected ? [[expect.stringContaining(expected)]] : []);
});

it('writes micrograms so that nobody reads milligrams', () => {
  // The first amount has the Greek letter, the second the micro sign. Both have the same capital,
  // so both come back with the Greek letter.
  expect(inCapitals('25 μg, 400 µg or 2 mg daily')).toBe('25 μg, 400 μg OR 2 MG DAILY');
});

it('takes the plan to Ravo', () => {
  const review = readReview({
    recommendations: [
      { action: 'keep', name: 'D3', dosage: '25 μg', reason: 'Good.' },
      { action: 'add', name: 'Mg' },
    ],
    summary: 'Fine.',
  });
  // The item for Mg has neither dosage nor reason, so it ends after the name, without a space or a
  // dash.
  expect(discussionText([pill({})], review, 'en')).toBe(
    'User wants to discuss supplement plan.\nCurrent supplements:\nD3 1 softgel (Once daily)\n\n' +
      'AI advice:\nkeep: D3 25 μg — Good.\nadd: Mg\n\nFine.',
  );
  // The headings stay even when there is nothing below them, and the empty advice and summary
  // leave the line breaks at the end.
  expect(discussionText([], null, 'zh')).toBe('用户想讨论补充剂方案。\n当前补充剂:\n无\n\nAI建议:\n\n\n');
});

// From 10 on, a fraction is cut to one decimal and 10.04 keeps its zero. Just below, 9.999 rounds
// up to a plain "10". An amount too small to show reads "0".
it.each([
  [1000, '1000'],
  [12.34, '12.3'],
  [10.04, '10.0'],
  [2.5, '2.5'],
  [0.05, '0.05'],
  [0.004, '0'],
  [9.999, '10'],
])('an amount of %d reads %s', (value, text) => expect(formatSuppNutrientValue(value)).toBe(text));
