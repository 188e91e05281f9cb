import { GoogleSignin, isErrorWithCode, statusCodes } from '@react-native-google-signin/google-signin';

import { GOOGLE_WEB_CLIENT_ID } from '@/lib/config';
import { errorMessage } from '@/lib/utils/error-message';

export type GoogleAnswer =
  | { kind: 'token'; idToken: string }
  | { kind: 'cancelled' }
  /** No Google services on this phone, or the app was built without a client id. */
  | { kind: 'unavailable' }
  | { kind: 'error'; message: string };

/** Lets the user choose a Google account and returns its signed id token. */
export async function signInWithGoogle(): Promise<GoogleAnswer> {
  if (!GOOGLE_WEB_CLIENT_ID) return { kind: 'unavailable' };
  try {
    GoogleSignin.configure({ webClientId: GOOGLE_WEB_CLIENT_ID });
    await GoogleSignin.hasPlayServices({ showPlayServicesUpdateDialog: true });
    const answer = await GoogleSignin.signIn();
    if (answer.type !== 'success') return { kind: 'cancelled' };
    const { idToken } = answer.data;
    return idToken ? { kind: 'token', idToken } : { kind: 'error', message: 'no id token' };
  } catch (error) {
    if (isErrorWithCode(error)) {
      if (error.code === statusCodes.SIGN_IN_CANCELLED || error.code === statusCodes.IN_PROGRESS) {
        return { kind: 'cancelled' };
      }
      if (error.code === statusCodes.PLAY_SERVICES_NOT_AVAILABLE) return { kind: 'unavailable' };
    }
    return { kind: 'error', message: errorMessage(error) };
  }
}

/** Forgets the chosen account, so that the next sign-in asks again. */
export async function signOutOfGoogle(): Promise<void> {
  await GoogleSignin.signOut().catch(() => null);
}
