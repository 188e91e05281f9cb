/*
 * Turns the ids of frequencies and time slots into words in the user's language. Both tables are
 * read through one lookup, which falls back to the id, and their types demand a label in each
 * language for each id.
 */
import type { AppLocale } from '@/constants/i18n/locale';
import type { SupplementTimeSlot } from '@/constants/supplement-slots';
import type { SupplementFrequency } from '@/lib/supplements/model';

const FREQUENCY_LABELS: Record<SupplementFrequency, Record<AppLocale, string>> = {
  daily: { zh: '每日1次', en: 'Once daily' },
  twice_daily: { zh: '每日2次', en: 'Twice daily' },
  three_daily: { zh: '每日3次', en: '3x daily' },
};

/**
 * Follows the order of the table, so moving a row there also moves it here.
 */
export const FREQUENCIES = Object.keys(FREQUENCY_LABELS) as SupplementFrequency[];

const SLOT_LABELS: Record<SupplementTimeSlot, Record<AppLocale, string>> = {
  midnight: { zh: '凌晨', en: 'Late Night' },
  dawn: { zh: '清晨', en: 'Dawn' },
  morning: { zh: '早晨', en: 'Morning' },
  forenoon: { zh: '上午', en: 'Late AM' },
  noon: { zh: '中午', en: 'Noon' },
  afternoon: { zh: '下午', en: 'Afternoon' },
  evening: { zh: '晚上', en: 'Evening' },
  night: { zh: '晚间', en: 'Night' },
  before_bed: { zh: '睡前', en: 'Bedtime' },
};

type Labels = Readonly<Record<string, Record<AppLocale, string>>>;

/** The AI may use an id that the table lacks. Such an id is shown as it is. */
const labelIn = (labels: Labels) => (id: string, locale: AppLocale) =>
  Object.hasOwn(labels, id) ? labels[id][locale] : id;

/**
 * For example, "daily" in English gives "Once daily", while "weekly" stays "weekly".
 */
export const frequencyLabel = labelIn(FREQUENCY_LABELS);
export const slotLabel = labelIn(SLOT_LABELS);
