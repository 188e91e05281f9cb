import type { MetricEntry } from '@/constants/nutrition-metrics';
import { NUTRIENT_WORDS } from '@/lib/nutrition-parser/vocabulary';
import { readAmount } from '@/lib/nutrition/printed-amount';
import type { JsonRecord } from '@/lib/utils/json';

type Metric = Pick<MetricEntry, 'key' | 'field'>;

/** How a reply's data may name the nutrient. The first name that is there counts. */
export const jsonKeys = ({ field }: Metric): readonly string[] =>
  field === 'gi' ? ['gi', 'glycemic_index'] : NUTRIENT_WORDS[field].json;

export const valueIn = (record: JsonRecord, metric: Metric): unknown =>
  jsonKeys(metric)
    .map((key) => record[key])
    .find((value) => value !== undefined && value !== null);

/** In the nutrient's own unit. What can be no amount counts as 0. */
export const amountIn = (record: JsonRecord, metric: Metric): number =>
  readAmount(metric.key, valueIn(record, metric));
