import type { Backend, Call, Layer } from '@/backend/contract';
import { sendJson } from '@/backend/http';
import { readOwnObject } from '@/backend/storage';
import { analyseForCard, firstPhotoResult } from '../meals/analysis';
import { scriptFor, piecesOf, answeredByScript, sendEvents } from './stream';
import { withoutMealsOfOthers, ALLERGY_SIGNS } from '../reading/clauses';
import { converse, NOT_YOUR_MEAL, answerDenial, type Turn } from '../conversation/conversation';
import { emergencyHelp } from '../person/emergencies';
import { readFoodLabel, readSupplementLabel } from '../meals/labels';
import { HELP_FIRST, isUnclear } from '../conversation/unclear';
import { localeOf, pick, type Locale, type Bilingual } from '../locale';
import { describedMeal, photographedMeal } from '../meals/meal';
import { reviewMeal } from '../meals/review';
import { extractMemories } from '../person/memories';
import { readPerson, userDataIn } from '../person/traits';
import { drawFood } from '../meals/picture';
import type { AiMode, Script } from './scripted-answers';

type Body = Record<string, unknown>;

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
  if (body.image_path || body.image) return 'photo_analysis';
  return 'voice';
}

const text = (value: unknown) => (typeof value === 'string' ? value : '');

export const turnsOf = (messages: unknown): Turn[] =>
  (Array.isArray(messages) ? (messages as Partial<Turn>[]) : []).map((turn) => ({
    role: text(turn?.role),
    content: text(turn?.content),
  }));

const lastWords = (body: Body) =>
  turnsOf(body.messages).findLast(({ role }) => role === 'user')?.content ?? '';

/** The user's own name for a dish, from the line that the app adds to the prompt for a correction. */
function correctionIn(system: string): string | null {
  const said = [...system.matchAll(/User identifies this food as: (.+?)(?:\.(?=\s|$)|$)/gm)].pop();
  const zh = [...system.matchAll(/用户认为这道菜是：(.+?)(?:。|$)/gm)].pop();
  return (said ?? zh)?.[1].trim() || null;
}

async function photoOf(backend: Backend, call: Call, body: Body): Promise<Uint8Array | null> {
  if (body.image_path) return readOwnObject(backend, call.caller, 'food-images', text(body.image_path));
  const [first] = Array.isArray(body.images) ? (body.images as { base64?: unknown }[]) : [];
  const photo = Buffer.from(text(first?.base64) || text(body.image), 'base64');
  return photo.length ? photo : null;
}

/**
 * Analyses a meal that the user has described. If they also mention an emergency, the reply is only the help for it.
 */
function analyseWords(said: string, context: string, locale: Locale): string {
  const help =
    emergencyHelp(said, readPerson(context, said)) ?? (ALLERGY_SIGNS.test(said) ? HELP_FIRST : null);
  if (help) return pick(help, locale);
  return analyseForCard(describedMeal(said, locale), locale, context, said);
}

/** The reply's text for the modes that answer with one. */
function compose(mode: AiMode, body: Body, photo: Uint8Array | null, locale: Locale): string {
  const system = text(body.system);
  const context = [userDataIn(system), text(body.healthContext), text(body.systemSuffix)].join('\n');
  if (photo && mode === 'label_scan') return readFoodLabel(photo, locale);
  if (photo && mode === 'supplement_scan') return readSupplementLabel(photo, locale);
  if (photo) {
    const correction = correctionIn(system);
    if (correction) return analyseWords(correction, context, locale);
    return analyseForCard(photographedMeal(photo, locale), locale, context, '');
  }
  if (mode === 'meal_review')
    return reviewMeal(text(body.mealFood), userDataIn(text(body.mealContext)), locale);
  if (mode === 'memory_extraction') return JSON.stringify(extractMemories(lastWords(body)));
  if (mode === 'text_analysis') return analyseWords(withoutMealsOfOthers(lastWords(body)), context, locale);
  return converse(turnsOf(body.messages), context, locale);
}

function answerFirstStep(call: Call, photo: Uint8Array, script: Script, locale: Locale): void {
  const said = typeof script.reply === 'string' ? script.reply : undefined;
  if (script.step1Disabled) sendJson(call.res, 200, { success: true, step1_disabled: true });
  else if (script.notFood) sendJson(call.res, 200, { success: false, not_food: true, message: said });
  else {
    const look = firstPhotoResult(photographedMeal(photo, locale), locale);
    sendJson(call.res, 200, { success: true, ...look, ...(said ? { foodNames: said } : {}) });
  }
}

/** The reason for not logging a description in which the user has not eaten anything. Null if it can be logged. */
function notTheirs(description: string): Bilingual | null {
  if (!description) return null;
  const own = withoutMealsOfOthers(description);
  if (own && emergencyHelp(own, readPerson(own))) return null;
  const refusal = own ? answerDenial(own) : NOT_YOUR_MEAL;
  return refusal && isUnclear(description) ? HELP_FIRST : refusal;
}

/** Shown beneath an analysis as its author. */
const VENDOR: Bilingual = ['本地演示服务', 'the local demo'];

/** Answers all requests to the AI nutritionist. Flags in the body say what is asked for. */
export const chat: Layer = (backend) => async (call) => {
  const body = await call.json();
  const mode = modeOf(body);
  const script = scriptFor(backend, call, mode);
  if (!script || (await answeredByScript(call, script, QUOTA_KEYS[mode] ?? mode))) return;

  const locale = localeOf(body.locale);
  if (mode === 'picture_search') {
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
  const refusal = mode === 'text_analysis' && !said ? notTheirs(lastWords(body)) : null;
  if (script.notFood || refusal) {
    const error = refusal ? pick(refusal, locale) : said;
    return sendJson(call.res, 200, { success: false, not_food: true, error });
  }

  const message = said ?? compose(mode, body, photo, locale);
  if (body.stream) {
    const pieces = script.chunks ?? piecesOf(message);
    const events = pieces.map((piece) => (typeof piece === 'string' ? { t: piece } : piece));
    return sendEvents(call, events, script);
  }
  sendJson(call.res, 200, {
    success: true,
    message,
    ...(mode === 'photo_analysis' && { inference: { vendor: pick(VENDOR, locale), model: '', kb: false } }),
  });
};
