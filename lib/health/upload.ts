import { ensureAccessToken } from '@/lib/ai-service/session';
import { updateProfile } from '@/lib/auth/profile-update';
import { currentPeriod } from '@/lib/auth/signed-in-period';
import { authStore } from '@/lib/auth/state';
import { getLocalDateString } from '@/lib/dates/local-date';
import { calcTDEEFields, hasAnyData, knownWeight, measuredColumns } from '@/lib/health/day-output';
import type { DayReading } from '@/lib/health/read-day';
import { syncDaySamples } from '@/lib/health/samples';
import { healthState } from '@/lib/health/state';
import { type DailyOutputFields, upsertTodayOutput } from '@/lib/records/activity';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { errorMessage } from '@/lib/utils/error-message';
import { round } from '@/lib/utils/round';

const RETRY_MS = 5000;
const SAMPLES_EVERY_MS = 15 * 60_000;

/** What the day's row gets. A column that is left out keeps its stored value, and null clears it. */
function payloadOf({ date, data, known }: DayReading, profile: ProfileRow | null): DailyOutputFields {
  const { steps, activeCalories, workouts } = known;
  const complete = steps !== undefined && activeCalories !== undefined && workouts !== undefined;
  // Without what was eaten: the day gets its balance when it is archived.
  const day = { date, steps_count: data.steps, exercise_calories_burned: data.activeCalories, intake: 0 };
  return {
    date,
    ...measuredColumns(known),
    bmi: data.bmi,
    ...(profile && { body_weight: knownWeight(profile.weight) }),
    ...(complete && calcTDEEFields(profile, { ...day, workouts })),
  };
}

/** Copies what a scale has measured to the profile, which all energy figures go by. */
function copyBodyFat(percent: number | null, profile: ProfileRow | null): void {
  const fraction = round((percent ?? 0) / 100, 4);
  if (!profile || fraction < 0.03 || fraction > 0.75) return;
  const held = profile.body_fat_percentage;
  if (held !== null && Math.abs(held - fraction) <= 0.0005) return;
  updateProfile({ body_fat_percentage: fraction }).catch(() => {});
}

/** Keeps today's row in the backend as the phone knows the day. */
export function createTodayUpload() {
  let running = false;
  let failed = false;
  let retry: ReturnType<typeof setTimeout> | undefined;
  let sampled = { userId: '', at: 0 };

  async function run(): Promise<void> {
    const period = currentPeriod();
    const { status, reading } = healthState.get();
    if (running || !period || status !== 'authorized' || !reading || !hasAnyData(reading.data)) return;
    running = true;
    try {
      // After the profile, which may say that another phone has the account now.
      await period.inBackground(ensureAccessToken);
      // After midnight these data are yesterday's.
      if (period.isCurrent() && reading.date === getLocalDateString()) await send(period.userId, reading);
    } catch (error) {
      failed = true;
      console.warn('[HealthKitContext] 同步失败:', errorMessage(error));
    } finally {
      running = false;
    }
    // The next user's day was turned away meanwhile.
    if (!period.isCurrent()) void run();
  }

  async function send(userId: string, reading: DayReading): Promise<void> {
    const { profile } = authStore.get();
    copyBodyFat(reading.data.bodyFatPercent, profile);
    const result = await upsertTodayOutput(userId, payloadOf(reading, profile));
    failed = !result.success;
    if (result.success) return startSamples(userId, reading.date);
    console.warn('[HealthKitContext] 同步失败(将重试):', result.error);
    retry ??= setTimeout(() => {
      retry = undefined;
      void run();
    }, RETRY_MS);
  }

  function startSamples(userId: string, date: string): void {
    if (sampled.userId === userId && Date.now() - sampled.at <= SAMPLES_EVERY_MS) return;
    sampled = { userId, at: Date.now() };
    void syncDaySamples(userId, date);
  }

  return {
    run,
    /** Another try for what was refused. */
    runAgain: () => (failed ? run() : undefined),
    stop: () => clearTimeout(retry),
  };
}
