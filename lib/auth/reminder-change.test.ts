/*
 * Checks that two overlapping calls of `followSupplements` end with the times of the later call.
 * The signed-in period, the upload and the supplement times are mocked, while the local settings
 * are the real ones.
 */
import { expect, it, vi } from 'vitest';

import { currentReminders, followSupplements } from '@/lib/auth/reminder-change';
import { chooseReminders, DEFAULT_REMINDER_SETTINGS } from '@/lib/reminders/settings';
import { loadSupplementTimes } from '@/lib/reminders/supplement-times';

vi.mock('@/lib/auth/signed-in-period', () => ({
  currentPeriod: () => ({ userId: 'anna', isCurrent: () => true }),
}));
vi.mock('@/lib/auth/reminder-sync', () => ({ uploadReminders: async () => {} }));
vi.mock('@/lib/reminders/supplement-times');

it('follows the newest change of the supplements, though an older answer comes last', async () => {
  const { supplement, ...others } = DEFAULT_REMINDER_SETTINGS;
  chooseReminders({ ...others, supplement: { ...supplement, enabled: true } });
  let answer = (_: string[]) => {};
  const late = new Promise<string[]>((resolve) => (answer = resolve));
  // The first call gets a promise that stays open until `answer` is called, the second gets its
  // times at once, so the answers arrive in reverse order.
  vi.mocked(loadSupplementTimes).mockReturnValueOnce(late).mockResolvedValueOnce(['12:30', '20:00']);
  const older = followSupplements();
  await followSupplements();
  answer(['12:30']);
  await older;
  expect(currentReminders().supplement.times).toEqual(['12:30', '20:00']);
});
