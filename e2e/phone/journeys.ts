import assert from 'node:assert/strict';

import { backend, createMailAccount, PASSWORD } from '../accounts';
import type { Phone } from './phone';

const HOME = 'Quick Log';

async function signIn(phone: Phone) {
  const { user } = await createMailAccount();
  await phone.start();
  await phone.press(/Log In Here/);
  await phone.type('Email', user.email ?? '');
  await phone.type('Password', PASSWORD);
  await phone.press('Log In', 'button');
  await phone.see(HOME);
}

/** Each on a new phone. */
export const journeys: Record<string, (phone: Phone) => Promise<void>> = {
  'signs in': signIn,

  async 'shows home for ten seconds'(phone) {
    await phone.startSignedIn({ days: 5 });
    await new Promise((resolve) => setTimeout(resolve, 10_000));
    await phone.see(HOME);
  },

  async 'logs a meal by camera'(phone) {
    const { user } = await phone.startSignedIn();
    await phone.press('Log Meal');
    await phone.press('Agree & Continue');
    await phone.press('Quick Food Scan');
    await phone.press('Record Meal');
    await phone.press('Lunch');
    await phone.hear('Recorded');
    const [meal] = await backend.sql<{ calories: number }>(
      'select round(calories) as calories from meal_records where user_id = $1',
      [user.id],
    );
    await phone.press('Done');
    await phone.see(`Intaked, ${meal.calories} kcal`);
  },

  async 'talks to Ravo by text'(phone) {
    await phone.startSignedIn({ days: 5 });
    await phone.press('Ravo');
    await phone.press('Type a message');
    await phone.type('Type a message', 'How have I eaten today?');
    await phone.press('Send');
    await phone.see(/kcal today/);
  },

  async 'goes back by Android’s button'(phone) {
    await phone.startSignedIn();
    await phone.press('About Quick Log');
    await phone.see('Quick Record Info');
    await phone.back();
    await phone.gone('Quick Record Info');
    await phone.press('Manage meals');
    await phone.press('My Favorites');
    await phone.see(/^No favorites yet/);
    await phone.back();
    await phone.gone(/^No favorites yet/);
    await phone.see('No meals recorded today');
    await phone.back();
    await phone.see(HOME);
    await phone.back();
    assert(phone.isAppLeft, 'the app stayed open on its first page');
  },

  async 'starts by a reminder'(phone) {
    await phone.startSignedIn();
    await phone.press('Water reminders');
    await phone.press('Enable');
    await phone.press('Water Reminder', 'switch');
    await phone.see(/^Interval/);
    await phone.start({ notification: /Time to Drink/ });
    await phone.see('Hydration Schedule');
  },

  async 'starts by the quick action for the camera'(phone) {
    await phone.startSignedIn();
    assert(phone.quickActions.includes('quick_recognize'));
    await phone.start({ quickAction: 'quick_recognize' });
    await phone.see('Agree & Continue');
  },

  async 'starts by the quick action for Ravo'(phone) {
    await phone.startSignedIn();
    assert(phone.quickActions.includes('open_ravo'));
    await phone.start({ quickAction: 'open_ravo' });
    await phone.see('Tap to start a conversation');
  },
};
