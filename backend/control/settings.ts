/*
 * Merges the given fields into the shared settings object, so the change applies to the running
 * server.
 */
import type { Registry, Settings } from '../contract';
import { sendJson } from '../http';

export const settingsCommands: Registry = ({ settings }) => ({
  'POST settings': async (call) => {
    Object.assign(settings, await call.json<Partial<Settings>>());
    sendJson(call.res, 200, settings);
  },
});
