import type { account } from './zh/account';
import type { common } from './zh/common';
import type { food } from './zh/food';
import type { health } from './zh/health';
import type { misc } from './zh/misc';

export type { AppLocale } from './locale';

/** The Chinese texts give the shape; the English ones must fill it, member for member. */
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
