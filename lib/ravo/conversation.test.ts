/*
 * Plays whole conversations through `createRavo` on a fake clock. The recogniser, the speech
 * output, the AI and the meal storage are mocks that share the object `world`: a test sends events
 * and answers through it and reads from it what was spoken, asked and stored. `open` starts a
 * conversation, and `offered` brings one to the point where rice waits for a yes. Nothing moves on
 * by itself, so a test has to call `pass`, or a helper that does, before it looks at a result.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

import type { ChatReply } from '@/lib/ai-service/chat';
import { kv } from '@/lib/kv';
import { NetToast } from '@/lib/net-toast';
import type { SpeechEvent } from '@/lib/platform/speech-recognizer';
import { createRavo } from '@/lib/ravo/conversation';
import { createStoredSession } from '@/lib/ravo/stored-session';
import type { RavoOptions } from '@/lib/ravo/types';
import type { RavoVoiceCallbacks } from '@/lib/ravo/voice-gateway';

/**
 * `vi.mock` calls are moved above the imports, so their factories could not reach an ordinary
 * constant of this module. `vi.hoisted` creates the object early enough.
 */
const world = vi.hoisted(() => ({
  /** Sends an event of the recogniser; null while nobody listens */
  hear: null as ((event: SpeechEvent) => void) | null,
  starts: 0,
  /** The texts that were read aloud; `finishSpeech` ends the current one */
  spoken: [] as string[],
  // Both ways of speaking put their own function here, and the mocked `stop` of the speaker calls
  // it. To the conversation, a text that was silenced therefore ends in the same way as one that
  // was read to its end.
  finishSpeech: () => {},
  provider: 'system',
  /** Callbacks for a reply of the speech gateway, whose text and sound arrive together */
  gateway: null as RavoVoiceCallbacks | null,
  sounds: false,
  canListen: true,
  microphone: 'granted',
  /** The questions to the AI in their order, each with functions that answer it */
  asked: [] as {
    words: string;
    lines: string[];
    delta: (text: string) => void;
    answer: (reply: ChatReply) => void;
  }[],
  /** The data from which the AI's texts about the user are built */
  known: {},
  meals: [] as object[],
  // Tests replace these two functions with promises that stay open, to look at the conversation
  // while a meal or a line is still being stored.
  storeMeal: async (): Promise<boolean> => true,
  saveLine: async (): Promise<number> => 1,
}));

vi.mock('@/lib/platform/speech-recognizer', () => ({
  speechRecognizer: {
    isAvailable: async () => world.canListen,
    abort() {},
    start(_options: object, listener: (event: SpeechEvent) => void) {
      world.starts++;
      world.hear = listener;
      // After `abort` nobody is listening, so later events from `say` go nowhere. A null in
      // `world.hear` thus proves that the recogniser was aborted.
      return { stop() {}, abort: () => (world.hear = null) };
    },
  },
}));
vi.mock('@/lib/platform/permissions', () => ({ permissions: { request: async () => world.microphone } }));
vi.mock('@/lib/platform/app-state', () => ({ onAppPhase: () => () => {}, onForeground: () => () => {} }));
vi.mock('@/lib/speech/speaker', () => ({ stop: () => world.finishSpeech() }));
vi.mock('@/lib/speech/speech', () => ({
  getTtsProvider: () => world.provider,
  speak: (text: string) => {
    // An empty text gives no promise and is not noted, so `spoken` lists only what could be heard.
    if (!text) return undefined;
    world.spoken.push(text);
    return new Promise<void>((done) => (world.finishSpeech = done));
  },
}));
vi.mock('@/lib/speech/session', () => ({
  deactivateAudioSession: async () => {},
  forcePlaybackMode: async () => {},
}));
vi.mock('@/lib/speech/sounds', () => ({
  playAITurnSound: async () => {},
  playUserTurnSound: async () => {},
  playSessionEndSound: async () => {},
  playSilenceEndSound: async () => {},
}));
// Empty, since a written reply starts this reader only for the provider 'edge', and the test with
// that provider gets its reply through the gateway.
vi.mock('@/lib/speech/streaming-reader', () => ({}));
vi.mock('@/lib/ravo/voice-gateway', () => ({
  startRavoVoice(_request: object, callbacks: RavoVoiceCallbacks) {
    const silence = () => void (world.sounds = false);
    // The sound counts as running from the request on, before `onAudioStart`. Since `finishSpeech`
    // is replaced too, stopping the speaker silences the gateway as well.
    Object.assign(world, { gateway: callbacks, sounds: true, finishSpeech: silence });
    return { stop: silence };
  },
}));
// The gateway and its voice are there at all times, so the provider and the mute switch alone
// decide which way `askNutritionist` takes. The default 'system' leads to the written reply and so
// to `world.asked`.
vi.mock('@/lib/speech/gateway', () => ({ isGatewayConfigured: () => true }));
vi.mock('@/lib/speech/online-voices', () => ({
  getOnlineVoiceId: () => 'v',
  isStreamVoice: () => true,
  syncOnlineVoices: async () => [],
}));
vi.mock('@/lib/ai-context/builder', () => ({
  AIContextBuilder: class {
    constructor(input: object) {
      world.known = input;
    }
    build = async () => ({ systemSuffix: '' });
  },
}));
vi.mock('@/lib/ai-service/stream', () => ({
  sendChatMessageStream: (
    messages: { content: string }[],
    _system: string,
    _userId: string,
    _userName: string,
    delta: (text: string) => void,
  ) =>
    new Promise((answer) => {
      // The texts are copied when the question is asked, so they show what the AI was told at that
      // moment, whatever the conversation changes later. The promise stays open until a test calls
      // `answer`, even long after the question was given up.
      const lines = messages.map(({ content }) => content);
      world.asked.push({ words: lines.at(-1) ?? '', lines, delta, answer });
    }),
}));
vi.mock('@/lib/records/chat-history', () => ({
  saveChatMessage: async () => ({ success: true, messageId: await world.saveLine() }),
  updateChatMessageFoodRecorded: async () => ({ success: true }),
}));
vi.mock('@/lib/records/meals', () => ({
  async insertMealRecord(_userId: string, meal: object) {
    // The mark `alone` tells this way of storing from `logMeal`, which leaves it out. It is used
    // when a screen takes care of the day's totals.
    world.meals.push({ ...meal, alone: true });
    return { success: true };
  },
}));
vi.mock('@/lib/today/log-meal', () => ({
  async logMeal(_userId: string, meal: object) {
    const success = await world.storeMeal();
    // The meal is noted only after the storage has agreed, so `world.meals` never holds a refused
    // or unfinished one.
    if (success) world.meals.push(meal);
    return { success };
  },
}));

/**
 * The sentence is shown and read aloud, while the JSON block only supplies the food for the offer.
 * It names no meal, so the meal type has to come from the user's words or the time of day.
 */
const RICE = 'Rice is a good base.\n\n```json\n{"name":"Rice","portion":"1 bowl","calories":350}\n```';

/**
 * Ends the conversation that was opened last. A test that opens a second one calls it first, or
 * the earlier conversation would go on beside the new one.
 */
let end = () => {};
/**
 * By default each conversation gets a new stored session, as after a restart of the app. Passing
 * on the earlier one stands for a conversation that is opened again while the app keeps running.
 */
function open(options: RavoOptions = {}, sessions = createStoredSession()) {
  const ravo = createRavo(sessions);
  ravo.setOptions({ userId: 'anna', locale: 'en', silenceTimeout: 1500, ...options });
  end = ravo.start();
  const lines = () => ravo.store.get().messages.map(({ content }) => content);
  return { ...ravo.operations, sessions, view: ravo.store.get, lines };
}
/**
 * The asynchronous version also lets promise callbacks run between the timers. `pass(0)` therefore
 * finishes work that waits for nothing but settled promises, without moving the clock.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);
const say = (text: string, isFinal = true) => world.hear?.({ kind: 'result', text, isFinal });

/** Says something and waits for the pause that ends the utterance. */
async function tell(words: string) {
  say(words);
  // This equals the `silenceTimeout` that `open` sets. A test with another timeout has to wait for
  // its own.
  await pass(1500);
}
/** The AI answers the newest question, or an earlier one. */
async function reply(message: string, question = world.asked.length - 1) {
  world.asked[question].answer({ success: true, message });
  await pass(50);
}
async function finishSpeech() {
  world.finishSpeech();
  // Long enough for what follows a text: the microphone is open again, or the next text, such as a
  // repeated offer, has begun.
  await pass(700);
}

/** Opens a conversation in which Ravo has offered the rice of a lunch. */
async function offered(options?: RavoOptions) {
  const ravo = open(options);
  ravo.sendTextMessage('I ate rice for lunch');
  await pass(0);
  await reply(RICE);
  const type = async (words: string) => {
    ravo.sendTextMessage(words);
    await pass(0);
  };
  return { ...ravo, type, food: () => ravo.view().pendingFoodData?.name };
}

beforeEach(() => {
  // Half past twelve, in local time, makes lunch the suggestion for food that was told of without
  // a meal. The month counts from 0, so 2 is March.
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 12, 30) });
  // Conversations and the mute switch are kept in this storage and would otherwise reach the next
  // test.
  for (const key of kv.keys()) kv.remove(key);
  Object.assign(world, {
    hear: null,
    starts: 0,
    spoken: [],
    finishSpeech: () => {},
    provider: 'system',
    canListen: true,
    microphone: 'granted',
    asked: [],
    meals: [],
    storeMeal: async () => true,
    saveLine: async () => 1,
  });
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => {
  // The conversation has to end while the fake clock is still in place, since its timers belong to
  // that clock.
  end();
  vi.useRealTimers();
  vi.restoreAllMocks();
});

it('says that a meal is recorded only once it is stored, and links it to the reply that described it', async () => {
  const ravo = open();
  let saved = (_id: number) => {};
  await ravo.startListening();
  await pass(600);
  await tell('I had rice');
  // Set only after the user's words, so it is the reply whose id is still unknown when the meal
  // type is given. The id 7 arrives later and has to end up in the stored meal.
  world.saveLine = () => new Promise((done) => (saved = done));
  await reply(RICE);
  expect(world.spoken).toEqual(["Rice is a good base. That's about 350 kcal. Would you like to record it?"]);
  expect(ravo.view()).toMatchObject({ pendingFoodData: { name: 'Rice' }, suggestedMealType: 'lunch' });

  await finishSpeech();
  await tell('yes');
  expect(ravo.lines().at(-1)).toBe('Got it. Record as Lunch? Or say a different meal type.');
  await finishSpeech();
  let stored = (_ok: boolean) => {};
  world.storeMeal = () => new Promise((done) => (stored = done));
  await tell('breakfast');
  saved(7);
  await pass(100);
  // The id has arrived by now but the storage has not answered, so there must be no receipt yet.
  expect([ravo.view().state, ravo.lines().at(-1)]).toEqual(['thinking', 'breakfast']);
  stored(true);
  await pass(0);
  expect(ravo.lines().at(-1)).toBe('Recorded: Rice, 350 kcal as Breakfast.');
  expect(world.meals).toMatchObject([{ mealType: 'breakfast', source: 'ai_chat', aiMessageId: 7 }]);
  expect(ravo.view()).toMatchObject({ pendingFoodData: null, recordedFeedback: 'Rice' });
});

it('keeps the card of a meal that could not be stored, and never stores one twice', async () => {
  const ravo = open();
  ravo.sendTextMessage('I ate rice for lunch');
  await pass(0);
  await reply(RICE);
  world.storeMeal = async () => false;
  ravo.confirmFood('dinner');
  await pass(0);
  expect([ravo.lines().at(-1), ravo.view().pendingFoodData?.name]).toEqual(['Record failed', 'Rice']);

  let stored = (_ok: boolean) => {};
  world.storeMeal = () => new Promise((done) => (stored = done));
  ravo.confirmFood('dinner');
  // The second touch comes while the first is being stored. One toast for the failure shows that
  // only one attempt was made.
  ravo.confirmFood('dinner');
  await pass(0);
  // A user who asks something else in the meantime still learns about a failure.
  ravo.sendTextMessage('What about fish?');
  const toast = vi.spyOn(NetToast, 'error');
  stored(false);
  await pass(0);
  expect(toast).toHaveBeenCalledExactlyOnceWith('Rice: Record failed');
  expect([world.meals, ravo.view().pendingFoodData?.name]).toEqual([[], 'Rice']);
});

it('drops an answer that comes after somebody broke in, and after the end of the session', async () => {
  const ravo = open();
  await ravo.startListening();
  await pass(600);
  await tell('I ate rice');
  world.asked[0].delta('Rice is');
  await ravo.interrupt();
  await pass(600);
  await tell('Is fish good?');
  // This answers the first question, which was broken off. Its partial text 'Rice is' stays as it
  // was, and the empty last line still waits for the answer about fish.
  await reply(RICE, 0);
  expect(ravo.lines()).toEqual(['I ate rice', 'Rice is', 'Is fish good?', '']);
  expect([ravo.view().state, ravo.view().pendingFoodData]).toEqual(['thinking', null]);

  ravo.terminateSession();
  ravo.sendTextMessage('Hello');
  // Index 1 is the question about fish from before the end of the session; "Hello" is index 2. The
  // new conversation numbers its lines from 1 again, so a late answer must not be matched by the
  // id of its line alone.
  await reply('Fish is good.', 1);
  expect(ravo.view().messages).toMatchObject([
    { id: 1, content: 'Hello' },
    { id: 2, content: '' },
  ]);
});

// The second sentence also contains a drink and an amount, but asks for a deletion. It must not be
// recorded as water.
it.each([
  ['喝了500毫升水', '已记录 500ml 饮水。', 1],
  ['删除喝了200毫升水', '抱歉，语音暂时无法删除记录。请回到首页的「今日饮食管理」中删除。', 0],
])('%s: answers without the AI', async (words, answer, meals) => {
  const ravo = open({ locale: 'zh' });
  ravo.sendTextMessage(words);
  await pass(0);
  expect([ravo.lines(), world.asked.length]).toEqual([[words, answer], 0]);
  expect(world.meals).toHaveLength(meals);
});

it('says that water is recorded only if it is stored', async () => {
  const ravo = open();
  world.storeMeal = async () => false;
  ravo.sendTextMessage('I drank 16 oz of water');
  await pass(0);
  expect(ravo.lines()).toEqual(['I drank 16 oz of water', 'Record failed']);
  world.storeMeal = async () => true;
  ravo.sendTextMessage('I drank 16 oz of water');
  await pass(0);
  // 16 oz are 16 × 29.57 ml, which gives 473 after rounding. The failed first attempt leaves
  // nothing behind, so there is one record and not two.
  expect([ravo.lines().at(-1), world.meals]).toMatchObject([
    'Recorded 473ml of water.',
    [{ source: 'quick_water', foodData: { water: 473 } }],
  ]);
});

// With these options the screen keeps the day's totals. The meal and the water are each stored
// alone, handed to the screen once and followed by one reload, which makes two reloads.
it('leaves the day to a screen that adds to it, and tells the AI what the screen knows', async () => {
  const recordMeal = vi.fn(async () => ({ ok: true }) as const);
  const addWater = vi.fn(async () => true);
  const reloadNutrition = vi.fn();
  const ravo = await offered({ recordMeal, addWater, reloadNutrition, profileContext: 'Anna, 34' });
  expect(world.known).toMatchObject({ userId: 'anna', profileContext: 'Anna, 34' });
  await ravo.type('yes');
  await ravo.type('I drank 16 oz of water');
  expect(world.meals).toMatchObject([
    { foodName: 'Rice', alone: true },
    { source: 'quick_water', alone: true },
  ]);
  expect(recordMeal).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ name: 'Rice' }));
  expect(addWater).toHaveBeenCalledExactlyOnceWith(473);
  expect(reloadNutrition).toHaveBeenCalledTimes(2);
});

it('keeps the words that got no answer until the next ones', async () => {
  const ravo = open();
  ravo.sendTextMessage('Is rice good?');
  await pass(50);
  world.asked[0].answer({ success: false, error: 'Network error' });
  await pass(50);
  expect(ravo.view()).toMatchObject({ state: 'idle', unanswered: 'Is rice good?' });
  ravo.sendTextMessage('Is rice good?');
  await pass(50);
  // The second question has no answer yet. Asking is enough to clear the words that were kept, so
  // they are not offered twice.
  expect(ravo.view().unanswered).toBe('');
});

type Open = ReturnType<typeof open>;
// The three ways to silence a reply differ in what becomes of its text. Opening the keyboard only
// stops the sound, so the final text still arrives; a new message leaves the text as far as it
// came; the end of the session removes the lines.
it.each<[string, (ravo: Open) => void, string[]]>([
  ['the keyboard or the camera opens', (ravo) => ravo.cancelListening(), ['Is fish good?', 'Yes, fish is.']],
  ['a message is sent', (ravo) => ravo.sendTextMessage('喝了500毫升水'), ['Is fish good?', 'Yes,']],
  ['the session is ended', (ravo) => ravo.terminateSession(), []],
])('silences the gateway when %s', async (_name, act, lines) => {
  world.provider = 'edge';
  const ravo = open();
  ravo.sendTextMessage('Is fish good?');
  await pass(0);
  world.gateway?.onText?.('Yes,');
  world.gateway?.onAudioStart?.();
  expect(world.sounds).toBe(true);
  act(ravo);
  expect(world.sounds).toBe(false);
  // The message about water is answered without the AI, so `world.gateway` still belongs to the
  // first question in each case, and this is its late final text.
  world.gateway?.onFinal?.('Yes, fish is.');
  await pass(0);
  expect(ravo.lines().slice(0, 2)).toEqual(lines);
});

it.each([
  [{ microphone: 'blocked' }, 'The microphone is off. Allow it in the system settings, or type instead.'],
  [{ canListen: false }, 'Speech recognition is not available on this device. You can type instead.'],
])('tells somebody who cannot speak why: %o', async (phone, why) => {
  Object.assign(world, phone);
  const toast = vi.spyOn(NetToast, 'warning');
  const ravo = open();
  await ravo.startListening();
  expect(toast).toHaveBeenCalledExactlyOnceWith(why);
  expect(ravo.view()).toMatchObject({ state: 'idle', sessionActive: false });
});

// The text says "logged" and the reply carries a food, which would lead to an order or an offer if
// the user had typed it. With `byApp` neither may happen.
it('takes nothing in a text of the app for an order or a new meal', async () => {
  const ravo = open();
  ravo.sendTextMessage('I just logged Rice (skin removed), ~350 kcal.', { byApp: true });
  await pass(0);
  await reply(RICE);
  expect(ravo.lines()).toEqual(['I just logged Rice (skin removed), ~350 kcal.', 'Rice is a good base.']);
  expect(ravo.view().pendingFoodData).toBeNull();
});

it('cuts after the pause, which a voice prolongs for a while', async () => {
  const ravo = open({ silenceTimeout: 1000, autoEndTimeout: 15_000 });
  const voice = async (level: number, times: number) => {
    for (let i = 0; i < times; i++) {
      world.hear?.({ kind: 'volume', level });
      await pass(100);
    }
  };
  await ravo.startListening();
  await pass(300);
  // Words from before the start signal do not count.
  say('Ravo’s own words');
  await pass(300);
  // Two seconds of silence do not end the utterance while no words have come.
  await voice(0, 20);
  say('a burger');
  await voice(8, 2);
  say('and fries');
  await voice(0, 5);
  await voice(8, 2);
  // Counted from 'a burger', the second words come at 200 ms and would be cut at 1200. The last
  // loud event is at 800, which moves the cut to 1800. The clock stands at 900 here, so it is 1700
  // after this line and 1800 after the next wait.
  await pass(800);
  expect(ravo.view()).toMatchObject({ state: 'listening', transcript: 'a burger and fries' });
  await pass(100);
  expect(world.asked.map(({ words }) => words)).toEqual(['a burger and fries']);
  // The recogniser was aborted, so its late events change nothing.
  expect([ravo.view().state, world.hear]).toEqual(['thinking', null]);
});

it('rests when the recogniser fails while it opens, and when nobody speaks', async () => {
  const ravo = open({ autoEndTimeout: 5000 });
  // Not awaited, so the second call comes while the first is still opening the microphone. The
  // recogniser must start only once.
  void ravo.startListening();
  await ravo.startListening();
  await pass(200);
  expect(world.starts).toBe(1);
  const toast = vi.spyOn(NetToast, 'warning');
  world.hear?.({ kind: 'end', reason: 'failed', message: 'client' });
  await pass(1000);
  expect(ravo.view()).toMatchObject({ state: 'idle', error: 'Recognition error' });
  expect(toast).toHaveBeenLastCalledWith('Voice recognition failed');

  await ravo.startListening();
  await pass(600);
  world.hear?.({ kind: 'end', reason: 'network', message: 'network' });
  expect(ravo.view()).toMatchObject({ state: 'idle', error: null });
  expect(toast).toHaveBeenLastCalledWith('Speech recognition needs a connection. You can type instead.');

  await ravo.startListening();
  await pass(600);
  expect(ravo.view().autoEndCountdown).toBe(5);
  await pass(5000);
  // Nobody spoke for the whole 5 seconds. This ends the listening but not the session.
  expect(ravo.view()).toMatchObject({ state: 'idle', autoEndCountdown: 0, sessionActive: true });
});

// Muting cuts off the reading. With `autoListen` the conversation then prepares to listen, just as
// it does after a reply that was read to its end.
it('goes on as if it had read the reply when it is muted', async () => {
  const ravo = open({ autoListen: true });
  await ravo.startListening();
  await pass(600);
  await tell('Hello');
  await reply('Hello Anna.');
  ravo.toggleMute();
  await pass(50);
  expect([ravo.view().state, kv.get('ravo_muted')]).toEqual(['preparing', 'true']);
});

// Nothing readable is left of these answers: the first is only a marker that is removed, the
// second holds no food, and the third holds a food that a question does not offer. The failure
// also keeps `autoListen` from opening the microphone, and the question remains for `askAgain`.
it.each(['[CAMERA]', '```json\n{}\n```', RICE.slice(RICE.indexOf('```'))])(
  'says that it failed when nothing of the answer can be read: %j',
  async (answer) => {
    const ravo = open({ autoListen: true });
    ravo.sendTextMessage('Is there protein in it?');
    await pass(0);
    await reply(answer);
    expect(ravo.lines()).toEqual(['Is there protein in it?', 'AI response failed']);
    expect(ravo.view()).toMatchObject({
      state: 'idle',
      error: 'AI response failed',
      unanswered: 'Is there protein in it?',
    });
    ravo.askAgain();
    await pass(0);
    await reply('Yes, a little.');
    expect([ravo.lines().at(-1), ravo.view().unanswered]).toEqual(['Yes, a little.', '']);
  },
);

// The same answer fails after a question, but here the user has told of a meal, so the food alone
// is enough for an offer.
it('offers the food of an answer that has no words', async () => {
  const ravo = open();
  ravo.sendTextMessage('I ate rice');
  await pass(0);
  await reply(RICE.slice(RICE.indexOf('```')));
  expect(ravo.lines()).toEqual(['I ate rice', 'About 350 kcal. Would you like to record it?']);
});

it('reads nothing of a reply to somebody who has begun to type, and does not listen after it', async () => {
  const ravo = open({ autoListen: true });
  await ravo.startListening();
  await pass(600);
  await tell('I ate rice');
  ravo.cancelListening();
  await reply(RICE);
  expect(ravo.lines().at(-1)).toBe('About 350 kcal. Would you like to record it?');
  // `starts` is still 1 although `autoListen` is set: whoever has turned to the keyboard does not
  // get the microphone back.
  expect([world.spoken, ravo.view().state, world.starts]).toEqual([[], 'idle', 1]);
});

it('lasts as long as its clock says, also after the phone slept', async () => {
  const onSessionEnd = vi.fn();
  const ravo = open({ onSessionEnd });
  ravo.sendTextMessage('Hello');
  await pass(0);
  expect(ravo.view()).toMatchObject({ sessionActive: true, sessionTimeLeft: 300 });
  for (let i = 0; i < 6; i++) ravo.renewSession();
  // Six renewals do not add up; the time left stops at 600 seconds.
  expect(ravo.view().sessionTimeLeft).toBe(600);
  await reply('Hello Anna.');
  // Moves the date without firing timers, as when the phone sleeps. Of 600 seconds, 595 pass here
  // and about one more in the next line, so fewer than 5 remain. A countdown by ticks would still
  // show almost 600.
  vi.setSystemTime(Date.now() + 595_000);
  await pass(1000);
  expect(ravo.view().sessionTimeLeft).toBeLessThan(5);
  await pass(5000);
  // The session waits until the answer was read to its end.
  expect(ravo.view()).toMatchObject({ sessionTimeLeft: 0, state: 'speaking' });
  await finishSpeech();
  expect(ravo.view()).toMatchObject({ sessionActive: false, sessionTimeLeft: 0, state: 'idle' });
  expect(onSessionEnd).toHaveBeenCalledExactlyOnceWith([
    { role: 'user', content: 'Hello' },
    { role: 'assistant', content: 'Hello Anna.' },
  ]);
});

it('offers a food again to somebody who left and returned, but not once it is being stored', async () => {
  const first = open();
  first.sendTextMessage('I ate rice for lunch');
  await pass(0);
  await reply(RICE);
  first.persistForBackground();
  end();

  const second = open();
  expect(second.view()).toMatchObject({ pendingFoodData: { name: 'Rice' }, suggestedMealType: 'lunch' });
  let stored = (_ok: boolean) => {};
  world.storeMeal = () => new Promise((done) => (stored = done));
  second.sendTextMessage('yes');
  await pass(0);
  // Stored while the meal is on its way. The stored conversation must not contain the offer any
  // more, or a yes after the return would record the rice a second time.
  second.persistForBackground();
  end();
  expect(open().view().pendingFoodData).toBeNull();
  end();

  stored(true);
  await pass(0);
  // The storage answered when no conversation was open. The receipt still has to reach the stored
  // one, so that the next opening shows it.
  expect(open().lines().at(-1)).toBe('Recorded: Rice, 350 kcal as Lunch.');
  expect(world.meals).toHaveLength(1);
});

it('goes on where it was left, while there is time', async () => {
  const first = open();
  first.sendTextMessage('Is fish good?');
  await pass(0);
  await reply('Yes, twice a week.');
  await finishSpeech();
  first.persistForBackground();
  end();
  await pass(60_000);

  const second = open();
  expect(second.lines()).toEqual(['Is fish good?', 'Yes, twice a week.']);
  // The time away counts: 300 seconds less the minute and the 0.75 seconds that the helpers waited
  // before leaves 239 whole seconds.
  expect(second.view()).toMatchObject({ state: 'idle', sessionTimeLeft: 239 });
  second.injectMessage('assistant', 'Next');
  // The two restored lines have the ids 1 and 2, so numbering has to go on at 3 to stay unique.
  expect(second.view().messages.at(-1)?.id).toBe(3);
  end();
  await pass(300_000);
  expect(open().lines()).toEqual([]);
});

it('answers on return what somebody had asked before they left', async () => {
  const first = open();
  first.sendTextMessage('I ate rice for lunch');
  await pass(0);
  world.asked[0].delta('Rice is');
  first.persistForBackground();
  end();

  const second = open();
  await pass(0);
  // The partial text 'Rice is' is dropped and the question is asked afresh. Once the answer is
  // there, a further return asks nothing, so `asked` ends with two entries.
  expect(second.lines()).toEqual(['I ate rice for lunch', '']);
  await reply(RICE);
  expect(second.lines().slice(0, 2)).toEqual(['I ate rice for lunch', 'Rice is a good base.']);
  expect(second.view().pendingFoodData?.name).toBe('Rice');
  second.persistForBackground();
  end();
  open();
  expect(world.asked.map(({ words }) => words)).toEqual(['I ate rice for lunch', 'I ate rice for lunch']);
});

const AGAIN = 'Back to Rice. About 350 kcal. Would you like to record it?';

// These answers are understood without the AI, which is asked only the first question. A meal
// named in the answer takes the place of the lunch told of before, in Chinese as well although the
// locale is English.
it.each([
  ['please do', ['lunch']],
  ['as a snack', ['snack']],
  ['晚餐', ['dinner']],
  ['No, thanks', []],
])('takes "%s" for the answer that it is', async (words, meals) => {
  const ravo = await offered();
  await ravo.type(words);
  expect(world.meals).toEqual(meals.map((mealType) => expect.objectContaining({ mealType })));
  expect([world.asked.length, ravo.food()]).toEqual([1, undefined]);
});

// The AI describes pasta each time. It replaces the rice only where the user has corrected the
// offer; after a question or a story of another day, the rice stays and is offered again.
it.each([
  // Questions, and food of another day, lead to no new offer.
  ['What about dinner?', 'Rice'],
  ['Yesterday I had pasta, was that too much?', 'Rice'],
  ['Yes, but only half a bowl', 'Pasta'],
  ['No, it was pasta', 'Pasta'],
])('keeps the offer through "%s"', async (words, name) => {
  const ravo = await offered();
  await ravo.type(words);
  expect([world.meals, world.asked.length, ravo.food()]).toEqual([[], 2, 'Rice']);
  await reply(RICE.replaceAll('Rice', 'Pasta'));
  expect(ravo.food()).toBe(name);
  if (name === 'Pasta') return;

  await finishSpeech();
  expect(ravo.lines().at(-1)).toBe(AGAIN);
  await finishSpeech();
  // Ravo repeats the offer only once. The card stays.
  await ravo.type('I drank 16 oz of water');
  await finishSpeech();
  expect([ravo.lines().at(-1), ravo.food()]).toEqual(['Recorded 473ml of water.', 'Rice']);
  // Words after the offer do not change its meal type.
  await ravo.type('yes');
  expect(world.meals.at(-1)).toMatchObject({ foodName: 'Rice', mealType: 'lunch' });
});

// An instruction to call for help now must not be followed by a question about rice. A merely
// conditional one may be. The card stays on the screen in both cases.
it.each([
  ['This could be a heart attack: call your local emergency number now.', false],
  ['请立刻拨打当地急救电话。', false],
  ['If somebody is badly unwell, call your local emergency number first.', true],
])('after "%s" comes back to the offer: %s', async (answer, comesBack) => {
  const ravo = await offered();
  await ravo.type('My chest hurts');
  await reply(answer);
  await finishSpeech();
  expect([ravo.lines().at(-1), ravo.food()]).toEqual([comesBack ? AGAIN : answer, 'Rice']);
});

// Two foods wait here, the newer one in front, and both survive the restart. Each keeps its own
// meal type: the banana is a snack and the rice a lunch.
it('comes back to a food that had no answer when a further one was told of', async () => {
  const first = await offered();
  await first.type('and a banana as a snack');
  await reply(RICE.replaceAll('Rice', 'Banana'));
  expect(first.food()).toBe('Banana');
  first.persistForBackground();
  end();

  const ravo = open();
  ravo.sendTextMessage('yes');
  await pass(0);
  // A repeated "yes" counts as one answer.
  ravo.sendTextMessage('yes');
  await pass(0);
  await reply('Good.');
  await finishSpeech();
  expect(ravo.lines().at(-1)).toBe(AGAIN);
  ravo.sendTextMessage('yes');
  await pass(0);
  expect(world.meals).toMatchObject([
    { foodName: 'Banana', mealType: 'snack' },
    { foodName: 'Rice', mealType: 'lunch' },
  ]);
  expect(ravo.view().pendingFoodData).toBeNull();
});

// The new food takes the place of the rice instead of standing in front of it. One yes therefore
// leaves a single meal and no card, also where only the amount differs.
it.each(['No, I had pasta', '不是米饭，是面', 'Make it two bowls'])(
  'forgets what "%s" corrects',
  async (words) => {
    const ravo = await offered();
    await ravo.type(words);
    await reply(RICE.replace('"Rice"', /two/.test(words) ? '"Rice, two bowls"' : '"Pasta"'));
    await ravo.type('yes');
    expect([world.meals.length, ravo.food()]).toEqual([1, undefined]);
  },
);

// The AI has asked a question of its own since the offer, so a bare yes or no belongs to that
// question and the rice keeps its card. Only words that order a record or name just a meal still
// reach the rice.
it.each([
  ['Yes, please', 0],
  ['No', 0],
  ['好的，谢谢', 0],
  ['Sounds good for dinner', 0],
  ['Log it', 1],
  ['帮我记一下午餐', 1],
  ['Lunch', 1],
])('takes "%s" for an answer to what the AI said last', async (words, meals) => {
  const ravo = await offered();
  await ravo.type('What should I eat tonight?');
  await reply('Salmon with beans. Would you like a recipe?');
  // This interrupts Ravo before it repeats its own offer.
  await ravo.type(words);
  expect([world.meals.length, ravo.food()]).toEqual([meals, meals ? undefined : 'Rice']);
});

// The salmon was proposed and not eaten. Neither agreeing to a recipe nor planning it for dinner
// may record anything or cost the rice its card.
it.each([
  ['Yes, please', []],
  ["I'll have that for dinner", ['no']],
])('keeps the offer when "%s" gets a food that the AI has proposed', async (words, answers) => {
  const ravo = await offered();
  await ravo.type('What should I eat tonight?');
  await reply('Salmon with beans. Would you like a recipe?');
  await ravo.type(words);
  await reply(RICE.replaceAll('Rice', 'Salmon'));
  for (const answer of answers) await ravo.type(answer);
  expect([world.meals, ravo.food()]).toEqual([[], 'Rice']);
});

// A text from the app that names the offered food settles the offer, so its card goes. Another
// food leaves the card, but Ravo does not ask again, and polite words afterwards record nothing.
it.each([
  ['I just logged Rice, ~350 kcal.', undefined],
  ['I just logged Risotto, ~380 kcal.', 'Rice'],
])('does not ask again for a meal that was logged with the camera: %s', async (words, card) => {
  const ravo = await offered();
  ravo.sendTextMessage(words, { byApp: true });
  await pass(0);
  await reply('A good lunch.');
  await finishSpeech();
  expect([ravo.lines().at(-1), ravo.food()]).toEqual(['A good lunch.', card]);
  await ravo.type('ok, thanks');
  expect(world.meals).toEqual([]);
});

it('keeps the offer while Ravo asks for the meal, and hears a yes that breaks in', async () => {
  const ravo = open();
  await ravo.startListening();
  await pass(600);
  await tell('I ate rice');
  await reply(RICE);
  await ravo.interrupt();
  await pass(600);
  await tell('yes');
  expect(ravo.lines().at(-1)).toBe('Got it. Record as Lunch? Or say a different meal type.');
  await finishSpeech();
  await tell('Is it healthy?');
  await reply('Yes, it is.');
  await finishSpeech();
  expect(ravo.lines().at(-1)).toBe(AGAIN);
  await finishSpeech();
  // The open question is which meal it was, so this "no" rejects lunch and not the record.
  await tell('No, breakfast');
  expect(world.meals).toMatchObject([{ foodName: 'Rice', mealType: 'breakfast' }]);
});

// `NO` also matches "it's fine", which turns down an offer. Here the user has already agreed and
// is asked only for the meal, so the same words accept the proposed lunch.
it.each(["It's fine", 'lunch is fine, thanks', '就这样吧'])(
  'records the meal as proposed after "%s"',
  async (words) => {
    const ravo = open();
    ravo.sendTextMessage('I ate rice');
    await pass(0);
    await reply(RICE);
    ravo.sendTextMessage('yes');
    await pass(50);
    ravo.sendTextMessage(words);
    await pass(0);
    expect(world.meals).toMatchObject([{ foodName: 'Rice', mealType: 'lunch' }]);
  },
);

it('offers the food of a meal whose answer was cut off', async () => {
  const ravo = open();
  ravo.sendTextMessage('I ate rice');
  await pass(0);
  world.asked[0].delta('Rice is');
  await ravo.interrupt();
  // No offer has been made yet, since the answer was cut off. The yes goes to the AI, and the food
  // in its answer is offered because the user had told of a meal before.
  ravo.sendTextMessage('yes');
  await pass(0);
  await reply(RICE);
  expect(ravo.view().pendingFoodData?.name).toBe('Rice');
});

// The stored conversation still contains the card from before. Recording or declining has to
// update it at once, since nothing stores the conversation again before the app is closed.
it.each<[string, (ravo: Open) => void, number]>([
  ['recorded', (ravo) => ravo.confirmFood('lunch'), 1],
  ['declined', (ravo) => ravo.skipFood(), 0],
])('offers no food again after a restart once it was %s', async (_name, act, meals) => {
  const first = await offered();
  first.persistForBackground();
  end();
  const second = open();
  expect(second.view().pendingFoodData?.name).toBe('Rice');
  act(second);
  await pass(0);
  // The app is closed without storing the conversation once more.
  end();
  expect([open().view().pendingFoodData, world.meals.length]).toEqual([null, meals]);
});

it('stores what the AI calls only water as water after one yes, and asks for no meal', async () => {
  const ravo = open();
  ravo.sendTextMessage('I just drank a lot of water');
  await pass(0);
  await reply('Good.\n\n```json\n{"food_name":"Water","portion":"4 l","calories":0,"water":4000}\n```');
  expect([ravo.lines().at(-1), world.meals]).toEqual([
    'About 4000ml of water. Would you like to record it?',
    [],
  ]);
  ravo.sendTextMessage('yes');
  await pass(0);
  expect(ravo.lines().at(-1)).toBe('Recorded 4000ml of water.');
  expect(world.meals).toMatchObject([
    { source: 'quick_water', foodData: { water: 4000, isWaterOnly: true } },
  ]);
});

const RECORDED = 'Recorded: Rice, 350 kcal as Lunch.';
const TIGHT = 'Yes, and my throat feels tight';

it('asks the AI at once about what else a yes says, and reads the receipt until it answers', async () => {
  const ravo = await offered();
  let stored = (_ok: boolean) => {};
  world.storeMeal = () => new Promise((done) => (stored = done));
  await ravo.type(TIGHT);
  // The AI must not read that the rice is recorded before it is.
  expect(world.asked[1].lines.slice(-2)).toEqual(['Being recorded now: Rice.', TIGHT]);
  stored(true);
  await pass(0);
  // The receipt is placed before the empty line of the answer that is still awaited, so the
  // conversation reads in its proper order.
  expect(ravo.lines().slice(-3)).toEqual([TIGHT, RECORDED, '']);
  expect([world.spoken.at(-1), ravo.view().state]).toEqual([RECORDED, 'thinking']);
  // Even an answer that describes the rice again leads to no second offer.
  await reply(RICE.replace('Rice is a good base.', 'Call for help now.'));
  expect([world.spoken.at(-1), ravo.food()]).toEqual(['Call for help now.', undefined]);
  await finishSpeech();
  await ravo.type('Am I allergic?');
  // A later question shows the AI the receipt itself, in place of the note that the rice was being
  // recorded.
  expect(world.asked[2].lines.slice(-4)).toEqual([TIGHT, RECORDED, 'Call for help now.', 'Am I allergic?']);
  expect(world.meals).toHaveLength(1);
});

// On return the words are put to the AI again, but the part that was already carried out is not
// repeated: a yes or the water leaves one meal, a no leaves none. The water has nothing to do with
// the offer, so the rice keeps its card only in that row.
it.each<[words: string, food: string, meals: number]>([
  [TIGHT, 'Rice', 1],
  ["No, I can't breathe", 'Rice', 0],
  ['I drank a glass of water after taking 20 sleeping pills', 'Water', 1],
])('answers the rest of "%s" after a return, and offers nothing again', async (words, name, meals) => {
  const first = await offered();
  await first.type(words);
  first.persistForBackground();
  end();
  const second = open();
  await pass(0);
  expect(world.asked.at(-1)?.words).toBe(words);
  await reply(
    `Call for help.\n\n{"name":"${name}","portion":"250ml","calories":${name === 'Rice' ? 350 : 0},"water":250}`,
  );
  expect(second.lines()).toContain('Call for help.');
  expect([second.view().pendingFoodData?.name, world.meals.length]).toEqual([
    name === 'Rice' ? undefined : 'Rice',
    meals,
  ]);
});

it('reads to its end that nothing can be deleted, and then what the AI answers', async () => {
  const ravo = open();
  ravo.sendTextMessage("Remove my lunch, I'm choking");
  await pass(0);
  world.asked[0].delta('Call');
  await reply('Call for help now.');
  expect(ravo.lines().at(-1)).toBe('Call for help now.');
  // The AI's answer is already shown but not yet spoken. Neither its first words nor its end may
  // cut off the text that is being read.
  expect(world.spoken).toEqual([expect.stringMatching(/^Sorry, I can't delete/)]);
  await finishSpeech();
  expect(world.spoken.at(-1)).toBe('Call for help now.');
});

// The rice is still being stored when the banana is offered. After the failure it lines up behind
// the banana, which keeps its card, and comes forward once the banana is recorded.
it.each<[string, (ravo: Open) => Open]>([
  ['another food was told of', (ravo) => ravo],
  [
    'the conversation was left and opened again',
    (ravo) => {
      ravo.persistForBackground();
      end();
      return open({}, ravo.sessions);
    },
  ],
])('offers a food again that could not be stored, although %s', async (_name, act) => {
  const first = await offered();
  let stored = (_ok: boolean) => {};
  world.storeMeal = () => new Promise((done) => (stored = done));
  await first.type('yes');
  const ravo = act(first);
  ravo.sendTextMessage('and a banana as a snack');
  await pass(0);
  await reply(RICE.replaceAll('Rice', 'Banana'));
  expect(ravo.view().pendingFoodData?.name).toBe('Banana');
  stored(false);
  await pass(0);
  world.storeMeal = async () => true;
  for (const food of ['Banana', 'Rice']) {
    expect(ravo.view().pendingFoodData?.name).toBe(food);
    ravo.confirmFood();
    await pass(0);
  }
  expect(world.meals).toMatchObject([{ foodName: 'Banana' }, { foodName: 'Rice' }]);
});

// The words contain no yes, so they go to the AI while the offer stays open. Recording by touch
// must not discard the answer that is on its way.
it('lets the AI answer although the card is touched meanwhile', async () => {
  const ravo = await offered();
  await ravo.type('and my throat feels tight');
  ravo.confirmFood('lunch');
  await pass(0);
  await reply('Call for help now.');
  expect(ravo.lines()).toEqual(expect.arrayContaining([RECORDED, 'Call for help now.']));
});

it('tells of a record in the conversation that was opened again meanwhile', async () => {
  const first = await offered();
  let stored = (_ok: boolean) => {};
  world.storeMeal = () => new Promise((done) => (stored = done));
  await first.type('yes');
  first.persistForBackground();
  end();
  const second = open({}, first.sessions);
  second.sendTextMessage('Is rice healthy?');
  await pass(0);
  second.persistForBackground();
  // The second conversation was stored before the rice was. The receipt has to appear in the open
  // conversation and also be added to the stored one, where the last opening looks for it.
  stored(true);
  await pass(0);
  expect(second.lines()).toContain(RECORDED);
  end();
  expect(open().lines()).toEqual(expect.arrayContaining(['Is rice healthy?', RECORDED]));
});
