/*
 * Answers several kinds of request at one endpoint. The flags in the body give a mode; a script
 * for that mode may then answer the call itself or change parts of the answer. After that the
 * photo is loaded if the mode needs one, input that is not food is refused, and the text is
 * composed and sent whole or as a stream of events. Each of these steps may end the call, so their
 * order decides which answer wins.
 */
import { text, type Body } from '@/backend/auth/route';
import type { Backend, Call, Layer } from '@/backend/contract';
import { sendJson } from '@/backend/http';
import { readOwnObject } from '@/backend/storage';
import { converse } from '../conversation/conversation';
import { analyseDescription, readDescription } from '../conversation/described-meal';
import { lastUserMessage, turnsOf } from '../conversation/turns';
import { localeOf, pick, type Bilingual, type Locale } from '../locale';
import { analyseForCard, firstPhotoResult } from '../meals/analysis';
import { readFoodLabel, readSupplementLabel } from '../meals/labels';
import { photographedMeal } from '../meals/meal';
import { drawFood } from '../meals/picture';
import { reviewMeal } from '../meals/review';
import { extractMemories } from '../person/memories';
import { userDataIn } from '../person/traits';
import { readMessage } from '../reading/message';
import { answeredByScript, scriptFor, type AiMode, type Script } from './scripted-answers';
import { piecesOf, sendEvents, toEvents } from './stream';

/** The name of the daily quota that each mode uses. */
const QUOTA_KEYS: Partial<Record<AiMode, string>> = {
  first_step: 'food_recognition',
  meal_review: 'food_image_analysis',
  label_scan: 'label_scan',
  supplement_scan: 'label_scan',
  memory_extraction: 'ai_memory',
  text_analysis: 'food_49nutrient_analysis',
  photo_analysis: 'food_image_analysis',
  voice: 'ravo',
};

/** The mode of a request, by the first flag that is set. */
function modeOf(body: Body): AiMode {
  if (body.imageSearch) return 'picture_search';
  if (body.recognizeOnly) return 'first_step';
  if (body.meal_review) return 'meal_review';
  if (body.labelScan) return 'label_scan';
  if (body.supplementScan) return 'supplement_scan';
  if (body.memory_extraction) return 'memory_extraction';
  if (body.food_analysis) return 'text_analysis';
  // This test has to follow the flags for the first step and the labels: those requests carry a
  // photo too and would otherwise be taken for an analysis.
  if (body.image_path || body.image) return 'photo_analysis';
  return 'voice';
}

/** The user's own name for a dish, from the line that the app adds to the prompt for a correction. */
function correctionIn(system: string): string | null {
  // If the prompt holds several corrections, the last one counts. A full stop ends the name only
  // before a space or the end of the line, so "1.5 bowls of rice." gives "1.5 bowls of rice".
  const said = [...system.matchAll(/User identifies this food as: (.+?)(?:\.(?=\s|$)|$)/gm)].pop();
  const zh = [...system.matchAll(/用户认为这道菜是：(.+?)(?:。|$)/gm)].pop();
  // The English line wins if both are there, and a name of nothing but spaces counts as no
  // correction.
  return (said ?? zh)?.[1].trim() || null;
}

async function photoOf(backend: Backend, call: Call, body: Body): Promise<Uint8Array | null> {
  // A path is final: if the stored photo cannot be read, a photo in the same body is not tried.
  // The null leads to status 400 in `chat`.
  if (body.image_path) return readOwnObject(backend, call.caller, 'food-images', text(body.image_path));
  const [first] = Array.isArray(body.images) ? (body.images as { base64?: unknown }[]) : [];
  // Buffer.from skips characters that are not Base64 instead of throwing, so unusable input shows
  // up as a length of 0.
  const photo = Buffer.from(text(first?.base64) || text(body.image), 'base64');
  return photo.length ? photo : null;
}

/** The user's data that the app sends along with a request. */
const contextIn = ({ system, healthContext, systemSuffix }: Body) =>
  [userDataIn(text(system)), text(healthContext), text(systemSuffix)].join('\n');

function readPhoto(mode: AiMode, body: Body, photo: Uint8Array, locale: Locale): string {
  if (mode === 'label_scan') return readFoodLabel(photo, locale);
  if (mode === 'supplement_scan') return readSupplementLabel(photo, locale);
  const correction = correctionIn(text(body.system));
  // With a correction the person's words are analysed like a typed description, and the photo has
  // no influence on the result.
  return correction
    ? analyseDescription(readMessage(correction), contextIn(body), locale)
    : analyseForCard(photographedMeal(photo, locale), locale, contextIn(body), '');
}

/** The reply's text for the modes that answer with one. */
function compose(mode: AiMode, body: Body, locale: Locale): string {
  if (mode === 'meal_review')
    return reviewMeal(text(body.mealFood), userDataIn(text(body.mealContext)), locale);
  if (mode === 'memory_extraction')
    return JSON.stringify(extractMemories(lastUserMessage(turnsOf(body.messages))));
  return converse(turnsOf(body.messages), contextIn(body), locale);
}

/**
 * A disabled first step goes before "not food". Otherwise a scripted reply replaces only the
 * names, while the summary still comes from the photo.
 */
function answerFirstStep(call: Call, photo: Uint8Array, script: Script, locale: Locale): void {
  const said = typeof script.reply === 'string' ? script.reply : undefined;
  if (script.step1Disabled) sendJson(call.res, 200, { success: true, step1_disabled: true });
  else if (script.notFood) sendJson(call.res, 200, { success: false, not_food: true, message: said });
  else {
    const look = firstPhotoResult(photographedMeal(photo, locale), locale);
    sendJson(call.res, 200, { success: true, ...look, ...(said ? { foodNames: said } : {}) });
  }
}

/** Shown beneath an analysis as its author. */
const VENDOR: Bilingual = ['本地演示服务', 'the local demo'];

/** Answers all requests to the AI nutritionist. Flags in the body say what is asked for. */
export const chat: Layer = (backend) => async (call) => {
  const body = await call.json();
  const mode = modeOf(body);
  const script = scriptFor(backend, call, mode);
  // QUOTA_KEYS has no entry for picture_search, so the mode itself serves as the key there. Once
  // the script has answered, nothing more may be sent.
  if (!script || (await answeredByScript(call, script, QUOTA_KEYS[mode] ?? mode))) return;

  const locale = localeOf(body.locale);
  if (mode === 'picture_search') {
    // The ending is dropped so that "Pizza food" and "Pizza" give the same picture.
    const name = text(body.imageSearch).replace(/ food$/, '');
    const imageDataUri = `data:image/png;base64,${drawFood(name).toString('base64')}`;
    return sendJson(call.res, 200, { success: true, imageDataUri });
  }

  let photo: Uint8Array | null = null;
  if (['first_step', 'label_scan', 'supplement_scan', 'photo_analysis'].includes(mode)) {
    photo = await photoOf(backend, call, body);
    // After this status the app sends the photo itself.
    if (!photo) return sendJson(call.res, 400, { success: false, error: 'The photo cannot be read' });
    if (mode === 'first_step') return answerFirstStep(call, photo, script, locale);
  }
  const said = typeof script.reply === 'string' ? script.reply : undefined;
  // The description is read before the reply is composed, because it may turn out to be a refusal,
  // which needs another form of answer. A scripted reply makes this reading unnecessary.
  const described =
    mode === 'text_analysis' && !said ? readDescription(lastUserMessage(turnsOf(body.messages))) : null;
  // A refusal is sent with status 200 and told apart by not_food. Its own reason goes before a
  // scripted text.
  if (script.notFood || described?.refusal) {
    const error = described?.refusal ? pick(described.refusal, locale) : said;
    return sendJson(call.res, 200, { success: false, not_food: true, error });
  }

  // Kept as a function so that nothing is composed when a scripted reply is used.
  const reply = () => {
    if (described) return analyseDescription(described.own, contextIn(body), locale);
    // The photo is set here only for the two label scans and the photo analysis; the first step
    // has already returned.
    return photo ? readPhoto(mode, body, photo, locale) : compose(mode, body, locale);
  };
  const message = said ?? reply();
  // Scripted chunks replace the pieces of the message, so in a stream they decide what the app
  // receives.
  if (body.stream) return sendEvents(call, toEvents(script.chunks ?? piecesOf(message), 't'), script);
  sendJson(call.res, 200, {
    success: true,
    message,
    ...(mode === 'photo_analysis' && { inference: { vendor: pick(VENDOR, locale), model: '', kb: false } }),
  });
};
