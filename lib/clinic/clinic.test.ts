/*
 * Checks the clinic's helpers on fixed inputs, without a server: the time limits for replies, the
 * choice and splitting of texts, and the contrast of colours.
 */
import { expect, it } from 'vitest';

import type { ClinicMessage } from '@/lib/clinic/messages';
import { replyWindow } from '@/lib/clinic/reply-window';
import { certificatesOf, contactOf, pickIntro, type StaffMember } from '@/lib/clinic/tenant';
import { contrast, readableOn } from '@/lib/utils/readable';

const message = (part: Partial<ClinicMessage>): ClinicMessage => ({
  id: 1,
  sender_name: null,
  kind: 'message',
  title: null,
  body: '',
  status: 'read',
  created_at: '2024-05-01T08:00:00Z',
  meal_record_id: null,
  ...part,
});

// Without a `responded_at`, both limits count from `created_at`: a first reply fits until exactly
// 24 hours, an addition until exactly 30 minutes. A reply of blanks counts as none.
it.each([
  ['2024-05-02T08:00:00Z', {}, 'reply'],
  ['2024-05-02T08:01:00Z', {}, 'tooLateToReply'],
  ['2024-05-01T08:30:00Z', { reply_text: 'Yes' }, 'add'],
  ['2024-05-01T08:31:00Z', { reply_text: 'Yes' }, 'tooLateToAdd'],
  ['2024-05-01T08:31:00Z', { reply_text: ' ' }, 'reply'],
  ['2024-05-01T08:31:00Z', { kind: 'release' }, null],
] as const)('at %s %j leaves the window %s', (now, part, window) => {
  expect(replyWindow(message(part), new Date(now))).toBe(window);
});

it('the clinic’s card', () => {
  // A blank text gives way to the one in the other language, and two empty ones give null.
  expect([pickIntro('zh', ' ', 'Hi'), pickIntro('en', '你好', ' '), pickIntro('en', null, '')]).toEqual([
    'Hi',
    '你好',
    null,
  ]);
  const lin = { phone: '118', ext: '101', email: null, certs: 'Dietitian \n\nCoach' } as StaffMember;
  expect(contactOf(lin)).toBe('118 #101');
  expect(certificatesOf(lin)).toEqual(['Dietitian', 'Coach']);
});

it('a clinic’s colour can be read on every ground', () => {
  for (const color of ['#ffffff', '#000000', '#2f9e6e', '#ffe600'])
    for (const ground of ['#ffffff', '#151718'])
      expect(contrast(readableOn(ground, color), ground)).toBeGreaterThanOrEqual(4.5);
});
