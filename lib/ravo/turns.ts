import { getI18n } from '@/constants/i18n';
import { getMealLabel, type MealType } from '@/constants/meal-types';
import { AIContextBuilder } from '@/lib/ai-context/builder';
import { getSystemPrompt } from '@/lib/ai-system-prompt';
import { NetToast } from '@/lib/net-toast';
import { extractFoodDataFromJSON } from '@/lib/nutrition-parser';
import { askNutritionist } from '@/lib/ravo/answer';
import { isDeleteIntent, isGoodbyeIntent, isNotOfToday, userIntentSuggestsFood } from '@/lib/ravo/intents';
import {
  correctsOffer,
  isAboutOffer,
  isConfirmation,
  isDenial,
  mayChangeOffer,
  namedMeal,
} from '@/lib/ravo/offer-answer';
import { isNamedIn, mealFor, offeredFood } from '@/lib/ravo/offered-food';
import { recordFood, recordWater } from '@/lib/ravo/records';
import type { OfferedFood, OpenQuestion } from '@/lib/ravo/stored-session';
import type { Talk } from '@/lib/ravo/talk';
import { ANSWER_FAILED, turnTexts } from '@/lib/ravo/turn-texts';
import { waterDrunk } from '@/lib/ravo/water-drunk';
import { saveChatMessage } from '@/lib/records/chat-history';
import { playAITurnSound } from '@/lib/speech/sounds';
import { stop } from '@/lib/speech/speaker';
import { speak } from '@/lib/speech/speech';
import { createLatest } from '@/lib/utils/latest';
import { wait } from '@/lib/utils/wait';

/** So many lines go to the AI. */
const LINES_FOR_AI = 10;
const FEEDBACK_MS = 2500;
/** How long a text stays that is not read aloud, before the next step */
const UNSPOKEN_MS = 50;

interface Offer extends OfferedFood {
  /** The chat row of the reply that described the food, which is still being stored */
  reply: Promise<number | undefined>;
}

interface Steps {
  /** After a reply: rests, or listens when the user wants that after each reply. */
  rest: () => void;
  /** After a question: listens for its answer if the user spoke before. */
  hearAnswer: () => void;
  /** After a goodbye */
  hangUp: () => void;
  /** The session lasts for this turn, too. */
  topUpSession: () => void;
  /** Stores the conversation anew if an earlier state of it is stored. */
  storeAgain: () => void;
}

/** Answers what the user says, one turn at a time. */
export function createTurns(talk: Talk, { rest, hearAnswer, hangUp, topUpSession, storeAgain }: Steps) {
  const { show, tell, store } = talk;
  const runs = createLatest();
  type Run = ReturnType<typeof runs.begin>;
  let answering = new AbortController();
  let offer: Offer | null = null;
  /** Foods that nobody had answered for when a further one was offered. They come back after it. */
  let earlier: Offer[] = [];
  let openQuestion: OpenQuestion | undefined;
  let failedQuestion: OpenQuestion | undefined;
  /** Somebody told of a meal and got no answer. The one to their next words may bring its food. */
  let owesFood = false;
  let feedbackTimer: ReturnType<typeof setTimeout> | undefined;

  /** The rest of this turn is shown, but not read aloud. */
  let hushed = false;

  const texts = () => turnTexts[talk.language()];
  const isMuted = () => hushed || store.get().isMuted;

  /** Ends the turn at once: nothing that still arrives of it counts. */
  function drop() {
    runs.cancel();
    answering.abort();
    answering = new AbortController();
    hushed = false;
    owesFood ||= openQuestion?.mayOffer ?? false;
    openQuestion = undefined;
    stop();
    talk.closeReplies();
  }

  function begin(): Run {
    drop();
    return runs.begin();
  }

  /** What was said before the offer. Later lines do not tell of its meal, but for the answer. */
  const linesBefore = (made: Offer) => talk.history.slice(0, made.linesBefore);

  const openOffers = () => (offer ? [...earlier, offer] : earlier);

  function setOffer(next: Offer) {
    offer = next;
    show({ pendingFoodData: next.food, suggestedMealType: mealFor(next.food, linesBefore(next)).type });
    storeAgain();
  }

  /** After the food on offer has got its answer. */
  function closeOffer() {
    const next = earlier.pop();
    if (next) return setOffer(next);
    offer = null;
    show({ pendingFoodData: null });
    storeAgain();
  }

  function clearOffers() {
    earlier = [];
    owesFood = false;
    closeOffer();
  }

  /** After a reply. An offer that is still open is made once more, and then only its card stays. */
  function goOn(run: Run) {
    if (!offer || offer.askedAgain) return rest();
    Object.assign(offer, { askedAgain: true, isAsked: true });
    const { food } = offer;
    void say(texts().backTo(food.name, texts().offer(food)), run, hearAnswer);
  }

  async function read(text: string, run: Run, next: (run: Run) => void) {
    show({ state: 'speaking' });
    const language = talk.language() === 'en' ? 'en-US' : 'zh-CN';
    await Promise.all([wait(UNSPOKEN_MS), !isMuted() && speak(text, { language })]);
    if (run.isCurrent()) next(run);
  }

  /** Shows a line of Ravo, reads it aloud and takes the next step. */
  function say(text: string, run: Run, next: (run: Run) => void) {
    tell('assistant', text);
    return read(text, run, next);
  }

  /** Also shown when another turn has begun: the AI must know of the record, or it offers the food again. */
  async function confirm(words: string, run: Run) {
    tell('assistant', words);
    storeAgain();
    if (run.isCurrent()) await read(words, run, goOn);
  }

  const notRecorded = () => getI18n(talk.language()).quickRecordFailed;
  /** For a failure that comes when another turn has begun. */
  const tellLater = (name: string) => NetToast.error(`${name}: ${notRecorded()}`);

  async function record(chosen: MealType, run: Run) {
    if (!offer) return;
    const taken = offer;
    // A second yes must not store it twice, nor one after a restart.
    offer = null;
    storeAgain();
    const { food, reply } = taken;
    show({ state: 'thinking' });
    const { waterName, water, recorded } = texts();
    const stored = food.isWaterOnly
      ? await recordWater(talk.options, waterName, food.water)
      : await recordFood(talk.options, { food, mealType: chosen, reply });
    // Not once another food is on offer, or the session has ended
    const isShown = store.get().pendingFoodData === food;
    if (!stored) {
      // The card stays for another try.
      if (isShown) setOffer(taken);
      return run.isCurrent() ? say(notRecorded(), run, hearAnswer) : tellLater(food.name);
    }
    if (isShown) closeOffer();
    show({ recordedFeedback: food.name });
    clearTimeout(feedbackTimer);
    feedbackTimer = setTimeout(() => show({ recordedFeedback: null }), FEEDBACK_MS);
    const meal = getMealLabel(chosen, talk.language());
    await confirm(food.isWaterOnly ? water(food.water) : recorded(food.name, food.calories, meal), run);
  }

  function skip(words: string, run: Run) {
    owesFood = false;
    closeOffer();
    talk.history.push({ role: 'user', content: texts().refusal });
    return say(words, run, goOn);
  }

  /** True when the words answered the question whether to record a food. */
  function answerOffer(words: string, run: Run): boolean {
    if (!offer || !(offer.isAsked || isAboutOffer(words))) return false;
    const named = namedMeal(words, offer.asksMeal);
    const yes = isConfirmation(words);
    if (!named && !yes && !isDenial(words)) return false;
    tell('user', words);
    const lines = [...linesBefore(offer), { role: 'user' as const, content: words }];
    const { type: inferred, told } = mealFor(offer.food, lines);
    const isClear = offer.asksMeal || offer.food.isWaterOnly || told;
    if (named) void record(named, run);
    else if (!yes) void skip(texts().skippedByVoice, run);
    else if (isClear) void record(inferred, run);
    else {
      offer.asksMeal = true;
      offer.isAsked = true;
      void say(texts().askMeal(getMealLabel(inferred, talk.language())), run, hearAnswer);
    }
    return true;
  }

  async function logWater(ml: number, run: Run) {
    show({ state: 'thinking' });
    const { waterName, water } = texts();
    const stored = await recordWater(talk.options, waterName, ml);
    if (stored) await confirm(water(ml), run);
    else if (run.isCurrent()) await say(notRecorded(), run, goOn);
    else tellLater(waterName);
  }

  async function save(role: 'user' | 'assistant', content: string): Promise<number | undefined> {
    const { sessionId, options } = talk;
    if (!options.userId || !sessionId) return undefined;
    const saved = await saveChatMessage(options.userId, role, content, sessionId);
    return saved.success ? saved.messageId : undefined;
  }

  const readContext = async () => {
    const { userId, profileContext, memoryContext, nutritionContext, healthContext } = talk.options;
    const given = { profileContext, memoryContext, nutritionContext, healthContext };
    const now = await talk.options.getContext?.();
    return new AIContextBuilder({ userId, locale: talk.language(), ...given, ...now }).build();
  };

  function ask(words: string, run: Run, mayOffer: boolean) {
    tell('user', words);
    void save('user', words);
    return findAnswer({ words, mayOffer }, run);
  }

  /** Answers the last line of the conversation. */
  async function findAnswer(question: OpenQuestion, run: Run) {
    const { words, mayOffer } = question;
    openQuestion = question;
    const { signal } = answering;
    const locale = talk.language();
    /** A food to be offered, unless it is on offer already */
    const foodIn = (answer: string) => {
      const food = mayOffer ? offeredFood(extractFoodDataFromJSON(answer, locale), texts().waterName) : null;
      const isSame = ({ food: known }: Offer) =>
        (['name', 'portion', 'calories'] as const).every((key) => food?.[key] === known[key]);
      return openOffers().some(isSame) ? null : food;
    };
    const { userId = '', userName } = talk.options;
    show({ state: 'thinking', unanswered: '' });
    void playAITurnSound();
    topUpSession();
    const messages = talk.history.slice(-LINES_FOR_AI);
    const id = talk.addMessage('assistant', '', true);

    const { systemSuffix } = await readContext();
    if (!run.isCurrent()) return;
    const system = getSystemPrompt('ravo', locale) ?? undefined;
    const reply = await askNutritionist({
      question: {
        messages,
        system,
        promptKey: system ? undefined : 'ravo',
        systemSuffix: systemSuffix + texts().voiceMode,
        userId,
        userName,
        locale,
      },
      onText(text) {
        if (!run.isCurrent()) return;
        talk.updateMessage(id, text, true);
        if (text) show({ state: 'speaking' });
      },
      isMuted,
      signal,
    });
    if (!run.isCurrent()) return;
    openQuestion = undefined;
    const isSilent = reply.success && !reply.data.text && !foodIn(reply.data.full);
    if (!reply.success || isSilent) {
      const error = reply.success ? ANSWER_FAILED : reply.error;
      talk.updateMessage(id, error, false);
      talk.showError(error);
      show({ state: 'idle', unanswered: words });
      failedQuestion = question;
      owesFood ||= mayOffer;
      return;
    }
    owesFood = false;

    const { full, text, heard } = reply.data;
    topUpSession();
    talk.updateMessage(id, text, true);
    talk.closeReplies();
    if (text) talk.history.push({ role: 'assistant', content: text });
    const saved = save('assistant', text);
    const food = foodIn(full);
    const wasAsked = offer?.isAsked;
    if (offer) offer.isAsked = false;
    if (!food) {
      if (!heard) return read(text, run, goOn);
      await heard;
      if (run.isCurrent()) goOn(run);
      return;
    }

    const isCorrected = wasAsked && correctsOffer(words);
    if (offer && !isCorrected && !isNamedIn(food.name, offer.food)) earlier.push(offer);
    const { offer: offerText, offerAfterReply } = texts();
    const asked = { isAsked: true, asksMeal: false, askedAgain: false };
    setOffer({ food, reply: saved, linesBefore: talk.history.length, ...asked });
    tell('assistant', offerText(food));
    if (!heard) return read(text + offerAfterReply(food), run, hearAnswer);
    await heard;
    if (run.isCurrent()) await read(offerText(food), run, hearAnswer);
  }

  return {
    drop,
    clearOffers,

    /** For somebody who has returned */
    offerAgain(stored: readonly OfferedFood[]): void {
      earlier = stored.map((made) => ({ ...made, reply: Promise.resolve(undefined) }));
      closeOffer();
    },

    /** Without the one that is being stored */
    offers: (): OfferedFood[] => openOffers(),

    openQuestion: () => openQuestion,

    /** For somebody who left before the answer came. */
    askAgain: (question: OpenQuestion) => void findAnswer(question, begin()),

    /** After a failure */
    retry(): void {
      if (failedQuestion) void ask(failedQuestion.words, begin(), failedQuestion.mayOffer);
    },

    /** Nothing more of this turn is read aloud. */
    hush(): void {
      hushed = true;
      stop();
    },

    /** Reads for the AI what it should know, so that it is at hand when the user has spoken. */
    prepare: () => void readContext(),

    /** What the user said or typed. */
    answer(words: string): void {
      const run = begin();
      if (answerOffer(words, run)) return;
      const ml = waterDrunk(words);
      const leaves = isGoodbyeIntent(words);
      if (!ml && !leaves && !isDeleteIntent(words)) {
        const tells = offer?.isAsked || owesFood ? mayChangeOffer(words) : userIntentSuggestsFood(words);
        void ask(words, run, tells && !isNotOfToday(words));
        return;
      }
      tell('user', words);
      if (ml) {
        void logWater(ml, run);
        return;
      }
      void playAITurnSound();
      if (leaves) void say(texts().goodbye, run, hangUp);
      else void say(texts().cannotDelete, run, goOn);
    },

    /** A question that the app has written for the user: nothing in it is an order, or a food to record. */
    discuss(question: string): void {
      // The meal that was just logged with the camera may well be the one on offer. By another name its card stays.
      if (offer) {
        earlier = openOffers().filter(({ food }) => !isNamedIn(question, food));
        for (const made of earlier) made.askedAgain = true;
        closeOffer();
      }
      void ask(question, begin(), false);
    },

    confirmFood(mealType?: MealType): void {
      if (offer) void record(mealType ?? mealFor(offer.food, linesBefore(offer)).type, begin());
    },

    skipFood(): void {
      if (offer) void skip(texts().skippedByButton, begin());
    },
  };
}
