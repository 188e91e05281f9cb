import type { AuthContextValue } from '@/hooks/useAuth';

/** Screens for people who are not signed in, or not set up: the app never covers these while it loads. */
export const isAuthScreen = (screen: string | undefined): boolean =>
  screen === 'login' || screen === 'onboarding';

/** What only a signed-in user may see; the set-up has its own rule. */
const PROTECTED = new Set([
  '(tabs)',
  'article',
  'ravo',
  'supplements',
  'about',
  'water',
  'supplement-reminder',
  'jogging',
  'meal-manager',
  'reminder-settings',
  'memory',
  'delete-account',
  'onboarding',
]);

export type AuthFacts = Pick<
  AuthContextValue,
  | 'session'
  | 'loading'
  | 'profile'
  | 'profileLoadFailed'
  | 'pendingPasswordReset'
  | 'pendingPhonePasswordReset'
>;

/** Nobody can say yet who the user is, or where they stand in the set-up. */
export const isWaiting = ({ loading, session, profile, profileLoadFailed }: AuthFacts): boolean =>
  loading || (session !== null && profile === null && !profileLoadFailed);

/**
 * Where the user belongs when not on this screen. `screen` is the first segment of the route;
 * `knownDevice`: somebody has been through the set-up on this phone before.
 */
export function redirectFor(
  facts: AuthFacts,
  screen: string | undefined,
  knownDevice: boolean,
): '/login' | '/onboarding' | '/(tabs)' | null {
  // Our own pages show things to signed-in users too. A production build has none.
  if (isWaiting(facts) || screen === 'dev') return null;
  const { session, profile } = facts;
  if (!session) {
    if (screen === undefined || !PROTECTED.has(screen) || screen === 'onboarding') return null;
    return knownDevice ? '/login' : '/onboarding';
  }
  // Who resets a password is signed in by the code before the new password is set.
  if (facts.pendingPasswordReset || facts.pendingPhonePasswordReset) return null;
  if (profile && !profile.onboarding_completed_at) return screen === 'onboarding' ? null : '/onboarding';
  return screen === undefined || !PROTECTED.has(screen) ? '/(tabs)' : null;
}
