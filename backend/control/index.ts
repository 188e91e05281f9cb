import type { Call, Layer } from '../contract';
import { authControl } from '../auth/control';
import { aiControl } from '../functions/ai/control';
import { HttpError } from '../http';
import { clinicCommands } from './clinic';
import { faultCommands } from './faults';
import { outboxCommands } from './outbox';
import { sqlCommands } from './sql';

/** Levers for tests and developers under /__dev/, in a server started with `dev` only. */
export const control: Layer = (backend) => {
  const commands = Object.assign(
    {},
    ...[outboxCommands, sqlCommands, faultCommands, clinicCommands, authControl, aiControl].map((registry) =>
      registry(backend),
    ),
  );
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
