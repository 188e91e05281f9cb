import { clearSections } from '@/lib/ai-context/section-cache';
import { clearFoodImageCache } from '@/lib/ai-service/images';
import { clearLocalSiriKey } from '@/lib/app-intents/shortcuts';
import { clearKeyTargetsActivity } from '@/lib/key-targets-activity';
import { kv } from '@/lib/kv';
import { resetLocaleOverride } from '@/lib/settings/locale';
import { clearLocalPrefs } from '@/lib/user-prefs';

/** Local keys that belong to the user, besides the backed-up settings. */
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
  'onboarding_sent_code_v1',
  'app_notifications_v1',
  'clinic_notif_dismissed_v1',
  'jogging_sessions_v1',
  'jogging_wizard_v1',
  'reminder_settings_v1',
  'reminder_settings_unsent_v1',
  'reminder_notif_ids_v1',
  'water_slots_cache_v1',
  'push_token_v1',
  'ravo_session_v1',
  'ravo_close_skip',
  'last_handled_notif_id',
  'dev_mode',
  'legal_limited_mode',
];
/** Beginnings of keys that end in a user's id. */
const USER_PREFIXES = [
  'onboarding_draft_v2::',
  'daily_evaluation_cache::',
  'weight_carry_v1::',
  'stage_targets_v1::',
];

/** Modules that clear their own user data. */
const owners = new Set([
  clearLocalPrefs,
  resetLocaleOverride,
  clearKeyTargetsActivity,
  clearLocalSiriKey,
  clearFoodImageCache,
  clearSections,
]);

/** For modules that hold something of the user in memory: `clear` is called when the user leaves. */
export function onUserCachesCleared(clear: () => void): () => void {
  owners.add(clear);
  return () => void owners.delete(clear);
}

/** Clears the user's data from the phone. Never throws; a second call changes nothing. */
export function clearUserCaches(): void {
  for (const key of USER_KEYS) kv.remove(key);
  // The keys are listed first, since removing one shifts the positions of the others.
  const ofUsers = kv.keys().filter((key) => USER_PREFIXES.some((prefix) => key.startsWith(prefix)));
  for (const key of ofUsers) kv.remove(key);
  for (const clear of owners) {
    try {
      clear();
    } catch {
      // One failing module must not keep the others from clearing.
    }
  }
}
