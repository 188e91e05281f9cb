import { withTimeout } from '@/lib/utils/wait';

/**
 * The line in which everything waits that reads or writes a user's day. Totals are written as absolute
 * numbers, so two writers at once would each undo what the other added.
 * A job must not wait for another one of the same user: it would wait for itself.
 */
interface Line {
  /** Settles when the last job in the line has ended. */
  end: Promise<unknown>;
  /** The last job, as long as it has not begun. */
  waiting: { name?: string; result: Promise<unknown> } | null;
}

const lines = new Map<string, Line>();

/** An answer that never ends must not keep the user from logging. */
const LONGEST_TURN_MS = 60_000;

/**
 * Runs the job when all earlier ones of this user have ended. A named job that comes right behind
 * another of its name joins it: one read serves all screens that ask at the same time.
 */
export function inTurn<T>(userId: string, job: () => Promise<T>, name?: string): Promise<T> {
  const line: Line = lines.get(userId) ?? { end: Promise.resolve(), waiting: null };
  lines.set(userId, line);
  if (name && line.waiting?.name === name) return line.waiting.result as Promise<T>;

  const begun = line.end.then(() => {
    if (line.waiting === entry) line.waiting = null;
  });
  const result = begun.then(job);
  const entry = { name, result };
  line.waiting = entry;
  line.end = begun.then(() => withTimeout(LONGEST_TURN_MS, result));
  return result;
}
