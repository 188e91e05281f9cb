import { Dimensions } from 'react-native';

import { type Square, VIEWFINDER_LAYOUT } from '@/constants/camera-layout';
import { getI18n } from '@/constants/i18n';
import { uploadFoodImage, uploadFoodImageFile } from '@/lib/ai-service';
import { extractAdvice } from '@/lib/food-recognition/advice';
import { analysisContext } from '@/lib/food-recognition/ai-context';
import {
  analysePhoto,
  isWorking,
  showError,
  showNotFood,
  showPictureOf,
} from '@/lib/food-recognition/analysis';
import { startFirstLook } from '@/lib/food-recognition/first-look';
import { keepPhoto } from '@/lib/food-recognition/keepsake';
import { requestPhotoAIConsent } from '@/lib/food-recognition/photo-ai-consent';
import { failureText, inferenceOf, isNameless, withName } from '@/lib/food-recognition/replies';
import { startReview } from '@/lib/food-recognition/review';
import type { Run, RunState, SentPhoto } from '@/lib/food-recognition/run-state';
import { trackWaiting } from '@/lib/food-recognition/waiting';
import { calculateCropRect, compressImage } from '@/lib/image-utils';
import { extractFoodData } from '@/lib/nutrition-parser';
import { withTimeout } from '@/lib/utils/wait';

const UPLOAD_MS = 20_000;
/** Without an upload, both requests carry the photo. The smaller one gets this much of a head start. */
const FIRST_LOOK_MS = 4_000;

export interface Shot {
  uri: string;
  /** In pixels; 0 for a photo that is analysed whole. */
  width: number;
  height: number;
  viewfinder?: Square;
}

export async function recognizePhoto(state: RunState, shot: Shot): Promise<void> {
  if (isWorking(state)) return;
  const t = getI18n(state.host.locale);
  if (!state.userId) return showError(state, t.notLoggedIn);

  const run = state.runs.begin();
  const consent = await requestPhotoAIConsent();
  if (!run.isCurrent()) return;
  if (!consent) return state.show({ stage: 'idle' });

  state.show({
    stage: 'recognizing',
    previewUri: shot.uri,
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
    const photo = await preparePhoto(state, run, shot);
    if (photo) await analyse(state, run, photo);
  } catch (error) {
    console.error('[useFoodRecognition] processImage error:', error);
    if (run.isCurrent()) showError(state, t.systemBusy);
  }
}

/** Crops, reduces and uploads the photo. Null when the run has ended meanwhile. */
async function preparePhoto(state: RunState, run: Run, shot: Shot): Promise<SentPhoto | null> {
  const { uri, width, height, viewfinder = VIEWFINDER_LAYOUT } = shot;
  const t = getI18n(state.host.locale);
  const userId = state.userId ?? '';
  const crop =
    width && height ? calculateCropRect(viewfinder, Dimensions.get('window'), { width, height }) : undefined;
  const { base64, mediaType, uri: file } = await compressImage(uri, crop);
  if (!run.isCurrent()) return null;
  state.show({ previewUri: file, step2Phase: 'uploading', processingText: t.uploadingPhoto });

  const upload = file
    ? await uploadFoodImageFile(userId, file, UPLOAD_MS)
    : await uploadFoodImage(userId, base64, 'jpg', UPLOAD_MS);
  if (!run.isCurrent()) return null;
  state.show({ processingText: t.identifying });
  state.photo = { base64, mediaType, path: upload.success ? upload.path : undefined };
  return state.photo;
}

async function analyse(state: RunState, run: Run, photo: SentPhoto): Promise<void> {
  const { host, show, userId } = state;
  const t = getI18n(host.locale);
  const waiting = trackWaiting(state, run);
  const look = startFirstLook(state, run, { photo, waiting });
  if (look && !photo.path) await withTimeout(FIRST_LOOK_MS, look.ended);
  if (!run.isCurrent()) return;

  const context = analysisContext(state);
  const reply = await analysePhoto(state, { photo, context, waiting, awaitFirstLook: look !== null });
  if (!run.isCurrent()) return;
  if (look) look.overtaken = true;
  show({ inference: inferenceOf(reply) });
  if (reply.not_food) return showNotFood(state, reply.error);
  const { message } = reply;
  if (!reply.success || !message) {
    return showError(state, failureText(reply, host.locale, t.nutritionAnalysisFailed));
  }

  const kept = keepPhoto(userId ?? '', photo, { label: t.quickPhotoLabel, analysis: message });
  const found = extractFoodData(message, host.locale);
  if (!found) return showError(state, t.cannotParseNutrition);
  if (isNameless(found)) await look?.ended;
  if (!run.isCurrent()) return;

  const names = look?.names ?? '';
  const food = withName(found, names, t);
  state.card = { kept, review: startReview(state, message, extractAdvice(message)) };
  show({
    stage: 'confirming',
    foodData: food,
    adviceText: '',
    correctionText: names && names !== food.name ? `${names} → ${food.name}` : '',
  });
  if (!names) void showPictureOf(food.name, state, run);
}
