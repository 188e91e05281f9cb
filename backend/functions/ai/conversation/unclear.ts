import { ANY_AMOUNT } from '../reading/amounts';
import {
  ASKS,
  BODY_PARTS,
  clausesOf,
  isAboutOthers,
  OTHER_PEOPLE,
  ALLERGY_SIGNS,
  SWALLOWED,
} from '../reading/clauses';
import { isCorrection } from '../reading/corrections';
import type { Bilingual } from '../locale';
import { isGoodNews, isPleasantry } from './small-talk';
import { isTopic } from './topics';
import { findFoods } from '../reading/find-foods';

/** Begins the answer to a message that is not understood. It may be about an emergency, as no list has them all. */
export const HELP_FIRST: Bilingual = [
  '如果有人很不舒服或有危险，请先拨打当地急救电话。',
  'If somebody is badly unwell or in danger, call your local emergency number first.',
];
/** Used in place of `HELP_FIRST` when the words that are not understood are harmless, as in "noodles, super spicy". */
const HELP_AFTER: Bilingual = [
  '如果吃完很不舒服，请马上拨打当地急救电话。',
  'If you feel badly unwell after it, call your local emergency number.',
];
/** Follows `HELP_FIRST`, since advice on food would be out of place beside an emergency. */
export const TELL_MORE: Bilingual = [
  '没事的话，请再说具体一点：吃的、喝的和补充剂都可以问我。',
  'If all is well, tell me a little more: I can help with food, drinks and supplements.',
];

const ENERGY = /calorie|kcal|热量|卡路里|大卡/i;
/** Ordinary feelings, which are no reason to offer help. */
const ORDINARY = /\b(?:hungry|starving|thirsty|tired|sleepy|fat|full)\b|[饿渴困累饱胖撑]/i;
/** "So tired that I can't stand" is more than an ordinary feeling. */
const CANNOT = /n['’]t\b|\bcannot\b|不/i;
const EATS =
  /\b(?:ate|eat(?:ing|en)?|ha(?:d|ve|ving)|dr[aiu]nk(?:ing)?|finish(?:ed)?|breakfast|lunch|dinner|supper|snack|log(?:ged)?|record(?:ed)?)\b|[吃喝]|[早午晚][餐饭]|加餐|夜宵|记录/i;
const MEAL = /\b(?:breakfast|lunch|dinner|supper|snack)\b|[早午晚][餐饭]|加餐|夜宵/i;
/** Matches a clause that is only an amount, as in "Salad, about 700 g". */
const AMOUNT = new RegExp(`^\\s*(?:about |大?约)?${ANY_AMOUNT}\\s*$`, 'i');
/** Words that a mere list of food does not contain. */
const SENTENCE = /\b(?:is|are|was|were|he|she|i|it|there)\b|['’]s \w+ing\b|[了着在把被给]/i;

/**
 * Takes the names of foods out of a description, since they may sound like something else. The names come from the
 * table of foods, never from the user, so they are safe in a pattern.
 */
function besidesFood(said: string): string {
  const { foods, notEaten } = findFoods(said);
  const names = [...foods.map(({ name }) => name), ...notEaten].flat();
  return names.reduce((text, name) => text.replace(new RegExp(`${name}(?:e?s\\b)?`, 'i'), ''), said);
}

function isPlain(clause: string): boolean {
  const { foods, waterMl, notEaten } = findFoods(clause);
  const food = foods.length > 0 || waterMl > 0 || notEaten.length > 0;
  if (ASKS.test(clause)) {
    // A question may be about an emergency: "How much milk should I give her after she drank bleach?"
    if (SWALLOWED.test(clause) && (!food || OTHER_PEOPLE.test(clause))) return false;
    return food || isTopic(clause) || ENERGY.test(clause);
  }
  if (isPleasantry(clause) || isGoodNews(clause) || AMOUNT.test(clause)) return true;
  const rest = besidesFood(clause);
  if (ALLERGY_SIGNS.test(rest) || BODY_PARTS.test(rest)) return false;
  if (ORDINARY.test(clause)) return !CANNOT.test(clause) && !isAboutOthers(clause);
  if (food) return EATS.test(clause) || isCorrection(rest) || !SENTENCE.test(rest);
  return MEAL.test(clause) && !isAboutOthers(clause);
}

/**
 * The clauses that are not understood. If the message also has a plain question, the user may explain it in any words:
 * then only clauses about other people or about something that was swallowed count.
 */
function unclearIn(said: string): string[] {
  const clauses = clausesOf(said);
  const asks = clauses.some((clause) => ASKS.test(clause) && isPlain(clause));
  return clauses.filter(
    (clause) => !isPlain(clause) && (!asks || isAboutOthers(clause) || SWALLOWED.test(clause)),
  );
}

export const isUnclear = (said: string) => unclearIn(said).length > 0;

const GRAVE = [ALLERGY_SIGNS, BODY_PARTS, SWALLOWED, OTHER_PEOPLE, CANNOT, ASKS];
/** Where to get help, if a part of the message is not understood. Null if all of it is. */
export function helpIfUnclear(said: string): Bilingual | null {
  const unclear = unclearIn(said);
  if (unclear.length === 0) return null;
  return unclear.some((clause) => GRAVE.some((sign) => sign.test(clause))) ? HELP_FIRST : HELP_AFTER;
}
