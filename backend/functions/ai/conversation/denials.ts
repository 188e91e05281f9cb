import { withoutDenials } from '@/lib/nutrition/not-eaten';
import type { Bilingual } from '../locale';
import { withoutAllergies } from '../person/avoided-foods';
import { ASKS, EATEN } from '../reading/clauses';
import { FORBIDDEN } from '../reading/forbidden-foods';
import type { Clause, Message } from '../reading/message';
import { DIETING } from './topics';

const NOTED: Bilingual = [
  '记下了，我的建议里不会有它。',
  'Thank you for telling me. I will leave that out of what I suggest.',
];

export const NOT_YOUR_MEAL: Bilingual = [
  '那不是你自己吃的，我就不算进你的今天了。',
  'You did not have that yourself, so I leave it out of your day.',
];

const NOT_EATEN: Bilingual = [
  '好的，没吃的我就不算进去了。',
  'All right, I leave out what you did not have.',
];

/** Matches what remains of "I am allergic to mango" when the allergy is taken out. */
const NOTHING_ELSE = /^[\s.,!。，！]*(?:i(?: am|['’]m| have)(?: an?)?|我有?)?[\s.,!。，！]*$/i;

/** The answer to a message that only names an allergy. Null for all other messages. */
export function answerAllergy(text: string): Bilingual | null {
  const besides = withoutAllergies(text);
  return besides !== text && NOTHING_ELSE.test(besides) ? NOTED : null;
}

/** Matches the beginning of a clause such as "Actually no fries". */
const BEGINS_WITH_NO =
  /^\s*(?:(?:actually|sorry|oh|wait|and|so|but) )*(?:no|not|neither)\b|^(?:其实)?[没不]/i;

/** Whether a clause only says what was not eaten. 吃了鸡肉没吃皮 also says what was. */
function deniesEating({ text, notEaten }: Clause): boolean {
  const left = withoutDenials(text).trim();
  if (left.endsWith('…') && !EATEN.test(left)) return true;
  return BEGINS_WITH_NO.test(text) && !EATEN.test(text) && notEaten.length > 0;
}

/** The answer to a message that only says what the user does not eat. Null for all other messages. */
export function answerDenial({ text, foods, waterMl, clauses }: Message): Bilingual | null {
  if (foods.length > 0 || waterMl > 0 || ASKS.test(text) || DIETING.test(text)) return null;
  if (!clauses.every(deniesEating)) return null;
  return FORBIDDEN.some((pattern) => text.search(pattern) >= 0) ? NOTED : NOT_EATEN;
}
