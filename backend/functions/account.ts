/*
 * Wires the account functions to their names and gives them common rules for sign-in and errors. A
 * call passes the session check where there is one, then the route, and the result is sent as
 * JSON.
 */
import { AuthError } from '../auth/errors';
import type { Route } from '../auth/route';
import type { Registry } from '../contract';
import { HttpError, sendJson } from '../http';
import { cancelDeletion, requestDeletion } from './deletion';
import { trackOnboarding } from './funnel';
import { checkAccountExists, checkIdentityAvailable } from './lookup';
import { notifyBindSuccess, requestVoiceOtp } from './phone-messages';
import { testPush } from './push';
import { confirmUnbind, requestUnbindOtp } from './unbind';

/** Functions name the error in the field `error`. A missing or ended session always gives 401. */
const open =
  (route: Route): Route =>
  async (backend, call) => {
    try {
      // The `await` is needed: without it a rejected promise would leave the `try` before `catch`
      // could see it.
      return await route(backend, call);
    } catch (error) {
      if (!(error instanceof AuthError)) throw error;
      // A 403 becomes 401, while others, such as 429, keep their status.
      throw new HttpError(error.status === 403 ? 401 : error.status, { error: error.message });
    }
  };

const forUsers = (route: Route): Route =>
  open(async (backend, call) => {
    if (!call.caller.userId) throw new HttpError(401, { error: 'not signed in' });
    return route(backend, call);
  });

/**
 * Use `open` only for what must work without a session, such as a lookup before signing in.
 */
const routes: Record<string, Route> = {
  'check-account-exists': open(checkAccountExists),
  'check-identity-available': forUsers(checkIdentityAvailable),
  'notify-bind-success': forUsers(notifyBindSuccess),
  'request-unbind-otp': forUsers(requestUnbindOtp),
  'confirm-unbind': forUsers(confirmUnbind),
  'request-voice-otp': open(requestVoiceOtp),
  'request-deletion': forUsers(requestDeletion),
  'cancel-deletion': forUsers(cancelDeletion),
  'track-onboarding': open(trackOnboarding),
  'test-push': forUsers(testPush),
};

/**
 * Whatever a route returns goes out with 200, even an object with `error`. Another status needs a
 * throw.
 */
export const accountFunctions: Registry = (backend) =>
  Object.fromEntries(
    Object.entries(routes).map(([name, route]) => [
      name,
      async (call) => sendJson(call.res, 200, await route(backend, call)),
    ]),
  );
