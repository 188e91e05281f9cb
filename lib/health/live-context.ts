/*
 * Builds the AI's health text from the phone reading held in memory, joined with what the user has
 * eaten today.
 */
import { buildHealthContext } from '@/lib/ai-context/health-context';
import { readHealthContext } from '@/lib/ai-context/today';
import { authStore } from '@/lib/auth/state';
import { getLocalDateString } from '@/lib/dates/local-date';
import { outputOfToday } from '@/lib/health/day-output';
import { healthState } from '@/lib/health/state';
import { withoutBalance } from '@/lib/records/activity';
import { getTodayNutrition } from '@/lib/records/ledger';
import { getGlucoseUnit } from '@/lib/settings/units';

/** Today's health data for the AI. It comes from the phone if possible, otherwise from the backend. */
export async function readLiveHealthContext(userId: string): Promise<string> {
  const { status, reading } = healthState.get();
  // A reading left over from yesterday fails the date check, and so does a missing one.
  if (status !== 'authorized' || reading?.date !== getLocalDateString()) return readHealthContext(userId);
  const eaten = await getTodayNutrition(userId);
  const intake = (eaten.success && eaten.data.intake_calories_current) || 0;
  const { profile } = authStore.get();
  const row = outputOfToday({ date: reading.date, data: reading.data, userId, profile, intake });
  // The intake of 0 used after a failed request is not a real amount, so the row then goes through
  // withoutBalance first.
  return buildHealthContext(eaten.success ? row : withoutBalance(row), getGlucoseUnit());
}
