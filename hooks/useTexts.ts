import { type AppLocale, getI18n, type I18nTable, languageOf } from '@/constants/i18n';
import { useI18n } from '@/hooks/useLocale';

/** A view's own texts that are not in the string table. They are in a `texts.ts` beside the view. */
export type OwnTexts = Readonly<Record<string, Readonly<Record<AppLocale, string>>>>;
export type Texts<Own extends OwnTexts> = I18nTable & { readonly [Name in keyof Own]: string };

const merged = new WeakMap<OwnTexts, Partial<Record<AppLocale, I18nTable>>>();

/** Like `useTexts`, for code outside of views: the string table in one language with the `own` texts. */
export function textsIn<Own extends OwnTexts>(locale: AppLocale, own: Own): Texts<Own> {
  const known = merged.get(own) ?? {};
  merged.set(own, known);
  // The table is the prototype, because copying its hundreds of entries would delay the first screen.
  known[locale] ??= Object.assign(
    Object.create(getI18n(locale)) as I18nTable,
    Object.fromEntries(Object.entries(own).map(([name, text]) => [name, text[locale]])),
  );
  return known[locale] as Texts<Own>;
}

export const useLanguage = (): AppLocale => languageOf(useI18n());

/**
 * The texts of a view in the user's language: the string table and, with `own`, those beside the view.
 * `fmt` fills placeholders such as "{name}".
 */
export function useTexts(): I18nTable;
export function useTexts<Own extends OwnTexts>(own: Own): Texts<Own>;
export function useTexts(own?: OwnTexts): I18nTable {
  const locale = useLanguage();
  return own ? textsIn(locale, own) : getI18n(locale);
}
