import { getI18n } from '@/constants/i18n';
import { type ChatReply, searchFoodImage, sendChatWithImage } from '@/lib/ai-service';
import type { AnalysisContext } from '@/lib/food-recognition/ai-context';
import type { Run, RunState, SentPhoto } from '@/lib/food-recognition/run-state';
import type { RecognitionState } from '@/lib/food-recognition/types';
import type { Waiting } from '@/lib/food-recognition/waiting';
import { extractFoodData, readableReply } from '@/lib/nutrition-parser';
import { findLooseObject } from '@/lib/utils/loose-json';

/** Whether the current stage is still working. Further taps are ignored then. */
export const isWorking = ({ store }: RunState): boolean =>
  ['recognizing', 'analyzing', 'label_scanning', 'recording'].includes(store.get().stage);

interface FailedCorrection {
  card: RecognitionState;
  correction: string;
}

/**
 * Shows an error. After a failed correction, `retry` returns to the card and the user's words, because the food may be
 * eaten by then and could not be photographed again.
 */
export function showError({ show }: RunState, error: string, failed?: FailedCorrection): void {
  if (failed) show({ ...cardOf(failed.card), failedCorrection: failed.correction });
  show({ stage: 'error', error, processingText: '' });
}

/** Shows a reply without a meal. Its text may be advice that the user needs now. */
export function showAnswer(state: RunState, reply: string, failed?: FailedCorrection): void {
  const { locale } = state.host;
  const words = readableReply(reply);
  // A reply to the user's words is complete without data. For a photo the AI should always send data, even if it shows
  // no food.
  const isComplete = extractFoodData(reply, locale) !== null || (failed && !findLooseObject(reply));
  const isAnswer = words !== '' && isComplete;
  // The run is cancelled, because a late first look that finds no food would replace the reply.
  if (words) state.runs.cancel();
  if (isAnswer) state.show({ errorKind: 'answer' });
  const { cannotParseNutrition } = getI18n(locale);
  showError(state, isAnswer ? words : [words, cannotParseNutrition].filter(Boolean).join('\n\n'), failed);
}

/**
 * The part of the state that belongs to the card. The review is left out, because it continues while the card is
 * corrected.
 */
export function cardOf(shown: RecognitionState): Partial<RecognitionState> {
  const { foodData, recognitionText, correctionText, backgroundImage, previewUri, inference } = shown;
  return { foodData, recognitionText, correctionText, backgroundImage, previewUri, inference };
}

/** Shows that the photo contains no food and ends the run. */
export function showNotFood(state: RunState, text: string | undefined): void {
  state.runs.cancel();
  state.show({ errorKind: 'not_food', step2Phase: 'idle', resourceWaitSince: null });
  showError(state, text || getI18n(state.host.locale).notFoodRetake);
}

interface PhotoRequest {
  photo: SentPhoto;
  context: AnalysisContext;
  waiting: Waiting;
  /** Whether the server should wait for the first look at the same photo, which is already running. */
  awaitFirstLook: boolean;
}

export async function analysePhoto(
  { userId, host }: RunState,
  { photo, context, waiting, awaitFirstLook }: PhotoRequest,
): Promise<ChatReply> {
  const reply = await sendChatWithImage(
    [],
    photo.base64,
    photo.mediaType,
    userId ?? undefined,
    host.userName,
    context.system,
    '',
    '',
    '',
    host.locale,
    context.nutritionContext,
    context.healthContext,
    waiting.analysisSent,
    photo.path,
    awaitFirstLook,
    waiting.analysisRefused,
  );
  waiting.analysisEnded();
  return reply;
}

/** Shows a picture of the food in the background. */
export async function showPictureOf(foodName: string, state: RunState, run: Run): Promise<void> {
  const picture = foodName && (await searchFoodImage(foodName));
  if (picture && run.isCurrent()) state.show({ backgroundImage: picture });
}
