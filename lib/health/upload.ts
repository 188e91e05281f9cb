import { ensureAccessToken } from '@/lib/ai-service/session';
import { updateProfile } from '@/lib/auth/profile-update';
import { currentPeriod } from '@/lib/auth/signed-in-period';
import { authStore } from '@/lib/auth/state';
import { getLocalDateString } from '@/lib/dates/local-date';
import { calcTDEEFields, hasAnyData, knownWeight, measuredColumns } from '@/lib/health/day-output';
import type { DayReading } from '@/lib/health/read-day';
import { syncDaySamples } from '@/lib/health/samples';
import { healthState } from '@/lib/health/state';
import { isBodyFat } from '@/lib/nutrition/energy';
import { type DailyOutputFields, getTodayOutput, upsertTodayOutput } from '@/lib/records/activity';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { errorMessage } from '@/lib/utils/error-message';
import { round } from '@/lib/utils/round';

const RETRY_MS = 5000;
const SAMPLES_EVERY_MS = 15 * 60_000;

/**
 * Returns the day's energy. Null when it cannot be calculated, or when the stored energy may come from more data than
 * the phone has now.
 */
async function energyOf(
  { date, data, known, failure }: DayReading,
  userId: string,
  profile: ProfileRow | null,
) {
  // The intake is 0 here, because the balance is calculated when the day is archived.
  const day = { date, steps_count: data.steps, exercise_calories_burned: data.activeCalories, intake: 0 };
  const energy = calcTDEEFields(profile, { ...day, workouts: data.workouts });
  if ([known.steps, known.activeCalories, known.workouts].every((part) => part !== undefined)) return energy;
  if (failure || !energy) return null;
  // The user does not let the app read a part of the data. The app may have read that part earlier today, so the higher
  // energy counts.
  const stored = await getTodayOutput(userId, { silent: true });
  if (stored.success) return (stored.data.tdee_total ?? 0) >= (energy.tdee_total ?? 0) ? null : energy;
  return stored.empty ? energy : null;
}

/** The columns to send for the day's row. A missing column keeps its stored value, and null clears it. */
async function payloadOf(reading: DayReading, userId: string): Promise<DailyOutputFields> {
  const { profile } = authStore.get();
  return {
    date: reading.date,
    ...measuredColumns(reading.known),
    bmi: reading.data.bmi,
    ...(profile && { body_weight: knownWeight(profile.weight) }),
    ...(await energyOf(reading, userId, profile)),
  };
}

/** Copies the body fat that a scale has measured to the profile, because all energy calculations use the profile. */
function copyBodyFat(percent: number | null, profile: ProfileRow | null): void {
  const fraction = round((percent ?? 0) / 100, 4);
  if (!profile || !isBodyFat(fraction)) return;
  const held = profile.body_fat_percentage;
  if (held !== null && Math.abs(held - fraction) <= 0.0005) return;
  updateProfile({ body_fat_percentage: fraction }).catch(() => {});
}

/** Uploads today's health data from the phone to the backend. */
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
      // This task waits in the user's queue until the profile has loaded, which may show that the account is now used
      // on another phone.
      await period.inBackground(ensureAccessToken);
      // After midnight this data belongs to yesterday.
      if (period.isCurrent() && reading.date === getLocalDateString()) await send(period.userId, reading);
    } catch (error) {
      failed = true;
      console.warn('[HealthKitContext] 同步失败:', errorMessage(error));
    } finally {
      running = false;
    }
    // Another user has signed in during this run. Their own run was skipped, so it starts now.
    if (!period.isCurrent()) void run();
  }

  async function send(userId: string, reading: DayReading): Promise<void> {
    copyBodyFat(reading.data.bodyFatPercent, authStore.get().profile);
    const result = await upsertTodayOutput(userId, await payloadOf(reading, userId));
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
    /** Repeats a failed upload. */
    runAgain: () => (failed ? run() : undefined),
    stop: () => clearTimeout(retry),
  };
}
