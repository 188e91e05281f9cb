import type { Backend } from './contract';
import { clearPhotos } from './storage';

const HOUR = 3_600_000;

/**
 * What a hosted project's scheduler does: old days into the history hourly, expired accounts away daily.
 * A server on somebody's machine is seldom up for a day, so one with kept data begins with both.
 */
export function startJobs(backend: Backend) {
  const { db, dataDir, onClose } = backend;
  const call = (procedure: string) => db.admin((sql) => sql(`select public.${procedure}()`));
  let last: Promise<unknown> = Promise.resolve();
  const every = (ms: number, name: string, work: () => Promise<unknown>) => {
    const run = () => {
      last = last
        .then(work)
        .catch((error: Error) => console.error(`backend: ${name} failed (${error.name})`));
    };
    if (dataDir) run();
    const timer = setInterval(run, ms);
    onClose(() => clearInterval(timer));
  };
  every(HOUR, 'archiving old days', () => call('archive_stale_days'));
  every(24 * HOUR, 'deleting expired accounts', async () => {
    await call('purge_deleted_accounts');
    await clearPhotos(backend);
  });
  onClose(() => last.then(() => {}));
}
