import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { addDays, daysBetween, getLocalDateString } from '@/lib/dates/local-date';
import { round } from '@/lib/utils/round';
import type { Sql } from '../contract';
import { planDay, type Day } from './day';
import { insertRows } from './insert';
import { writeLedger } from './ledger';
import { mealRows, outputRow, sampleRows, type Body } from './rows';

const SAMPLE_DAYS = 7;
const KG_A_DAY = 0.06;

export interface Person extends Body {
  userId: string;
  targets: Record<string, number>;
  /** The body data and goal from which the targets were calculated. */
  targetsFor: object | null;
  /** From this date the weight falls day by day until it reaches `targetWeight`. */
  since: string;
  startWeight: number;
  targetWeight: number;
}

export const weightOn = ({ since, startWeight, targetWeight }: Person, date: string): number =>
  round(Math.max(targetWeight, startWeight - KG_A_DAY * daysBetween(since, date)), 1);

/** Each dose has the nutrients of its supplement. Time slots without a supplement are skipped. */
const insertDoses = (sql: Sql, userId: string, doses: { date: string; slot: string; at: Date }[]) => {
  const nutrients = NUTRITION_METRICS.map((metric) => metric.key);
  return sql(
    `insert into public.supplement_intake_log (user_id, supplement_id, date, time_slot, ${nutrients.join(', ')})
     select s.user_id, s.id, dose.date, dose.slot, ${nutrients.map((key) => `s.${key}`).join(', ')}
       from json_to_recordset($2::json) dose(date date, slot text)
       join public.user_supplements s on s.user_id = $1 and s.active and dose.slot = any(s.time_slots)
     on conflict do nothing`,
    [userId, JSON.stringify(doses)],
  );
};

/**
 * The planned entries that are later than the day's last stored one, up to now. This way nothing is inserted twice, and
 * what the user has deleted does not come back.
 */
const missing = async (sql: Sql, userId: string, days: Day[], now: Date) => {
  const entries = await sql<{ date: string; last: string }>(
    'select date::text, max(created_at) last from public.meal_records where user_id = $1 and date >= $2 group by date',
    [userId, days[0]?.date],
  );
  const last = new Map(entries.map((entry) => [entry.date, Date.parse(entry.last)]));
  const isNew = (date: string, at: Date) => at <= now && at.getTime() > (last.get(date) ?? 0);
  return {
    meals: days.flatMap((day) => mealRows(day).filter((row) => isNew(day.date, row.created_at))),
    doses: days.flatMap(({ date, doses }) =>
      doses.filter(({ at }) => isNew(date, at)).map((dose) => ({ date, ...dose })),
    ),
  };
};

const shareOfDay = (now: Date) => Math.min(1, Math.max(0, (now.getHours() + now.getMinutes() / 60 - 7) / 15));

/** Fills the last `length` days and today up to now. A later call adds only what is new since then. */
export const fillHistory = async (sql: Sql, person: Person, now: Date, length: number) => {
  const { userId, targets, targetsFor } = person;
  const today = getLocalDateString(now);
  const days = Array.from({ length: length + 1 }, (_, index) => planDay(addDays(today, index - length)));
  const past = days.slice(0, -1);

  const { meals, doses } = await missing(sql, userId, days, now);
  await insertRows(sql, 'meal_records', userId, meals);
  await insertDoses(sql, userId, doses);

  const pastDates = past.map((day) => day.date);
  await writeLedger(sql, 'daily_input_history', userId, pastDates, targets);
  await sql('delete from public.daily_input where user_id = $1 and date = any($2::date[])', [
    userId,
    pastDates,
  ]);
  await writeLedger(sql, 'daily_input', userId, [today], targets);
  await sql('update public.daily_input set targets_for = $2 where user_id = $1', [userId, targetsFor]);

  const intake = await sql<{ date: string; kcal: number }>(
    'select date::text, intake_calories_current kcal from public.daily_input_history where user_id = $1',
    [userId],
  );
  const kcalOn = new Map(intake.map(({ date, kcal }) => [date, kcal]));
  const output = (day: Day) => outputRow(day, person, weightOn(person, day.date), kcalOn.get(day.date) ?? 0);
  await insertRows(sql, 'daily_output_history', userId, past.map(output), 'on conflict do nothing');
  await insertRows(
    sql,
    'health_samples',
    userId,
    past.slice(-SAMPLE_DAYS).flatMap((day) => sampleRows(day, weightOn(person, day.date))),
    'on conflict do nothing',
  );

  const current = days[length];
  const soFar = { ...current, steps: round(current.steps * shareOfDay(now)) };
  if (!soFar.steps) return;
  if (soFar.jog && soFar.jog.at > now) soFar.jog = null;
  await insertRows(
    sql,
    'daily_output',
    userId,
    [output(soFar)],
    `on conflict (user_id, date) do update set steps_count = excluded.steps_count,
       exercise_calories_burned = excluded.exercise_calories_burned, updated_at = now()`,
  );
};
