import type { MealType } from '@/constants/meal-types';
import { AIContextBuilder } from '@/lib/ai-context/builder';
import { getSystemPrompt } from '@/lib/ai-system-prompt';
import { NetToast } from '@/lib/net-toast';
import { extractFoodDataFromJSON } from '@/lib/nutrition-parser';
import { askNutritionist } from '@/lib/ravo/answer';
import { createDeeds, type Deed } from '@/lib/ravo/deeds';
import { sendsForHelp } from '@/lib/ravo/help';
import { endsAnswer, isOfAnotherDay, tellsOfEating, userIntentSuggestsFood } from '@/lib/ravo/intents';
import { saysMoreThanAnswer } from '@/lib/ravo/more';
import { isAboutOffer, isConfirmation, isDenial } from '@/lib/ravo/offer-answer';
import { offeredFood } from '@/lib/ravo/offered-food';
import { createOffers, type Offer } from '@/lib/ravo/offers';
import { plain } from '@/lib/ravo/sentence';
import type { OfferedFood, OpenQuestion, RavoSessionSnapshot } from '@/lib/ravo/stored-session';
import type { Talk } from '@/lib/ravo/talk';
import { ANSWER_FAILED, turnTexts } from '@/lib/ravo/turn-texts';
import type { ChatMessage } from '@/lib/ravo/types';
import { saveChatMessage } from '@/lib/records/chat-history';
import { playAITurnSound } from '@/lib/speech/sounds';
import { stop } from '@/lib/speech/speaker';
import { speak } from '@/lib/speech/speech';
import { createLatest } from '@/lib/utils/latest';
import { wait } from '@/lib/utils/wait';

/** How many of the latest lines go to the AI */
const LINES_FOR_AI = 10;
/** The pause before the next step when a text is not read aloud */
const UNSPOKEN_MS = 50;

interface Steps {
  /** Called after a reply: goes idle, or listens again if `autoListen` is on. */
  rest: () => void;
  /** Called after a question: listens for the answer if the user spoke before. */
  hearAnswer: () => void;
  /** Called after a goodbye. */
  hangUp: () => void;
  /** Extends the session so that it does not end during this turn. */
  topUpSession: () => void;
  /** Updates the stored copy of the conversation, if there is one. */
  storeAgain: () => void;
  /** Shows what the app has done, in whichever conversation is open by now. */
  confirm: (line: string) => void;
  /** Offers a food again that could not be stored, in whichever conversation is open by now. */
  giveBack: (offer: OfferedFood) => void;
}

/** Answers what the user says, one turn at a time. */
export function createTurns(talk: Talk, steps: Steps) {
  const { rest, hearAnswer, hangUp, topUpSession, storeAgain } = steps;
  const { show, tell, store } = talk;
  const offers = createOffers(talk, storeAgain);
  const { deedFor, record, skip, underWay } = createDeeds(talk, offers, steps.giveBack);
  const runs = createLatest();
  type Run = ReturnType<typeof runs.begin>;
  let latest = runs.begin();
  let answering = new AbortController();
  let openQuestion: OpenQuestion | undefined;
  let failedQuestion: OpenQuestion | undefined;
  /**
   * The user's last words may mean a food that the AI has not described yet. The answer to their next words may do so.
   */
  let owesFood = false;
  /**
   * Like `owesFood`, but only when the words or the answer were about eating. Stays true until the AI describes a food
   * or the user says that this was all.
   */
  let owesMeal = false;
  /** A line of the app that is read to its end before the AI's answer */
  let heardFirst: Promise<unknown> | null = null;

  /** Whether the rest of this turn is shown, but not read aloud */
  let hushed = false;

  const texts = () => turnTexts[talk.language()];
  const isMuted = () => hushed || store.get().isMuted;

  /** Call this when an answer broke off, so that a food for these words is still expected. */
  function owe({ words, mayOffer }: OpenQuestion) {
    owesFood ||= mayOffer;
    owesMeal ||= mayOffer && tellsOfEating(words);
  }

  /** Ends the turn at once and ignores everything of it that still arrives. */
  function drop() {
    runs.cancel();
    answering.abort();
    answering = new AbortController();
    hushed = false;
    heardFirst = null;
    if (openQuestion) owe(openQuestion);
    openQuestion = undefined;
    stop();
    talk.closeReplies();
  }

  function begin(): Run {
    drop();
    return (latest = runs.begin());
  }

  /** Runs an action from a button on the card. An answer of the AI that is still arriving goes on. */
  function act(deed: () => Deed | Promise<Deed>) {
    const alone = !openQuestion;
    const run = alone ? begin() : latest;
    void report(deed(), run, alone);
  }

  function offerText({ food, isOfAnotherDay: forToday }: OfferedFood, text = texts().offer): string {
    return text(food, texts().askToRecord[forToday ? 1 : 0]);
  }

  /** The next step after a reply. An open offer is repeated once, and after that only its card stays. */
  function goOn(run: Run) {
    const offer = offers.current();
    if (!offer || offer.askedAgain) return rest();
    Object.assign(offer, { askedAgain: true, isAsked: true });
    void say(texts().backTo(offer.food.name, offerText(offer)), run, hearAnswer);
  }

  const readAloud = async (text: string) => {
    if (!isMuted()) await speak(text, { language: talk.language() === 'en' ? 'en-US' : 'zh-CN' });
  };

  async function read(text: string, run: Run, next: (run: Run) => void) {
    show({ state: 'speaking' });
    await heardFirst;
    if (!run.isCurrent()) return;
    await Promise.all([wait(UNSPOKEN_MS), readAloud(text)]);
    if (run.isCurrent()) next(run);
  }

  /** Shows a line of Ravo, reads it aloud and takes the next step. */
  function say(text: string, run: Run, next: (run: Run) => void) {
    tell('assistant', text);
    return read(text, run, next);
  }

  /**
   * Shows what the app has done, even if another turn has begun: the AI must know about a record, or it would offer the
   * food again. `alone`: the AI gives no answer in this turn.
   */
  async function report(doing: Deed | Promise<Deed>, run: Run, alone: boolean) {
    if (doing instanceof Promise && alone) show({ state: 'thinking' });
    const { line, next, failed, toItsEnd } = doing instanceof Promise ? await doing : doing;
    // If the AI answers, too, `findAnswer` plays this sound.
    if (toItsEnd && alone) void playAITurnSound();
    const isHeard = run.isCurrent() && (alone || store.get().state === 'thinking');
    if (failed && !isHeard) {
      NetToast.error(`${failed}: ${line}`);
      talk.history.push({ role: 'assistant', content: `${failed}: ${line}` });
      storeAgain();
    } else steps.confirm(line);
    if (!isHeard) return;
    if (alone) return read(line, run, { goOn, hearAnswer, hangUp }[next]);
    // Without `toItsEnd`, the first words of the AI's answer silence this line.
    const heard = readAloud(line);
    if (!toItsEnd) return;
    heardFirst = heard;
    await heard;
    if (heardFirst === heard) heardFirst = null;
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

  function ask(question: OpenQuestion, run: Run) {
    tell('user', question.words);
    void save('user', question.words);
    return findAnswer(question, run);
  }

  /**
   * The latest lines for the AI. It answers the last one, so lines about what the app has done go before the user's
   * words.
   */
  function linesFor(words: string): ChatMessage[] {
    const asked = talk.history.findLast(({ role, content }) => role === 'user' && content === words);
    const doing = underWay().map((content): ChatMessage => ({ role: 'assistant', content }));
    const lines = [...talk.history.filter((line) => line !== asked), ...doing];
    return [...lines, ...(asked ? [asked] : [])].slice(-LINES_FOR_AI);
  }

  /** Gets the AI's answer to the question, shows it, reads it aloud and offers the food in it. */
  async function findAnswer(question: OpenQuestion, run: Run) {
    const { words, mayOffer, isActedOn } = question;
    openQuestion = question;
    const { signal } = answering;
    const locale = talk.language();
    const foodIn = (answer: string) => {
      const food = mayOffer ? extractFoodDataFromJSON(answer, locale) : null;
      return offers.newIn(offeredFood(food, texts().waterName), question);
    };
    const { userId = '', userName } = talk.options;
    show({ state: 'thinking', unanswered: '' });
    void playAITurnSound();
    topUpSession();
    const id = talk.addMessage('assistant', '', true);

    const { systemSuffix } = await readContext();
    if (!run.isCurrent()) return;
    const system = getSystemPrompt('ravo', locale) ?? undefined;
    const reply = await askNutritionist({
      question: {
        messages: linesFor(words),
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
      isMuted: () => isMuted() || heardFirst !== null,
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
      owe(question);
      return;
    }

    const { full, text, heard } = reply.data;
    topUpSession();
    talk.updateMessage(id, text, true);
    talk.closeReplies();
    if (text) talk.history.push({ role: 'assistant', content: text });
    const saved = save('assistant', text);
    const food = foodIn(full);
    owesFood = mayOffer && !isActedOn && !food;
    owesMeal = !food && !endsAnswer(words) && (owesMeal || (owesFood && tellsOfEating(words, text)));
    const last = offers.current();
    const wasAsked = last?.isAsked ?? false;
    if (last) last.isAsked = false;
    const needsHelp = sendsForHelp(text);
    const offer: Offer | null = food && {
      food,
      reply: saved,
      linesBefore: talk.history.length,
      isAsked: !needsHelp,
      asksMeal: false,
      askedAgain: false,
      isOfAnotherDay: isOfAnotherDay(plain(words)),
    };
    if (offer) offers.add(offer, words, wasAsked);
    // "That was yesterday" is about the food on offer.
    else if (last && wasAsked && mayOffer && isOfAnotherDay(plain(words))) last.isOfAnotherDay = true;
    // After advice to get medical help, Ravo asks nothing about meals.
    if (needsHelp) offers.askNoMore();
    if (!offer || needsHelp) {
      if (!heard) return read(text, run, goOn);
      await heard;
      if (run.isCurrent()) goOn(run);
      return;
    }

    tell('assistant', offerText(offer));
    if (!heard) return read(text + offerText(offer, texts().offerAfterReply), run, hearAnswer);
    await heard;
    if (run.isCurrent()) await read(offerText(offer), run, hearAnswer);
  }

  return {
    drop,

    clearOffers(): void {
      owesFood = owesMeal = false;
      offers.restore();
    },

    /** Restores the offers of a stored conversation. */
    offerAgain: ({ offers: open, settled }: RavoSessionSnapshot) => offers.restore(open, settled),
    giveBack: offers.giveBack,
    offers: offers.stored,

    openQuestion: () => openQuestion,

    /** Asks a question again whose answer had not arrived when the user left. */
    askAgain: (question: OpenQuestion) => void findAnswer(question, begin()),

    /** Repeats the question that got no answer. */
    retry(): void {
      if (failedQuestion) void ask(failedQuestion, begin());
    },

    /** Silences the rest of this turn. */
    hush(): void {
      hushed = true;
      stop();
    },

    /** Loads the texts about the user early, so that they are cached when the user has spoken. */
    prepare: () => void readContext(),

    /** Answers what the user has said or typed. */
    answer(words: string): void {
      const run = begin();
      const deed = deedFor(words, owesMeal);
      // A bare yes or no may answer a proposal of the AI. It does not mean that the user has eaten the proposed food.
      const isBare =
        (isConfirmation(words) || isDenial(words)) && !isAboutOffer(words) && !saysMoreThanAnswer(words);
      const mayTellOfFood = userIntentSuggestsFood(words) || offers.leavesOutPart(words);
      const mayOffer = mayTellOfFood && (owesFood || !isBare);
      if (!deed) return void ask({ words, mayOffer }, run);
      tell('user', words);
      if (deed.saysMore) show({ state: 'thinking' });
      void report(deed.act(), run, !deed.saysMore);
      if (!deed.saysMore) return;
      void save('user', words);
      void findAnswer({ words, mayOffer, isActedOn: true }, run);
    },

    /**
     * Asks a question that the app has written for the user. Nothing in it counts as an order or as a food to record.
     */
    discuss(question: string): void {
      offers.withdraw(question);
      void ask({ words: question, mayOffer: false }, begin());
    },

    confirmFood(mealType?: MealType): void {
      const offer = offers.current();
      if (offer) act(() => record(offer, mealType));
    },

    skipFood(): void {
      if (offers.current()) act(skip);
    },
  };
}
