import { useSegments } from 'expo-router';
import { useEffect } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { getAppPhase, onForeground } from '@/lib/platform/app-state';
import { deviceHasLiDAR, getAppVersion, getDeviceModelName, getOsVersion } from '@/lib/platform/device-info';
import { supabase } from '@/lib/supabase';

const BEAT_MS = 45_000;

const device = {
  device_model: getDeviceModelName(),
  has_lidar: deviceHasLiDAR(),
  app_version: getAppVersion(),
  os_version: getOsVersion(),
};

export function pageFromSegments([screen, tab]: readonly string[]): string {
  if (!screen) return 'home';
  if (screen !== '(tabs)') return screen;
  return !tab || tab === 'index' ? 'home' : tab;
}

/** One row for each user tells where in the app they are. A beat that fails is made good by the next. */
function beat(userId: string, page: string): void {
  if (getAppPhase() !== 'active') return;
  const now = new Date().toISOString();
  const row = { user_id: userId, current_page: page, last_seen: now, updated_at: now, ...device };
  supabase
    .from('user_activity')
    .upsert(row, { onConflict: 'user_id' })
    .then(null, () => {});
}

export function ActivityHeartbeat() {
  const userId = useAuthContext().user?.id;
  const page = pageFromSegments(useSegments());
  useEffect(() => {
    if (!userId) return;
    const now = () => beat(userId, page);
    now();
    const timer = setInterval(now, BEAT_MS);
    const stopListening = onForeground(now);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [userId, page]);
  return null;
}
