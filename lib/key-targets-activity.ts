/*
 * Keeps a lock screen activity supplied with the user's progress towards today's nutrient targets.
 * App events and returns to the foreground all restart one timer, and when it runs out a refresh
 * hands the lock screen module a function that builds the state. That function reads the day, the
 * goal and the profile, derives the target rows and cuts each group down to a few short items. The
 * user's choice to show or hide the activity is kept apart from this, under one local key.
 */
import { getI18n } from '@/constants/i18n';
import type { AppLocale } from '@/constants/i18n/types';
import type { NutrientKey } from '@/constants/nutrition-metrics';
import { kv } from '@/lib/kv';
import {
  buildPersonalTargetRows,
  derivePersonalTargets,
  groupPersonalTargetRows,
  type PersonalTargetRow,
} from '@/lib/nutrition/personal-targets';
import type { MetricStatus } from '@/lib/nutrition/scoring';
import { profileOfTargets } from '@/lib/nutrition/target-person';
import { onForeground } from '@/lib/platform/app-state';
import { lockScreenActivity } from '@/lib/platform/lock-screen-activity';
import { getActiveGoal, getProfileForContext } from '@/lib/records/goal';
import { getTodayNutrition } from '@/lib/records/ledger';
import { getQuickLocale } from '@/lib/settings/locale';
import {
  APP_EVENT_DAY_CHANGED,
  APP_EVENT_HEALTH_BG_WAKE,
  APP_EVENT_MEALS_CHANGED,
  APP_EVENT_WATER_UNIT_CHANGED,
  onAppEvent,
} from '@/lib/tab-events';
import { round } from '@/lib/utils/round';

/**
 * Holds '1' or '0', and an absent key counts as pinned. `lib/kv/keys.ts` lists the same string
 * among the keys removed at sign-out, so the two must stay equal.
 */
const PIN_KEY = 'key_targets_live_v1';
const ACTIVITY = 'key-targets';
/**
 * Counted from the last event of a burst: events at 0, 1 and 2 seconds give a single refresh at
 * 3.5 seconds.
 */
const SETTLE_MS = 1_500;
/**
 * Applies to caps and floors separately, so a state holds up to six items.
 */
const MOST_ITEMS = 3;

export interface KeyTargetsActivityItem {
  name: string;
  pct: number;
  tone: MetricStatus;
}

/**
 * `underLabel` heads `caps` and `reachLabel` heads `floors`. All texts are already in the user's
 * language.
 */
export interface KeyTargetsActivityState {
  title: string;
  underLabel: string;
  reachLabel: string;
  caps: KeyTargetsActivityItem[];
  floors: KeyTargetsActivityItem[];
  /** Shown while the user has no key targets */
  emptyNote: string;
}

/** Today's key targets stay on the lock screen unless the user took them off. */
export const isKeyTargetsPinned = (): boolean => kv.get(PIN_KEY) !== '0';

export function setKeyTargetsPinned(userId: string, pinned: boolean): boolean {
  kv.set(PIN_KEY, pinned ? '1' : '0');
  if (pinned) refreshKeyTargetsActivity(userId);
  else lockScreenActivity.end(ACTIVITY);
  return pinned;
}

/**
 * Removing the key, unlike storing '0', restores the default, so the next read says pinned again.
 */
export function clearKeyTargetsActivity(): void {
  kv.remove(PIN_KEY);
  lockScreenActivity.end(ACTIVITY);
}

/**
 * Passes a function instead of a finished state, so the data is read when the lock screen module
 * calls it.
 */
export function refreshKeyTargetsActivity(userId: string): void {
  lockScreenActivity.refresh(ACTIVITY, () => buildKeyTargetsActivityState(userId));
}

/** Updates the lock screen whenever the user logs something, until the returned function is called. */
export function startKeyTargetsSync(userId: string): () => void {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const kick = () => {
    clearTimeout(timer);
    timer = setTimeout(() => refreshKeyTargetsActivity(userId), SETTLE_MS);
  };
  // Without this first call the lock screen would wait for an event before its first refresh.
  kick();
  const stops = [
    onAppEvent(APP_EVENT_MEALS_CHANGED, kick),
    onAppEvent(APP_EVENT_DAY_CHANGED, kick),
    onAppEvent(APP_EVENT_HEALTH_BG_WAKE, kick),
    onAppEvent(APP_EVENT_WATER_UNIT_CHANGED, kick),
    onForeground(kick),
  ];
  return () => {
    // A timer that is still pending would otherwise refresh for this user after the sync was
    // stopped.
    clearTimeout(timer);
    stops.forEach((stop) => stop());
  };
}

/** Resolves to null when the day or the profile cannot be read. */
async function buildKeyTargetsActivityState(userId: string): Promise<KeyTargetsActivityState | null> {
  const [today, goal, profile] = await Promise.all([
    getTodayNutrition(userId),
    getActiveGoal(userId),
    getProfileForContext(userId),
  ]);
  if (!today.success || !profile) return null;
  const locale = getQuickLocale();
  const targets = derivePersonalTargets(profileOfTargets(profile, today.data.targets_for), goal.data);
  // Without targets the state is still built, with no rows, so that the title and `emptyNote` can
  // be shown.
  const rows = targets ? buildPersonalTargetRows(today.data, targets, locale) : [];
  const { caps, floors } = groupPersonalTargetRows(rows);
  const t = getI18n(locale);
  return {
    title: t.todayTargetsTitle,
    underLabel: t.todayTargetsKeepUnder,
    reachLabel: t.todayTargetsReach,
    caps: itemsOf(caps, locale),
    floors: itemsOf(floors, locale),
    emptyNote: locale === 'zh' ? '设置目标后显示你的关键营养目标' : 'Set a goal to see your key targets',
  };
}

/**
 * Keeps the first rows in the order they arrive. A negative percentage becomes 0, but no upper
 * limit is applied here, so a value above 100 passes through.
 */
const itemsOf = (rows: PersonalTargetRow[], locale: AppLocale): KeyTargetsActivityItem[] =>
  rows.slice(0, MOST_ITEMS).map((row) => ({
    name: shortNutrientName(row, locale),
    pct: Math.max(0, round(row.percent)),
    tone: row.status,
  }));

/**
 * Used for every locale but Chinese. A nutrient missing here falls back to its label, which may be
 * cut.
 */
const SHORT_NAMES: Partial<Record<NutrientKey, string>> = {
  saturated_fat: 'Sat fat',
  trans_fat: 'Trans fat',
  monounsaturated_fat: 'MUFA',
  polyunsaturated_fat: 'PUFA',
  added_sugars: 'Added sugar',
  sugars: 'Sugar',
  sugar_alcohols: 'Sugar alc.',
  carbs: 'Carbs',
  folic_acid: 'Folate',
  vitamin_d2: 'Vit D',
  vitamin_d3: 'Vit D',
  potassium: 'Potassium',
  vitamin_b1: 'B1',
  vitamin_b2: 'B2',
  vitamin_b6: 'B6',
  vitamin_b12: 'B12',
  vitamin_c: 'Vit C',
  vitamin_a: 'Vit A',
  vitamin_e: 'Vit E',
  vitamin_k1: 'Vit K1',
  vitamin_k2: 'Vit K2',
  gi: 'GI',
  cholesterol: 'Cholest.',
  phosphorus: 'Phosph.',
};

/** A nutrient's name, short enough for the space beside a bar. */
export function shortNutrientName(
  { key, label }: Pick<PersonalTargetRow, 'key' | 'label'>,
  locale: AppLocale,
): string {
  // An empty label falls back to the key. Chinese names are cut to six characters without a mark;
  // others longer than 11 keep ten and a full stop, so "Pantothenic acid" becomes "Pantotheni.".
  const name = label || key;
  if (locale === 'zh') return name.slice(0, 6);
  return SHORT_NAMES[key] ?? (name.length > 11 ? `${name.slice(0, 10)}.` : name);
}
