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

/** The day's energy, or null when the stored one was reckoned from more than the phone tells now. */
async function energyOf(
  { date, data, known, failure }: DayReading,
  userId: string,
  profile: ProfileRow | null,
) {
  // Without what was eaten: the day gets its balance when it is archived.
  const day = { date, steps_count: data.steps, exercise_calories_burned: data.activeCalories, intake: 0 };
  const energy = calcTDEEFields(profile, { ...day, workouts: data.workouts });
  if ([known.steps, known.activeCalories, known.workouts].every((part) => part !== undefined)) return energy;
  if (failure || !energy) return null;
  // The user keeps a part private, maybe since today.
  const stored = await getTodayOutput(userId, { silent: true });
  if (stored.success) return (stored.data.tdee_total ?? 0) >= (energy.tdee_total ?? 0) ? null : energy;
  return stored.empty ? energy : null;
}

/** What the day's row gets. A column that is left out keeps its stored value, and null clears it. */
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

/** Copies what a scale has measured to the profile, which all energy figures go by. */
function copyBodyFat(percent: number | null, profile: ProfileRow | null): void {
  const fraction = round((percent ?? 0) / 100, 4);
  if (!profile || !isBodyFat(fraction)) return;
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
    /** Another try for what was refused. */
    runAgain: () => (failed ? run() : undefined),
    stop: () => clearTimeout(retry),
  };
}
