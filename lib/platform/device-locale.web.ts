/**
 * Asks the browser's language settings first, then `Intl`.
 */
export const localeSources: readonly (() => string | null | undefined)[] = [
  () => navigator.languages[0] || navigator.language,
  () => Intl.DateTimeFormat().resolvedOptions().locale,
];
