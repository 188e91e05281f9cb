import { ANY_AMOUNT } from './amounts';
import type { Message } from './message';

/** What may stand beside a food or an amount in a correction, including the amount that was wrong. */
const AROUND = [
  `(?:\\bnot |不是)${ANY_AMOUNT}`,
  '\\b(?:yes|no|ok|sorry|oh|wait|but|and|actually|it|that|was|i|had|ate|drank|meant|make|change|to|the|an?|only|just|about)\\b',
  '[好不对错是但其实我只就大概约吃喝了改换成为又再还来加把]|[去删]掉|[\\s,.!，。！]',
].join('|');
const SMALL_WORDS = new RegExp(`${AROUND}|${ANY_AMOUNT}`, 'gi');
/** Whether a clause such as "no, it was pasta" has only words of a correction left when its food is taken out. */
export const isCorrection = (besidesFood: string) => besidesFood.replace(SMALL_WORDS, '') === '';

/** Matches a message that only corrects an amount, such as "it was two bowls" and 只吃了一半. */
const ONLY_AMOUNT = new RegExp(`^(?:${AROUND})*?(${ANY_AMOUNT}半?)(?:it|that|them)?[\\s.!。！]*$`, 'i');

/** Matches a message that only says that a food was eaten, such as "yes, I had it at noon" and 都吃完了. */
const ONLY_EATEN = new RegExp(
  `^(?:${AROUND}|[的都全])*?(?:\\b(?:ate|had|drank) (?:it|them|that)(?: all| both)?(?: (?:at|for|in) \\w+)?|[吃喝][完光]了?)[\\s.!。！]*$`,
  'i',
);

const sayEaten = (amounts: string[], inChinese: boolean) =>
  inChinese ? `我吃了${amounts.join('、')}` : `I had ${amounts.join(', ')}`;

/**
 * The text of the user's last message, completed by the foods that it refers to without naming them: those that "it"
 * stands for, the one whose amount is corrected, or the rest of the meal when one food is taken back.
 */
export function completeLast(messages: readonly Message[]): string {
  const [before, last] = [messages.at(-2), messages.at(-1)];
  if (!last) return '';
  const { text, notEaten } = last;
  const inChinese = /\p{Script=Han}/u.test(text);
  const foods = before?.foods ?? [];
  const left = foods.filter(({ name }) => !notEaten.includes(name));
  if (left.length > 0 && (left.length < foods.length || ONLY_EATEN.test(text))) {
    const names = left.map(({ name: [zh, en], grams }) =>
      inChinese ? `${grams}克${zh}` : `${grams} g ${en}`,
    );
    return [sayEaten(names, inChinese), ...(ONLY_EATEN.test(text) ? [] : [text])].join(', ');
  }

  const amount = ONLY_AMOUNT.exec(text)?.[1].trim();
  if (!amount) return text;
  const meal = messages.findLast((message) => message.foods.length > 0)?.foods;
  if (meal?.length !== 1) return text;
  const [zh, en] = meal[0].name;
  return sayEaten([inChinese ? `${amount}${zh}` : `${amount} ${en}`], inChinese);
}
