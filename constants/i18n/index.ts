import { account as enAccount } from './en/account';
import { common as enCommon } from './en/common';
import { food as enFood } from './en/food';
import { health as enHealth } from './en/health';
import { misc as enMisc } from './en/misc';
import type { AppLocale, I18nTable } from './types';
import { account as zhAccount } from './zh/account';
import { common as zhCommon } from './zh/common';
import { food as zhFood } from './zh/food';
import { health as zhHealth } from './zh/health';
import { misc as zhMisc } from './zh/misc';

export type { AppLocale, I18nTable } from './types';

const build: Record<AppLocale, () => I18nTable> = {
  zh: () => ({ ...zhCommon, ...zhAccount, ...zhFood, ...zhHealth, ...zhMisc }),
  en: () => ({ ...enCommon, ...enAccount, ...enFood, ...enHealth, ...enMisc }),
};
/** Most users need only one of the two tables, so each is built when it is first needed. */
const tables: Partial<Record<AppLocale, I18nTable>> = {};

/** Returns the English table for "en" and the Chinese one for anything else. */
export function getI18n(locale?: string | null): I18nTable {
  const language = locale === 'en' ? 'en' : 'zh';
  return (tables[language] ??= build[language]());
}

export const languageOf = (table: I18nTable): AppLocale => (table === tables.en ? 'en' : 'zh');

/** Fills "{name}" with the value of that name. Placeholders without a value stay as they are. */
export function fmt(template: string, values: Record<string, string | number>): string {
  let text = template;
  for (const [name, value] of Object.entries(values)) text = text.split(`{${name}}`).join(String(value));
  return text;
}

/** Gives "5 min read" or "5 分钟观看". A value without digits is returned as it is. */
export function formatReadTime(
  value: string | number | null | undefined,
  locale: AppLocale,
  video: boolean,
): string {
  if (!value) return '';
  const minutes = /\d+/.exec(String(value))?.[0];
  if (!minutes) return String(value);
  return locale === 'en'
    ? `${minutes} min ${video ? 'watch' : 'read'}`
    : `${minutes} 分钟${video ? '观看' : '阅读'}`;
}
