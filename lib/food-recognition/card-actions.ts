/*
 * Changes the food on a card that is already shown, either by analysing its photo again with the
 * user's words or by reading a nutrition label. Both begin a new run and check it after their
 * waits, so that a late reply cannot replace what a newer run shows. A correction builds a new
 * card with a new review, while a label scan replaces only the food data and leaves `state.card`
 * alone. `state.measured` carries the amount from one label scan to the next.
 */
import { getI18n } from '@/constants/i18n';
import { sendLabelImage } from '@/lib/ai-service';
import { correctionContext } from '@/lib/food-recognition/ai-context';
import {
  analysePhoto,
  isWorking,
  showAnswer,
  showError,
  showPictureOf,
} from '@/lib/food-recognition/analysis';
import { keep, uploadLater } from '@/lib/food-recognition/keepsake';
import { showCard } from '@/lib/food-recognition/new-card';
import { requestPhotoAIConsent } from '@/lib/food-recognition/photo-ai-consent';
import { failureText, inferenceOf, isNameless, mealIn, withName } from '@/lib/food-recognition/replies';
import type { RunState } from '@/lib/food-recognition/run-state';
import { recognizeText } from '@/lib/food-recognition/text-run';
import { trackWaiting } from '@/lib/food-recognition/waiting';
import { compressImage } from '@/lib/image-utils';
import { amountOnCard, extractFoodData } from '@/lib/nutrition-parser';
import { hiddenChat } from '@/lib/records/hidden-chat';

/**
 * Analyses the photo again with the user's correction. For a card without a photo, the correction is analysed like a
 * new description.
 */
export async function correctCard(state: RunState, text: string): Promise<void> {
  const { card, host, show, store } = state;
  // Read before `show` empties the card below. `fail` hands this state to `showError`, so that a
  // retry can bring the old card back.
  const before = store.get();
  if (!card || before.stage !== 'confirming') return;
  const { photo } = card;
  if (!photo) return recognizeText(state, text);

  const t = getI18n(host.locale);
  const run = state.runs.begin();
  state.corrected = before;
  const fail = (error: string) => showError(state, error, { card: before, correction: text });
  show({
    stage: 'analyzing',
    error: '',
    foodData: null,
    backgroundImage: null,
    recognitionText: '',
    correctionText: '',
    failedCorrection: '',
    processingText: t.analyzingFood,
    step2Phase: 'uploading',
    resourceWaitSince: null,
  });
  try {
    const context = await correctionContext(state, text);
    if (!run.isCurrent()) return;
    const waiting = trackWaiting(state, run);
    // A correction starts no first look, so the server has nothing to wait for.
    const reply = await analysePhoto(state, { photo, context, waiting, awaitFirstLook: false });
    if (!run.isCurrent()) return;
    const { message } = reply;
    if (!reply.success || !message) return fail(failureText(reply, host.locale, t.nutritionAnalysisFailed));
    const meal = mealIn(message, host.locale);
    // Passing the old card also changes how the reply is judged: plain words without any data then
    // count as a complete answer instead of a parsing error.
    if (!meal) return showAnswer(state, message, { card: before, correction: text });

    const food = withName(meal.food, text, t);
    // The card keeps the photo and the chat message of the first analysis.
    showCard(state, { ...card, ...meal, food }, { inference: inferenceOf(reply) });
    // The card is already visible. The picture joins it later, if the run is still current.
    void showPictureOf(food.name, state, run);
  } catch (error) {
    console.error('[useFoodRecognition] correctFood error:', error);
    if (run.isCurrent()) fail(t.systemBusy);
  }
}

/** Replaces the AI's estimate with the data of the label. If the scan fails, the card stays. */
export async function scanLabel(state: RunState, uris: readonly string[]): Promise<void> {
  const { host, show, store, userId } = state;
  const { foodData: shown, labelSource } = store.get();
  if (!userId || !shown || uris.length === 0 || isWorking(state)) return;

  const t = getI18n(host.locale);
  const run = state.runs.begin();
  // Changes only the stage and the error, so the food data and the label source stay as they were
  // before the scan.
  const backToCard = (error: string) => show({ stage: 'confirming', error });
  const consent = await requestPhotoAIConsent();
  if (!run.isCurrent()) return;
  if (!consent) return backToCard('');

  show({ stage: 'label_scanning', error: '' });
  // Only an AI estimate is remembered here. On a second scan the card already shows label data, so
  // the estimate from before the first scan is kept.
  if (labelSource === 'ai') state.estimate = state.measured = shown;
  const { measured } = state;
  try {
    const photos = await Promise.all(uris.map((uri) => compressImage(uri)));
    if (!run.isCurrent()) return;
    const images = photos.map(({ base64, mediaType }) => ({ base64, mediaType }));
    const reply = await sendLabelImage(images, userId, host.locale);
    if (!run.isCurrent()) return;
    const { message } = reply;
    if (!reply.success || !message) return backToCard(failureText(reply, host.locale, t.labelScanFailed));
    // The amount on the card goes along with the label's text. It comes from the last food with a
    // measured portion, or from the AI's estimate if no label has named a portion yet.
    const found = extractFoodData(message, host.locale, amountOnCard(measured ?? shown));
    if (!found) return backToCard(t.labelParseError);

    // A label may lack a name or a portion. The card's own values then fill the gap.
    const food = {
      ...found,
      name: isNameless(found) ? shown.name : found.name,
      portion: found.portion || shown.portion,
    };
    // A portion borrowed from the card is not a new measure. If the first label names none, a
    // second scan still starts from the estimate; if it names one, the second scan starts from
    // that food.
    if (found.portion) state.measured = food;
    show({ stage: 'confirming', labelSource: 'label', foodData: food });
    // Runs in the background after the card is updated. The returned keepsake is not used, so
    // `state.card` keeps the picture of the meal and not of the label. Only the first label photo
    // is stored, and the question is written before its answer.
    keep(async () => {
      const chat = hiddenChat(userId);
      const question = host.locale === 'zh' ? '扫描 Nutrition Facts 营养标签' : 'Nutrition Facts label scan';
      await chat.ask(question, await uploadLater(userId, photos[0].base64));
      await chat.answer(message);
    });
  } catch (error) {
    console.error('[useFoodRecognition] processLabel error:', error);
    if (run.isCurrent()) backToCard(t.systemBusy);
  }
}
