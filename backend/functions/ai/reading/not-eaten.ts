import { DENIED_EATING, NOT_ZH } from '@/lib/nutrition/not-eaten';
import { ANY_AMOUNT, FOUND } from './amounts';

/** Matches the words that deny a food in "no fries", "remove the fries" and 把薯条去掉. */
const DENIED_FOOD = [
  /\b(?:no|not|neither|nor|without|instead of|avoid|remove|delete|take off|leave out) (?:(?:any|the|an?|my|more|much) )?(?:(?:\w+, )*\w+ or )?/gi,
  new RegExp(`(?:${NOT_ZH}(?:有|是|要|加|放|含|[^想]到)|没)`, 'g'),
  /把[^，。！,.!]+?(?=[去删]掉|删除|移除)|(?:[去删]掉|删除|移除)/g,
];
/** Says that a food was eaten after all, as in "I didn't want the cake, but I ate it". */
export const ATE_IT = new RegExp(
  `\\b(?:ate|had|drank) (?:it|them|(?:some|${ANY_AMOUNT})(?: today)?(?=\\W*$))|[吃喝]了(?:[一两几半]?[点块口个杯碗片])?(?=$|[，。！,.!])`,
  'i',
);

/**
 * Returns a function that says whether the food at a position of `text` is named as not eaten. `rest` is the same text
 * with `FOUND` in place of each character of the foods.
 */
export function notEatenIn(text: string, rest: string): (at: number) => boolean {
  const reaches = [...DENIED_EATING, ...DENIED_FOOD]
    .flatMap((denied) => [...text.matchAll(denied)])
    .map(({ index, 0: { length } }) => ({ from: index, to: index + length }))
    .filter(({ to }) => rest.includes(FOUND, to) || !ATE_IT.test(rest.slice(to)));
  return (at) => reaches.some(({ from, to }) => from <= at && at <= to);
}
