/*
 * Drives the whole recognition through its actions and checks the state in its store, with the AI,
 * the storage and the tables replaced at their edges. `beforeEach` sets up replies with which a
 * photo or a description ends in a card, and a test overrides those it is about. Actions return
 * before their work is done, so tests wait with `reaches` for a state, or with `settled` before
 * they check that nothing more happened. Replies made by `later` let a test choose the order in
 * which answers arrive.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import * as ai from '@/lib/ai-service';
import * as prompts from '@/lib/ai-service/system-prompts';
import { PHOTO_AI_CONSENT_KEY } from '@/lib/food-recognition/photo-ai-consent';
import type { RecognitionState } from '@/lib/food-recognition/types';
import { scaleFood } from '@/lib/food-recognition/portion';
import { createFoodRecognition } from '@/lib/food-recognition/unit';
import * as table from '@/lib/http/table';
import { compressImage } from '@/lib/image-utils';
import { kv } from '@/lib/kv';
import { NetToast } from '@/lib/net-toast';
import { foodWith } from '@/lib/nutrition/food-record';
import * as chat from '@/lib/records/chat-history';
import { logMeal } from '@/lib/today/log-meal';

// `spy: true` keeps the real functions of a module but lets each be watched and replaced. A
// function that gets no stub therefore still runs its real code.
vi.mock('@/lib/ai-service', { spy: true });
vi.mock('@/lib/ai-service/system-prompts', { spy: true });
vi.mock('@/lib/http/table', { spy: true });
vi.mock('@/lib/image-utils', { spy: true });
vi.mock('@/lib/records/chat-history', { spy: true });
// These two are replaced completely, so no meal is inserted and the day's intake is not read.
// `logMeal` has no behaviour until `beforeEach` gives it one.
vi.mock('@/lib/today/log-meal', () => ({ logMeal: vi.fn() }));
vi.mock('@/lib/today/day', () => ({ dayOf: () => ({ readNutritionContext: async () => '' }) }));

/** A promise that the test settles. */
function later<T>() {
  // The first value is a placeholder for the type checker. The promise runs its callback at once,
  // so `settle` is already the real `resolve` when it is returned.
  let settle = (_: T) => {};
  const promise = new Promise<T>((resolve) => (settle = resolve));
  return { promise, settle };
}

/**
 * `calories: 500` comes before the spread, so a test can override it. Passing `calories:
 * undefined` removes it altogether, because `JSON.stringify` leaves out undefined fields; the
 * tests of labels for 100 g depend on this.
 */
const analysis = (food: object, prose = '') =>
  `${prose}\n\`\`\`json\n${JSON.stringify({ calories: 500, ...food })}\n\`\`\``;
const said = (food: object, prose?: string) => ({ success: true, message: analysis(food, prose) });
/**
 * The cast allows a result with nothing but the id, which is the one field that `storeMeal` reads
 * from it.
 */
const stored = (id: number) => ({ success: true, data: { id } }) as Awaited<ReturnType<typeof logMeal>>;

let unit: ReturnType<typeof createFoodRecognition>;
const shown = () => unit.store.get();
/**
 * Compares only the fields that are given, and passes at once if the state already has them. To
 * prove that something does not happen, use `settled` and a plain `expect` instead.
 */
const reaches = (state: Partial<RecognitionState>) => vi.waitFor(() => expect(shown()).toMatchObject(state));
/** Waits until nothing is pending except promises that the test has not settled. */
const settled = () => new Promise((done) => setTimeout(done, 5));
/**
 * One subscription serves all tests and keeps hold of this array, so `beforeEach` empties it in
 * place.
 */
const toasts: string[] = [];
NetToast._subscribe(({ message }) => toasts.push(message));

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  toasts.length = 0;
  kv.set(PHOTO_AI_CONSENT_KEY, 'true');
  // Starts again at 100 for each test, so the first saved message gets the id 101 and the second
  // 102. Tests that expect `aiMessageId: 102` mean the second message, the analysis.
  let messages = 100;
  // The made-up names show which step a value has passed through: the photo "a" becomes "small a"
  // when compressed, and "u/small a.jpg" when uploaded.
  vi.mocked(compressImage).mockImplementation(async (uri) => {
    return { base64: `bytes of ${uri}`, mediaType: 'image/jpeg', compressed: true, uri: `small ${uri}` };
  });
  vi.mocked(ai.uploadFoodImageFile).mockImplementation(async (_, uri) => ({
    success: true,
    path: `u/${uri}.jpg`,
  }));
  // The path of a second attempt, which has its own name so that a test can tell it from the path
  // of the first upload.
  vi.mocked(ai.uploadFoodImage).mockResolvedValue({ success: true, path: 'u/later.jpg' });
  vi.mocked(ai.copyFoodImage).mockImplementation(async (_, path) => ({ success: true, path }));
  vi.mocked(chat.saveChatMessage).mockImplementation(async () => ({ success: true, messageId: ++messages }));
  vi.mocked(ai.recognizeFoodImage).mockResolvedValue({
    success: true,
    foodNames: 'Noodles',
    foodSummary: '1 bowl',
  });
  vi.mocked(ai.sendChatWithImage).mockResolvedValue(said({ food_name: 'Noodles' }));
  vi.mocked(ai.sendChatMessage).mockResolvedValue(said({ food_name: 'Eggs' }));
  // Reviews fail unless a test says otherwise, so `adviceText` then falls back to the words or the
  // advice of the analysis.
  vi.mocked(ai.sendMealReviewStream).mockResolvedValue({ success: false });
  vi.mocked(ai.searchFoodImage).mockImplementation(async (name) => `picture of ${name}`);
  vi.mocked(logMeal).mockResolvedValue(stored(7));
  vi.mocked(chat.updateChatMessageFoodRecorded).mockResolvedValue({ success: true });
  vi.mocked(table.callTable).mockResolvedValue({ success: true });
  vi.mocked(prompts.getSystemPrompt).mockReturnValue('Analyse.');
  // A new unit for each test, so that no card, run or chosen meal type is carried over. What
  // modules keep outside the unit does survive, as the last test shows.
  unit = createFoodRecognition('u');
  unit.setHost({ locale: 'en', healthContext: 'Well.', mealReviewContext: '' });
});
afterEach(async () => {
  // Must come before `settled`, whose `setTimeout` would not fire while the clock is still faked.
  vi.useRealTimers();
  // Background tasks of this test must not affect the next one.
  await settled();
  // Empties the lists of calls, so that `mock.calls[0]` in the next test is that test's own first
  // call.
  vi.clearAllMocks();
});

/**
 * A width and height of 0 mean that the photo is not cropped.
 */
const shoot = (uri = 'a', width = 0) => unit.actions.processImage(uri, width, width);
async function cardOf(uri = 'a') {
  shoot(uri);
  await reaches({ stage: 'confirming' });
}

/**
 * Also returns when the label could not be read, because the card is shown again with an error.
 * Tests must therefore check `labelSource` or the food.
 */
async function scan(...uris: string[]) {
  unit.actions.startLabelScan();
  unit.actions.processLabel(uris);
  await reaches({ stage: 'confirming' });
}

describe('a photo', () => {
  // The analysis is sent while `look` is still open, yet the stage stays "recognizing" until the
  // first look has named the food. The final name differs from that first one, which gives
  // "Noodles → Ramen".
  it('is analysed while the first look is still under way', async () => {
    const look = later<ai.ChatReply>();
    const answer = later<ai.ChatReply>();
    vi.mocked(ai.recognizeFoodImage).mockReturnValue(look.promise);
    vi.mocked(ai.sendChatWithImage).mockReturnValue(answer.promise);
    shoot();
    await vi.waitFor(() => expect(ai.sendChatWithImage).toHaveBeenCalled());
    expect(shown()).toMatchObject({ stage: 'recognizing', previewUri: 'small a' });
    // The arguments are read by position: 5 is the system prompt, 13 the photo's path in the
    // storage, and 14 tells whether a first look is awaited. Other tests use the same numbers, so
    // a new parameter in between shifts them all.
    const [, , , , , system, , , , , , , , path, awaitsLook] = vi.mocked(ai.sendChatWithImage).mock.calls[0];
    expect([system, path, awaitsLook]).toEqual(['Analyse.\n\n[User Context]\nWell.', 'u/small a.jpg', true]);

    look.settle({ success: true, foodNames: 'Noodles', foodSummary: '1 bowl' });
    await reaches({
      stage: 'analyzing',
      recognitionText: 'Noodles\n1 bowl',
      backgroundImage: 'picture of Noodles',
    });
    answer.settle(said({ food_name: 'Ramen' }));
    await reaches({ stage: 'confirming', correctionText: 'Noodles → Ramen' });
    expect(shown().foodData).toMatchObject({ name: 'Ramen', calories: 500 });
  });

  // The first look is never answered here. At 3.9 seconds the analysis has not been sent, at 4.1
  // seconds it has, so the wait ends in between. The request then has no path, and the copy is
  // made from the second upload, "u/later.jpg".
  it('whose upload failed waits a few seconds for the first look, and is stored later', async () => {
    vi.useFakeTimers();
    vi.mocked(ai.uploadFoodImageFile).mockResolvedValue({ success: false, error: 'timeout' });
    vi.mocked(ai.recognizeFoodImage).mockReturnValue(later<ai.ChatReply>().promise);
    shoot();
    await vi.advanceTimersByTimeAsync(3_900);
    expect(ai.sendChatWithImage).not.toHaveBeenCalled();
    await vi.advanceTimersByTimeAsync(200);
    expect(vi.mocked(ai.sendChatWithImage).mock.calls[0][13]).toBeUndefined();
    expect(ai.copyFoodImage).toHaveBeenCalledWith('u/later.jpg', 'u/later_compressed.jpg');
  });

  // The first two presses come in the same tick, before any state could arrive from a request. The
  // third comes after a pause, and it must not start another upload either.
  it('is sent once, however often the shutter is pressed', async () => {
    shoot();
    shoot();
    await settled();
    shoot();
    await reaches({ stage: 'confirming' });
    expect(ai.uploadFoodImageFile).toHaveBeenCalledTimes(1);
  });

  // The first look decides here while the analysis is still open. The analysis then does name a
  // food, "Shoe", but its run has ended, so neither a card nor a chat message may come of it. As
  // `errorKind` is set, a retry opens the viewfinder instead of sending the same photo again.
  it('of something else than food ends the run at once', async () => {
    const answer = later<ai.ChatReply>();
    vi.mocked(ai.sendChatWithImage).mockReturnValue(answer.promise);
    vi.mocked(ai.recognizeFoodImage).mockResolvedValue({
      success: false,
      not_food: true,
      message: 'A shoe.',
    });
    shoot();
    await reaches({ stage: 'error', errorKind: 'not_food', error: 'A shoe.' });
    answer.settle(said({ food_name: 'Shoe' }));
    await settled();
    expect(shown()).toMatchObject({ stage: 'error', foodData: null });
    expect(chat.saveChatMessage).not.toHaveBeenCalled();
    unit.actions.retry();
    expect(shown()).toMatchObject({ stage: 'idle', error: '' });
  });

  // The reverse order of the test above: once the analysis has made a card, the verdict of the
  // first look no longer counts.
  it('keeps its card when the first look comes late and sees no food', async () => {
    const look = later<ai.ChatReply>();
    vi.mocked(ai.recognizeFoodImage).mockReturnValue(look.promise);
    await cardOf();
    look.settle({ success: false, not_food: true });
    await settled();
    expect(shown().stage).toBe('confirming');
  });

  // The analysis has calories but no name, so the run has to wait for the name from the first
  // look. When that sees no food, the nameless meal is dropped.
  it('has no card when the analysis finds no name and the first look no food', async () => {
    const look = later<ai.ChatReply>();
    vi.mocked(ai.recognizeFoodImage).mockReturnValue(look.promise);
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(said({}));
    shoot();
    await settled();
    expect(shown().stage).toBe('recognizing');
    look.settle({ success: false, not_food: true });
    await reaches({ stage: 'error', errorKind: 'not_food', foodData: null });
  });

  it('changes nothing when it is answered after the camera closed', async () => {
    const answer = later<ai.ChatReply>();
    vi.mocked(ai.sendChatWithImage).mockReturnValue(answer.promise);
    shoot();
    await reaches({ stage: 'analyzing' });
    unit.actions.reset();
    // Compared by identity below. Each `show` puts a new object in the store, so even a late patch
    // that changes no value would fail the test.
    const closed = shown();
    answer.settle(said({ food_name: 'Ramen' }));
    await settled();
    expect(shown()).toBe(closed);
  });

  // The rows follow the order of `failureText`. A busy or late AI gives the waiting text whatever
  // `error` says, and a used-up allowance gives the message in the host's language. "Too dark." is
  // shown because `timed_out` is absent; "HTTP 500" comes with `timed_out: false`, so the fallback
  // replaces it. "Hello!" is a successful reply without a meal.
  it.each<[string, ai.ChatReply, string]>([
    ['busy', { success: false, model_busy: true, error: 'x' }, 'Lots of people are using Zuruvuz right now'],
    [
      'too slow',
      { success: false, timed_out: true, error: 'timeout' },
      'Lots of people are using Zuruvuz right now',
    ],
    [
      'used up',
      { success: false, quota_exceeded: true, message_zh: '明天见', message_en: 'Tomorrow.' },
      'Tomorrow.',
    ],
    ['refused with a reason', { success: false, error: 'Too dark.' }, 'Too dark.'],
    ['out of reach', { success: false, error: 'HTTP 500', timed_out: false }, 'Nutrition analysis failed'],
    ['talking of other things', { success: true, message: 'Hello!' }, 'Cannot parse nutrition data'],
  ])('tells why there is no card when the AI is %s', async (_, reply, text) => {
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(reply);
    shoot();
    await reaches({ stage: 'error', errorKind: null });
    expect(shown().error).toContain(text);
    // A retry uses the same photo, without preparing or uploading it again.
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(said({ food_name: 'Noodles' }));
    unit.actions.retry();
    await reaches({ stage: 'confirming', error: '', previewUri: 'small a' });
    // The counts cover the first attempt and the retry together.
    expect(compressImage).toHaveBeenCalledTimes(1);
    expect(ai.uploadFoodImageFile).toHaveBeenCalledTimes(1);
  });

  // The service reports through two callbacks: argument 12 when the request has been sent,
  // argument 15 when the AI was too busy to take it. The faked clock starts at 1,000, which makes
  // the start of the wait a known number.
  it('tells where its request is, as the service reports it', async () => {
    vi.useFakeTimers({ now: 1_000 });
    const answer = later<ai.ChatReply>();
    vi.mocked(ai.sendChatWithImage).mockReturnValue(answer.promise);
    shoot();
    await vi.advanceTimersByTimeAsync(0);
    const call = vi.mocked(ai.sendChatWithImage).mock.calls[0];
    const [sent, refused] = [call[12]!, call[15]!];
    expect(shown().step2Phase).toBe('uploading');
    sent();
    expect(shown()).toMatchObject({ step2Phase: 'analyzing', resourceWaitSince: null });
    refused();
    expect(shown()).toMatchObject({ step2Phase: 'queued', resourceWaitSince: 1_000 });
    await vi.advanceTimersByTimeAsync(3_000);
    // Sent again at 4,000 and refused at 5,400. The wait still counts from 1,000, so a short
    // attempt does not restart the user's waiting time. The check at 6,400 shows that the refusal
    // also stopped the clearing that the attempt had set off.
    sent();
    await vi.advanceTimersByTimeAsync(1_400);
    refused();
    await vi.advanceTimersByTimeAsync(1_000);
    expect(shown()).toMatchObject({ step2Phase: 'queued', resourceWaitSince: 1_000 });
    // This time no refusal follows. After 1,500 ms the wait is cleared, whereas 1,400 ms were not
    // enough above.
    sent();
    await vi.advanceTimersByTimeAsync(1_500);
    expect(shown()).toMatchObject({ step2Phase: 'analyzing', resourceWaitSince: null });
  });
});

// A default name counts as no name in either language, which is why "AI recognized food" gives way
// to "面条" under "zh". Without a first name, the default of the user's language is used, or that of
// water when the meal is only water. Taking over the first name is no change of name, so
// `correctionText` stays empty.
it.each([
  ['en', { food_name: '' }, 'Noodles', 'Noodles'],
  ['en', { food_name: 'AI recognized food' }, 'Noodles', 'Noodles'],
  ['zh', { food_name: 'AI recognized food' }, '面条', '面条'],
  ['en', {}, undefined, 'AI recognized food'],
  ['en', { calories: 0, water: 250 }, undefined, 'Water'],
  ['zh', { calories: 0, water: 250 }, undefined, '饮水'],
] as const)(
  'a food without a name (%s, %j) after "%s" is called %s',
  async (locale, food, foodNames, name) => {
    unit.setHost({ locale, healthContext: '', mealReviewContext: '' });
    vi.mocked(ai.recognizeFoodImage).mockResolvedValue({ success: true, foodNames });
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(said(food));
    await cardOf();
    expect(shown()).toMatchObject({ foodData: { name }, correctionText: '' });
  },
);

describe('typed words', () => {
  it('become a card, and stay in the chat also without one', async () => {
    unit.actions.processText('two eggs');
    expect(shown()).toMatchObject({ stage: 'analyzing', recognitionText: 'Understanding...' });
    await reaches({ stage: 'confirming', backgroundImage: 'picture of Eggs' });
    unit.actions.reset();

    // Forgets the messages of the first run, so that the list below holds those of the failed one.
    // That run saved the user's words and no answer.
    vi.mocked(chat.saveChatMessage).mockClear();
    vi.mocked(ai.sendChatMessage).mockResolvedValue({ success: false, error: 'No.' });
    unit.actions.processText('two eggs');
    await reaches({ stage: 'error', error: 'No.' });
    expect(vi.mocked(chat.saveChatMessage).mock.calls.map((call) => call.slice(1, 3))).toEqual([
      ['user', 'two eggs'],
    ]);

    vi.mocked(ai.sendChatMessage).mockResolvedValue(said({ food_name: 'Eggs' }));
    // The card was reset before the failed run, so there is none to return to and the retry sends
    // the same words again.
    unit.actions.retry();
    await reaches({ stage: 'confirming', failedCorrection: '' });
    expect(vi.mocked(ai.sendChatMessage).mock.lastCall?.[0]).toEqual([{ role: 'user', content: 'two eggs' }]);
  });
});

describe('what the AI answers to a described meal', () => {
  const HELP = 'Call your local emergency number now.';
  const typed = 'My throat is swelling after this shrimp';

  // The heading marks of the reply are gone on the card. Argument 4 of the review request is the
  // callback that takes the text so far; each text is put below the answer and does not replace
  // it.
  it('stays above the review, which follows, and when the serving changes', async () => {
    vi.mocked(ai.sendChatMessage).mockResolvedValue(said({ food_name: 'Shrimp' }, `## ${HELP}`));
    const review = later<ai.ChatReply>();
    vi.mocked(ai.sendMealReviewStream).mockReturnValue(review.promise);
    unit.actions.processText(typed);
    await reaches({ stage: 'confirming', adviceText: HELP });
    await vi.waitFor(() => expect(ai.sendMealReviewStream).toHaveBeenCalled());
    vi.mocked(ai.sendMealReviewStream).mock.calls[0][4]!('It has 24 g of protein.');
    expect(shown().adviceText).toBe(`${HELP}\n\nIt has 24 g of protein.`);
    review.settle({ success: true });
    await reaches({ adviceReady: true, adviceText: `${HELP}\n\nIt has 24 g of protein.` });
    unit.actions.adjust(0.7);
    expect(shown().answerText).toBe(HELP);
  });

  // Without a review, the advice is often the same sentence as the answer. `startReview` must then
  // not join the two, or the card would say it twice.
  it('is said once when the review fails', async () => {
    vi.mocked(ai.sendChatMessage).mockResolvedValue(said({ food_name: 'Shrimp' }, HELP));
    unit.actions.processText(typed);
    await reaches({ adviceReady: true, adviceText: HELP });
  });

  // The advice comes from a field of the data, not from words beside it. So `answerText` is empty
  // while the review is awaited, and the advice fills `adviceText` once the review has failed.
  it('is no comment on the meal: that is in the data, and stands in for a review that fails', async () => {
    const advice = 'Plenty of protein.';
    vi.mocked(ai.sendChatMessage).mockResolvedValue(said({ food_name: 'Eggs', advice }));
    unit.actions.processText('two eggs');
    await reaches({ stage: 'confirming', answerText: '', adviceReady: true, adviceText: advice });
  });

  // Words alone are an answer, and a retry leads to the viewfinder. As soon as there is a data
  // block without a usable food, the analysis counts as failed: the words are kept above the
  // error, and a retry sends the description again.
  it.each<[string, string, Partial<RecognitionState>]>([
    ['words alone', `**${HELP}**`, { error: HELP, errorKind: 'answer' }],
    [
      'words beside data without a food',
      `${HELP}\n{"food_name": ""}`,
      { error: `${HELP}\n\nCannot parse nutrition data`, errorKind: null },
    ],
    ['no words', '{"food_name": ""}', { error: 'Cannot parse nutrition data', errorKind: null }],
  ])('is shown without a food, too: %s', async (_, message, state) => {
    vi.mocked(ai.sendChatMessage).mockResolvedValue({ success: true, message });
    unit.actions.processText(typed);
    await reaches({ stage: 'error', ...state });
    unit.actions.retry();
    expect(shown().stage).toBe(state.errorKind ? 'idle' : 'analyzing');
  });

  // With a card in the background, the way out of an answer is that card, not the viewfinder as in
  // the tests before.
  it('leads back to the card that was being corrected', async () => {
    await cardOf();
    vi.mocked(ai.sendChatWithImage).mockResolvedValue({ success: true, message: HELP });
    unit.actions.correctFood(typed);
    await reaches({ stage: 'error', error: HELP, errorKind: 'answer' });
    unit.actions.retry();
    expect(shown()).toMatchObject({ stage: 'confirming', errorKind: null, foodData: { name: 'Noodles' } });
  });
});

describe('help beside a meal', () => {
  const HELP = 'This has peanuts, and you are allergic to them.';
  const REVIEW = 'It has 24 g of protein.';
  // Both requests get the same reply, so one table can cover photos, corrections and typed words.
  // For a correction, the first card is made before the reply is replaced, so it still shows
  // "Noodles".
  const tell = async (from: string, reply: ai.ChatReply) => {
    if (from === 'a correction') await cardOf();
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(reply);
    vi.mocked(ai.sendChatMessage).mockResolvedValue(reply);
    if (from === 'a photo') shoot();
    else if (from === 'words') unit.actions.processText('satay');
    else unit.actions.correctFood('satay');
  };

  // All three cards show the help above the review, but what is recorded differs. `startReview`
  // keeps the review alone for a photo, also after a correction, and the answer with the review
  // for a described meal.
  it.each([
    ['a photo', REVIEW],
    ['a correction', REVIEW],
    ['words', `${HELP}\n\n${REVIEW}`],
  ])('is on the card of %s at once and above its review, and the meal keeps "%s"', async (from, kept) => {
    const review = later<ai.ChatReply>();
    vi.mocked(ai.sendMealReviewStream).mockReturnValue(review.promise);
    const advice = 'Plenty of protein.';
    await tell(from, said({ food_name: 'Satay', advice }, HELP));
    await reaches({ stage: 'confirming', answerText: HELP, adviceText: HELP });
    await vi.waitFor(() => expect(ai.sendMealReviewStream).toHaveBeenCalled());
    // The last call is used because, in a correction, the first card has requested a review of its
    // own.
    vi.mocked(ai.sendMealReviewStream).mock.lastCall![4]!(REVIEW);
    review.settle({ success: true });
    await reaches({ adviceReady: true, adviceText: `${HELP}\n\n${REVIEW}` });
    unit.actions.selectMealType('lunch');
    await reaches({ stage: 'success' });
    expect(vi.mocked(logMeal).mock.calls[0][1].mealReview).toBe(kept);
  });

  // No name, no energy and no water: `mealIn` returns null for this, so no card can be made. The
  // advice in such data is still shown, as an answer.
  const nothing = { food_name: '', calories: 0, protein: 0, water: 0 };
  const answer = { stage: 'error', error: HELP, errorKind: 'answer' } as const;
  it.each<[string, object, Partial<RecognitionState>, string]>([
    ['a photo', { ...nothing, advice: HELP }, { ...answer, foodData: null }, 'idle'],
    ['words', { ...nothing, advice: HELP }, { ...answer, foodData: null }, 'idle'],
    ['a correction', { ...nothing, advice: HELP }, answer, 'confirming'],
    ['a photo', nothing, { error: 'Cannot parse nutrition data', errorKind: null }, 'recognizing'],
    ['words', nothing, { error: 'Cannot parse nutrition data', errorKind: null }, 'analyzing'],
  ])('is all there is without a name, energy and water: %s, %j', async (from, data, state, next) => {
    await tell(from, said(data));
    await reaches(state);
    // Must have no effect. `recordCard` accepts only the stages "confirming" and "selecting_meal",
    // even though a corrected card is still held in the background.
    unit.actions.selectMealType('lunch');
    unit.actions.retry();
    expect(shown().stage).toBe(next);
    expect(logMeal).not.toHaveBeenCalled();
  });

  // The photo's run has already ended with an error when the first look reports that there is no
  // food. That report must not push the help off the screen.
  it('in words alone is shown for a photo, too, and a late first look does not replace it', async () => {
    const look = later<ai.ChatReply>();
    vi.mocked(ai.recognizeFoodImage).mockReturnValue(look.promise);
    await tell('a photo', { success: true, message: HELP });
    const error = `${HELP}\n\nCannot parse nutrition data`;
    await reaches({ stage: 'error', error });
    look.settle({ success: false, not_food: true });
    await settled();
    expect(shown()).toMatchObject({ error, errorKind: null });
  });

  // The counterpart of the table above. A name alone is enough without energy, water is enough
  // without a name, and a plain table of foods is not taken for help.
  it.each<[string, object, string?]>([
    ['a drink without energy', { food_name: 'Green tea', calories: 0 }],
    ['plain water', { food_name: '', calories: 0, water: 250 }],
    ['a table', { food_name: 'Eggs' }, '| Food | kcal |\n|---|---|\n| Egg | 78 |'],
  ])('is not %s', async (_, food, prose) => {
    await tell('a photo', said(food, prose));
    await reaches({ stage: 'confirming', answerText: '' });
  });
});

describe('the review', () => {
  // Two reviews are open at once, and the older one writes last. Its text goes into its own
  // `Review` object, which the current card no longer points to, so the screen keeps "Good.".
  it('belongs to its card: an older one neither shows nor is recorded with a newer card', async () => {
    const [first, second] = [later<ai.ChatReply>(), later<ai.ChatReply>()];
    vi.mocked(ai.sendMealReviewStream).mockReturnValueOnce(first.promise).mockReturnValueOnce(second.promise);
    await cardOf('a');
    unit.actions.skipRecord();
    await cardOf('b');
    const [writeFirst, writeSecond] = vi.mocked(ai.sendMealReviewStream).mock.calls.map((call) => call[4]!);
    writeSecond('Good.');
    writeFirst('Too much.');
    expect(shown().adviceText).toBe('Good.');

    first.settle({ success: true });
    await settled();
    unit.actions.selectMealType('lunch');
    await reaches({ stage: 'success' });
    // The second review is unfinished when the meal is recorded, so the meal is stored without
    // one. `keepMealReview` adds the whole text afterwards, in one PATCH.
    expect(vi.mocked(logMeal).mock.calls[0][1].mealReview).toBeNull();
    writeSecond('Good. More greens!');
    second.settle({ success: true });
    await vi.waitFor(() =>
      expect(table.callTable).toHaveBeenCalledWith(
        'PATCH',
        'meal_records',
        expect.objectContaining({ body: { meal_review: 'Good. More greens!' } }),
      ),
    );
    expect(table.callTable).toHaveBeenCalledTimes(1);
  });

  // `storeMeal` looks at `finished` before it calls `logMeal`. The review ends during that call,
  // so it is missing from the inserted meal and has to follow in a PATCH, with the id 9 that the
  // insert returned. Reading `finished` again after the insert would lose it.
  it('reaches its meal also when it ends while the meal is being stored', async () => {
    const review = later<ai.ChatReply>();
    const insert = later<Awaited<ReturnType<typeof logMeal>>>();
    vi.mocked(ai.sendMealReviewStream).mockReturnValue(review.promise);
    vi.mocked(logMeal).mockReturnValue(insert.promise);
    await cardOf();
    unit.actions.selectMealType('lunch');
    await vi.waitFor(() => expect(logMeal).toHaveBeenCalled());
    vi.mocked(ai.sendMealReviewStream).mock.calls[0][4]!('Good.');
    review.settle({ success: true });
    await settled();
    insert.settle(stored(9));
    await reaches({ stage: 'success' });
    expect(table.callTable).toHaveBeenCalledWith(
      'PATCH',
      'meal_records',
      expect.objectContaining({ query: { id: 'eq.9', user_id: 'eq.u' }, body: { meal_review: 'Good.' } }),
    );
  });

  // What counts is whether the card holds the very object that was reviewed. `adjust` and a label
  // put another food on the card, so null is recorded; going back to the estimate restores the
  // same object, and the review fits again. The text stays visible in all four cases.
  it.each<[string, () => Promise<void> | void, string | null]>([
    ['stays', () => {}, 'About 500 kcal.'],
    ['has another serving', () => unit.actions.adjust(0.7), null],
    ["has a label's data", () => scan('front'), null],
    ["had a label's data", () => scan('front').then(unit.actions.revertToAIEstimate), 'About 500 kcal.'],
  ])('is recorded only with the amounts that it speaks of: the card %s', async (_, change, recorded) => {
    vi.mocked(ai.sendLabelImage).mockResolvedValue(said({ calories: 155 }));
    vi.mocked(ai.sendMealReviewStream).mockImplementation(async (_food, _context, _locale, _user, write) => {
      write?.('About 500 kcal.');
      return { success: true };
    });
    await cardOf();
    await reaches({ adviceReady: true });
    await change();
    expect(shown().adviceText).toBe('About 500 kcal.');
    expect(shown().reviewedFood === shown().foodData).toBe(recorded !== null);
    unit.actions.selectMealType('lunch');
    await reaches({ stage: 'success' });
    expect(vi.mocked(logMeal).mock.calls[0][1].mealReview).toBe(recorded);
  });

  // The review is still open when the changed card is recorded. `storeMeal` must not hand it to
  // `keepMealReview`, because it speaks of 500 kcal and the meal now has 350.
  it('of other amounts is not stored later either', async () => {
    const review = later<ai.ChatReply>();
    vi.mocked(ai.sendMealReviewStream).mockReturnValue(review.promise);
    await cardOf();
    unit.actions.adjust(0.7);
    unit.actions.selectMealType('lunch');
    await reaches({ stage: 'success' });
    vi.mocked(ai.sendMealReviewStream).mock.calls[0][4]!('About 500 kcal.');
    review.settle({ success: true });
    await settled();
    expect(table.callTable).not.toHaveBeenCalled();
  });

  // The stream brings no text, so the words of the analysis remain on the card.
  it('is replaced by the advice of the analysis when it fails', async () => {
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(
      said({ food_name: 'Ramen' }, 'Leave some of the soup.'),
    );
    await cardOf();
    await reaches({ adviceText: 'Leave some of the soup.' });
  });
});

describe('recording', () => {
  // The copy of the photo is held back, so the recording stays in its first wait. The second
  // confirmation and "lunch" arrive in that time and must be ignored: one meal is logged, with the
  // type that was chosen beforehand. The line breaks in the portion become " · ".
  it('waits for the photo, and takes the chosen meal type once', async () => {
    const copy = later<{ success: true; path: string }>();
    vi.mocked(ai.copyFoodImage).mockReturnValue(copy.promise);
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(
      said({ food_name: 'Ramen', portion: '1 bowl\n\n2 eggs' }),
    );
    unit.actions.setPreselectedMealType('dinner');
    await cardOf();
    unit.actions.confirmRecord();
    unit.actions.confirmRecord();
    unit.actions.selectMealType('lunch');
    await settled();
    expect(shown().stage).toBe('recording');
    expect(logMeal).not.toHaveBeenCalled();

    copy.settle({ success: true, path: 'u/copy.jpg' });
    await reaches({ stage: 'success', successText: 'Ramen，500 kcal' });
    // After the success, the stage no longer allows recording, so the same card cannot be logged
    // twice.
    unit.actions.selectMealType('lunch');
    await settled();
    expect(vi.mocked(logMeal).mock.calls).toEqual([
      [
        'u',
        expect.objectContaining({
          source: 'ai_chat',
          mealType: 'dinner',
          foodPortion: '1 bowl · 2 eggs',
          imagePath: 'u/copy.jpg',
          aiMessageId: 102,
        }),
      ],
    ]);
    expect(chat.updateChatMessageFoodRecorded).toHaveBeenCalledWith(102);
  });

  // Only the copy of the first photo is held back. `recordCard` took hold of its card before
  // waiting, so the meal gets the path of "a" although the screen already shows "b". Its run is no
  // longer current, so no success text appears over the new card.
  it('goes on with its own photo when the camera closes and takes another', async () => {
    const copy = later<{ success: true; path: string }>();
    vi.mocked(ai.copyFoodImage).mockReturnValueOnce(copy.promise);
    await cardOf('a');
    unit.actions.selectMealType('lunch');
    unit.actions.reset();
    await cardOf('b');
    copy.settle({ success: true, path: 'u/copy of a.jpg' });
    await vi.waitFor(() => expect(chat.updateChatMessageFoodRecorded).toHaveBeenCalled());
    await settled();
    expect(vi.mocked(logMeal).mock.calls[0][1].imagePath).toBe('u/copy of a.jpg');
    expect(shown()).toMatchObject({ stage: 'confirming', previewUri: 'small b', successText: '' });
  });

  // `reset` ends the run, so there is no screen left for the error and a toast names the food
  // instead. The raw error "x" is replaced by a general text, because the food itself is
  // plausible.
  it('tells that it failed after the camera closed', async () => {
    vi.mocked(logMeal).mockResolvedValue({ success: false, error: 'x' });
    await cardOf();
    unit.actions.selectMealType('lunch');
    unit.actions.reset();
    await vi.waitFor(() => expect(toasts).toEqual(['Noodles: Record failed']));
    expect(shown().stage).toBe('idle');
  });

  // The first attempt fails and later ones succeed. A retry does not record by itself: it shows
  // the card again, and the user confirms and chooses the meal once more.
  it('leads back to the card when it failed', async () => {
    vi.mocked(logMeal).mockResolvedValueOnce({ success: false, error: 'HTTP 500' });
    await cardOf();
    unit.actions.selectMealType('lunch');
    await reaches({ stage: 'error', error: 'Record failed' });
    unit.actions.retry();
    expect(shown()).toMatchObject({ stage: 'confirming', error: '', foodData: { name: 'Noodles' } });
    unit.actions.confirmRecord();
    unit.actions.selectMealType('lunch');
    await reaches({ stage: 'success' });
  });
});

describe('a correction', () => {
  const systemOf = (call: number) => vi.mocked(ai.sendChatWithImage).mock.calls[call][5];

  // The second call comes while the first correction is running and is ignored. That leaves two
  // requests: the analysis and one correction.
  it('sends the photo again with the words, and keeps what was stored', async () => {
    await cardOf();
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(said({ food_name: 'Tofu' }));
    unit.actions.correctFood('tofu');
    unit.actions.correctFood('tofu');
    await reaches({ stage: 'confirming', foodData: expect.objectContaining({ name: 'Tofu' }) });
    expect(systemOf(1)).toBe(
      'Analyse.\n\nWell.\n[User Correction] User identifies this food as: tofu. Please re-analyze the image based on this correction.',
    );
    unit.actions.selectMealType('lunch');
    await reaches({ stage: 'success' });
    expect(ai.sendChatWithImage).toHaveBeenCalledTimes(2);
    // The corrected card keeps the stored photo and the message id 102 of the first analysis.
    expect(vi.mocked(logMeal).mock.calls[0][1]).toMatchObject({
      imagePath: 'u/small a_compressed.jpg',
      aiMessageId: 102,
    });
  });

  // When there is no prompt on the phone, it is fetched; if that fails too, the correction is sent
  // without one.
  it.each([
    ['Fetched.', 'Fetched.\n\nWell.\n[User Correction]'],
    [null, '[User Correction]'],
  ])('is sent without a prompt on the phone, too (the server gives %s)', async (prompt, start) => {
    await cardOf();
    vi.mocked(prompts.getSystemPrompt).mockReturnValue(null);
    vi.mocked(prompts.fetchPromptDirectly).mockResolvedValue(prompt);
    unit.actions.correctFood('tofu');
    await vi.waitFor(() => expect(ai.sendChatWithImage).toHaveBeenCalledTimes(2));
    // The square brackets are escaped, because "[User Correction]" would otherwise be read as a
    // set of characters.
    expect(systemOf(1)).toMatch(new RegExp(`^${start?.replace(/[[\]]/g, '\\$&')}`));
  });

  // A photo is corrected by sending it again, a description by sending words, so both requests are
  // made to fail. The card returns unchanged, and `failedCorrection` holds what the user said, to
  // offer it again.
  it.each(['a photo', 'words'])(
    'that fails leads back to the card of %s, with what was said',
    async (from) => {
      if (from === 'words') unit.actions.processText('two eggs');
      await (from === 'words' ? reaches({ stage: 'confirming' }) : cardOf());
      const { foodData, previewUri } = shown();
      vi.mocked(ai.sendChatWithImage).mockResolvedValue({ success: false, model_busy: true });
      vi.mocked(ai.sendChatMessage).mockResolvedValue({ success: false, model_busy: true });
      unit.actions.correctFood('tofu');
      await reaches({ stage: 'error' });
      unit.actions.retry();
      expect(shown()).toMatchObject({ stage: 'confirming', foodData, previewUri, failedCorrection: 'tofu' });
    },
  );
});

describe('a label', () => {
  // The label has no name of its own, so the card keeps "Noodles". The second scan starts from a
  // card with a label's data; if it stored that as the estimate, going back would give 321 instead
  // of 500.
  it('replaces the estimate, and the first estimate comes back after two scans', async () => {
    vi.mocked(ai.sendLabelImage).mockResolvedValue(said({ calories: 321 }));
    await cardOf();
    await scan('front', 'back');
    expect(shown().labelSource).toBe('label');
    expect(shown().foodData).toMatchObject({ name: 'Noodles', calories: 321 });
    await scan('back');
    unit.actions.revertToAIEstimate();
    expect(shown()).toMatchObject({ labelSource: 'ai', foodData: { calories: 500 } });
  });

  // The figures for 100 g have to be converted to the estimated serving: 500 kcal × 30 / 100 =
  // 150. A package of 200 g must not count as the serving, which would give 1,000. A label with a
  // serving of its own, such as "1 bag (40 g)", replaces the estimated one, and its 500 kcal are
  // taken as they are.
  const HUNDRED = { calories: undefined, nutrition_per_100g: { calories: 500, salt: '1 g' } };
  it.each([
    ['for 100 g only', HUNDRED, 150, '1 handful (30 g)'],
    ['for 100 g only, and the weight of the package', { ...HUNDRED, total_weight_g: 200 }, 150],
    ['for 100 g as its portion', { portion: 'per 100 g' }, 150, '1 handful (30 g)'],
    ['for a serving', { portion: '1 bag (40 g)', total_weight_g: 40 }, 500, '1 bag (40 g)'],
  ])('with figures %s', async (_, label, calories, portion = '1 handful (30 g)') => {
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(said({ portion: '1 handful (30 g)', calories: 160 }));
    vi.mocked(ai.sendLabelImage).mockResolvedValue(said(label));
    await cardOf();
    await scan('front');
    expect(shown()).toMatchObject({ labelSource: 'label', foodData: { calories, portion } });
  });

  // Removes the default calories, so the figures for 100 g are the only ones in the reply.
  const per100 = (nutrients: object) => ({ calories: undefined, per_100g: nutrients });
  // 1,890 kJ are about 452 kcal, so 500 g would have about 2,259 kcal. That is the dry product, of
  // which a bowl of soup weighing 500 g contains far less.
  const noodles = per100({ energy: '1,890 kJ', sodium: '1.9 g' });
  const cola = per100({ calories: 42, sugars: 10.6 });
  const oil = per100({ calories: 824 });
  const soup = { food_name: 'Noodle soup', portion: '1 bowl (500 g)', calories: 460 };
  const egg = { food_name: 'Egg', portion: '1 egg (50 g)', calories: 78 };
  // The soup keeps its 460 kcal, and the label is scaled to match: 460 / 451.7 × 1,900 mg of
  // sodium = 1,934.82. Cola and crisps follow their weight: 42 × 3.3 = 138.6, shown as 139, and
  // 550 × 0.6 = 330. A can without a weight becomes 100 g. Oil by the spoon keeps its 120 kcal,
  // whatever its bottle weighs. Egg and soup together keep 78 + 460 = 538, and a label with two
  // foods leaves the estimate alone.
  it.each<[string, estimate: object, label: object, shown: object]>([
    ['the noodles of a soup', soup, noodles, { calories: 460, sodium: 1934.82, totalWeightG: 500 }],
    [
      'a cola taken for a diet one',
      { portion: '330 ml', calories: 1 },
      cola,
      { calories: 139, sugars: 34.98 },
    ],
    ['the same by the can', { portion: '1 can', calories: 1 }, cola, { calories: 42, portion: '100 g' }],
    ['oil by the spoon', { portion: '1 tbsp', calories: 120 }, oil, { calories: 120, portion: '1 tbsp' }],
    [
      'oil, and its bottle',
      { portion: '1 tbsp', calories: 120 },
      { ...oil, total_weight_g: 500 },
      { calories: 120 },
    ],
    [
      'crisps, a little more than estimated',
      { portion: '60 g', calories: 220 },
      per100({ calories: 550 }),
      { calories: 330 },
    ],
    [
      'one of two foods',
      { calories: undefined, foods: [egg, soup] },
      noodles,
      { calories: 538, totalWeightG: 550 },
    ],
    ['two foods', soup, { calories: undefined, foods: [noodles, oil] }, { calories: 460 }],
  ])('for 100 g of %s', async (_, estimate, label, food) => {
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(said(estimate));
    vi.mocked(ai.sendLabelImage).mockResolvedValue(said(label));
    await cardOf();
    await scan('front');
    expect(shown().foodData).toMatchObject(food);
  });

  // The first label gives 20 × 5 = 100 kcal for 500 g. After enlarging, the next label is read for
  // the estimate at the new size, 460 × 1.3 = 598 kcal and 650 g, and not for the 130 kcal of the
  // card. Scanning again gives the same, so no factor is applied twice.
  it('is read for the serving that the card has by now, however often it is scanned', async () => {
    vi.mocked(ai.sendChatWithImage).mockResolvedValue(said(soup));
    vi.mocked(ai.sendLabelImage).mockResolvedValueOnce(said(per100({ calories: 20 })));
    await cardOf();
    await scan('another package');
    expect(shown().foodData).toMatchObject({ calories: 100 });
    unit.actions.adjust(1.3);
    vi.mocked(ai.sendLabelImage).mockResolvedValue(said(noodles));
    await scan('front');
    expect(shown().foodData).toMatchObject({ calories: 598, portion: '1 bowl (650 g)' });
    await scan('front');
    expect(shown().foodData).toMatchObject({ calories: 598, portion: '1 bowl (650 g)' });
    // The estimate itself was not enlarged, so it returns with 500 g, and a further scan starts
    // from that serving again.
    unit.actions.revertToAIEstimate();
    expect(shown().foodData).toMatchObject({ calories: 460, portion: '1 bowl (500 g)' });
    await scan('front');
    expect(shown().foodData).toMatchObject({ calories: 460 });
  });

  // The error is shown on the card itself, and the stage does not become "error". The text of the
  // failed call is replaced, as it is for an analysis.
  it.each<[ai.ChatReply, string]>([
    [{ success: false, error: 'HTTP 500', timed_out: false }, 'Label scan failed, please try again'],
    [{ success: true, message: 'A blurred box.' }, 'Could not extract nutrition data from label'],
  ])('that cannot be read leaves the card and tells why', async (reply, error) => {
    vi.mocked(ai.sendLabelImage).mockResolvedValue(reply);
    await cardOf();
    await scan('front');
    expect(shown()).toMatchObject({ error, labelSource: 'ai', foodData: { calories: 500 } });
  });

  // The label stays in force while the correction runs, since that may fail and bring the card
  // back. Once the new card is there, both the label and the old estimate are gone: after another
  // scan, the undo gives the 90 kcal of the tofu, not the first food's 500.
  it.each(['a photo', 'words'])(
    'is forgotten when the name of %s is corrected: its undo would bring back the wrong food',
    async (from) => {
      vi.mocked(ai.sendLabelImage).mockResolvedValue(said({ calories: 321 }));
      if (from === 'words') unit.actions.processText('two eggs');
      await (from === 'words' ? reaches({ stage: 'confirming' }) : cardOf());
      await scan('front');
      vi.mocked(ai.sendChatWithImage).mockResolvedValue(said({ food_name: 'Tofu', calories: 90 }));
      vi.mocked(ai.sendChatMessage).mockResolvedValue(said({ food_name: 'Tofu', calories: 90 }));
      unit.actions.correctFood('tofu');
      expect(shown().labelSource).toBe('label');
      await reaches({ stage: 'confirming', labelSource: 'ai' });
      await scan('front');
      unit.actions.revertToAIEstimate();
      expect(shown().foodData).toMatchObject({ name: 'Tofu', calories: 90 });
    },
  );
});

// The correction and the label share one open answer, which arrives after the user has gone back.
// It would change the name and the calories if its run were still current.
it.each<[string, () => void]>([
  ['the choice of the meal', () => unit.actions.confirmRecord()],
  ['a correction', () => unit.actions.correctFood('tofu')],
  [
    "a label's scan",
    () => {
      unit.actions.startLabelScan();
      unit.actions.processLabel(['front']);
    },
  ],
])('the way back from %s leads to the card, and a late answer leaves it alone', async (_, begin) => {
  await cardOf();
  // Lets the picture and the review arrive first, so that the values read next are final and any
  // later difference comes from the answer.
  await settled();
  const { foodData, previewUri, backgroundImage } = shown();
  const answer = later<ai.ChatReply>();
  vi.mocked(ai.sendChatWithImage).mockReturnValue(answer.promise);
  vi.mocked(ai.sendLabelImage).mockReturnValue(answer.promise);
  begin();
  await vi.waitFor(() => expect(shown().stage).not.toBe('confirming'));
  expect(unit.actions.backToCard()).toBe(true);
  answer.settle(said({ food_name: 'Tofu', calories: 1 }));
  await settled();
  expect(shown()).toMatchObject({ stage: 'confirming', foodData, previewUri, backgroundImage });
  // The card is already shown, so there is nothing to go back from.
  expect(unit.actions.backToCard()).toBe(false);
});

// Changing the serving stores no estimate, so the first undo leaves the very same object in place.
// A favourite is itself the estimate: after another change of serving, the undo brings back its
// own amounts.
it('only a label or a favourite leaves an estimate to return to', async () => {
  await cardOf();
  unit.actions.adjust(0.7);
  const { foodData } = shown();
  unit.actions.revertToAIEstimate();
  expect(shown().foodData).toBe(foodData);
  unit.actions.applyFavorite(foodData!, null);
  unit.actions.adjust(0.7);
  unit.actions.revertToAIEstimate();
  expect(shown().foodData).toEqual(foodData);
});

it('a serving is changed from what the card shows, with rounding each time', async () => {
  const food = {
    ...{ food_name: 'Ramen', calories: 523, protein: 12.3, gi: 60, total_weight_g: 400 },
    portion: '约 400g\n1 bowl (1,000-1,200 ml), 3 green eggs',
  };
  vi.mocked(ai.sendChatWithImage).mockResolvedValue(
    said({ ...food, items: [{ name: 'Egg', count: 1, weight_g: 1 }] }),
  );
  await cardOf();
  unit.actions.adjust(1.15);
  expect(shown().foodData).toMatchObject({ calories: 601, protein: 14.1, gi: 60, totalWeightG: 460 });
  expect(shown().foodData?.portion).toBe('约 460g\n1 bowl (1150-1380 ml), 3 green eggs');
  unit.actions.adjust(0.85);
  expect(shown().foodData).toMatchObject({ calories: 511, protein: 12, items: [{ weightG: 1 }] });
});

// The cup's name is dropped, as a larger drink is no longer "Medium": 16 × 1.6 = 25.6 gives
// "26oz", and 757 × 1.6 = 1,211.2 gives "1211ml". "1 cup" has no weight or volume that could be
// scaled, so the text stays while the calories still grow to 190 × 1.6 = 304.
it.each([
  ['Medium (16oz)', '26oz'],
  ['中杯 (16oz)', '26oz'],
  ['757ml', '1211ml'],
  ['1 cup', '1 cup'],
])('a drink of %s enlarged by 60 %% is one of %s', (portion, larger) =>
  expect(scaleFood(foodWith({ name: 'Latte', portion, calories: 190 }), 1.6)).toMatchObject({
    portion: larger,
    calories: 304,
  }),
);

// The first photo still asks for a first look, and the reply switches it off. `reset` does not
// switch it on again, so the second photo is sent at once, with false as argument 14.
it('photos are analysed without a first look once the server has switched it off', async () => {
  vi.mocked(ai.recognizeFoodImage).mockResolvedValue({ success: true, step1_disabled: true });
  await cardOf('a');
  unit.actions.reset();
  // This must stay the last test, because the first look is off until the app restarts.
  await cardOf('b');
  expect(ai.recognizeFoodImage).toHaveBeenCalledTimes(1);
  expect(vi.mocked(ai.sendChatWithImage).mock.calls.map((call) => call[14])).toEqual([true, false]);
});
