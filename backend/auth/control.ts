/*
 * Two POST handlers that create a test account or a Google token from the JSON body and answer 200
 * with it.
 */
import type { Registry } from '../contract';
import { createGoogleToken, createTestAccount } from '../demo/test-accounts';
import { sendJson } from '../http';

export const authControl: Registry = (backend) => ({
  'POST users': async (call) => sendJson(call.res, 200, await createTestAccount(backend, await call.json())),
  'POST google': async (call) => sendJson(call.res, 200, createGoogleToken(backend, await call.json())),
});
