import type { GoogleAnswer } from './google-sign-in';
import { pageHooks } from './page-hooks.web';

/** The phone's account chooser does not exist here; a test can hand the page a token in its place. */
export async function signInWithGoogle(): Promise<GoogleAnswer> {
  const { googleIdToken } = pageHooks();
  if (googleIdToken === null) return { kind: 'cancelled' };
  return googleIdToken ? { kind: 'token', idToken: googleIdToken } : { kind: 'unavailable' };
}

export async function signOutOfGoogle(): Promise<void> {}
