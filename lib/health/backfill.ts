import type { SignedInPeriod } from '@/lib/auth/signed-in-period';
import { authStore } from '@/lib/auth/state';
import { addDays, getLocalDateString } from '@/lib/dates/local-date';
import { planBackfill } from '@/lib/health/backfill-plan';
import { buildOutputFromHK, calcTDEEFields, hasAnyData, withMoreMovement } from '@/lib/health/day-output';
import { type DayPart, openEmptyDays } from '@/lib/health/empty-days';
import { waitWhileHeavySyncPaused } from '@/lib/health/heavy-sync';
import { readIntake, readStoredDay } from '@/lib/health/past-day';
import type { QueryFailure } from '@/lib/health/queries';
import { readHealthDay } from '@/lib/health/read-day';
import { syncDaySamples } from '@/lib/health/samples';
import { kv } from '@/lib/kv';
import { getAppPhase } from '@/lib/platform/app-state';
import { healthStore } from '@/lib/platform/health-store';
import { batchArchiveDailyOutput, type DailyOutputRow } from '@/lib/records/activity';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { errorMessage } from '@/lib/utils/error-message';
import { wait } from '@/lib/utils/wait';

/** The day of the last complete run. */
const LAST_RUN_KEY = 'backfill_last_date_v3';
/** Health Connect may permanently refuse data that is older than this number of days. */
const OPEN_DAYS = 30;
const CHECK_MS = 2000;
/**
 * A run stops after this many failed days in a row, because the store limits the number of requests and today's data
 * needs the next ones.
 */
const MOST_FAILED = 6;

/** Waits until the app is in the foreground, because the health store does not answer in the background. */
async function waitForQuiet(): Promise<void> {
  await waitWhileHeavySyncPaused();
  while (getAppPhase() !== 'active') await wait(CHECK_MS);
}

interface Run {
  period: SignedInPeriod;
  today: string;
  profile: ProfileRow | null;
  empty: ReturnType<typeof openEmptyDays>;
  /** Rows that have not been sent yet. */
  rows: DailyOutputRow[];
  /** Days whose readings are already handled together with their row. */
  filled: Set<string>;
  /** The number of days in a row that could not be read. */
  failed: number;
}

const canGoOn = ({ period, failed }: Run) => period.isCurrent() && failed < MOST_FAILED;

type Work = (run: Run, day: string) => Promise<void>;

function store({ rows, empty }: Run): void {
  if (rows.length > 0) void batchArchiveDailyOutput(rows.splice(0));
  empty.save();
}

/** Processes a few days at a time, so that the phone stays responsive. */
async function inBatches(run: Run, days: string[], { size, pauseMs, work }: Batches): Promise<void> {
  for (let first = 0; first < days.length; first += size) {
    await waitForQuiet();
    if (!canGoOn(run)) return;
    const log = (error: unknown) => console.warn('[backfill]', errorMessage(error));
    await Promise.all(days.slice(first, first + size).map((day) => work(run, day).catch(log)));
    if (!run.period.isCurrent()) return;
    store(run);
    await wait(pauseMs);
  }
}
interface Batches {
  size: number;
  pauseMs: number;
  work: Work;
}

/** Updates one of the last days, whose data in the backend may be incomplete. */
const renew: Work = async ({ period, profile, rows }, date) => {
  const { userId } = period;
  const [reading, { stored, intake }] = await Promise.all([readHealthDay(date), readStoredDay(userId, date)]);
  // If any answer is missing, a correct row could be overwritten with a wrong one.
  if (!reading || reading.failure || stored === undefined || intake === undefined) return;
  if (!period.isCurrent()) return;
  if (hasAnyData(reading.data)) {
    const measured = buildOutputFromHK({ data: reading.known, userId, date });
    const row = stored ? withMoreMovement(measured, stored) : measured;
    const { workouts } = reading.data;
    rows.push({ ...row, ...calcTDEEFields(profile, { ...row, intake, workouts, stored }) });
    void syncDaySamples(userId, date);
  } else if (stored && !stored.tdee_total) {
    const energy = calcTDEEFields(profile, { ...stored, intake });
    if (energy) rows.push({ ...stored, ...energy });
  }
};

/** Adds a day for which the backend has no row. */
const fill: Work = async (run, date) => {
  const { period, profile, empty } = run;
  const { userId } = period;
  const [reading, intake] = await Promise.all([readHealthDay(date), readIntake(userId, date)]);
  if (!reading || !period.isCurrent()) return;
  if (reading.failure) return noteFailure(run, 'out', date, reading.failure);
  run.failed = 0;
  if (!hasAnyData(reading.data)) return empty.noteEmpty('out', date);
  if (intake === undefined) return;
  const row = buildOutputFromHK({ data: reading.known, userId, date });
  const { workouts } = reading.data;
  run.rows.push({ ...row, ...calcTDEEFields(profile, { ...row, intake, workouts }) });
  run.filled.add(date);
  empty.forgetRefused('out', date);
  await fillSamples(run, date);
};

const fillSamples: Work = async (run, date) => {
  const { period, empty } = run;
  empty.noteBegun(date);
  const { count, failure, complete } = await syncDaySamples(period.userId, date);
  if (complete) empty.noteComplete(date);
  if (failure) return noteFailure(run, 'smp', date, failure);
  run.failed = 0;
  if (count === 0) empty.noteEmpty('smp', date);
  else empty.forgetRefused('smp', date);
};

/** Leaves a failed day to the next run, unless the store would refuse it every time. */
function noteFailure(run: Run, part: DayPart, date: string, failure: QueryFailure): void {
  if (failure === 'failed') run.failed++;
  else if (date < addDays(run.today, -OPEN_DAYS) && getAppPhase() === 'active')
    run.empty.noteRefused(part, date);
}

/**
 * Uploads past days that only the phone has, once a day. If the store stops answering, the next start of the app
 * continues. When the user signs out, the run stops and stores nothing more.
 */
export async function runBackfill(period: SignedInPeriod): Promise<void> {
  const today = getLocalDateString();
  if (kv.get(LAST_RUN_KEY) === today) return;
  const { profile } = authStore.get();
  const empty = openEmptyDays(await healthStore.readable());
  const plan = await planBackfill(period.userId, {
    today,
    joined: profile?.created_at,
    begun: empty.begun(),
  });
  if (!plan || !period.isCurrent()) return;

  const run: Run = { period, today, profile, empty, rows: [], filled: new Set(), failed: 0 };
  const unknown = (part: DayPart) => (day: string) => !empty.isKnown(part, day);
  await inBatches(run, plan.recent, { size: 2, pauseMs: 400, work: renew });
  await inBatches(run, plan.rows.filter(unknown('out')), { size: 3, pauseMs: 1500, work: fill });
  const unsampled = plan.samples.filter(unknown('out')).filter(unknown('smp'));
  await inBatches(
    run,
    unsampled.filter((day) => !run.filled.has(day)),
    { size: 2, pauseMs: 1200, work: fillSamples },
  );
  if (canGoOn(run)) kv.set(LAST_RUN_KEY, getLocalDateString());
}
