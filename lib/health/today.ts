import { getLocalDateString } from '@/lib/dates/local-date';
import { hasAnyData } from '@/lib/health/day-output';
import { type HealthData, NO_HEALTH_DATA } from '@/lib/health/health-data';
import { READ } from '@/lib/health/health-connect';
import { type DayReading, readHealthDay } from '@/lib/health/read-day';
import { healthState, patchHealth } from '@/lib/health/state';
import { healthStore } from '@/lib/platform/health-store';
import { errorMessage } from '@/lib/utils/error-message';

/** Whether the health store can be asked. */
async function isReady(): Promise<boolean> {
  const ready = (await healthStore.status()) === 'available';
  if (!ready) patchHealth({ status: 'unavailable' });
  return ready;
}

/**
 * Looks whether the user lets the app read anything: access is given, taken and installed outside the app, too.
 * Then today's data are read, without a loading state.
 */
export async function checkAccess(): Promise<void> {
  try {
    if (!(await isReady())) return;
    const authorized = (await healthStore.readable()).length > 0;
    const { status } = healthState.get();
    if (authorized) patchHealth({ status: 'authorized' });
    else if (status !== 'denied') patchHealth({ status: 'not_requested' });
    if (authorized) await fetchHealthData(undefined, true);
  } catch (error) {
    console.warn('[HealthConnect]', errorMessage(error));
  } finally {
    patchHealth({ checked: true });
  }
}

/** The second of two quick taps waits for the same answer. */
let asking: Promise<boolean> | null = null;

/** Asks for access and reads today's data. True when the user lets the app read at least one kind. */
export function requestAuthorization(): Promise<boolean> {
  asking ??= ask().finally(() => (asking = null));
  return asking;
}

async function ask(): Promise<boolean> {
  try {
    if (!(await isReady())) return false;
    const granted = await healthStore.requestRead(READ);
    // Before the screens hear of it: they would show an empty day.
    if (granted) await fetchHealthData(undefined, true);
    patchHealth({ status: granted ? 'authorized' : 'denied' });
    return granted;
  } catch (error) {
    console.warn('[HealthConnect] 请求授权失败:', errorMessage(error));
    patchHealth({ status: 'denied' });
    return false;
  }
}

/** What could not be read this time keeps its last value of the day. */
function withHeld(reading: DayReading): DayReading {
  const held = healthState.get().reading;
  if (!reading.failure || held?.date !== reading.date) return reading;
  const known = { ...held.known, ...reading.known };
  return { ...reading, known, data: { ...NO_HEALTH_DATA, ...known } };
}

/**
 * Reads the day of `at`, by default today, for all screens. `silent` shows no loading state. `returnOnly` also
 * keeps the answer from the screens: other days are read with it. Null when nothing could be read.
 */
export async function fetchHealthData(
  at: Date = new Date(),
  silent = false,
  returnOnly = false,
): Promise<HealthData | null> {
  const date = getLocalDateString(at);
  if (returnOnly) return (await readHealthDay(date))?.data ?? null;
  const requested = healthState.get().status;
  if (!silent) patchHealth({ loading: true });
  const answer = await readHealthDay(date);
  if (!silent) patchHealth({ loading: false });
  // After midnight the answer is that of another day.
  if (!answer || date !== getLocalDateString()) return answer?.data ?? null;
  const reading = withHeld(answer);
  // Access was given elsewhere, as in the set-up.
  const found = requested === 'not_requested' && hasAnyData(reading.data);
  patchHealth({ reading, ...(found && { status: 'authorized' }) });
  return reading.data;
}
