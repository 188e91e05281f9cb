/*
 * Defines which segments exist and in what order the strip shows them, and derives their type from
 * that list.
 */
import type { IconKey } from '@/components/quick-record/QuickIcon';
import type { I18nTable } from '@/constants/i18n';

/** The segments in the order of the strip. */
export const SEGMENTS = [
  { key: 'meal', label: 'quickRecordMeal' },
  { key: 'water', label: 'quickRecordWater' },
  { key: 'coffee', label: 'quickRecordCoffee' },
  { key: 'tea', label: 'quickRecordTea' },
  { key: 'beverage', label: 'quickRecordBeverage' },
  { key: 'milk', label: 'quickRecordMilk' },
  { key: 'juice', label: 'quickRecordJuice' },
] as const satisfies readonly { key: IconKey; label: keyof I18nTable }[];

/**
 * `as const` keeps the keys as literals; without it this would be plain `string`.
 */
export type Segment = (typeof SEGMENTS)[number]['key'];
