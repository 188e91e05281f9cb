// @vitest-environment jsdom
import { beforeEach, expect, it, vi } from 'vitest';

import { onBackKey } from '@/lib/platform/back-key';
import { alert, dialogs, prompt } from '@/lib/platform/dialog';
import { notifications } from '@/lib/platform/notifications';

import { nextFire } from './notifications.web';

// The stored schedule would otherwise carry over into the next test, and so would a faked clock.
beforeEach(() => {
  localStorage.clear();
  vi.useRealTimers();
});

it('a reminder stays in the schedule, rings at its time and can be cancelled', async () => {
  // The clock starts one minute before the daily reminder is due.
  vi.useFakeTimers({ now: new Date(2026, 2, 5, 8, 59, 0) });
  const heard = vi.fn();
  const off = notifications.onReceived((notification) => heard(notification.title));
  const daily = await notifications.schedule(
    { title: 'tea', body: '' },
    { kind: 'daily', hour: 9, minute: 0 },
  );
  // This one is due at 9:00:30, half a minute after the tea, so both ring within the two minutes
  // below and their order can be checked.
  await notifications.schedule({ title: 'once', body: '' }, { kind: 'at', time: Date.now() + 90_000 });
  vi.advanceTimersByTime(2 * 60_000);
  expect(heard.mock.calls).toEqual([['tea'], ['once']]);
  // A reminder for a single time leaves the schedule once it has rung, while a daily one stays.
  expect((await notifications.listScheduled()).map(({ title }) => title)).toEqual(['tea']);
  await notifications.cancel(daily);
  // Two days contain two more nine o'clocks, so a reminder that survived the cancelling would
  // raise the count above 2.
  vi.advanceTimersByTime(48 * 3_600_000);
  expect(heard).toHaveBeenCalledTimes(2);
  off();
});

it('broken entries of the stored schedule are ignored', async () => {
  const tea = { identifier: 'tea', title: 'tea', body: '', trigger: { kind: 'daily', hour: 9, minute: 0 } };
  // Beside the valid entry there are a null, a trigger of unknown kind and an `at` trigger without
  // its time.
  const stored = [tea, null, { ...tea, trigger: { kind: 'hourly' } }, { ...tea, trigger: { kind: 'at' } }];
  localStorage.setItem('scheduled_notifications', JSON.stringify(stored));
  expect(await notifications.listScheduled()).toEqual([tea]);
});

it('a daily time that has passed today fires tomorrow', () => {
  // The present moment is exactly nine, which already counts as passed.
  const now = new Date(2026, 2, 5, 9, 0, 0).getTime();
  expect(nextFire({ kind: 'daily', hour: 9, minute: 0 }, now)).toBe(new Date(2026, 2, 6, 9, 0).getTime());
  expect(nextFire({ kind: 'at', time: now - 1 }, now)).toBeNull();
});

it('Escape closes the newest view that wants it, and none beneath a dialog', () => {
  const below = vi.fn(() => true);
  const above = vi.fn(() => true);
  const offBelow = onBackKey(below);
  const offAbove = onBackKey(above);
  const press = () => document.dispatchEvent(new KeyboardEvent('keyup', { key: 'Escape' }));
  // The four presses reach, in order: the newest view alone, nobody because a modal element is in
  // the page, the older view once the newer has left, and nobody.
  press();
  document.body.innerHTML = '<div aria-modal="true"></div>';
  press();
  document.body.innerHTML = '';
  offAbove();
  press();
  offBelow();
  press();
  expect([above.mock.calls.length, below.mock.calls.length]).toEqual([1, 1]);
});

it('dialogs queue and each answers its own caller', async () => {
  const first = alert('Delete?', undefined, [{ text: 'No', style: 'cancel' }, { text: 'Yes' }]);
  const second = prompt('Name', { ok: 'Save', cancel: 'Cancel' });
  // Answering removes the dialog from the list at once, so position 0 is the alert here and the
  // prompt on the next line.
  dialogs.get()[0].answer(1, '');
  dialogs.get()[0].answer(1, 'Mei');
  expect(await Promise.all([first, second])).toEqual([1, 'Mei']);
  expect(dialogs.get()).toHaveLength(0);
});
