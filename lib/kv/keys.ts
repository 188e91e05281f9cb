/*
 * All local keys. Each belongs either to the user or to the phone. Phones have values under these names, so a name
 * never changes. A key that is no longer written stays in the list as long as a phone may still have it.
 */

/** Settings that are also saved on the server, for the user's next phone. */
export const BACKED_UP_PREF_KEYS = [
  'tts_provider',
  'tts_enhanced',
  'tts_auto_read',
  'tts_voice_zh',
  'tts_voice_en',
  'tts_edge_voice_zh',
  'tts_edge_voice_en',
  'tts_online_voice_zh',
  'tts_online_voice_en',
  'ravo_auto_listen',
  'ravo_silence_sensitivity',
  'ravo_audio_mode',
  'ravo_auto_end',
  'ravo_transition_sound',
  'ravo_vad_keepalive',
  'ravo_muted',
  'theme_mode',
  'center_tab_mode',
  'track_nutrient_grouping',
  'app_icon_variant',
  'dev_unlocked',
  'supplement_ai_rec',
  'photo_ai_consent_v1',
] as const;

/** Settings of the speech recogniser depend on the device, so they are not backed up. */
export const EXCLUDED_PREF_KEYS = [
  'ravo_use_whisper',
  'ravo_stt_engine_zh',
  'ravo_stt_engine_en',
  'ravo_whisper_model',
  'ravo_sherpa_model',
  'ravo_whisper_debug',
] as const;

/**
 * Keys that are removed at sign-out, so that the phone's next user finds nothing of the last one. A star stands for the
 * part of a key that changes, such as a user's id.
 */
const USER_KEYS = [
  ...BACKED_UP_PREF_KEYS,
  'app_language',
  'app_notifications_v1',
  'backfill_empty_v1',
  'backfill_last_date',
  'backfill_last_date_v2',
  'backfill_last_date_v3',
  'clinic_notif_dismissed_v1',
  'daily_evaluation_cache',
  'daily_evaluation_cache::*',
  'deletion_asked_v1',
  'dev_mode',
  'jogging_sessions_v1',
  'jogging_wizard_v1',
  'key_targets_live_v1',
  'last_handled_notif_id',
  'legal_limited_mode',
  'onboarding_draft_v2',
  'onboarding_draft_v2::*',
  'onboarding_sent_code_v1',
  'push_token_v1',
  'ravo_close_skip',
  'ravo_review_context',
  'ravo_session_v1',
  'reminder_notif_ids_v1',
  'reminder_settings_unsent_v1',
  'reminder_settings_v1',
  'siri_key_issued_for_v1',
  'stage_targets_v1::*',
  'supplement_ai_recommendation_v2',
  'unit_glucose',
  'unit_height',
  'unit_weight',
  'user_prefs_unsent_v1',
  'water_slots_cache_v1',
  'water_unit',
  'weight_carry_v1::*',
] as const;

type UserKey<Name = (typeof USER_KEYS)[number]> = Name extends `${infer Start}*` ? `${Start}${string}` : Name;

/** Keys that stay on the phone after a sign-out. */
type PhoneKey =
  | (typeof EXCLUDED_PREF_KEYS)[number]
  | 'funnel_device_id'
  | 'health_store'
  | 'hk_steps_last_seen_v1'
  | `home_tour_seen_v3::${string}`
  | 'icon_switch_debug'
  | 'legacy_local_tts_cleaned'
  | 'nutrition_rules_cache'
  | 'nutrition_tips_cache'
  | 'nutrition_tips_version'
  | 'onboarding_seen'
  | 'online_voices_cache'
  | 'online_voices_version'
  | 'ravo_topics_cache'
  | 'ravo_topics_version'
  | 'siri_locale_v1'
  | `system_prompt_c_${string}`
  | `system_prompt_v_${string}`
  | 'time_format'
  | 'track_navigate_section'
  | 'tts_kokoro_speaker_en'
  | 'tts_kokoro_speaker_zh'
  | 'tts_neural_speaker'
  // These keys record whose data is on this phone. The code for signing in and out changes them itself.
  | 'auth_pending_v1'
  | 'deletion_cancel_due'
  | 'device_session_id'
  | 'local_data_owner'
  | 'reminders_kept_for_v1'
  // Data that the server has not received yet. The phone sends it when the same user signs in again.
  | `ledger_archived_days_v1::${string}`
  | `ledger_kept_archives_v1::${string}`
  | `ledger_owed_days_v1::${string}`
  | `ledger_raised_days_v1::${string}`
  | `meal_attempts_v1::${string}`;

export type LocalKey = UserKey | PhoneKey;

export const isOfUser = (key: string): boolean =>
  USER_KEYS.some((name) => (name.endsWith('*') ? key.startsWith(name.slice(0, -1)) : key === name));
