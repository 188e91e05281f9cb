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
 * What the page of the set-up begins with: the reminders that somebody has, else all that suit them. Nobody who needs
 * their food is urged to move without having asked for it.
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

/** These kinds switched on and off, at the user's own times or the usual ones. */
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
  // Somebody may want breakfast only: what is not switched stays whole.
  const before = firstChoices(own, false);
  const kept = KINDS.filter((kind) => before[kind] === choices[kind]).map((kind) => [kind, own[kind]]);
  return { ...chosen, ...Object.fromEntries(kept) };
}

/** When this kind comes, or would come. */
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

/** Stores what was switched. In a first run the account may still turn out to have reminders of its own. */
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
