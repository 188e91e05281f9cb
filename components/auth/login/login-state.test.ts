/*
 * Pins down the pure functions behind the login screen: which view wins, what survives a return to
 * log-in, how phone numbers are checked and how the card resists a drag. The view tests start from
 * one of two auth states, one with nothing pending and one with nearly everything, and override
 * single fields per row.
 */
import { expect, it } from 'vitest';

import type { AuthState } from '@/lib/auth/types';

import {
  backAtLogin,
  checkPhone,
  emptyForm,
  pull,
  viewOf,
  withRegion,
  type LoginForm,
  type Verified,
} from './login-state';

/**
 * The base for the recovery tests: a row sets only the fields it is about, so nothing else can
 * explain the view.
 */
const noCodes = {
  pendingVerification: null,
  pendingPhoneVerification: null,
  pendingPasswordReset: null,
  passwordResetVerified: false,
  pendingPhonePasswordReset: null,
  phonePasswordResetVerified: false,
  session: null,
  unsetPassword: null,
};
/**
 * The cast allows a session with just the one field filled in.
 */
const session = { user: { email: 'a@b.cc' } } as AuthState['session'];
/**
 * Many reasons for a view hold at once, so the result shows their order of precedence.
 * unsetPassword stays null here, and the rows that need it set it.
 */
const everything = {
  session,
  unsetPassword: null,
  pendingVerification: 'a@b.cc',
  pendingPhoneVerification: '+1',
  pendingPasswordReset: 'r@b.cc',
  passwordResetVerified: true,
  pendingPhonePasswordReset: '+2',
  phonePasswordResetVerified: true,
};
/**
 * The targets equal the pending address and number in everything, so a row can tell a code still
 * awaited from one already accepted. With pendingVerification gone, this value alone keeps the
 * code view open, marked accepted.
 */
const byEmail: Verified = { kind: 'email', target: 'a@b.cc' };
const byPhone: Verified = { kind: 'phone', target: '+1' };

// Each row removes the condition that decided the row before it.
it.each<[object, Partial<LoginForm>, Verified | null, object]>([
  [{}, { bindEmailMode: true, forgotMode: true }, byEmail, { name: 'bindEmail' }],
  [{ unsetPassword: 'a@b.cc' }, {}, byEmail, { name: 'code', accepted: false }],
  [{ unsetPassword: 'a@b.cc' }, {}, null, { name: 'newPassword', by: 'email' }],
  [{}, { forgotMode: true }, null, { name: 'code', use: 'enter', by: 'email', accepted: false }],
  [{ pendingVerification: null }, {}, byEmail, { use: 'enter', target: 'a@b.cc', accepted: true }],
  [{ pendingVerification: null }, {}, null, { use: 'enter', by: 'phone', target: '+1', accepted: false }],
  [
    { pendingVerification: null, pendingPhoneVerification: null },
    {},
    byPhone,
    { target: '+1', accepted: true },
  ],
  [
    { pendingVerification: null, pendingPhoneVerification: null },
    {},
    null,
    { name: 'newPassword', by: 'email' },
  ],
])('picks the first view that has a reason (%#)', (codes, form, verified, view) => {
  // The row's overrides are spread last so that they win. toMatchObject compares only the fields a
  // row names.
  expect(viewOf({ ...everything, ...codes }, { ...emptyForm, ...form }, verified)).toMatchObject(view);
});

it.each([
  [{ pendingPasswordReset: 'r@b.cc' }, { name: 'code', use: 'reset', by: 'email', target: 'r@b.cc' }],
  [
    { pendingPhonePasswordReset: '+2', phonePasswordResetVerified: true },
    { name: 'newPassword', by: 'phone' },
  ],
  [{ pendingPhonePasswordReset: '+2' }, { name: 'code', use: 'reset', by: 'phone', target: '+2' }],
  [{}, { name: 'forgot' }],
])('follows a recovery (%#)', (codes, view) => {
  // The second and third rows share the number +2; phonePasswordResetVerified alone moves the view
  // from code entry to the new password.
  expect(viewOf({ ...noCodes, ...codes }, { ...emptyForm, forgotMode: true }, null)).toMatchObject(view);
});

it('goes back to the log-in tab with everything typed still there', () => {
  const typed = { loginMethod: 'phone', emailText: 'a', phoneText: '1', selectedIso: 'GB' } as const;
  // isLogin, forgotMode and forgotMethod are set away from their defaults, to prove that the
  // return resets them while the typed text, method and region stay.
  const form: LoginForm = { ...emptyForm, ...typed, isLogin: false, forgotMode: true, forgotMethod: 'phone' };
  expect(backAtLogin(form)).toEqual({ ...emptyForm, ...typed });
});

it('drops a calling code that was typed before its region was chosen', () => {
  // The first number carries the 44 of GB and loses it; the second has none and must come through
  // unchanged.
  const form = { ...emptyForm, phoneText: '442079460018', resetPhoneText: '2079460018' };
  expect(withRegion(form, 'GB')).toMatchObject({
    selectedIso: 'GB',
    phoneText: '2079460018',
    resetPhoneText: '2079460018',
  });
});

it.each([
  ['', '2079460018', { problem: 'noRegion' }],
  ['GB', ' ', { problem: 'blank' }],
  ['GB', '207946001', { problem: 'invalid' }],
  ['GB', '2079460018', { e164: '+442079460018' }],
])('checks the number %s %s', async (iso, text, result) => {
  // The region is checked before the number counts, as the first row shows. The third row is the
  // valid number one digit short.
  expect(await checkPhone(iso, text)).toEqual(result);
});

it('lets the card follow the finger a short way, and then less and less', () => {
  expect(pull(0, 40)).toBe(40);
  // Past 40 the same finger movement counts for less: 10 adds only 3. An upward move is damped
  // from the start, with 20 giving 13.
  expect(pull(40, 10)).toBe(43);
  expect(pull(0, -20)).toBe(-13);
});
