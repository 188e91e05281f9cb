import { wait } from '@/lib/utils/wait';

/** A job that can wait until the first screen is at rest. Jobs run one at a time, with a pause between them. */
type Job = { run: () => unknown; label: string };

const PAUSE_MS = 60;
/** Longest wait for an idle moment, since an endless animation may leave none. */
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

/** Queues a job. A job that is queued twice runs twice. */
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
