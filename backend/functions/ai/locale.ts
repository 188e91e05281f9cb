import { round } from '@/lib/utils/round';
import type { Locale } from '../../contract';

export type { Locale };

/** A text in Chinese and in English. */
export type Bilingual = readonly [zh: string, en: string];

export const localeOf = (value: unknown): Locale => (value === 'en' ? 'en' : 'zh');

/** A text that is used only under a condition. */
export type Line = readonly [when: boolean, zh: string, en: string];

/** The texts whose condition is true, in their order. */
export const linesFor = (lines: readonly Line[], locale: Locale): string[] =>
  lines.filter(([when]) => when).map(([, zh, en]) => (locale === 'en' ? en : zh));

export const pick = (text: Bilingual, locale: Locale) => text[locale === 'en' ? 1 : 0];

/** Joins sentences: with a space in English, without one in Chinese. */
export const sentences = (parts: string[], locale: Locale) =>
  parts.filter(Boolean).join(locale === 'en' ? ' ' : '');

/** "rice, egg and milk" or 米饭、鸡蛋和牛奶. */
export function listOf(words: string[], locale: Locale): string {
  if (words.length < 2) return words[0] ?? '';
  const head = words.slice(0, -1).join(locale === 'en' ? ', ' : '、');
  return `${head}${locale === 'en' ? ' and ' : '和'}${words[words.length - 1]}`;
}

export const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1);

/** Whether the user reads amounts of water in ounces, which the app's context then asks for. */
export const readsOunces = (context: string) => /write every amount of water in oz/i.test(context);

const ML_PER_OZ = 29.5735;
export const ounces = (ml: number) => round(ml / ML_PER_OZ);

/** A whole number as people write it: 1,240 in English, 1240 in Chinese. */
export const figure = (value: number, locale: Locale) =>
  locale === 'en' ? round(value).toLocaleString('en-US') : String(round(value));
