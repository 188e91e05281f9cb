import type { MetricEntry } from '@/constants/nutrition-metrics';
import { wordsFor } from '@/lib/nutrition-parser/labels';
import { eatenIn } from '@/lib/nutrition-parser/portion-eaten';
import { findAmount, readAmount } from '@/lib/nutrition/printed-amount';
import { isRecord, type JsonRecord, printable } from '@/lib/utils/json';

type Metric = Pick<MetricEntry, 'key' | 'field'>;

export const CALORIES = { key: 'calories', field: 'calories' } as const;

/** The keys under which a reply's data may have the nutrient. The first one present counts. */
export const jsonKeys = (metric: Pick<Metric, 'field'>): readonly string[] => wordsFor(metric).json;

export const valueIn = (record: JsonRecord, metric: Pick<Metric, 'field'>): unknown =>
  jsonKeys(metric)
    .map((key) => record[key])
    .find((value) => value !== undefined && value !== null);

/** The nutrient's amount in its own unit, and for a range its middle. Undefined when the record has no amount. */
export function knownAmountIn(record: JsonRecord, metric: Metric): number | undefined {
  let value = valueIn(record, metric);
  if (isRecord(value)) {
    const { amount, total, per_serving, unit } = value;
    value = [value.value ?? amount ?? total ?? per_serving, unit].map(printable).join(' ');
  }
  if (typeof value === 'number') return readAmount(metric.key, value);
  const amount = typeof value === 'string' ? findAmount(metric.key, eatenIn(value)) : undefined;
  return amount && (amount.least + amount.most) / 2;
}

/** Like `knownAmountIn`, but a missing amount counts as 0. */
export const amountIn = (record: JsonRecord, metric: Metric): number => knownAmountIn(record, metric) ?? 0;

/** The milligrams of sodium in an amount of salt, which is 40 % sodium. A number without a unit counts as grams. */
export function sodiumInSalt(value: unknown): number | undefined {
  const text = printable(value);
  const salt = findAmount('sodium', /^[\d.,]+$/.test(text) ? `${text} g` : text);
  return salt && 0.2 * (salt.least + salt.most);
}
