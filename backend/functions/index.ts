/*
 * Merges the account and AI handlers into one table and passes each POST call to the handler for
 * its path.
 */
import type { Layer } from '../contract';
import { HttpError } from '../http';
import { accountFunctions } from './account';
import { aiFunctions } from './ai';

export const functions: Layer = (backend) => {
  const registry = { ...accountFunctions(backend), ...aiFunctions(backend) };
  return async (call) => {
    // Only own keys count, so a path such as "constructor" gives 404 instead of an inherited
    // function.
    const handle = Object.hasOwn(registry, call.path) ? registry[call.path] : undefined;
    if (!handle) throw new HttpError(404, { error: 'no such function' });
    if (call.method !== 'POST') throw new HttpError(405, { error: 'POST only' });
    await handle(call);
  };
};
