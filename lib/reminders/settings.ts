import { kv } from '@/lib/kv';
import { onOtherTab } from '@/lib/platform/other-tabs';
import { isRecord, parseJson } from '@/lib/utils/json';

const KEY = 'reminder_settings_v1';
/** Present until the server has the user's newest choice. */
const UNSENT_KEY = 'reminder_settings_unsent_v1';
/** The value of `UNSENT_KEY` until the set-up is finished. The account may turn out to have reminders already. */
const IN_SET_UP = 'set-up';

/** Clock times are HH:MM on the 24-hour clock. */
export interface ReminderSettings {
  water: {
    enabled: boolean;
    /** "interval": at regular intervals from start to end. Any other value: at each of `times`. */
    mode: string;
    startTime: string;
    endTime: string;
    intervalHours: number;
    times: string[];
    smart: boolean;
    /** Whether the app computes which of the day's water reminders were followed */
    liveActivity?: boolean;
    hideDynamic?: boolean;
  };
  meals: Record<'breakfast' | 'lunch' | 'dinner', { enabled: boolean; time: string }>;
  supplement: { enabled: boolean; times: string[]; smart: boolean };
  exercise: {
    enabled: boolean;
    startTime: string;
    endTime: string;
    intervalHours: number;
    times: string[];
  };
}

export const DEFAULT_REMINDER_SETTINGS: ReminderSettings = {
  water: {
    enabled: false,
    mode: 'interval',
    startTime: '08:00',
    endTime: '22:00',
    intervalHours: 1,
    times: ['09:00', '12:00', '15:00', '18:00', '21:00'],
    smart: false,
  },
  meals: {
    breakfast: { enabled: false, time: '08:30' },
    lunch: { enabled: false, time: '12:30' },
    dinner: { enabled: false, time: '18:30' },
  },
  supplement: { enabled: false, times: ['08:30'], smart: false },
  exercise: {
    enabled: false,
    startTime: '08:00',
    endTime: '20:00',
    intervalHours: 4,
    times: ['08:00', '12:00', '16:00', '20:00'],
  },
};

export const MEALS = ['breakfast', 'lunch', 'dinner'] as const;

function isReminderSettings(value: unknown): value is ReminderSettings {
  if (!isRecord(value) || !isRecord(value.meals)) return false;
  const { water, meals, supplement, exercise } = value;
  return [water, supplement, exercise, ...MEALS.map((meal) => meals[meal])].every(isRecord);
}

let last: { text: string | null; settings: ReminderSettings | null } = { text: null, settings: null };

/** The stored settings, or null. The same object is returned until they change. */
export function loadReminderSettingsLocal(): ReminderSettings | null {
  const text = kv.get(KEY);
  if (text !== last.text) {
    const stored = parseJson(text ?? '');
    last = { text, settings: isReminderSettings(stored) ? stored : null };
  }
  return last.settings;
}

const listeners = new Set<() => void>();

export function onReminderSettings(listener: () => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

function tellListeners(): void {
  for (const listener of [...listeners]) listener();
}
onOtherTab(KEY, tellListeners);

export function saveReminderSettingsLocal(settings: ReminderSettings): void {
  kv.setJson(KEY, settings);
  tellListeners();
}

/** Stores the user's choice. No copy from the server replaces it until it is sent. */
export function chooseReminders(settings: ReminderSettings): void {
  kv.set(UNSENT_KEY, '1');
  saveReminderSettingsLocal(settings);
}

/**
 * Stores the user's choice during the set-up, which sends it at its end. Until then a copy from the server replaces it.
 */
export function chooseSetUpReminders(settings: ReminderSettings): void {
  kv.set(UNSENT_KEY, IN_SET_UP);
  saveReminderSettingsLocal(settings);
}

export function keepSetUpReminders(): void {
  if (kv.get(UNSENT_KEY) === IN_SET_UP) kv.set(UNSENT_KEY, '1');
}

/** Drops the choice from the set-up. Call this when the account turns out to need no set-up. */
export function forgetSetUpReminders(): void {
  if (kv.get(UNSENT_KEY) !== IN_SET_UP) return;
  kv.remove(UNSENT_KEY);
  kv.remove(KEY);
  tellListeners();
}

/** The user's choice, if the server does not have it yet. */
export const unsentReminders = (): ReminderSettings | null =>
  kv.get(UNSENT_KEY) === '1' ? loadReminderSettingsLocal() : null;

export function noteRemindersSent(settings: ReminderSettings): void {
  if (settings === loadReminderSettingsLocal()) kv.remove(UNSENT_KEY);
}

/** Stores the server's copy of the settings, unless it is empty or the user has chosen others since. */
export function takeServerReminders(copy: unknown): void {
  if (!isRecord(copy) || Object.keys(copy).length === 0 || unsentReminders()) return;
  // The set-up may have been finished on another phone meanwhile.
  kv.remove(UNSENT_KEY);
  saveReminderSettingsLocal(mergeWithDefaults(copy));
}

/** Completes stored settings with the defaults. A list that is present is kept as it is. */
export function mergeWithDefaults(stored: unknown): ReminderSettings {
  const fields = (value: unknown) => (isRecord(value) ? value : {});
  const { water, meals, supplement, exercise } = fields(stored);
  const { breakfast, lunch, dinner } = fields(meals);
  const defaults = DEFAULT_REMINDER_SETTINGS;
  return {
    water: { ...defaults.water, ...fields(water) },
    meals: {
      breakfast: { ...defaults.meals.breakfast, ...fields(breakfast) },
      lunch: { ...defaults.meals.lunch, ...fields(lunch) },
      dinner: { ...defaults.meals.dinner, ...fields(dinner) },
    },
    supplement: { ...defaults.supplement, ...fields(supplement) },
    exercise: { ...defaults.exercise, ...fields(exercise) },
  };
}

export const hasAnyReminderEnabled = ({ water, meals, supplement, exercise }: ReminderSettings): boolean =>
  [water, ...Object.values(meals), supplement, exercise].some((reminder) => reminder.enabled);
