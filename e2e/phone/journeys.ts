import assert from 'node:assert/strict';

import { backend, createMailAccount, PASSWORD } from '../accounts';
import type { Phone } from './phone';

const HOME = 'Quick Log';

const NOTIFY = 'android.permission.POST_NOTIFICATIONS';

/** Signs in with a new account, on the sign-in page. */
async function enter(phone: Phone) {
  const { user } = await createMailAccount();
  await phone.type('Email', user.email ?? '');
  await phone.type('Password', PASSWORD);
  await phone.press('Log In', 'button');
  await phone.see(HOME);
}

async function signIn(phone: Phone) {
  await phone.start();
  await phone.press(/Log In Here/);
  await enter(phone);
}

/** The journeys by name. Each runs on a new phone. */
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

  async 'starts by a reminder of supplements, with what is due'(phone) {
    phone.memory.permissions.add(NOTIFY);
    const supplement = { enabled: true, times: ['08:00'] };
    const { user } = await phone.startSignedIn({ profile: { reminder_settings: { supplement } } });
    // Journeys run early in the afternoon, so the morning's supplement is due.
    await backend.sql(
      `insert into user_supplements (user_id, name, frequency, time_slots, time_of_day, active)
       values ($1, 'Iron', 'daily', '{morning}', 'morning', true)`,
      [user.id],
    );
    await phone.start({ notification: /Supplement Reminder/ });
    await phone.press('Iron', 'checkbox');
    await phone.see('✓ Supplement Check: Iron');
  },

  async 'keeps its reminders when another device signs in, until somebody else does here'(phone) {
    phone.memory.permissions.add(NOTIFY);
    const lunch = { enabled: true, time: '12:30' };
    const { user } = await phone.startSignedIn({ profile: { reminder_settings: { meals: { lunch } } } });
    const titles = () => Object.values(phone.memory.reminders).map(({ content }) => content.title);
    const count = async (wanted: number) => {
      for (let tries = 0; titles().length !== wanted; tries++) {
        assert(tries < 100, `the reminders are: ${titles()}`);
        await new Promise((resolve) => setTimeout(resolve, 100));
      }
    };
    await count(1);
    await backend.sql(`update profiles set current_session_id = 'a computer' where id = $1`, [user.id]);
    // The first start notices the other session, and the second begins signed out.
    for (let starts = 0; starts < 2; starts++) {
      await phone.start();
      await phone.see('Log In');
      assert.deepEqual(titles(), ['🍱 Lunch Time']);
    }
    await enter(phone);
    await count(0);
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
