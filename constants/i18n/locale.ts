/**
 * Limits locales to the two that have texts; the meal labels map anything but "zh" to "en".
 */
export type AppLocale = 'zh' | 'en';
