/*
 * Runs the inbox against the real key-value store and the real clearing of user caches, which also
 * empties the inbox before each test. The cases cover duplicates, the length limit, removed clinic
 * messages and the notice sent to listeners when the caches are cleared.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { clearUserCaches } from '@/lib/auth/user-cache';
import {
  addNotification,
  clearAllNotifications,
  isClinicDismissed,
  loadNotifications,
  markNotificationReadByIdentifier,
  removeNotification,
  subscribeToNotificationStore,
} from '@/lib/notifications/inbox';

const add = (type: 'water' | 'clinic', identifier: string) =>
  addNotification({ type, title: type, body: '', identifier });

beforeEach(clearUserCaches);

it('holds each message once, the last eighty of them', () => {
  expect(add('water', 'a')).not.toBeNull();
  markNotificationReadByIdentifier('a');
  expect(add('water', 'a')).toBeNull();
  expect(loadNotifications()).toMatchObject([{ identifier: 'a', read: true }]);
  // With "a" these make 81 messages, and the cut to 80 drops the oldest. Its identifier is then
  // unknown again, so "a" can be added once more.
  for (let n = 0; n < 80; n++) add('water', `${n}`);
  expect(loadNotifications()).toHaveLength(80);
  expect(add('water', 'a')).not.toBeNull();
});

it('remembers which messages of the clinic were removed, or the next poll would bring them back', () => {
  const removed = add('clinic', 'clinic:1');
  add('clinic', 'clinic:2');
  add('water', 'water');
  removeNotification(removed?.id ?? '');
  expect(['clinic:1', 'clinic:2'].map(isClinicDismissed)).toEqual([true, false]);
  // Only messages of type "clinic" are remembered as removed.
  clearAllNotifications();
  expect(['clinic:2', 'water'].map(isClinicDismissed)).toEqual([true, false]);
});

it('is empty on every screen once the user has left', () => {
  add('water', 'a');
  const listener = vi.fn();
  const stop = subscribeToNotificationStore(listener);
  clearUserCaches();
  expect(listener).toHaveBeenLastCalledWith([]);
  stop();
});
