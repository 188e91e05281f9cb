import type { Backend } from './contract';
import { removePhotosOfDeletedAccounts } from './functions/photos';
import { clearPhotos } from './storage';

const HOUR = 3_600_000;

/**
 * The jobs of a hosted project's scheduler: archives old days every hour and deletes expired accounts every
 * day. A local server seldom runs for a whole day, so with a data folder both jobs also run at its start.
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
    await removePhotosOfDeletedAccounts(backend);
    await call('purge_deleted_accounts');
    await clearPhotos(backend);
  });
  onClose(() => last.then(() => {}));
}
