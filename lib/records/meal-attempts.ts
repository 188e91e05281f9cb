import { getLocalDateString } from '@/lib/dates/local-date';
import { uuid } from '@/lib/platform/random';
import { readUnsent, saveUnsent } from '@/lib/records/ledger-store';
import { isRecord } from '@/lib/utils/json';

/**
 * Meals that were sent and are not known to be stored. Without an answer the user is told that it failed and
 * tries again, perhaps after a restart. The meal then goes out under the id of its first attempt, and the server
 * stores it once.
 */
interface Attempt {
  id: string;
  /** What was logged, to recognise it when it is logged again. */
  meal: string;
  date: string;
  at: number;
  /** A list has shown the meal, so the user knows that it is stored. */
  isListed?: boolean;
}

/** Who logs the same within this time tries again. */
const RETRY_MS = 600_000;
/** Ids of attempts without a result yet. An equal meal logged meanwhile is a second one. */
const running = new Set<string>();

/** Later an equal meal is another one, unless it is the same day and no list has shown the first. */
const isOpen = (attempt: unknown): attempt is Attempt =>
  isRecord(attempt) &&
  (Date.now() - Number(attempt.at) < RETRY_MS ||
    (attempt.date === getLocalDateString() && !attempt.isListed));

function openAttempts(userId: string): Attempt[] {
  const stored = readUnsent('attempts', userId);
  return Array.isArray(stored) ? stored.filter(isOpen) : [];
}

const save = (userId: string, attempts: Attempt[]) => saveUnsent('attempts', userId, attempts);

const without = (userId: string, done: string | null) => openAttempts(userId).filter(({ id }) => id !== done);

/** `earlier` is the failed attempt that this one repeats. */
export function beginAttempt(userId: string, meal: string, date: string): { id: string; earlier?: Attempt } {
  const earlier = openAttempts(userId).find((known) => known.meal === meal && !running.has(known.id));
  const id = earlier?.id ?? uuid();
  running.add(id);
  save(userId, [...without(userId, id), { id, meal, date, at: Date.now() }]);
  return { id, earlier };
}

/** Without the server's answer the attempt is kept: the next one may repeat it. */
export function endAttempt(userId: string, id: string, isAnswered: boolean): void {
  running.delete(id);
  if (isAnswered) forgetAttempt(userId, id);
}

export const forgetAttempt = (userId: string, id: string | null) => save(userId, without(userId, id));

/** True when the list shows a meal for the first time of which the user was told that it failed. */
export function noteListed(userId: string, meals: readonly { attempt_id: string | null }[]): boolean {
  const open = openAttempts(userId);
  const found = open.filter(
    ({ id, isListed }) => !isListed && !running.has(id) && meals.some((meal) => meal.attempt_id === id),
  );
  if (found.length === 0) return false;
  save(
    userId,
    open.map((attempt) => (found.includes(attempt) ? { ...attempt, isListed: true } : attempt)),
  );
  return true;
}
