import type { Square } from '@/constants/camera-layout';
import type { AppLocale } from '@/constants/i18n/locale';
import type { MealType } from '@/constants/meal-types';
import type { FoodData } from '@/lib/nutrition/food-record';

export type RecognitionStage =
  /** The viewfinder is open. */
  | 'idle'
  /** The camera takes photos of a nutrition label. */
  | 'label_camera'
  /** A photo is being prepared and uploaded, and its food is being named. */
  | 'recognizing'
  /** The full analysis is running. */
  | 'analyzing'
  /** The card is shown, and the user can correct and confirm it. */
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

/**
 * The state of the request for the full analysis. "queued" means that the AI was busy and the request is being
 * repeated.
 */
export type AnalysisPhase = 'idle' | 'uploading' | 'analyzing' | 'queued';

/** The state that the camera shows. Texts are empty when there is nothing to show. */
export interface RecognitionState {
  stage: RecognitionStage;
  /** The result of the first look: the food's names in the first line, then a summary. */
  recognitionText: string;
  foodData: FoodData | null;
  /** "First name → final name" if the analysis named the food differently from the first look. */
  correctionText: string;
  /** A correction by the user that could not be analysed. The card offers to send it again. */
  failedCorrection: string;
  /** The AI's words besides the data. They may be urgent advice, so they stay when the card is changed. */
  answerText: string;
  /** `answerText`, followed by the part of the meal's review that has arrived. */
  adviceText: string;
  /** Whether the review is complete. */
  adviceReady: boolean;
  /** The food that the review is about. It differs from `foodData` after the card's amounts have changed. */
  reviewedFood: FoodData | null;
  /** The error to show. The card can also have one, if a label could not be read. */
  error: string;
  /**
   * 'not_food': the photo shows no food. 'answer': the AI answered only in words, which are in `error`. Null for a
   * failure.
   */
  errorKind: 'not_food' | 'answer' | null;
  successText: string;
  /** A picture of the identified food, as a data URL. */
  backgroundImage: string | null;
  /** The address of the analysed photo on this device. */
  previewUri: string | null;
  /** A text for the user about the current step. */
  processingText: string;
  /** The time at which the user began to wait for a free AI, in epoch milliseconds. Null when there is no wait. */
  resourceWaitSince: number | null;
  step2Phase: AnalysisPhase;
  inference: Inference | null;
  /** "label" while the card has the data of a scanned label. */
  labelSource: 'ai' | 'label';
}

/** The actions of the user and of the component that hosts the recognition. They can be called in any stage. */
export interface RecognitionActions {
  /**
   * Analyses a photo. `width` and `height` are in pixels; if they are 0, the photo is not cropped. `viewfinder` is the
   * square at the time of the shot.
   */
  processImage(uri: string, width: number, height: number, viewfinder?: Square): void;
  processText(text: string): void;
  /** Analyses the photo again with the user's correction. */
  correctFood(text: string): void;
  /** Shows the card of a favourite meal. `imagePath` is its photo in the storage. */
  applyFavorite(food: FoodData, imagePath: string | null): void;
  adjust(factor: number): void;

  startLabelScan(): void;
  cancelLabelScan(): void;
  /** Reads a label from one or two photos. */
  processLabel(uris: readonly string[]): void;
  revertToAIEstimate(): void;

  confirmRecord(): void;
  selectMealType(mealType: MealType): void;
  /** Sets the type for the next `confirmRecord`, which then does not ask for it. */
  setPreselectedMealType(mealType: MealType): void;

  /**
   * Leaves the error. If there is a card, it is shown again. Otherwise the same photo or words are analysed again, but
   * an error with an `errorKind` leads to the viewfinder.
   */
  retry(): void;
  skipRecord(): void;
  /**
   * Returns to the card from a correction, a label scan or the choice of the meal type. Returns false when there is no
   * card to return to.
   */
  backToCard(): boolean;
  /** Returns to the viewfinder and drops a running analysis. A meal that is being recorded is still recorded. */
  reset(): void;
}

export type FoodRecognition = RecognitionState & RecognitionActions;

/** The props of the camera screen. Its views take those that they need. */
export interface CameraProps extends RecognitionState {
  visible: boolean;
  locale: AppLocale;
  userId?: string;
  onClose(): void;
  onCapture: RecognitionActions['processImage'];
  onTextInput: RecognitionActions['processText'];
  onCorrectFood: RecognitionActions['correctFood'];
  /** Undefined when the camera should not offer favourites. */
  onApplyFavorite?: RecognitionActions['applyFavorite'];
  onAdjust: RecognitionActions['adjust'];
  onStartLabelScan: RecognitionActions['startLabelScan'];
  onCancelLabelScan: RecognitionActions['cancelLabelScan'];
  onScanLabel: RecognitionActions['processLabel'];
  onRevertLabel: RecognitionActions['revertToAIEstimate'];
  onConfirm: RecognitionActions['confirmRecord'];
  onSelectMeal: RecognitionActions['selectMealType'];
  /** Returns from the card to the viewfinder. */
  onSkip: RecognitionActions['skipRecord'];
  onRetry: RecognitionActions['retry'];
}
