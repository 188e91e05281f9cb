import type { Call, Layer } from '../contract';
import { HttpError } from '../http';
import { accountCommands } from './accounts';
import { aiCommands } from './ai';
import { clinicCommands } from './clinic';
import { faultCommands } from './faults';
import { outboxCommands } from './outbox';
import { settingsCommands } from './settings';
import { sqlCommands } from './sql';

/** Levers for tests and developers under /__dev/, in a server started with `dev` only. */
export const control: Layer = (backend) => {
  const commands = {
    ...accountCommands(backend),
    ...aiCommands(backend),
    ...clinicCommands(backend),
    ...faultCommands(backend),
    ...outboxCommands(backend),
    ...settingsCommands(backend),
    ...sqlCommands(backend),
  };
  return async (call) => {
    if (!isLocalTool(call)) throw new HttpError(403, { message: 'for local tools only' });
    const command = commands[`${call.method} ${call.path}`];
    if (!command) throw new HttpError(404, { message: 'no such command' });
    await command(call);
  };
};

// A web page can send neither the header (no CORS here) nor, by a name that points here, this Host.
const isLocalTool = ({ raw, headers }: Call) =>
  ['127.0.0.1', '::1', '::ffff:127.0.0.1'].includes(raw.socket.remoteAddress ?? '') &&
  /^(localhost|127\.0\.0\.1)(:\d+)?$/.test(headers.host ?? '') &&
  headers['x-zuruvuz-dev'] === '1';
