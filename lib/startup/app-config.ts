import { useEffect } from 'react';

import { APP_STORE_URL, DOWNLOAD_URL } from '@/lib/config';
import { onForeground } from '@/lib/platform/app-state';
import { supabase } from '@/lib/supabase';
import { createStore, useStore } from '@/lib/utils/store';

/** Row 1 of the table `app_config`: lets the operators close the app for maintenance or ask for an update. */
export interface AppConfig {
  maintenance_enabled: boolean;
  maintenance_title_zh: string;
  maintenance_title_en: string;
  maintenance_body_zh: string;
  maintenance_body_en: string;
  update_mode: 'off' | 'remind' | 'force';
  update_min_version_ios: string | null;
  update_min_version_android: string | null;
  update_message_zh: string;
  update_message_en: string;
  update_ios_url: string;
  update_android_url: string;
  updated_at: string;
}

const DEFAULTS: AppConfig = {
  maintenance_enabled: false,
  maintenance_title_zh: '系统维护中',
  maintenance_title_en: 'System Maintenance',
  maintenance_body_zh: '我们正在升级系统，预计很快恢复，请稍候再试。',
  maintenance_body_en: 'We are upgrading the system. Please try again shortly.',
  update_mode: 'off',
  update_min_version_ios: null,
  update_min_version_android: null,
  update_message_zh: '发现新版本，建议更新以获得更好的体验。',
  update_message_en: 'A new version is available. Please update for the best experience.',
  update_ios_url: APP_STORE_URL,
  update_android_url: DOWNLOAD_URL,
  updated_at: '',
};
const COLUMNS = Object.keys(DEFAULTS).join(', ');
const FETCH_GAP_MS = 30_000;

/** The current configuration. Null until the first fetch has succeeded or failed. */
const installed = createStore<AppConfig | null>(null);

/** The configuration from a row. Columns that are null or missing keep their defaults. */
function fromRow(row: object): AppConfig {
  const set = Object.entries(row).filter(([column, value]) => column in DEFAULTS && value !== null);
  return { ...DEFAULTS, ...Object.fromEntries(set) };
}

let fetchedAt = -Infinity;

/** Fetches the configuration. If that fails, the last one stays. */
export async function refreshAppConfig(): Promise<void> {
  fetchedAt = Date.now();
  try {
    const query = supabase.from('app_config').select(COLUMNS).eq('id', 1).maybeSingle<object>();
    // No retries by the client: somebody may have pressed "retry" and be waiting.
    const { data } = await query.retry(false);
    if (data) return installed.set(fromRow(data));
  } catch {
    // An unreadable row counts as no answer.
  }
  installed.set((current) => current ?? DEFAULTS);
}

/** Applies a change that the backend has announced. */
export function applyAppConfigPayload(payload: { new?: object | null }): void {
  const row = payload.new;
  if (row && 'maintenance_enabled' in row && typeof row.maintenance_enabled === 'boolean') {
    installed.set(fromRow(row));
  }
}

/** Skips the fetch after a recent one: when the app starts, the sign-in has just fetched the configuration. */
function refreshUnlessFresh(): void {
  if (Date.now() - fetchedAt > FETCH_GAP_MS) void refreshAppConfig();
}

let watching = false;

function startWatch(): void {
  if (watching) return;
  watching = true;
  refreshUnlessFresh();
  onForeground(refreshUnlessFresh);
}

export function useAppConfig(): AppConfig {
  useEffect(startWatch, []);
  return useStore(installed) ?? DEFAULTS;
}
