import type { GoogleAnswer } from './google-sign-in';
import { pageHooks } from './page-hooks.web';

/** A page has no account chooser. A test can set the token that it would return. */
export async function signInWithGoogle(): Promise<GoogleAnswer> {
  const { googleIdToken } = pageHooks();
  if (googleIdToken === null) return { kind: 'cancelled' };
  return googleIdToken ? { kind: 'token', idToken: googleIdToken } : { kind: 'unavailable' };
}

export async function signOutOfGoogle(): Promise<void> {}
