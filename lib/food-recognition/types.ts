import type { Square } from '@/constants/camera-layout';
import type { AppLocale } from '@/constants/i18n/locale';
import type { MealType } from '@/constants/meal-types';
import type { FoodData } from '@/lib/nutrition/food-record';

export type RecognitionStage =
  /** The viewfinder is ready. */
  | 'idle'
  /** The camera takes photos of a nutrition label. */
  | 'label_camera'
  /** A photo is being prepared, uploaded and named. */
  | 'recognizing'
  /** The full analysis runs. */
  | 'analyzing'
  /** The card shows; the user corrects and confirms it. */
  | 'confirming'
  | 'label_scanning'
  /** The user chooses the meal type. */
  | 'selecting_meal'
  | 'recording'
  | 'success'
  | 'error';

/** Which model analysed the food, and whether it used the food knowledge base. */
export interface Inference {
  vendor: string;
  /** May be empty. */
  model: string;
  kb: boolean;
}

/** Where the request for the full analysis is. "queued": the AI was busy, and the request is repeated. */
export type AnalysisPhase = 'idle' | 'uploading' | 'analyzing' | 'queued';

/** What the camera shows. A text that is empty is absent. */
export interface RecognitionState {
  stage: RecognitionStage;
  /** The first look at the food: its names, and in further lines a summary. */
  recognitionText: string;
  foodData: FoodData | null;
  /** "First name → final name", when the analysis named the food differently from the first look. */
  correctionText: string;
  /** The user's own words about the food, when they could not be analysed. The card offers to send them again. */
  failedCorrection: string;
  /** What the AI says beside the data. It may be help, so it stays, whatever becomes of the card. */
  answerText: string;
  /** The same and below it the meal's review, as much of it as has arrived. */
  adviceText: string;
  /** The review is complete. */
  adviceReady: boolean;
  /** What the review speaks of. It is not for a card that has other amounts since. */
  reviewedFood: FoodData | null;
  /** Also set beside the card, when a label could not be read. */
  error: string;
  /** not_food: there was none in the photo. answer: the AI has answered in words alone, and `error` is what it said. */
  errorKind: 'not_food' | 'answer' | null;
  successText: string;
  /** A picture of the identified food, as a data address. */
  backgroundImage: string | null;
  /** The photo that is analysed, as a local file. */
  previewUri: string | null;
  /** What is being done right now. */
  processingText: string;
  /** Since when the user has been waiting for a free AI, in epoch milliseconds. */
  resourceWaitSince: number | null;
  step2Phase: AnalysisPhase;
  inference: Inference | null;
  /** "label" while the card has the data of a scanned label. */
  labelSource: 'ai' | 'label';
}

/** What the user and the host can do. All of it may be called in any stage. */
export interface RecognitionActions {
  /**
   * `width` and `height` in pixels; with 0 the whole photo is analysed. The viewfinder is the one at the time
   * of the shot.
   */
  processImage(uri: string, width: number, height: number, viewfinder?: Square): void;
  processText(text: string): void;
  /** Analyses the photo again, with the user's words about it. */
  correctFood(text: string): void;
  /** Shows the card of a favourite meal, whose photo lies in the storage. */
  applyFavorite(food: FoodData, imagePath: string | null): void;
  adjust(factor: number): void;

  startLabelScan(): void;
  cancelLabelScan(): void;
  /** One or two photos. */
  processLabel(uris: readonly string[]): void;
  revertToAIEstimate(): void;

  confirmRecord(): void;
  selectMealType(mealType: MealType): void;
  /** The next `confirmRecord` records with this type without asking. */
  setPreselectedMealType(mealType: MealType): void;

  /**
   * Leaves the error: back to the card if there was one, else the same photo or words are analysed again. A photo
   * without food and an answer in words lead to the viewfinder.
   */
  retry(): void;
  skipRecord(): void;
  /**
   * Back to the card from whatever the user began on it: a correction, a label's scan or the choice of the meal.
   * False when there is no card to return to.
   */
  backToCard(): boolean;
  /** Back to the viewfinder. Drops what is being analysed; a meal that is being recorded is still recorded. */
  reset(): void;
}

export type FoodRecognition = RecognitionState & RecognitionActions;

/** What a host gives to the camera screen; its views take their part of it. */
export interface CameraProps extends RecognitionState {
  visible: boolean;
  locale: AppLocale;
  userId?: string;
  onClose(): void;
  onCapture: RecognitionActions['processImage'];
  onTextInput: RecognitionActions['processText'];
  onCorrectFood: RecognitionActions['correctFood'];
  /** Without it the camera offers no favourites. */
  onApplyFavorite?: RecognitionActions['applyFavorite'];
  onAdjust: RecognitionActions['adjust'];
  onStartLabelScan: RecognitionActions['startLabelScan'];
  onCancelLabelScan: RecognitionActions['cancelLabelScan'];
  onScanLabel: RecognitionActions['processLabel'];
  onRevertLabel: RecognitionActions['revertToAIEstimate'];
  onConfirm: RecognitionActions['confirmRecord'];
  onSelectMeal: RecognitionActions['selectMealType'];
  /** From the card back to the viewfinder. */
  onSkip: RecognitionActions['skipRecord'];
  onRetry: RecognitionActions['retry'];
}
