import type { Bilingual } from '../locale';
import { ANY_AMOUNT } from '../reading/amounts';
import { ALLERGY_SIGNS, ASKS, BODY_PARTS, isAboutOthers, OTHER_PEOPLE, SWALLOWED } from '../reading/clauses';
import { isCorrection } from '../reading/corrections';
import type { Clause, Message } from '../reading/message';
import { isGoodNews, isPleasantry } from './small-talk';
import { isTopic } from './topics';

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
 * Takes the names of foods out of a clause, since they may sound like something else. The names come from the table of
 * foods, never from the user, so they are safe in a pattern.
 */
function besidesFood({ text, foods, notEaten }: Clause): string {
  const names = [...foods.map(({ name }) => name), ...notEaten].flat();
  return names.reduce((rest, name) => rest.replace(new RegExp(`${name}(?:e?s\\b)?`, 'i'), ''), text);
}

/** Whether a clause is understood: it is about food, a known topic, small talk or an ordinary feeling. */
function isPlain(clause: Clause): boolean {
  const { text, foods, waterMl, notEaten } = clause;
  const hasFood = foods.length > 0 || waterMl > 0 || notEaten.length > 0;
  if (ASKS.test(text)) {
    // A question may be about an emergency: "How much milk should I give her after she drank bleach?"
    if (SWALLOWED.test(text) && (!hasFood || OTHER_PEOPLE.test(text))) return false;
    return hasFood || isTopic(text) || ENERGY.test(text);
  }
  if (isPleasantry(text) || isGoodNews(text) || AMOUNT.test(text)) return true;
  const rest = besidesFood(clause);
  if (ALLERGY_SIGNS.test(rest) || BODY_PARTS.test(rest)) return false;
  if (ORDINARY.test(text)) return !CANNOT.test(text) && !isAboutOthers(text);
  if (hasFood) return EATS.test(text) || isCorrection(rest) || !SENTENCE.test(rest);
  return MEAL.test(text) && !isAboutOthers(text);
}

/**
 * The clauses that are not understood. If the message also has a plain question, the user may explain it in any words:
 * then only clauses about other people or about something that was swallowed count.
 */
export function unclearClauses({ clauses }: Message): Clause[] {
  const unclear = clauses.filter((clause) => !isPlain(clause));
  const asksPlainly = clauses.some((clause) => ASKS.test(clause.text) && !unclear.includes(clause));
  return asksPlainly ? unclear.filter(({ text }) => isAboutOthers(text) || SWALLOWED.test(text)) : unclear;
}

const GRAVE = [ALLERGY_SIGNS, BODY_PARTS, SWALLOWED, OTHER_PEOPLE, CANNOT, ASKS];
/** Where to get help, if a message has clauses that are not understood. Null if it has none. */
export function helpIfUnclear(unclear: readonly Clause[]): Bilingual | null {
  if (unclear.length === 0) return null;
  return unclear.some(({ text }) => GRAVE.some((sign) => sign.test(text))) ? HELP_FIRST : HELP_AFTER;
}
