import type { AuthContextValue } from '@/hooks/useAuth';
import { lacksPassword } from '@/lib/auth/pending';
import { isAuthScreen } from '@/lib/startup/auth-screens';

/** Routes from which a signed-in user goes on to the tabs. */
const leadsToTabs = (screen: string): boolean => screen === 'login' || screen === '+not-found';

export type AuthFacts = Pick<
  AuthContextValue,
  | 'session'
  | 'loading'
  | 'profile'
  | 'profileLoadFailed'
  | 'pendingVerification'
  | 'pendingPhoneVerification'
  | 'pendingPasswordReset'
  | 'pendingPhonePasswordReset'
  | 'unsetPassword'
>;

/** True until it is known who the user is and whether the set-up is finished. */
export const isWaiting = ({ loading, session, profile, profileLoadFailed }: AuthFacts): boolean =>
  loading || (session !== null && profile === null && !profileLoadFailed);

/**
 * Where to send the user, or null to stay on this screen. `screen` is the first segment of the current route;
 * `knownDevice` is true when somebody has finished the set-up on this phone before.
 */
export function redirectFor(
  facts: AuthFacts,
  screen: string | undefined,
  knownDevice: boolean,
): '/login' | '/onboarding' | '/(tabs)' | null {
  // On a phone the router has no route until the screens are mounted.
  if (isWaiting(facts) || screen === undefined) return null;
  // The privacy policy needs no sign-in. Neither do the developers' pages, which a production build does not have.
  if (screen === 'privacy-policy' || screen === 'dev') return null;
  const { session, profile } = facts;
  const isResetting = Boolean(facts.pendingPasswordReset ?? facts.pendingPhonePasswordReset);
  if (!session) {
    if (isAuthScreen(screen)) return null;
    // The sign-in screen asks for a code that was sent before the app was closed.
    const awaitsCode = isResetting || facts.pendingVerification || facts.pendingPhoneVerification;
    return knownDevice || awaitsCode ? '/login' : '/onboarding';
  }
  // In a password reset the code has signed the user in, but the new password is still to be chosen.
  if (isResetting) return screen === 'login' ? null : '/login';
  // After a sign-up the password can be missing, too. The set-up asks for it itself.
  if (lacksPassword(facts) && screen !== 'onboarding') return screen === 'login' ? null : '/login';
  if (profile && !profile.onboarding_completed_at) return screen === 'onboarding' ? null : '/onboarding';
  return leadsToTabs(screen) ? '/(tabs)' : null;
}

/** True while a user with a finished set-up is on a screen from which `redirectFor` does not send them away. */
export const isInApp = (facts: AuthFacts, screen: string | undefined): boolean =>
  Boolean(facts.session && facts.profile?.onboarding_completed_at) &&
  screen !== undefined &&
  !isAuthScreen(screen) &&
  redirectFor(facts, screen, true) === null;
