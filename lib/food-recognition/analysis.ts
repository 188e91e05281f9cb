import { getI18n } from '@/constants/i18n';
import { type ChatReply, searchFoodImage, sendChatWithImage } from '@/lib/ai-service';
import type { AnalysisContext } from '@/lib/food-recognition/ai-context';
import type { Run, RunState, SentPhoto } from '@/lib/food-recognition/run-state';
import type { RecognitionState } from '@/lib/food-recognition/types';
import type { Waiting } from '@/lib/food-recognition/waiting';
import { extractFoodData, readableReply } from '@/lib/nutrition-parser';
import { findLooseObject } from '@/lib/utils/loose-json';

/** These take a while; a second tap meanwhile does nothing. */
export const isWorking = ({ store }: RunState): boolean =>
  ['recognizing', 'analyzing', 'label_scanning', 'recording'].includes(store.get().stage);

interface FailedCorrection {
  card: RecognitionState;
  correction: string;
}

/**
 * After a failed correction its card and words wait behind the error, and `retry` returns to them: by now the food
 * may be eaten, so that it cannot be photographed again.
 */
export function showError({ show }: RunState, error: string, failed?: FailedCorrection): void {
  if (failed) show({ ...cardOf(failed.card), failedCorrection: failed.correction });
  show({ stage: 'error', error, processingText: '' });
}

/** A reply without a meal. What it says may be help that the user needs now. */
export function showAnswer(state: RunState, reply: string, failed?: FailedCorrection): void {
  const { locale } = state.host;
  const words = readableReply(reply);
  // To the user's words the AI may answer in words alone. Of a photo it should at least say that it shows no food.
  const isComplete = extractFoodData(reply, locale) !== null || (failed && !findLooseObject(reply));
  const isAnswer = words !== '' && isComplete;
  // A first look that comes late and sees no food must not replace them.
  if (words) state.runs.cancel();
  if (isAnswer) state.show({ errorKind: 'answer' });
  const { cannotParseNutrition } = getI18n(locale);
  showError(state, isAnswer ? words : [words, cannotParseNutrition].filter(Boolean).join('\n\n'), failed);
}

/** The card without its review, which goes on while the card is corrected. */
export function cardOf(shown: RecognitionState): Partial<RecognitionState> {
  const { foodData, recognitionText, correctionText, backgroundImage, previewUri, inference } = shown;
  return { foodData, recognitionText, correctionText, backgroundImage, previewUri, inference };
}

/** Ends the run: what it still waits for no longer matters. */
export function showNotFood(state: RunState, text: string | undefined): void {
  state.runs.cancel();
  state.show({ errorKind: 'not_food', step2Phase: 'idle', resourceWaitSince: null });
  showError(state, text || getI18n(state.host.locale).notFoodRetake);
}

interface PhotoRequest {
  photo: SentPhoto;
  context: AnalysisContext;
  waiting: Waiting;
  /** The server waits for the first look at the same photo, which is under way. */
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

/** Shows a picture of the food behind what is told about it. */
export async function showPictureOf(foodName: string, state: RunState, run: Run): Promise<void> {
  const picture = foodName && (await searchFoodImage(foodName));
  if (picture && run.isCurrent()) state.show({ backgroundImage: picture });
}
