import { type ChatReply, searchFoodImage, sendChatWithImage } from '@/lib/ai-service';
import type { AnalysisContext } from '@/lib/food-recognition/ai-context';
import type { Run, RunState, SentPhoto } from '@/lib/food-recognition/run-state';
import type { RecognitionState } from '@/lib/food-recognition/types';
import type { trackWaiting } from '@/lib/food-recognition/waiting';

/** What the analysis, its failures and a correction have in common. */

/** These take a while; a second tap meanwhile does nothing. */
export const isWorking = ({ store }: RunState): boolean =>
  ['recognizing', 'analyzing', 'label_scanning', 'recording'].includes(store.get().stage);

export function showError({ show }: RunState, error: string): void {
  show({ stage: 'error', error, processingText: '' });
}

/**
 * For a correction that has failed: its card waits behind the error until the user returns to it. By now the
 * food may be eaten, so that it cannot be photographed again.
 */
export function showErrorBeforeCard(state: RunState, error: string, card: RecognitionState): void {
  const { foodData, recognitionText, correctionText, backgroundImage, previewUri, inference } = card;
  state.show({ foodData, recognitionText, correctionText, backgroundImage, previewUri, inference });
  showError(state, error);
}

interface PhotoRequest {
  photo: SentPhoto;
  context: AnalysisContext;
  waiting: ReturnType<typeof trackWaiting>;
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
