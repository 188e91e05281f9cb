import { getLocalDateString } from '@/lib/dates/local-date';
import { uuid } from '@/lib/platform/random';
import { readUnsent, saveUnsent } from '@/lib/records/ledger-store';
import { isRecord } from '@/lib/utils/json';

/**
 * A meal that was sent, but may not have been stored. Without an answer the user sees a failure and may log it again,
 * perhaps after a restart. It is then sent with the id of the first attempt, so that the server stores it only once.
 */
interface Attempt {
  id: string;
  /** The logged meal as text, to recognise it when it is logged again */
  meal: string;
  date: string;
  at: number;
  /** Whether a list has shown the meal, so that the user knows that it is stored */
  isListed?: boolean;
}

/** The same meal within this time counts as a repeated attempt. */
const RETRY_MS = 600_000;
/** Ids of attempts without a result yet. An equal meal that is logged in the meantime is a second meal. */
const running = new Set<string>();

/**
 * Whether an equal meal counts as a repeated attempt. After `RETRY_MS` this needs the same day and a first meal that no
 * list has shown.
 */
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

/** Without an answer from the server the attempt is kept, so that the next one can repeat it. */
export function endAttempt(userId: string, id: string, isAnswered: boolean): void {
  running.delete(id);
  if (isAnswered) forgetAttempt(userId, id);
}

export const forgetAttempt = (userId: string, id: string | null) => save(userId, without(userId, id));

/** Returns true when a meal that was reported as failed appears in the list for the first time. */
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
