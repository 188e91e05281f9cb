/*
 * Patterns for food that people say they must not have. They are used on the users' own words and on the memories that
 * the app keeps of them.
 */

/** A remark in brackets belongs to the name before it. */
const BRACKETS = '[(（][^()（）\\n]*[)）]';
const NAME_EN = `((?:${BRACKETS}|(?!${BRACKETS})[^.,;!?\\n]){2,60}?)(?=[.,;!?。，；！？\\n]| but | and i |$)`;
const NAME_ZH = `((?:${BRACKETS}|(?!${BRACKETS})[^，。；！？\\s不]){1,12}?)`;

export const ALLERGIC = [
  new RegExp(`(?<!not )\\ballergic to (?!(?:it|them|that|this)\\b)${NAME_EN}`, 'gi'),
  new RegExp(`对${NAME_ZH}过敏`, 'g'),
];

/** Matches food that is forbidden. "I can't eat another bite" forbids nothing, and 能不能吃 is a question. */
export const FORBIDDEN = [
  new RegExp(
    `(?:\\b(?:i (?:can['’]?t|cannot)|must(?:n['’]?t| not)|not (?:allowed|supposed) to|won['’]?t let me|told me not to) (?:eat|have|drink)|\\b(?:told me to|must) avoid) (?:any )?(?!(?:it|them|that|this|the|an?|any|without|my|all|more|another|much|so|too|anything|everything|breakfast|lunch|dinner)\\b)${NAME_EN}`,
    'gi',
  ),
  new RegExp(
    `(?:(?:(?<![特分])别|不[让许准]|(?<!能)不能|(?<!可)不可以)(?:我|再)*[吃喝碰]|要避开)(?![完光掉饱够下太多早午晚]|东西|什么)${NAME_ZH}(?=[，。；！？\\s了的吗]|$)`,
    'g',
  ),
];

/** Removes remarks in brackets, even if one of the brackets was cut off. */
export const withoutBrackets = (name: string) => name.replace(/[(（][^)）]*[)）]?|[)）]/g, ' ').trim();
