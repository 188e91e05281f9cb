import type { Backend } from './contract';

const HOUR = 3_600_000;

/** What a hosted project's scheduler does: old days into the history hourly, expired accounts away daily. */
export function startJobs({ db, onClose }: Backend) {
  const every = (ms: number, procedure: 'archive_stale_days' | 'purge_deleted_accounts') => {
    const work = () =>
      db
        .admin((sql) => sql(`select public.${procedure}()`))
        .catch((error: Error) => console.error(`backend: ${procedure} failed (${error.name})`));
    const timer = setInterval(work, ms);
    onClose(() => clearInterval(timer));
  };
  every(HOUR, 'archive_stale_days');
  every(24 * HOUR, 'purge_deleted_accounts');
}
