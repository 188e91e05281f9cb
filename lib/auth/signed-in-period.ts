import { errorMessage } from '@/lib/utils/error-message';
import { createLatest } from '@/lib/utils/latest';
import { createQueue } from '@/lib/utils/queue';

/**
 * The time from one user's sign-in (or the app's start) to their sign-out. Its tasks run one after the other.
 * A running task checks `isCurrent` after each wait.
 */
export interface SignedInPeriod {
  userId: string;
  isCurrent(): boolean;
  /** Runs the task in its turn and settles as it does. The task is dropped if the user has signed out by then. */
  inTurn(task: () => Promise<void>): Promise<void>;
  /** Like `inTurn`, but failures are only logged. */
  inBackground(task: () => Promise<void>): Promise<void>;
}

const periods = createLatest();
let current: SignedInPeriod | null = null;

export const currentPeriod = (): SignedInPeriod | null => current;

export function beginPeriod(userId: string): SignedInPeriod {
  const { isCurrent } = periods.begin();
  const queue = createQueue();
  const inTurn = (task: () => Promise<void>) => queue(() => (isCurrent() ? task() : undefined));
  const log = (error: unknown) => console.warn('[auth]', errorMessage(error));
  current = { userId, isCurrent, inTurn, inBackground: (task) => inTurn(task).catch(log) };
  return current;
}

export function endPeriod(): void {
  periods.cancel();
  current = null;
}
