import { getLocales } from 'expo-localization';
import { I18nManager } from 'react-native';

/** Ways to read the phone's language, the best first. Each may throw or return nothing. */
export const localeSources: readonly (() => string | null | undefined)[] = [
  () => {
    const [first] = getLocales();
    return first?.languageCode || first?.languageTag;
  },
  () => I18nManager.getConstants().localeIdentifier,
  () => Intl.DateTimeFormat().resolvedOptions().locale,
];
