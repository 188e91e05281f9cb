import { ANY_AMOUNT } from './amounts';
import { understand } from './understand';

const AROUND =
  '\\b(?:yes|no|ok|sorry|oh|wait|but|actually|it|that|was|i|had|ate|drank|only|just|about)\\b|[好不对是但其实我只就大概约吃喝了]|[\\s,.!，。！]';
/** Nothing but an amount, as in "it was two bowls" and 只吃了一半 */
const ONLY_AMOUNT = new RegExp(`^(?:${AROUND})*?(${ANY_AMOUNT}半?)(?:it|that|them)?[\\s.!。！]*$`, 'i');

/** What somebody said last. If it corrects only the amount of a food, it names that food, too. */
export function lastInFull(said: readonly string[]): string {
  const last = said.at(-1) ?? '';
  const amount = ONLY_AMOUNT.exec(last)?.[1].trim();
  if (!amount) return last;
  const meal = said.map((words) => understand(words).foods).findLast((foods) => foods.length > 0);
  if (meal?.length !== 1) return last;
  const [zh, en] = meal[0].name;
  return /\p{Script=Han}/u.test(last) ? `我吃了${amount}${zh}` : `I had ${amount} ${en}`;
}
