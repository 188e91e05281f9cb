/*
 * Checks how a day's row becomes percentages, colours and texts, and how the resulting metrics are
 * sorted and picked. The tables build a row with a single nutrient and look at its metric, while
 * the sorting tests use small handmade metrics. The water unit is a stored setting, so it is
 * removed after each test.
 */
import { afterEach, describe, expect, it } from 'vitest';

import {
  getDefaultNutritionData,
  type NutrientKey,
  NUTRITION_METRIC_COUNT,
} from '@/constants/nutrition-metrics';
import { kv } from '@/lib/kv';
import {
  buildNutritionMetrics,
  getMacroSummary,
  getPointStatusColor,
  type NutritionMetric,
  type NutritionRow,
  smartRank,
  sortByAlert,
} from '@/lib/nutrition/scoring';

afterEach(() => void kv.remove('water_unit'));

const metric = (key: NutrientKey, row: NutritionRow) =>
  buildNutritionMetrics(row, 'en').find((entry) => entry.key === key)!;

// Calories are of the type 'normal', protein is a 'benefit' and sodium a 'limit'. 2006 of 2000 is
// 100.3 %, which is rounded to 100 and so still counts as achieved. Over a limit the excess is the
// plain difference: 2500 of 2300 gives 200, where the rounded 109 % would give 207.
it.each<[NutrientKey, number, number, Partial<NutritionMetric>]>([
  ['calories', 1500, 2000, { percent: 75, status: 'orange', remaining: 'Need 500 kcal more' }],
  ['calories', 2200, 2000, { percent: 110, status: 'red', remaining: 'Over by 200 kcal' }],
  ['calories', 2006, 2000, { percent: 100, status: 'orange', remaining: 'Achieved' }],
  ['water', 2000, 2000, { percent: 100, remaining: 'Achieved' }],
  ['protein', 59, 60, { percent: 98, status: 'green', remaining: 'Need 1 g more' }],
  ['protein', 72, 60, { percent: 120, status: 'orange', remaining: 'Achieved' }],
  ['protein', 96, 60, { percent: 160, status: 'red', remaining: 'Over by 36 g' }],
  ['sodium', 2000, 2300, { percent: 87, status: 'orange', remaining: '300 mg remaining' }],
  ['sodium', 2500, 2300, { percent: 109, status: 'red', remaining: 'Over by 200 mg' }],
  ['vitamin_b1', 0.8, 1.2, { percent: 67, status: 'green', remaining: 'Need 0.4 mg more' }],
  ['vitamin_b1', 1.16, 1.2, { percent: 97, status: 'green', remaining: 'Need 0.04 mg more' }],
  ['trans_fat', 1.6, 2, { percent: 80, status: 'orange', remaining: '0.4 g remaining' }],
  ['trans_fat', 2.3, 2, { percent: 115, status: 'red', remaining: 'Over by 0.3 g' }],
  ['alcohol', 10, 0, { percent: 100, status: 'orange', remaining: 'No target set' }],
])('%s, %d of %d', (key, current, target, expected) => {
  // Works only for keys that match their column. `gi` is stored as `avg_gi` and therefore has a
  // table of its own.
  const row = { [`intake_${key}_current`]: current, [`intake_${key}_target`]: target };
  expect(metric(key, row)).toMatchObject(expected);
});

// The colour follows the GI itself, not its share of the target 45. At 55 colour and text differ:
// orange starts there, while the text still calls it low.
it.each([
  [0, 'green', 'No data'],
  [54, 'green', 'Low GI, great'],
  [55, 'orange', 'Low GI, great'],
  [70, 'orange', 'Medium GI, watch intake'],
  [71, 'red', 'High GI, adjust diet'],
])('an average GI of %d is %s: %s', (gi, status, remaining) => {
  expect(metric('gi', { intake_avg_gi_current: gi, intake_avg_gi_target: 45 })).toMatchObject({
    status,
    remaining,
  });
});

it('shows water in the unit of the user', () => {
  kv.set('water_unit', 'oz');
  // Percent and status come from the stored millilitres. The rest is taken before rounding: 67.63
  // - 50.72 is 16.91, shown as 17.
  expect(metric('water', { intake_water_current: 1500, intake_water_target: 2000 })).toMatchObject({
    current: 50.7,
    target: 67.6,
    unit: 'oz',
    percent: 75,
    status: 'green',
    remaining: 'Need 17 oz more',
  });
});

it('takes what a row lacks for nothing', () => {
  const metrics = buildNutritionMetrics({ intake_iron_current: null });
  expect(metrics).toHaveLength(NUTRITION_METRIC_COUNT);
  expect(metrics[0]).toMatchObject({
    label: '热量',
    current: 0,
    target: 0,
    percent: 0,
    remaining: '未设目标',
  });
  expect(new Set(metrics.map(({ status }) => status))).toEqual(new Set(['green']));
});

it('colours a point of a chart by the same rules', () => {
  expect(getPointStatusColor('gi', 60, 55)).toBe('#f97316');
  expect(getPointStatusColor('sodium', 2500, 2300)).toBe('#ef4444');
  // Without a target there is no percentage to judge, so the point gets the neutral colour, as
  // does an unknown key.
  expect(getPointStatusColor('sodium', 2500, 0)).toBe('#6366f1');
  expect(getPointStatusColor('steps', 1, 2)).toBe('#6366f1');
  // 105 % is orange for a 'benefit' and red for a 'limit'.
  expect(getPointStatusColor('potassium', 2100, 2000)).toBe('#f97316');
  expect(getPointStatusColor('potassium', 2100, 2000, 'limit')).toBe('#ef4444');
});

describe('orders', () => {
  const list = [
    { key: 'calories', status: 'red', percent: 120, target: 1 },
    { key: 'protein', status: 'green', percent: 50, target: 1 },
    { key: 'fat', status: 'orange', percent: 90, target: 1 },
    { key: 'sodium', status: 'red', percent: 150, target: 1 },
  ] as NutritionMetric[];
  const percents = (metrics: NutritionMetric[]) => metrics.map(({ percent }) => percent);

  it('the alarming first, or last', () => {
    // Two entries are red, and among equals the higher percent comes first, so 150 precedes 120.
    expect(percents(sortByAlert(list))).toEqual([150, 120, 90, 50]);
    expect(percents(sortByAlert(list, true))).toEqual([50, 90, 120, 150]);
  });

  it('the highest and the lowest without naming one twice', () => {
    // Two from each end of three entries overlap in 90, which stays only in `top`.
    const { top, bottom } = smartRank(list.slice(0, 3));
    expect([percents(top), percents(bottom)]).toEqual([[120, 90], [50]]);
  });

  it('the macros as they come', () => {
    // The order is that of the metrics table, not of the keys in `getMacroSummary`, where fat
    // comes before carbs.
    expect(getMacroSummary(buildNutritionMetrics(getDefaultNutritionData())).map(({ key }) => key)).toEqual([
      'calories',
      'protein',
      'carbs',
      'fat',
    ]);
  });
});
