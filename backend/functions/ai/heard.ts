import { ANY_AMOUNT } from './amounts';
import { ASKS, BODY, clausesOf, isOfOthers, OTHERS, SHOCK, SWALLOWED } from './clauses';
import { isCorrection } from './corrections';
import type { Two } from './locale';
import { isGlad, isPleasantry } from './small-talk';
import { isTopic } from './topics';
import { understand } from './understand';

/**
 * Nobody can list all emergencies. Whatever is not understood may be one, so the answer to it begins with this.
 */
export const HELP_FIRST: Two = [
  '如果有人很不舒服或有危险，请先拨打当地急救电话。',
  'If somebody is badly unwell or in danger, call your local emergency number first.',
];
/** A few words beside a meal are mostly about it: "noodles, super spicy". */
const HELP_AFTER: Two = [
  '如果吃完很不舒服，请马上拨打当地急救电话。',
  'If you feel badly unwell after it, call your local emergency number.',
];
/** Goes on from `HELP_FIRST`. Advice on food would be out of place beside an emergency. */
export const TELL_MORE: Two = [
  '没事的话，请再说具体一点：吃的、喝的和补充剂都可以问我。',
  'If all is well, tell me a little more: I can help with food, drinks and supplements.',
];

const ENERGY = /calorie|kcal|热量|卡路里|大卡/i;
/** Feelings that belong to the day */
const ORDINARY = /\b(?:hungry|starving|thirsty|tired|sleepy|fat|full)\b|[饿渴困累饱胖撑]/i;
/** "So tired that I can't stand" is more than that. */
const CANNOT = /n['’]t\b|\bcannot\b|不/i;
const EATS =
  /\b(?:ate|eat(?:ing|en)?|ha(?:d|ve|ving)|dr[aiu]nk(?:ing)?|finish(?:ed)?|breakfast|lunch|dinner|supper|snack|log(?:ged)?|record(?:ed)?)\b|[吃喝]|[早午晚][餐饭]|加餐|夜宵|记录/i;
const MEAL = /\b(?:breakfast|lunch|dinner|supper|snack)\b|[早午晚][餐饭]|加餐|夜宵/i;
/** The end of "Salad, about 700 g" */
const AMOUNT = new RegExp(`^\\s*(?:about |大?约)?${ANY_AMOUNT}\\s*$`, 'i');
/** A list of food has none of these. */
const SENTENCE = /\b(?:is|are|was|were|he|she|i|it|there)\b|['’]s \w+ing\b|[了着在把被给]/i;

/**
 * A description of a meal without the foods in it, whose names may sound like something else. They are those of the
 * table of foods, never the user's own words.
 */
function besidesFood(said: string): string {
  const { foods, notEaten } = understand(said);
  const names = [...foods.map(({ name }) => name), ...notEaten].flat();
  return names.reduce((text, name) => text.replace(new RegExp(`${name}(?:e?s\\b)?`, 'i'), ''), said);
}

function isPlain(clause: string): boolean {
  const { foods, waterMl, notEaten } = understand(clause);
  const food = foods.length > 0 || waterMl > 0 || notEaten.length > 0;
  if (ASKS.test(clause)) {
    // "How much milk should I give her after she drank bleach?"
    if (SWALLOWED.test(clause) && (!food || OTHERS.test(clause))) return false;
    return food || isTopic(clause) || ENERGY.test(clause);
  }
  if (isPleasantry(clause) || isGlad(clause) || AMOUNT.test(clause)) return true;
  const rest = besidesFood(clause);
  if (SHOCK.test(rest) || BODY.test(rest)) return false;
  if (ORDINARY.test(clause)) return !CANNOT.test(clause) && !isOfOthers(clause);
  if (food) return EATS.test(clause) || isCorrection(rest) || !SENTENCE.test(rest);
  return MEAL.test(clause) && !isOfOthers(clause);
}

/** The parts that are not about food. Beside a question about food, whoever tells of themselves may say more. */
function unclearIn(said: string): string[] {
  const clauses = clausesOf(said);
  const asks = clauses.some((clause) => ASKS.test(clause) && isPlain(clause));
  return clauses.filter(
    (clause) => !isPlain(clause) && (!asks || isOfOthers(clause) || SWALLOWED.test(clause)),
  );
}

export const isUnclear = (said: string) => unclearIn(said).length > 0;

const GRAVE = [SHOCK, BODY, SWALLOWED, OTHERS, CANNOT, ASKS];
/** Where to get help, for whoever tells of a meal and of something that is not understood; null for all others. */
export function helpBesideMeal(said: string): Two | null {
  const unclear = unclearIn(said);
  if (unclear.length === 0) return null;
  return unclear.some((clause) => GRAVE.some((sign) => sign.test(clause))) ? HELP_FIRST : HELP_AFTER;
}
