import { callTable } from '@/lib/http/table';
import { deviceHasLiDAR, getAppVersion, getDeviceModelName, getOsVersion } from '@/lib/platform/device-info';

const device = {
  device_model: getDeviceModelName(),
  has_lidar: deviceHasLiDAR(),
  app_version: getAppVersion(),
  os_version: getOsVersion(),
};

/**
 * Stores which page of the app the user is on, in one row per user. A failed write does not matter, since the next one
 * replaces it.
 */
export async function writePresence(userId: string, page: string): Promise<void> {
  const now = new Date().toISOString();
  await callTable('POST', 'user_activity', {
    query: { on_conflict: 'user_id' },
    prefer: 'resolution=merge-duplicates,return=minimal',
    body: { user_id: userId, current_page: page, last_seen: now, updated_at: now, ...device },
    label: 'writePresence',
    silent: true,
  });
}
