/*
 * Takes a shot through consent, cropping, upload and two AI requests to a meal card, an answer or
 * an error. `recognizePhoto` prepares the photo and leaves a repeatable attempt in `state.again`;
 * `analyse` runs the quick first look beside the full analysis and combines their results. Either
 * request can end the run by finding no food. The run is therefore checked after the waits, before
 * anything more is shown.
 */
import { Dimensions } from 'react-native';

import { type Square, VIEWFINDER_LAYOUT } from '@/constants/camera-layout';
import { getI18n } from '@/constants/i18n';
import { uploadFoodImage, uploadFoodImageFile } from '@/lib/ai-service';
import { analysisContext } from '@/lib/food-recognition/ai-context';
import {
  analysePhoto,
  isWorking,
  showAnswer,
  showError,
  showNotFood,
  showPictureOf,
} from '@/lib/food-recognition/analysis';
import { startFirstLook } from '@/lib/food-recognition/first-look';
import { keepPhoto } from '@/lib/food-recognition/keepsake';
import { showCard } from '@/lib/food-recognition/new-card';
import { requestPhotoAIConsent } from '@/lib/food-recognition/photo-ai-consent';
import { failureText, inferenceOf, isNameless, mealIn, withName } from '@/lib/food-recognition/replies';
import type { Run, RunState, SentPhoto } from '@/lib/food-recognition/run-state';
import { trackWaiting } from '@/lib/food-recognition/waiting';
import { calculateCropRect, compressImage } from '@/lib/image-utils';
import { withTimeout } from '@/lib/utils/wait';

const UPLOAD_MS = 20_000;
/** If the upload failed, both requests contain the photo. The smaller one, the first look, gets this head start. */
const FIRST_LOOK_MS = 4_000;

export interface Shot {
  uri: string;
  /** The size in pixels. 0 for a photo that is not cropped. */
  width: number;
  height: number;
  /**
   * `VIEWFINDER_LAYOUT` is used if this is left out. It has no effect when the width or height is
   * 0.
   */
  viewfinder?: Square;
}

export async function recognizePhoto(state: RunState, shot: Shot): Promise<void> {
  if (isWorking(state)) return;
  if (!state.userId) return showError(state, getI18n(state.host.locale).notLoggedIn);

  // This run covers only the question of consent. Each attempt begins its own, so replies to an
  // earlier attempt are ignored.
  const asking = state.runs.begin();
  const consent = await requestPhotoAIConsent();
  if (!asking.isCurrent()) return;
  if (!consent) return state.show({ stage: 'idle' });

  // The photo is prepared only once, even if the analysis is repeated.
  let photo: SentPhoto | undefined;
  async function attempt() {
    const t = getI18n(state.host.locale);
    const run = state.runs.begin();
    state.show({
      stage: 'recognizing',
      previewUri: photo?.uri ?? shot.uri,
      processingText: t.identifying,
      recognitionText: '',
      foodData: null,
      backgroundImage: null,
      error: '',
      errorKind: null,
      inference: null,
      step2Phase: 'idle',
      resourceWaitSince: null,
    });
    try {
      // If this step fails, `photo` stays undefined and the next attempt prepares it again.
      // Otherwise the prepared photo is reused.
      photo ??= await compressImage(shot.uri, cropOf(shot));
      if (!run.isCurrent()) return;
      state.show({ previewUri: photo.uri, step2Phase: 'uploading', processingText: t.uploadingPhoto });
      // A failed upload that is reported as such does not end the attempt: the path stays
      // undefined, and the analysis goes on with the image data. A repeat tries the upload again,
      // but a photo that has a path is not uploaded twice.
      photo.path ??= await uploadPhoto(state, photo);
      if (!run.isCurrent()) return;
      state.show({ processingText: t.identifying });
      await analyse(state, run, photo);
    } catch (error) {
      console.error('[useFoodRecognition] processImage error:', error);
      if (run.isCurrent()) showError(state, t.systemBusy);
    }
  }
  // Set before the first attempt, so that a repeat is possible as soon as that attempt fails.
  state.again = () => void attempt();
  await attempt();
}

/** The part of the photo that the viewfinder showed. Undefined for the whole photo. */
const cropOf = ({ width, height, viewfinder = VIEWFINDER_LAYOUT }: Shot) =>
  width && height ? calculateCropRect(viewfinder, Dimensions.get('window'), { width, height }) : undefined;

/**
 * Uploads the file if there is one, or else the base64 data. An unsuccessful result becomes
 * undefined, which `analyse` takes as the sign to delay the second request.
 */
async function uploadPhoto({ userId }: RunState, { uri, base64 }: SentPhoto): Promise<string | undefined> {
  const upload = uri
    ? await uploadFoodImageFile(userId ?? '', uri, UPLOAD_MS)
    : await uploadFoodImage(userId ?? '', base64, 'jpg', UPLOAD_MS);
  return upload.success ? upload.path : undefined;
}

async function analyse(state: RunState, run: Run, photo: SentPhoto): Promise<void> {
  const { host, show, userId } = state;
  const t = getI18n(host.locale);
  const waiting = trackWaiting(state, run);
  const look = startFirstLook(state, run, { photo, waiting });
  // The wait ends early with the first look: if that takes 2 seconds, the analysis starts after 2
  // and not after 4. With an uploaded photo there is no wait.
  if (look && !photo.path) await withTimeout(FIRST_LOOK_MS, look.ended);
  if (!run.isCurrent()) return;

  const context = await analysisContext(state);
  if (!run.isCurrent()) return;
  const reply = await analysePhoto(state, { photo, context, waiting, awaitFirstLook: look !== null });
  if (!run.isCurrent()) return;
  // Must be set before the card is shown. Otherwise a first look that ends later would put the
  // stage back to "analyzing" over the card.
  if (look) look.overtaken = true;
  show({ inference: inferenceOf(reply) });
  if (reply.not_food) return showNotFood(state, reply.error);
  const { message } = reply;
  if (!reply.success || !message) {
    return showError(state, failureText(reply, host.locale, t.nutritionAnalysisFailed));
  }

  // Stored before the reply is parsed, so the photo and the AI's words are kept even if no meal
  // can be read from them.
  const kept = keepPhoto(userId ?? '', photo, { label: t.quickPhotoLabel, analysis: message });
  const meal = mealIn(message, host.locale);
  if (!meal) return showAnswer(state, message);
  // Only a meal without a name has to wait for the names of the first look. The run is checked
  // again, because the first look may find no food during this wait and cancel it.
  if (isNameless(meal.food)) await look?.ended;
  if (!run.isCurrent()) return;

  const names = look?.names ?? '';
  const food = withName(meal.food, names, t);
  // Shows how the name changed: "apple" from the first look and "baked apple" from the analysis
  // give "apple → baked apple". It is empty if the names are equal or the first look has given
  // none.
  const correctionText = names && names !== food.name ? `${names} → ${food.name}` : '';
  showCard(state, { ...meal, food, photo, kept }, { correctionText });
  // With names, the first look has already started the search for a picture.
  if (!names) void showPictureOf(food.name, state, run);
}
