import { getI18n } from '@/constants/i18n';
import {
  getMealLabel,
  inferMealTypeFromHistory,
  isDrinkItem,
  matchMealTypeFromText,
  type MealType,
} from '@/constants/meal-types';
import { AIContextBuilder } from '@/lib/ai-context/builder';
import { getSystemPrompt } from '@/lib/ai-system-prompt';
import { NetToast } from '@/lib/net-toast';
import { extractFoodDataFromJSON } from '@/lib/nutrition-parser';
import type { FoodData } from '@/lib/nutrition/food-record';
import { askNutritionist } from '@/lib/ravo/answer';
import {
  correctsOffer,
  isConfirmation,
  isDeleteIntent,
  isDenial,
  isGoodbyeIntent,
  isNotOfToday,
  mealAlone,
  userIntentSuggestsFood,
} from '@/lib/ravo/intents';
import { recordFood, recordWater } from '@/lib/ravo/records';
import type { OpenQuestion } from '@/lib/ravo/stored-session';
import type { Talk } from '@/lib/ravo/talk';
import { turnTexts } from '@/lib/ravo/turn-texts';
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

/** The food that Ravo has offered to record. */
interface Offer {
  food: FoodData;
  /** The chat row of the reply that described it, which is still being stored */
  reply: Promise<number | undefined>;
  /** The user said yes, and was asked for the meal. */
  asksMeal: boolean;
}

interface Steps {
  /** After a reply: rests, or listens when the user wants that after each reply. */
  goOn: () => void;
  /** After a question: listens for its answer if the user spoke before. */
  hearAnswer: () => void;
  /** After a goodbye */
  hangUp: () => void;
  /** The session lasts for this turn, too. */
  topUpSession: () => void;
  /** Stores the lines anew if the conversation was left meanwhile. */
  keepLines: () => void;
}

/** Answers what the user says, one turn at a time. */
export function createTurns(talk: Talk, { goOn, hearAnswer, hangUp, topUpSession, keepLines }: Steps) {
  const { show, tell, store } = talk;
  const runs = createLatest();
  type Run = ReturnType<typeof runs.begin>;
  let answering = new AbortController();
  let offer: Offer | null = null;
  let openQuestion: OpenQuestion | undefined;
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
    openQuestion = undefined;
    stop();
    talk.closeReplies();
  }

  function begin(): Run {
    drop();
    return runs.begin();
  }

  function offerFood(food: FoodData, reply: Offer['reply'] = Promise.resolve(undefined)) {
    offer = { food, reply, asksMeal: false };
    show({ pendingFoodData: food, suggestedMealType: inferMealTypeFromHistory(talk.history) });
  }

  function clearOffer() {
    offer = null;
    show({ pendingFoodData: null });
  }

  async function read(text: string, run: Run, next: () => void) {
    show({ state: 'speaking' });
    const language = talk.language() === 'en' ? 'en-US' : 'zh-CN';
    await Promise.all([wait(UNSPOKEN_MS), !isMuted() && speak(text, { language })]);
    if (run.isCurrent()) next();
  }

  /** Shows a line of Ravo, reads it aloud and takes the next step. */
  function say(text: string, run: Run, next: () => void) {
    tell('assistant', text);
    return read(text, run, next);
  }

  /** Also shown when another turn has begun: the AI must know of the record, or it offers the food again. */
  async function confirm(words: string, run: Run) {
    tell('assistant', words);
    keepLines();
    if (run.isCurrent()) await read(words, run, goOn);
  }

  const notRecorded = () => getI18n(talk.language()).quickRecordFailed;
  /** For a failure that comes when another turn has begun. */
  const tellLater = (name: string) => NetToast.error(`${name}: ${notRecorded()}`);

  async function record(chosen: MealType, run: Run) {
    if (!offer) return;
    const taken = offer;
    // A second yes must not store it twice.
    offer = null;
    const { food, reply } = taken;
    show({ state: 'thinking' });
    const stored = await recordFood(talk.options.userId, { food, mealType: chosen, reply });
    if (!stored && run.isCurrent()) {
      // The card stays for another try.
      offer = taken;
      return say(notRecorded(), run, hearAnswer);
    }
    if (store.get().pendingFoodData === food) show({ pendingFoodData: null });
    if (!stored) return tellLater(food.name);
    show({ recordedFeedback: food.name });
    clearTimeout(feedbackTimer);
    feedbackTimer = setTimeout(() => show({ recordedFeedback: null }), FEEDBACK_MS);
    await confirm(texts().recorded(food.name, food.calories, getMealLabel(chosen, talk.language())), run);
  }

  function skip(words: string, run: Run) {
    clearOffer();
    talk.history.push({ role: 'user', content: texts().refusal });
    return say(words, run, goOn);
  }

  /** True when the words answered the question whether to record a food. */
  function answerOffer(words: string, run: Run): boolean {
    if (!offer) return false;
    const named = mealAlone(words, offer.asksMeal);
    const yes = isConfirmation(words);
    if (!named && !yes && !isDenial(words)) {
      clearOffer();
      return false;
    }
    tell('user', words);
    const lately = talk.history.filter(({ role }) => role === 'user').slice(-4);
    const inferred = inferMealTypeFromHistory(talk.history);
    const isClear =
      offer.asksMeal ||
      isDrinkItem(offer.food.name) ||
      lately.some(({ content }) => matchMealTypeFromText(content));
    if (named) void record(named, run);
    else if (!yes) void skip(texts().skippedByVoice, run);
    else if (isClear) void record(inferred, run);
    else {
      offer.asksMeal = true;
      void say(texts().askMeal(getMealLabel(inferred, talk.language())), run, hearAnswer);
    }
    return true;
  }

  async function logWater(ml: number, run: Run) {
    show({ state: 'thinking' });
    const { waterName, water } = texts();
    const stored = await recordWater(talk.options.userId, waterName, ml);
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
    const { userId, getContext } = talk.options;
    return new AIContextBuilder({ userId, locale: talk.language(), ...(await getContext?.()) }).build();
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
    if (!reply.success) {
      talk.updateMessage(id, reply.error, false);
      talk.showError(reply.error);
      show({ state: 'idle', unanswered: words });
      return;
    }

    const { full, text, heard } = reply.data;
    topUpSession();
    talk.updateMessage(id, text, true);
    talk.closeReplies();
    if (text) talk.history.push({ role: 'assistant', content: text });
    const saved = save('assistant', text);
    const food = mayOffer ? extractFoodDataFromJSON(full, locale) : null;
    if (!food || !(food.calories > 0 || food.isWaterOnly)) {
      if (!heard) return read(text, run, goOn);
      await heard;
      if (run.isCurrent()) goOn();
      return;
    }

    offerFood(food, saved);
    const { offer: offerText, offerAfterReply } = texts();
    tell('assistant', offerText(food.calories));
    if (!heard) return read(text + offerAfterReply(food.calories), run, hearAnswer);
    await heard;
    if (run.isCurrent()) await read(offerText(food.calories), run, hearAnswer);
  }

  return {
    drop,
    offerFood,
    clearOffer,

    /** Nothing while it is being stored */
    offeredFood: () => offer?.food,

    openQuestion: () => openQuestion,

    /** For somebody who left before the answer came. */
    askAgain: (question: OpenQuestion) => void findAnswer(question, begin()),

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
      const corrects = offer !== null && correctsOffer(words);
      if (answerOffer(words, run)) return;
      const ml = waterDrunk(words);
      const leaves = isGoodbyeIntent(words);
      if (!ml && !leaves && !isDeleteIntent(words)) {
        const tells = userIntentSuggestsFood(words) && !isNotOfToday(words);
        void ask(words, run, corrects || tells);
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
      clearOffer();
      void ask(question, begin(), false);
    },

    confirmFood(mealType?: MealType): void {
      if (offer) void record(mealType ?? inferMealTypeFromHistory(talk.history), begin());
    },

    skipFood(): void {
      if (offer) void skip(texts().skippedByButton, begin());
    },
  };
}
