import { clearFoodImageCache } from '@/lib/ai-service';
import { clearLocalSiriKey } from '@/lib/app-intents/shortcuts';
import { clearKeyTargetsActivity } from '@/lib/key-targets-activity';
import { kv } from '@/lib/kv';
import { resetLocaleOverride } from '@/lib/settings/locale';
import { clearLocalPrefs } from '@/lib/user-prefs';

/** What the phone keeps for its user, beside the backed-up settings. */
const USER_KEYS = [
  'daily_evaluation_cache',
  'supplement_ai_recommendation_v2',
  'ravo_review_context',
  'backfill_last_date',
  'backfill_last_date_v2',
  'backfill_last_date_v3',
  'backfill_empty_v1',
  'unit_glucose',
  'unit_height',
  'unit_weight',
  'water_unit',
  'onboarding_draft_v2',
  'app_notifications_v1',
  'clinic_notif_dismissed_v1',
  'jogging_sessions_v1',
  'jogging_wizard_v1',
  'reminder_settings_v1',
  'reminder_notif_ids_v1',
  'water_slots_cache_v1',
  'ravo_session_v1',
  'ravo_close_skip',
  'last_handled_notif_id',
  'dev_mode',
  'legal_limited_mode',
];
/** Keys with a user's id behind them. */
const USER_PREFIXES = ['onboarding_draft_v2::', 'daily_evaluation_cache::'];

/** Those who keep something of the user by themselves. */
const owners = new Set([
  clearLocalPrefs,
  resetLocaleOverride,
  clearKeyTargetsActivity,
  clearLocalSiriKey,
  clearFoodImageCache,
]);

/** For modules that hold something of the user in memory: `clear` is called when the user leaves. */
export function onUserCachesCleared(clear: () => void): () => void {
  owners.add(clear);
  return () => void owners.delete(clear);
}

/** Leaves the phone clean for its next user. Never throws; a second call changes nothing. */
export function clearUserCaches(): void {
  for (const key of USER_KEYS) kv.remove(key);
  // Listed first: removing shifts the positions of the others.
  const ofUsers = kv.keys().filter((key) => USER_PREFIXES.some((prefix) => key.startsWith(prefix)));
  for (const key of ofUsers) kv.remove(key);
  for (const clear of owners) {
    try {
      clear();
    } catch {
      // The others must be emptied all the same.
    }
  }
}
