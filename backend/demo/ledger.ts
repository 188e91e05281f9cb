/*
 * Writes one row of totals per date with a single statement. Meals and supplement doses are each
 * summed by date, joined to the list of dates and added up. A date without records gets zeros, and
 * an existing row gets new totals but keeps its targets.
 */
import { SUMMED_METRICS } from '@/constants/nutrition-metrics';
import type { Sql } from '../contract';

/**
 * Builds a comma-separated piece of SQL in the order of `SUMMED_METRICS`. The insert's column list
 * has the same order, which pairs values with columns.
 */
const each = (text: (key: string, column: string) => string) =>
  SUMMED_METRICS.map((metric) => text(metric.key, metric.currentField)).join(', ');

/**
 * Writes the totals of the given days from their records, as `sync_daily_input_from_meals` does for one day.
 * Jogging is left out, and only meals have a glycaemic index.
 */
export const writeLedger = async (
  sql: Sql,
  table: 'daily_input' | 'daily_input_history',
  userId: string,
  dates: string[],
  targets: Record<string, number> = {},
) => {
  const targetColumns = Object.keys(targets);
  // Targets are left out here because this list also drives the update on conflict.
  const columns = [
    ...SUMMED_METRICS.map((metric) => metric.currentField),
    'gi_count',
    'intake_avg_gi_current',
  ];
  // Summing before the join matters: three meals joined directly to two doses would give six rows
  // and inflate both sums. Index values of 0 are ignored, so 50, 60 and 0 give an average of 55
  // and a count of 2.
  await sql(
    `with eaten as (
       select date, ${each((key) => `sum(${key}) ${key}`)}, count(*) filter (where gi > 0) n,
              round(avg(gi) filter (where gi > 0)::numeric) g
         from public.meal_records where user_id = $1 and date = any($2::date[]) and source <> 'slow_jogging' group by date),
     taken as (
       select date, ${each((key) => `sum(${key}) ${key}`)}
         from public.supplement_intake_log where user_id = $1 and date = any($2::date[]) group by date)
     insert into public.${table} (user_id, date, ${[...columns, ...targetColumns].join(', ')})
     select $1, day, ${each((key) => `greatest(0, round((coalesce(eaten.${key}, 0) + coalesce(taken.${key}, 0))::numeric, 4))`)},
            coalesce(eaten.n, 0), coalesce(eaten.g, 0)
            ${targetColumns.map((column) => `, ($3::jsonb->>'${column}')::float8`).join('')}
       from unnest($2::date[]) day left join eaten on eaten.date = day left join taken on taken.date = day
     on conflict (user_id, date) do update set ${columns.map((column) => `${column} = excluded.${column}`).join(', ')}`,
    targetColumns.length ? [userId, dates, targets] : [userId, dates],
  );
};
