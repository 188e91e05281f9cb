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
}

/** Who logs the same a day later means another meal. */
const MEMORY_MS = 86_400_000;
/** Who tries again within this time may not have looked whether the meal is listed after all. */
const RETRY_MS = 600_000;
/** Ids of attempts without a result yet. An equal meal logged meanwhile is a second one. */
const running = new Set<string>();

const isAttempt = (value: unknown): value is Attempt =>
  isRecord(value) && typeof value.id === 'string' && Number(value.at) > Date.now() - MEMORY_MS;

function openAttempts(userId: string): Attempt[] {
  const stored = readUnsent('attempts', userId);
  return Array.isArray(stored) ? stored.filter(isAttempt) : [];
}

const save = (userId: string, attempts: Attempt[]) => saveUnsent('attempts', userId, attempts);

const without = (userId: string, done: string) => openAttempts(userId).filter(({ id }) => id !== done);

/** `earlier` is the failed attempt that this one repeats. */
export function beginAttempt(userId: string, meal: string, date: string): { id: string; earlier?: Attempt } {
  const earlier = openAttempts(userId).find((known) => known.meal === meal && !running.has(known.id));
  const id = earlier?.id ?? uuid();
  running.add(id);
  save(userId, [...without(userId, id), { id, meal, date, at: Date.now() }]);
  return { id, earlier };
}

export function endAttempt(userId: string, id: string, isStored: boolean): void {
  running.delete(id);
  if (isStored) save(userId, without(userId, id));
}

/** Once such a meal shows in the day's list, an equal one is another meal. */
export function forgetListed(userId: string, meals: readonly { attempt_id: string | null }[]): void {
  const open = openAttempts(userId);
  const left = open.filter(
    ({ id, at }) =>
      running.has(id) || Date.now() - at < RETRY_MS || !meals.some((meal) => meal.attempt_id === id),
  );
  if (left.length < open.length) save(userId, left);
}
