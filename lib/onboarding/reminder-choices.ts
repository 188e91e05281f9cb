import {
  chooseReminders,
  chooseSetUpReminders,
  DEFAULT_REMINDER_SETTINGS,
  MEALS,
  type ReminderSettings,
} from '@/lib/reminders/settings';
import { windowOf } from '@/lib/reminders/window';

const KINDS = ['water', 'meals', 'supplement', 'exercise'] as const;
export type ReminderChoices = Record<(typeof KINDS)[number], boolean>;

/**
 * The initial state of the switches in the set-up: the user's own reminders, or all suitable ones if there are none.
 * Underweight users and others who need their food (`needsFood`) get no exercise reminder unless they switch it on.
 */
export function firstChoices(
  own: ReminderSettings | null,
  waterLimited: boolean,
  needsFood = false,
): ReminderChoices {
  if (!own) return { water: !waterLimited, meals: true, supplement: true, exercise: !needsFood };
  return {
    water: own.water.enabled,
    meals: MEALS.some((meal) => own.meals[meal].enabled),
    supplement: own.supplement.enabled,
    exercise: own.exercise.enabled,
  };
}

/** The settings for the chosen kinds of reminders, at the user's own times or the default ones. */
export function reminderSettingsFor(
  choices: ReminderChoices,
  own: ReminderSettings | null,
): ReminderSettings {
  const { water, meals, supplement, exercise } = own ?? DEFAULT_REMINDER_SETTINGS;
  const meal = (usual: { time: string }) => ({ ...usual, enabled: choices.meals });
  const chosen: ReminderSettings = {
    water: { ...water, enabled: choices.water, liveActivity: choices.water, hideDynamic: false },
    meals: { breakfast: meal(meals.breakfast), lunch: meal(meals.lunch), dinner: meal(meals.dinner) },
    supplement: { ...supplement, enabled: choices.supplement },
    exercise: { ...exercise, enabled: choices.exercise },
  };
  if (!own) return chosen;
  // Kinds that were not switched keep all their settings, such as a reminder for breakfast only.
  const before = firstChoices(own, false);
  const kept = KINDS.filter((kind) => before[kind] === choices[kind]).map((kind) => [kind, own[kind]]);
  return { ...chosen, ...Object.fromEntries(kept) };
}

/** The times of this kind of reminder as text, even if it is switched off. */
export function timesText(settings: ReminderSettings, kind: keyof ReminderChoices): string {
  if (kind === 'supplement') return settings.supplement.times.join(' · ');
  if (kind === 'meals') {
    const meals = MEALS.map((meal) => settings.meals[meal]);
    const on = meals.filter(({ enabled }) => enabled);
    return (on.length > 0 ? on : meals).map(({ time }) => time).join(' · ');
  }
  const { startTime, endTime } = windowOf(settings, kind);
  return `${startTime}–${endTime}`;
}

/**
 * Stores the choices if they have changed. In a first run they are not sent before its end, because the account may
 * turn out to have reminders already.
 */
export function storeReminderChoices(
  choices: ReminderChoices,
  own: ReminderSettings | null,
  again: boolean,
): void {
  const before = own && firstChoices(own, false);
  if (before && KINDS.every((kind) => before[kind] === choices[kind])) return;
  const settings = reminderSettingsFor(choices, own);
  if (again) chooseReminders(settings);
  else chooseSetUpReminders(settings);
}
