import { DEFAULT_REMINDER_SETTINGS, type ReminderSettings } from '@/lib/reminders/settings';

export type ReminderChoices = Record<'water' | 'meals' | 'supplement' | 'exercise', boolean>;

/** The usual times with these kinds switched on. */
export function reminderSettingsFor(choices: ReminderChoices): ReminderSettings {
  const { water, meals, supplement, exercise } = DEFAULT_REMINDER_SETTINGS;
  const meal = (usual: { time: string }) => ({ ...usual, enabled: choices.meals });
  return {
    water: { ...water, enabled: choices.water, liveActivity: choices.water, hideDynamic: false },
    meals: {
      breakfast: meal(meals.breakfast),
      lunch: meal(meals.lunch),
      dinner: meal(meals.dinner),
    },
    supplement: { ...supplement, enabled: choices.supplement },
    exercise: { ...exercise, enabled: choices.exercise },
  };
}
