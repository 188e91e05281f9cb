import { createLatest } from '@/lib/latest';
import { reasonOf } from '@/lib/reason-of';

/**
 * One user's time in the app, from sign-in or start to sign-out. Its tasks run one after the other;
 * one that is late for its user is not begun, and asks `isCurrent` after each wait.
 */
export interface Stay {
  userId: string;
  isCurrent(): boolean;
  /** Settles as the task does; a task whose user has left before its turn is dropped. */
  inTurn(task: () => Promise<void>): Promise<void>;
  /** The same for work that nobody waits for: never fails. */
  inBackground(task: () => Promise<void>): Promise<void>;
}

const stays = createLatest();
let current: Stay | null = null;

export const currentStay = (): Stay | null => current;

export function beginStay(userId: string): Stay {
  const { isCurrent } = stays.begin();
  let turn: Promise<unknown> = Promise.resolve();
  const inTurn = (task: () => Promise<void>) => {
    const result = turn.then(() => (isCurrent() ? task() : undefined));
    turn = result.catch(() => null);
    return result;
  };
  const log = (error: unknown) => console.warn('[auth]', reasonOf(error));
  current = { userId, isCurrent, inTurn, inBackground: (task) => inTurn(task).catch(log) };
  return current;
}

export function endStay(): void {
  stays.cancel();
  current = null;
}
