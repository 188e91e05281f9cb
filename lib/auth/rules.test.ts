/*
 * Checks the small rules of the sign-in code with tables of inputs and results: which text a
 * failure shows, what counts as a sign-in or an old account, when a deletion request lapses, and
 * how the profile follows the device's time zone. Times and zones are passed in as values, so the
 * tests need neither a server nor a fake clock.
 */
import { expect, it } from 'vitest';

import { authErrorText, isTakenError, isUnsubscribedError, sanitizeAuthError } from './errors';
import { hasLapsed } from './deletion';
import { isExistingOAuthUser } from './google';
import { timeZoneChanges } from './profile-apply';
import { isSignIn } from './session';

const FAILED = '操作失败，请稍后重试';
const UNREACHABLE = '服务器连接失败，请检查网络后重试';

// The limit is 120 characters: such a text is still shown, one of 121 is replaced. JSON and bare
// numbers are replaced too, and a missing or empty message gives the general text.
it.each([
  [undefined, FAILED],
  ['', FAILED],
  ['x'.repeat(121), UNREACHABLE],
  ['x'.repeat(120), 'x'.repeat(120)],
  ['{"code":500}', UNREACHABLE],
  ['429', UNREACHABLE],
  ['Invalid login credentials', 'Invalid login credentials'],
])('shows the failure %j as %j', (message, text) => {
  expect(sanitizeAuthError(message)).toBe(text);
});

it('gives the app’s own texts in the language of the screen, and no others', () => {
  expect(authErrorText(FAILED, 'zh')).toBe(FAILED);
  expect(authErrorText(FAILED, 'en')).toMatch(/^Something went wrong/);
  expect(authErrorText('Invalid login credentials', 'zh')).toBe('Invalid login credentials');
  expect(authErrorText(null, 'en')).toBeNull();
});

it('recognises conflicts whatever the case', () => {
  expect(isTakenError('PHONE_EXISTS')).toBe(true);
  expect(isTakenError('This address has Already Been Registered')).toBe(true);
  expect(isTakenError(null)).toBe(false);
  expect(isUnsubscribedError('Error sending SMS: 21610')).toBe(true);
  expect(isUnsubscribedError('Error sending SMS')).toBe(false);
});

// The second column is the user whose data the phone holds. SIGNED_IN for that same user is no
// sign-in.
it.each([
  ['SIGNED_IN', null, true],
  ['PASSWORD_RECOVERY', null, true],
  ['SIGNED_IN', 'ben', true],
  ['SIGNED_IN', 'anna', false],
  ['TOKEN_REFRESHED', null, false],
  ['USER_UPDATED', 'anna', false],
] as const)('%s over the data of %s is a sign-in: %s', (event, owner, expected) => {
  expect(isSignIn(event, 'anna', owner)).toBe(expected);
});

const CREATED = '2025-03-05T10:00:00.000Z';

// Exactly 60 seconds after the creation still counts as new, one millisecond more as old. A time
// that is missing or cannot be parsed gives false.
it.each([
  ['2025-03-05T10:01:00.000Z', false],
  ['2025-03-05T10:01:00.001Z', true],
  ['soon', false],
  [undefined, false],
])('takes an account last seen at %s for an old one: %s', (last_sign_in_at, expected) => {
  expect(isExistingOAuthUser({ created_at: CREATED, last_sign_in_at })).toBe(expected);
});

it('lets a deletion request lapse after 48 hours', () => {
  const row = { deletion_requested_at: CREATED, deletion_confirmed_at: null };
  // Exactly 48 hours after the request, which is still in time.
  const end = Date.parse('2025-03-07T10:00:00.000Z');
  expect(hasLapsed(row, end)).toBe(false);
  expect(hasLapsed(row, end + 1)).toBe(true);
  expect(hasLapsed({ ...row, deletion_requested_at: null }, end + 1)).toBe(false);
});

// The device is in Paris in each row. 'system' stays as it is and only the resolved zone changes,
// while null is filled in.
it.each([
  ['system', 'Asia/Shanghai', { tz_resolved: 'Europe/Paris' }],
  [null, null, { timezone: 'Europe/Paris', tz_resolved: 'Europe/Paris' }],
  ['Asia/Shanghai', 'Europe/Paris', { timezone: 'Europe/Paris' }],
  ['Europe/Paris', 'Europe/Paris', {}],
])('follows the device from zone %s (%s)', (timezone, tz_resolved, changes) => {
  expect(timeZoneChanges({ timezone, tz_resolved }, 'Europe/Paris')).toEqual(changes);
  expect(timeZoneChanges({ timezone, tz_resolved }, null)).toEqual({});
});
