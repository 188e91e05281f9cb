import type { MealType } from '@/constants/meal-types';
import { onUserCachesCleared } from '@/lib/auth/user-cache';
import { getLocalDateString } from '@/lib/dates/local-date';
import { kv } from '@/lib/kv';
import type { FoodData } from '@/lib/nutrition/food-record';
import { isRecord } from '@/lib/utils/json';
import { createStore } from '@/lib/utils/store';

/*
 * Stores a conversation that the user has left, until its time is up. Every start of the app loads this file, since the
 * voice buttons show the time left.
 */

const SESSION_KEY = 'ravo_session_v1';
const ANSWER_KEY = 'ravo_close_skip';

export interface OpenQuestion {
  words: string;
  /** Whether a food in the answer may be offered for recording */
  mayOffer: boolean;
  /** Whether the app has already acted on the words. The same food or water is then not offered again. */
  isActedOn?: boolean;
}

/** A food that waits for a yes or no */
export interface OfferedFood {
  food: FoodData;
  /** The length of the history when the food was offered. Later lines do not count for its meal type. */
  linesBefore: number;
  /** Whether the user has said yes and was asked for the meal type */
  asksMeal: boolean;
  /** Whether Ravo must not repeat the offer any more. It does so only once. */
  askedAgain: boolean;
  /**
   * Whether a bare yes accepts the food. False once the AI has talked about something else, which the yes may then
   * answer.
   */
  isAsked: boolean;
  /** The user spoke of yesterday, so Ravo asks whether to record it for today. */
  isOfAnotherDay?: boolean;
}

/** A food or water that was stored or declined */
export type SettledFood = FoodData & {
  /** The meal type under which the food was stored; absent when it was declined */
  storedAs?: MealType;
};

export interface RavoSessionSnapshot {
  /** Epoch milliseconds */
  expiresAt: number;
  /** The lines on the screen, as JSON. `chatHistoryJson` is the history for the AI. */
  messagesJson: string;
  chatHistoryJson: string;
  /** The newest comes last. */
  offers?: OfferedFood[];
  settled?: SettledFood[];
  /** The question that the AI had not answered yet */
  openQuestion?: OpenQuestion;
  sessionId: string;
}

function readSnapshot(): RavoSessionSnapshot | null {
  const stored = kv.getJson(SESSION_KEY);
  if (!isRecord(stored)) return null;
  if (Number(stored.expiresAt) > Date.now()) return stored as unknown as RavoSessionSnapshot;
  kv.remove(SESSION_KEY);
  return null;
}

/** The answer to "Keep the conversation?" that the user wanted to be remembered for today */
function rememberedAnswer(): 'keep' | 'discard' | null {
  const stored = kv.getJson(ANSWER_KEY);
  if (!isRecord(stored) || stored.day !== getLocalDateString()) return null;
  return stored.action === 'keep' || stored.action === 'discard' ? stored.action : null;
}

function releaseRecognizers(): void {
  void import('@/lib/sherpa-service').then(
    (service) => service.scheduleUnloadSherpa(),
    () => {},
  );
  void import('@/lib/whisper-service').then(
    (service) => service.scheduleUnloadWhisper(),
    () => {},
  );
}

/** 4m05s */
const asTime = (seconds: number) => `${Math.floor(seconds / 60)}m${String(seconds % 60).padStart(2, '0')}s`;

const viewOf = (expiresAt: number | null, closePromptVisible: boolean) => {
  const remainingSec = expiresAt === null ? 0 : Math.max(0, Math.floor((expiresAt - Date.now()) / 1000));
  const isActive = remainingSec > 0;
  return {
    remainingSec,
    isActive,
    expiringSoon: isActive && remainingSec <= 60,
    mmss: asTime(remainingSec),
    closePromptVisible,
  };
};

export function createStoredSession() {
  let expiresAt: number | null = null;
  let timer: ReturnType<typeof setInterval> | undefined;
  const store = createStore(viewOf(null, false));
  const refresh = (asks = store.get().closePromptVisible) => store.set(viewOf(expiresAt, asks));

  function count(until: number) {
    clearInterval(timer);
    expiresAt = until;
    timer = setInterval(() => (Date.now() >= until ? endSession() : refresh()), 1000);
    refresh();
  }

  function endSession() {
    clearInterval(timer);
    kv.remove(SESSION_KEY);
    expiresAt = null;
    refresh();
    releaseRecognizers();
  }

  return {
    store,
    endSession,

    /**
     * Shows the result when a meal was stored after the user had left its conversation. Each conversation replaces this
     * function when it starts, so the latest one shows the line.
     */
    confirm: (_line: string): void => {},

    /** Offers a food again that could not be stored. Replaced like `confirm`. */
    giveBack: (_offer: OfferedFood): void => {},

    /** Continues the countdown of a session from before the app started. Returns a function that stops it. */
    start(): () => void {
      const stored = readSnapshot();
      if (stored) count(stored.expiresAt);
      const stopListening = onUserCachesCleared(() => {
        if (expiresAt !== null) endSession();
        refresh(false);
      });
      return () => {
        stopListening();
        clearInterval(timer);
      };
    },

    persistSession(snapshot: RavoSessionSnapshot): void {
      kv.setJson(SESSION_KEY, snapshot);
      count(snapshot.expiresAt);
    },

    /** Returns the stored session. It stays stored until it ends or is replaced. */
    consumeSession: readSnapshot,

    /** Asks whether to keep the conversation, unless today's answer is remembered. */
    showClosePrompt(): void {
      const answer = rememberedAnswer();
      if (answer === 'discard') endSession();
      else if (!answer) refresh(true);
    },

    resolveClosePrompt(keep: boolean, remember = false): void {
      refresh(false);
      if (remember) kv.setJson(ANSWER_KEY, { day: getLocalDateString(), action: keep ? 'keep' : 'discard' });
      if (!keep) endSession();
    },
  };
}

export type StoredSession = ReturnType<typeof createStoredSession>;
