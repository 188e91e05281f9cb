import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { callTable } from '@/lib/http/table';
import { getOutputHistoryDates } from '@/lib/records/activity';
import { getMealRecordDates } from '@/lib/records/ledger-history';
import { isRecord, isTextList } from '@/lib/utils/json';

/** The number of past days that every run reads again, because watches often deliver data late. */
const RECENT_DAYS = 7;
const MOST_DAYS = 365;

interface KnownDays {
  meals: string[];
  outputs: string[];
  /** Null when the backend could not tell which days have readings. */
  samples: string[] | null;
}

/** The days for which the backend has data, newest first. Null when the request failed. */
async function readKnownDays(userId: string): Promise<KnownDays | null> {
  const answer = await callTable('POST', 'rpc/user_backfill_dates', {
    body: {},
    silent: true,
    label: 'user_backfill_dates',
  });
  const { meal_dates, output_dates, sample_dates } =
    answer.success && isRecord(answer.data) ? answer.data : {};
  const list = (dates: unknown) => (isTextList(dates) ? dates : []);
  if (isTextList(meal_dates))
    return { meals: meal_dates, outputs: list(output_dates), samples: list(sample_dates) };
  const meals = await getMealRecordDates(userId);
  return meals.success ? { meals: meals.dates, outputs: [], samples: null } : null;
}

interface Since {
  today: string;
  /** The time when the profile was created. */
  joined?: string | null;
  oldestMeal?: string;
}

/** All days from yesterday back to the user's first day, newest first. */
export function daysSince({ today, joined, oldestMeal }: Since): string[] {
  const limit = addDays(today, -MOST_DAYS);
  const joinedOn = joined ? getLocalDateString(new Date(joined)) : limit;
  let start = joinedOn > limit ? joinedOn : limit;
  if (oldestMeal && oldestMeal < start && oldestMeal > limit) start = oldestMeal;
  const days: string[] = [];
  for (let day = addDays(today, -1); day >= start; day = addDays(day, -1)) days.push(day);
  return days;
}

export interface BackfillPlan {
  recent: string[];
  /** Older days without a row in the backend. */
  rows: string[];
  /** Older days without single readings in the backend. */
  samples: string[];
}

/**
 * The days that a run has to check, newest first. For the days in `begun` the backend may have only some of the
 * readings. Null when the backend did not answer. The run must then be repeated.
 */
export async function planBackfill(
  userId: string,
  { today, joined, begun }: Omit<Since, 'oldestMeal'> & { begun: readonly string[] },
): Promise<BackfillPlan | null> {
  const known = await readKnownDays(userId);
  if (!known) return null;
  const recent = Array.from({ length: RECENT_DAYS }, (_, day) => addDays(today, -1 - day));
  const older = daysSince({ today, joined, oldestMeal: known.meals.at(-1) }).filter(
    (day) => !recent.includes(day),
  );
  const without = (dates: string[]) => {
    const held = new Set(dates);
    return older.filter((day) => !held.has(day));
  };
  const outputs =
    known.outputs.length > 0 ? { success: true, dates: known.outputs } : await getOutputHistoryDates(userId);
  return {
    recent,
    rows: outputs.success ? without(outputs.dates) : [],
    samples: known.samples ? without(known.samples.filter((day) => !begun.includes(day))) : [],
  };
}
