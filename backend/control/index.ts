import type { Call, Layer } from '../contract';
import { HttpError } from '../http';
import { accountCommands } from './accounts';
import { aiCommands } from './ai';
import { clinicCommands } from './clinic';
import { faultCommands } from './faults';
import { outboxCommands } from './outbox';
import { settingsCommands } from './settings';
import { sqlCommands } from './sql';

/** Commands for tests and developers under /__dev/, only in a server that was started with `dev`. */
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

// Keeps web pages out: without CORS they cannot send the header, and a domain that points to this machine has another
// Host.
const isLocalTool = ({ raw, headers }: Call) =>
  ['127.0.0.1', '::1', '::ffff:127.0.0.1'].includes(raw.socket.remoteAddress ?? '') &&
  /^(localhost|127\.0\.0\.1)(:\d+)?$/.test(headers.host ?? '') &&
  headers['x-zuruvuz-dev'] === '1';
