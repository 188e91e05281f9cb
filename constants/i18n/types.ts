import type { account } from './zh/account';
import type { common } from './zh/common';
import type { food } from './zh/food';
import type { health } from './zh/health';
import type { misc } from './zh/misc';

export type { AppLocale } from './locale';

/** The types come from the Chinese texts, so the English ones must have the same members. */
export interface I18nParts {
  common: typeof common;
  account: typeof account;
  food: typeof food;
  health: typeof health;
  misc: typeof misc;
}

/** All texts of the app in one language. */
export type I18nTable = Readonly<
  I18nParts['common'] & I18nParts['account'] & I18nParts['food'] & I18nParts['health'] & I18nParts['misc']
>;
