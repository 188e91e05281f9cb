/*
 * Starts the whole backend in one process and returns a handle to stop it. The data folder is
 * claimed first, then the secret and the database are opened, and all of it goes into one
 * `Backend` object that the routes, the socket handler and the jobs share. The server listens on
 * the loopback address alone, so other machines cannot reach it. Closing goes the opposite way and
 * gives the folder back last.
 */
import type { AddressInfo } from 'node:net';
import { auth, isMailLink } from './auth';
import type { Backend } from './contract';
import { control } from './control';
import { makeOutbox } from './control/outbox';
import { claimFolder, findSecret } from './database/data-folder';
import { functions } from './functions';
import { startJobs } from './jobs';
import { makeServer, type Route } from './listen';
import { openPrepared } from './database/prepare';
import { realtime } from './realtime';
import { rest } from './rest';
import { speech } from './speech';
import { storage } from './storage';
import { makeAnonKey } from './tokens';

interface BackendOptions {
  /** The folder for the data. Without it they are kept in memory. */
  data?: string;
  /**
   * Left out, it becomes 0, and the system picks a free port.
   */
  port?: number;
  /** Turns on the control path and prints the outbox. */
  dev?: boolean;
  /** Does not print the outbox although `dev` is on. */
  quiet?: boolean;
}

interface RunningBackend {
  url: string;
  anonKey: string;
  close(): Promise<void>;
  /** Used by code in the same process: the demo account and tests. */
  backend: Backend;
}

const always = () => true;

/**
 * A route without `needsKey` is served without a key. Mail links are exempt because a browser that
 * follows a link cannot add a header. The control path gets no cross-origin headers.
 */
const layers = (backend: Backend): Route[] => [
  { prefix: '/rest/v1/', handle: rest(backend), needsKey: always },
  { prefix: '/auth/v1/', handle: auth(backend), needsKey: (method, path) => !isMailLink(method, path) },
  { prefix: '/storage/v1/', handle: storage(backend), needsKey: always },
  { prefix: '/functions/v1/', handle: functions(backend) },
  { prefix: '/tts/', handle: speech(backend) },
  ...(backend.dev ? [{ prefix: '/__dev/', handle: control(backend), cors: false as const }] : []),
];

export async function startBackend(options: BackendOptions = {}): Promise<RunningBackend> {
  const dataDir = options.data ?? null;
  const dev = options.dev ?? false;
  // Must come before the database is opened, since two servers on the same files would damage
  // them. Data in memory need no claim.
  const release = dataDir ? await claimFolder(dataDir) : null;
  const [secret, db] = await Promise.all([findSecret(dataDir), openPrepared(dataDir)]);
  const closing: (() => void | Promise<void>)[] = [];
  const backend: Backend = {
    db,
    secret,
    anonKey: makeAnonKey(secret),
    url: '',
    dataDir,
    dev,
    settings: {
      resendSeconds: 60,
      codeSeconds: null,
      accessTokenSeconds: 3600,
      autoconfirm: false,
      lookupsPerMinute: dev ? 1000 : 30,
      unsubscribed: [],
    },
    outbox: makeOutbox(dev && !options.quiet),
    faults: [],
    onClose: (work) => void closing.push(work),
  };

  const server = makeServer(backend, layers(backend), { '/realtime/v1/websocket': realtime(backend) });
  await new Promise<void>((resolve, reject) => {
    // A port in use is reported as an event, not thrown. This turns it into a failed start.
    server.once('error', reject);
    server.listen(options.port ?? 0, '127.0.0.1', resolve);
  });
  // The port is known only now, so code that was given `backend` earlier must read `url` when it
  // needs it, not copy it at the start.
  backend.url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  startJobs(backend);

  return {
    url: backend.url,
    anonKey: backend.anonKey,
    backend,
    async close() {
      // Runs in the order of registration, one after the other, while the database is still open.
      for (const work of closing) await work();
      // Open connections would otherwise keep `server.close` waiting.
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
      await db.close();
      // Comes after the database is closed, so that the next server cannot open files still in
      // use.
      release?.();
    },
  };
}
