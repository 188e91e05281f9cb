/*
 * Checks where users are sent for a given sign-in state and route, and when they count as being
 * inside the app. The fixtures build on each other by spreading: `signedOut` is the base, `ready`
 * and `unfinished` add a session and a profile, and single rows override the one fact they test.
 * Both functions are called directly with plain objects, so no router or component is rendered.
 */
import { describe, expect, it } from 'vitest';

import { isInApp, redirectFor, type AuthFacts } from './auth-route';

/**
 * Nothing is loading or pending here, so a row that starts from this object is not held back as
 * waiting.
 */
const signedOut: AuthFacts = {
  session: null,
  profile: null,
  loading: false,
  profileLoadFailed: false,
  pendingVerification: null,
  pendingPhoneVerification: null,
  pendingPasswordReset: null,
  pendingPhonePasswordReset: null,
  unsetPassword: null,
};
const session = { user: { email: 'a@b.c' } } as AuthFacts['session'];
/**
 * Has just the field that the routing reads. A date stands for a finished set-up, null for an open
 * one.
 */
const profile = (onboarding_completed_at: string | null) =>
  ({ onboarding_completed_at }) as AuthFacts['profile'];
const ready: AuthFacts = { ...signedOut, session, profile: profile('2026-01-01') };
const unfinished: AuthFacts = { ...signedOut, session, profile: profile(null) };

describe('redirectFor', () => {
  it.each<[string, AuthFacts, string | undefined, boolean, string | null]>([
    ['a first start', signedOut, '(tabs)', false, '/onboarding'],
    ['a signed-out user of this phone', signedOut, 'water', true, '/login'],
    ['signed out in the set-up', signedOut, 'onboarding', true, null],
    ['signed out on the sign-in screen', signedOut, 'login', true, null],
    ['signed out, by a link that leads nowhere', signedOut, '+not-found', true, '/login'],
    ['still loading', { ...signedOut, loading: true }, '(tabs)', true, null],
    ['a profile that is still loading', { ...signedOut, session }, 'login', true, null],
    ['a set-up to finish', unfinished, '(tabs)', false, '/onboarding'],
    ['in the set-up', unfinished, 'onboarding', false, null],
    ['reading the privacy policy in the set-up', unfinished, 'privacy-policy', false, null],
    ['just signed in', ready, 'login', true, '/(tabs)'],
    ['no route yet', ready, undefined, true, null],
    ['signed in, by a link that leads nowhere', ready, '+not-found', true, '/(tabs)'],
    ['inside the app', ready, 'water', true, null],
    ['in the set-up for a second time', ready, 'onboarding', true, null],
    [
      'restarted while the code was looked up',
      { ...signedOut, pendingVerification: 'a@b.c' },
      '(tabs)',
      false,
      '/login',
    ],
    [
      'restarted before the new password was set',
      { ...ready, pendingPasswordReset: 'a@b.c' },
      '(tabs)',
      true,
      '/login',
    ],
    ['a new password still to be chosen', { ...ready, pendingPasswordReset: 'a@b.c' }, 'login', true, null],
    [
      'the same by phone, set-up open',
      { ...unfinished, pendingPhonePasswordReset: '+44' },
      'login',
      true,
      null,
    ],
    [
      'signed up, without a password yet',
      { ...unfinished, unsetPassword: 'a@b.c' },
      '(tabs)',
      true,
      '/login',
    ],
    ['the same in the set-up', { ...unfinished, unsetPassword: 'a@b.c' }, 'onboarding', true, null],
    ['a password that somebody else lacks', { ...ready, unsetPassword: 'd@e.f' }, '(tabs)', true, null],
    [
      'a profile that could not be loaded',
      { ...signedOut, session, profileLoadFailed: true },
      'login',
      true,
      '/(tabs)',
    ],
  ])('%s', (_, facts, screen, knownDevice, target) => {
    expect(redirectFor(facts, screen, knownDevice)).toBe(target);
  });
});

describe('isInApp', () => {
  // `ready` on `onboarding` is the subtle row: `redirectFor` would let the user stay, yet the
  // set-up does not count as inside the app. `+not-found` fails for the other reason, because the
  // user is redirected from it.
  it.each<[AuthFacts, string | undefined, boolean]>([
    [ready, '(tabs)', true],
    [ready, 'water', true],
    [ready, undefined, false],
    [ready, 'login', false],
    [ready, 'onboarding', false],
    [ready, '+not-found', false],
    [unfinished, '(tabs)', false],
    [{ ...ready, pendingPasswordReset: 'a@b.c' }, '(tabs)', false],
    [signedOut, '(tabs)', false],
  ])('case %#', (facts, screen, expected) => {
    expect(isInApp(facts, screen)).toBe(expected);
  });
});
