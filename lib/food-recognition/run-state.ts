import type { AppLocale } from '@/constants/i18n/locale';
import type { MealType } from '@/constants/meal-types';
import type { RecognitionState } from '@/lib/food-recognition/types';
import type { FoodData } from '@/lib/nutrition/food-record';
import { createLatest } from '@/lib/utils/latest';
import { createStore, type Store } from '@/lib/utils/store';

/** The viewfinder waits for a meal. */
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

/** What the host tells about the user. Each request takes the newest. */
export interface RecognitionHost {
  locale: AppLocale;
  userName?: string;
  /** Texts for the AI, empty without any. What was eaten today comes from the day itself. */
  healthContext: string;
  mealReviewContext: string;
}

/** A compressed photo. */
export interface SentPhoto {
  base64: string;
  mediaType: string;
  /** Where it lies in the storage; absent when its upload failed. */
  path?: string;
  /** The file on this device. */
  uri: string;
}

/** What a background task stores of a photo or text and its analysis. */
export interface Keepsake {
  imagePath: string | null;
  /** The chat message with the analysis. */
  messageId: number | null;
  /** Never rejects. */
  stored: Promise<void>;
}

export interface Review {
  /** The food that it speaks of. */
  food: FoodData;
  text: string;
  finished: boolean;
  /** The whole text, or "" when there is none. Never rejects. */
  whole: Promise<string>;
}

/** What belongs to a card beside its food. Each card has its own, so that none is recorded with another's. */
export interface CardFile {
  /** What was analysed, for a correction to send it again. None for a meal told in words. */
  photo: SentPhoto | null;
  kept: Keepsake;
  review: Review;
}

/** What the unit keeps beside what it shows, until the next reset. */
interface Held {
  card: CardFile | null;
  /** The card to which the user returns from a label's data. */
  estimate: FoodData | null;
  /** The estimate, or a label's own serving since, in the size that the card has now: further labels are read for it. */
  measured: FoodData | null;
  /** What the camera showed when a correction began. */
  corrected: RecognitionState | null;
  /** Analyses the same photo or words once more. */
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

/** What the runs of one recognition unit share. */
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
