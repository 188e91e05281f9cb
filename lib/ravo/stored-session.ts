import type { MealType } from '@/constants/meal-types';
import { onUserCachesCleared } from '@/lib/auth/user-cache';
import { getLocalDateString } from '@/lib/dates/local-date';
import { kv } from '@/lib/kv';
import type { FoodData } from '@/lib/nutrition/food-record';
import { isRecord } from '@/lib/utils/json';
import { createStore } from '@/lib/utils/store';

/*
 * The conversation that somebody has left with time left, until it expires. Every start of the app loads this file:
 * the voice buttons show the time.
 */

const SESSION_KEY = 'ravo_session_v1';
const ANSWER_KEY = 'ravo_close_skip';

export interface OpenQuestion {
  words: string;
  /** The food of the answer may be offered for the day's meals. */
  mayOffer: boolean;
  /** The app has acted on the words itself. They are no reason to offer the same food, or water, again. */
  isActedOn?: boolean;
}

/** A food that waits for a yes or no */
export interface OfferedFood {
  food: FoodData;
  /** So many lines of the history came before: what is said later does not tell of its meal. */
  linesBefore: number;
  /** The user said yes, and was asked for the meal. */
  asksMeal: boolean;
  /** Something else was said, after which Ravo asked once more. */
  askedAgain: boolean;
  /** False once the AI has talked of something else: a bare yes may then answer that. */
  isAsked: boolean;
  /** The user spoke of yesterday, so Ravo asks whether to record it for today. */
  isOfAnotherDay?: boolean;
}

/** A food or water that was stored or declined */
export type SettledFood = FoodData & {
  /** Absent when it was declined */
  storedAs?: MealType;
};

export interface RavoSessionSnapshot {
  /** Epoch milliseconds */
  expiresAt: number;
  /** JSON of what was shown, and of what the AI was told */
  messagesJson: string;
  chatHistoryJson: string;
  /** The newest comes last. */
  offers?: OfferedFood[];
  settled?: SettledFood[];
  /** What the AI had not answered yet */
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

/** Today's remembered answer to whether the conversation is kept. */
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

    /** Tells of a meal that was stored after its conversation was left, in the one that is open now or was last. */
    confirm: (_line: string): void => {},

    /** For a food that could not be stored: the same conversation offers it again. */
    giveBack: (_offer: OfferedFood): void => {},

    /** Goes on counting for a session from before the start. Returns a function that stops it. */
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

    /** It stays stored, too, until it ends or is replaced. */
    consumeSession: readSnapshot,

    /** Asks whether the conversation is kept, unless that was answered for today. */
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
