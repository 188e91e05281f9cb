import {
  HEALTH_STORE_PACKAGE,
  type HealthRecordType,
  healthStore,
  type HealthStoreStatus,
} from '@/lib/platform/health-store';
import { sendIntent } from '@/lib/platform/intents';
import { openUrl } from '@/lib/platform/links';
import { errorMessage } from '@/lib/utils/error-message';

/** Access to Health Connect for screens that need the permission but not the data. None of these functions throws. */

export const READ: readonly HealthRecordType[] = [
  'Steps',
  'ActiveCaloriesBurned',
  'ExerciseSession',
  'Distance',
  'HeartRate',
  'RestingHeartRate',
  'HeartRateVariabilityRmssd',
  'BloodGlucose',
  'BloodPressure',
  'OxygenSaturation',
  'SleepSession',
  'Weight',
  'BodyFat',
  'BodyTemperature',
  'RespiratoryRate',
];

/** The status when it was last read. */
let lastStatus: HealthStoreStatus = 'absent';

async function readStatus(): Promise<HealthStoreStatus> {
  lastStatus = await healthStore.status();
  return lastStatus;
}

const AVAILABILITY = {
  available: 'available',
  outdated: 'needs_install',
  unavailable: 'unsupported',
  absent: 'n/a',
} as const;

export type HealthConnectAvailability = (typeof AVAILABILITY)[HealthStoreStatus];

export const checkHealthConnectAvailability = (): Promise<HealthConnectAvailability> =>
  readStatus().then(
    (status) => AVAILABILITY[status],
    () => 'unsupported',
  );

/** Requests access. Resolves to true when the user lets the app read at least one kind of data. */
export async function requestHealthConnectPermission(): Promise<boolean> {
  try {
    if ((await readStatus()) !== 'available' || !(await healthStore.requestRead(READ))) return false;
    // Updates the screens at once.
    void import('@/lib/health/today').then(({ checkAccess }) => checkAccess());
    return true;
  } catch (error) {
    console.warn('[HealthConnect] standalone 授权失败:', errorMessage(error));
    return false;
  }
}

export const isHealthConnectProviderMissing = (): boolean =>
  lastStatus === 'outdated' || lastStatus === 'unavailable';

const openStorePage = async () =>
  (await openUrl(`market://details?id=${HEALTH_STORE_PACKAGE}`)) ||
  openUrl(`https://play.google.com/store/apps/details?id=${HEALTH_STORE_PACKAGE}`);

function openStoreSettings(): boolean {
  try {
    healthStore.openSettings();
    return true;
  } catch {
    return false;
  }
}

/** Opens the page where access can be granted, or where Health Connect can be installed. */
export async function openAndroidHealthSettings(): Promise<void> {
  // The status may not have been read yet.
  if (lastStatus === 'absent') await checkHealthConnectAvailability();
  if (lastStatus === 'absent') return;
  if (isHealthConnectProviderMissing()) return void (await openStorePage());
  // These pages are tried in turn, because the Android version decides which of them exist.
  void (
    (await sendIntent('android.health.connect.action.MANAGE_HEALTH_PERMISSIONS')) ||
    (await sendIntent('android.health.connect.action.HEALTH_HOME_SETTINGS')) ||
    openStoreSettings() ||
    (await sendIntent('androidx.health.ACTION_HEALTH_CONNECT_SETTINGS')) ||
    (await openStorePage())
  );
}
