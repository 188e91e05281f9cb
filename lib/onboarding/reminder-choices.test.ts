/*
 * Follows the reminder switches from their first state to the settings stored on the device and
 * those that wait to be sent. The tests hand over `own`, or null for a user without reminders, and
 * then read the key-value store through the functions of the settings module.
 */
import { beforeEach, expect, it } from 'vitest';

import { kv } from '@/lib/kv';
import { firstChoices, storeReminderChoices } from '@/lib/onboarding/reminder-choices';
import {
  loadReminderSettingsLocal,
  mergeWithDefaults,
  saveReminderSettingsLocal,
  unsentReminders,
} from '@/lib/reminders/settings';

const own = mergeWithDefaults({
  meals: { breakfast: { enabled: true, time: '06:45' } },
  exercise: { startTime: '10:00' },
});

// The tests share one store. An unsent entry left by one of them would spoil the checks for null
// in the others.
beforeEach(() => {
  for (const key of kv.keys()) kv.remove(key);
  saveReminderSettingsLocal(own);
});

it('a page that is left as it was writes nothing', () => {
  storeReminderChoices(firstChoices(own, false), own, true);
  expect(loadReminderSettingsLocal()).toEqual(own);
  expect(unsentReminders()).toBeNull();
});

it('a switch changes its kind only, and keeps the times', () => {
  // Breakfast stays at 06:45 and the exercise still starts at 10:00.
  storeReminderChoices({ ...firstChoices(own, false), exercise: true }, own, true);
  expect(unsentReminders()).toEqual({ ...own, exercise: { ...own.exercise, enabled: true } });
});

it('who has none gets the usual ones, without water for whom it is limited', () => {
  // `own` is null, so breakfast gets the default 08:30 although 06:45 is in the store.
  storeReminderChoices(firstChoices(null, true), null, false);
  expect(loadReminderSettingsLocal()).toMatchObject({
    water: { enabled: false, liveActivity: false },
    meals: { breakfast: { enabled: true, time: '08:30' }, dinner: { enabled: true } },
    supplement: { enabled: true },
  });
  // The reminders are sent only after the set-up.
  expect(unsentReminders()).toBeNull();
});

it.each([
  ['healthy', false, { water: true, meals: true, supplement: true, exercise: true }],
  ['needs their food', true, { water: true, meals: true, supplement: true, exercise: false }],
])('who %s begins with these reminders', (_, needsFood, choices) =>
  expect(firstChoices(null, false, needsFood)).toEqual(choices),
);
