import { getLocalDateString } from '@/lib/dates/local-date';
import { hasAnyData } from '@/lib/health/day-output';
import { type HealthData, NO_HEALTH_DATA } from '@/lib/health/health-data';
import { READ } from '@/lib/health/health-connect';
import { type DayReading, readHealthDay } from '@/lib/health/read-day';
import { healthState, patchHealth } from '@/lib/health/state';
import { healthStore } from '@/lib/platform/health-store';
import { errorMessage } from '@/lib/utils/error-message';

/** Returns whether the health store is available, and updates the state if it is not. */
async function isReady(): Promise<boolean> {
  const ready = (await healthStore.status()) === 'available';
  if (!ready) patchHealth({ status: 'unavailable' });
  return ready;
}

/**
 * Checks whether the user lets the app read any data, because permissions and the store itself can change outside the
 * app. If so, today's data is read without a loading state.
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

/** The current request for access. A second quick tap waits for the same answer. */
let asking: Promise<boolean> | null = null;

/**
 * Requests access and reads today's data. Resolves to true when the user lets the app read at least one kind of data.
 */
export function requestAuthorization(): Promise<boolean> {
  asking ??= ask().finally(() => (asking = null));
  return asking;
}

async function ask(): Promise<boolean> {
  try {
    if (!(await isReady())) return false;
    const granted = await healthStore.requestRead(READ);
    // The data is read before the status changes. Otherwise the screens would show an empty day for a moment.
    if (granted) await fetchHealthData(undefined, true);
    patchHealth({ status: granted ? 'authorized' : 'denied' });
    return granted;
  } catch (error) {
    console.warn('[HealthConnect] 请求授权失败:', errorMessage(error));
    patchHealth({ status: 'denied' });
    return false;
  }
}

/** Values that could not be read this time keep the last value of the same day. */
function withHeld(reading: DayReading): DayReading {
  const held = healthState.get().reading;
  if (!reading.failure || held?.date !== reading.date) return reading;
  const known = { ...held.known, ...reading.known };
  return { ...reading, known, data: { ...NO_HEALTH_DATA, ...known } };
}

/**
 * Reads the day of `at`, by default today, and updates all screens. With `silent` no loading state is shown. With
 * `returnOnly` the data is returned but not shown on the screens, as needed for other days. Null when nothing could be
 * read.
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
  // If midnight has passed, the answer belongs to another day.
  if (!answer || date !== getLocalDateString()) return answer?.data ?? null;
  const reading = withHeld(answer);
  // There is data although access was never requested here: it was granted elsewhere, such as in the onboarding.
  const found = requested === 'not_requested' && hasAnyData(reading.data);
  patchHealth({ reading, ...(found && { status: 'authorized' }) });
  return reading.data;
}
