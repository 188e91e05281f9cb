import type { AppLocale } from '@/constants/i18n/locale';
import type { MealType } from '@/constants/meal-types';
import type { RecognitionState } from '@/lib/food-recognition/types';
import type { FoodData } from '@/lib/nutrition/food-record';
import { createLatest } from '@/lib/utils/latest';
import { createStore, type Store } from '@/lib/utils/store';

/** The initial state, with the viewfinder open. */
export const START: RecognitionState = {
  stage: 'idle',
  recognitionText: '',
  foodData: null,
  correctionText: '',
  failedCorrection: '',
  answerText: '',
  adviceText: '',
  adviceReady: false,
  reviewedFood: null,
  error: '',
  errorKind: null,
  successText: '',
  backgroundImage: null,
  previewUri: null,
  processingText: '',
  resourceWaitSince: null,
  step2Phase: 'idle',
  inference: null,
  labelSource: 'ai',
};

/** Data about the user from the component that hosts the recognition. Each request uses the latest values. */
export interface RecognitionHost {
  locale: AppLocale;
  userName?: string;
  /** Context for the AI. May be empty. The day's intake is not part of it, because it is read for each request. */
  healthContext: string;
  mealReviewContext: string;
}

/** A compressed photo. */
export interface SentPhoto {
  base64: string;
  mediaType: string;
  /** The path in the storage. Absent when the upload failed. */
  path?: string;
  /** The file on this device. */
  uri: string;
}

/** The ids and paths under which a background task stores a photo or description and its analysis. */
export interface Keepsake {
  imagePath: string | null;
  /** The id of the chat message with the analysis. */
  messageId: number | null;
  /** Resolves when the task has ended, even if it failed. */
  stored: Promise<void>;
}

export interface Review {
  /** The food that the review is about. */
  food: FoodData;
  text: string;
  finished: boolean;
  /** Resolves to the whole text, or to "" when there is none. A failed request does not reject it. */
  whole: Promise<string>;
}

/**
 * The data that belongs to a card besides its food. Each card has its own, so that no meal is stored with another
 * card's photo or review.
 */
export interface CardFile {
  /** The analysed photo, which a correction sends again. Null for a described meal. */
  photo: SentPhoto | null;
  kept: Keepsake;
  review: Review;
}

/** The data that the recognition keeps but does not show, until the next reset. */
interface Held {
  card: CardFile | null;
  /** The AI's estimate, to which the user can return from a label's data. */
  estimate: FoodData | null;
  /**
   * The food whose serving size is used to read further labels: the estimate, or an earlier label with its own serving.
   * It is scaled together with the card.
   */
  measured: FoodData | null;
  /** The state before a correction began. */
  corrected: RecognitionState | null;
  /** Repeats the analysis of the same photo or words. */
  again: (() => void) | null;
  preselectedMealType: MealType | null;
}
const NOTHING: Held = {
  card: null,
  estimate: null,
  measured: null,
  corrected: null,
  again: null,
  preselectedMealType: null,
};

/** The state that all runs of a recognition share. */
export interface RunState extends Held {
  readonly userId: string | null | undefined;
  readonly store: Store<RecognitionState>;
  readonly runs: ReturnType<typeof createLatest>;
  host: RecognitionHost;
  show(patch: Partial<RecognitionState>): void;
  reset(): void;
}
export type Run = ReturnType<RunState['runs']['begin']>;

export function createRunState(userId: string | null | undefined): RunState {
  const store = createStore(START);
  const runs = createLatest();
  return {
    ...NOTHING,
    userId,
    store,
    runs,
    host: { locale: 'zh', healthContext: '', mealReviewContext: '' },
    show: (patch) => store.set((state) => ({ ...state, ...patch })),
    reset() {
      runs.cancel();
      Object.assign(this, NOTHING);
      store.set(START);
    },
  };
}
