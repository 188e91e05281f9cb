/*
 * Follows a tapped notification from its raw data to the router calls and the tap event, then
 * checks how links map to tabs and what is copied to the inbox. The fake router and the event
 * listener write to one shared list, so a single comparison covers both the calls and their order.
 * Fake timers stand in for the two delays of the navigation.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { kv } from '@/lib/kv';
import { loadNotifications } from '@/lib/notifications/inbox';
import {
  copyToInbox,
  extractReminderData,
  handleReminderNavigation,
  tabOfLink,
} from '@/lib/notifications/routing';
import { APP_EVENT_REMINDER_TAP, onAppEventWithPayload } from '@/lib/tab-events';

const done: string[] = [];
const router = {
  // Nothing lies above the tabs here, so a reset to a tab is expected as one "replace" entry.
  canDismiss: () => false,
  dismissAll: () => {},
  push: (to: unknown) => void done.push(`push ${to}`),
  dismissTo: (to: unknown) => void done.push(`back to ${to}`),
  navigate: (to: unknown) => void done.push(`navigate ${to}`),
  replace: (to: unknown) => void done.push(`replace ${to}`),
};
let stopListening: () => void;

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'log').mockImplementation(() => {});
  done.length = 0;
  // The inbox is kept in this store, so a leftover message could make a later copy count as a
  // duplicate.
  for (const key of kv.keys()) kv.remove(key);
  stopListening = onAppEventWithPayload(APP_EVENT_REMINDER_TAP, ({ reminderType, mealType }) =>
    done.push(`tap ${reminderType} ${mealType}`),
  );
});
afterEach(() => {
  stopListening();
  vi.useRealTimers();
});

describe('a tapped notification', () => {
  it.each<[string, object, string | undefined, string[]]>([
    ['water', { reminderType: 'water' }, '(tabs)', ['push /water', 'tap water undefined']],
    ['water on the water page', { reminderType: 'water' }, 'water', []],
    ['exercise while jogging', { reminderType: 'exercise' }, 'jogging', []],
    [
      'a meal, from the server',
      { body: { reminderType: 'meal', mealType: 'lunch' } },
      '(tabs)',
      ['replace /(tabs)', 'tap meal lunch'],
    ],
    ['exercise', { reminderType: 'exercise' }, 'about', ['push /jogging', 'tap exercise undefined']],
    ['a link alone', { deepLink: 'zuruvuz://track' }, '(tabs)', ['replace /(tabs)/track']],
    ['no text', { reminderType: 7, deepLink: {} }, '(tabs)', ['replace /(tabs)']],
  ])('%s', (_, data, screen, expected) => {
    handleReminderNavigation(router, extractReminderData(data), screen);
    // Navigation is due at 400 ms and the tap event at 550 ms. At 399 ms neither has run, and 200
    // ms later both have, navigation first.
    vi.advanceTimersByTime(399);
    expect(done).toEqual([]);
    vi.advanceTimersByTime(200);
    expect(done).toEqual(expected);
  });
});

it.each([
  ['https://zuruvuz.app/a/track?x=ai', '/(tabs)/track'],
  ['zuruvuz:///main', '/(tabs)/center'],
  ['zuruvuz://center', '/(tabs)/center'],
  ['zuruvuz://center/home', '/(tabs)'],
  [undefined, '/(tabs)'],
])('the link %s leads to %s', (link, tab) => expect(tabOfLink(link)).toBe(tab));

it('the inbox keeps each reminder once, with its time in milliseconds, and nothing else', () => {
  const shown = (identifier: string, data: object) => ({
    identifier,
    title: 'T',
    body: null,
    data,
    time: null,
  });
  copyToInbox(shown('a', { reminderType: 'evaluation' }), 1_700_000_000_000);
  copyToInbox(shown('a', { reminderType: 'evaluation' }));
  // An unknown reminder type is filed as "system", while "c" below has only a link and is not
  // copied at all.
  copyToInbox(shown('b', { reminderType: 'newsletter' }));
  copyToInbox(shown('c', { deepLink: 'zuruvuz://track' }));
  // The message added last comes first, whatever its timestamp.
  const [system, evaluation, ...rest] = loadNotifications();
  expect(rest).toEqual([]);
  // The fake clock stands still between the copy and this check, so the two times are equal.
  expect(system).toMatchObject({ type: 'system', identifier: 'b', timestamp: Date.now(), read: false });
  expect(evaluation).toMatchObject({
    type: 'evaluation',
    title: 'T',
    body: '',
    timestamp: 1_700_000_000_000,
  });
});
