import { wait } from '@/lib/utils/wait';

/**
 * Jobs that can wait until the first screen is at rest. They run one at a time, with a pause between them.
 */
type Job = { run: () => unknown; label: string };

const PAUSE_MS = 60;
/** An endless animation must not hold the jobs back for good. */
const IDLE_LIMIT_MS = 2_000;

const jobs: Job[] = [];
let started = false;
let running = false;

async function runJobs(): Promise<void> {
  if (running || !started) return;
  running = true;
  for (let job = jobs.shift(); job; job = jobs.shift()) {
    try {
      await job.run();
    } catch (error) {
      console.warn('[startup] task failed:', job.label, error);
    }
    await wait(PAUSE_MS);
  }
  running = false;
}

/** Queues a job. It runs as often as it is queued. */
export function scheduleStartupTask(run: () => unknown, label = 'task'): void {
  jobs.push({ run, label });
  void runJobs();
}

export function startStartupQueue(delayMs = 700): void {
  if (started) return;
  const begin = () => {
    started = true;
    void runJobs();
  };
  setTimeout(() => {
    if (typeof requestIdleCallback === 'function') requestIdleCallback(begin, { timeout: IDLE_LIMIT_MS });
    else begin();
  }, delayMs);
}
