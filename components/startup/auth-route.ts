import type { AuthContextValue } from '@/hooks/useAuth';

/** Screens for people who are not signed in, or not set up: the app never covers these while it loads. */
export const isAuthScreen = (screen: string | undefined): boolean =>
  screen === 'login' || screen === 'onboarding';

/** Where a signed-in user has nothing to do; no segment: the router knows no route yet. */
const isNoPlace = (screen: string | undefined): boolean =>
  screen === undefined || screen === 'login' || screen === '+not-found';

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
    if (screen === undefined || isAuthScreen(screen)) return null;
    return knownDevice ? '/login' : '/onboarding';
  }
  // Who resets a password is signed in by the code before the new password is set.
  if (facts.pendingPasswordReset || facts.pendingPhonePasswordReset) return null;
  if (profile && !profile.onboarding_completed_at) return screen === 'onboarding' ? null : '/onboarding';
  return isNoPlace(screen) ? '/(tabs)' : null;
}
