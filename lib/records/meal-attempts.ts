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
/** Ids of attempts without a result yet. An equal meal logged meanwhile is a second one. */
const running = new Set<string>();

const isAttempt = (value: unknown): value is Attempt =>
  isRecord(value) && typeof value.id === 'string' && Number(value.at) > Date.now() - MEMORY_MS;

function openAttempts(userId: string): Attempt[] {
  const stored = readUnsent('attempts', userId);
  return Array.isArray(stored) ? stored.filter(isAttempt) : [];
}

const save = (userId: string, attempts: Attempt[]) => saveUnsent('attempts', userId, attempts);

const without = (userId: string, ids: readonly string[]) =>
  openAttempts(userId).filter(({ id }) => !ids.includes(id));

/** `earlier` is the failed attempt that this one repeats. */
export function beginAttempt(userId: string, meal: string, date: string): { id: string; earlier?: Attempt } {
  const earlier = openAttempts(userId).find((known) => known.meal === meal && !running.has(known.id));
  const id = earlier?.id ?? uuid();
  running.add(id);
  save(userId, [...without(userId, [id]), { id, meal, date, at: Date.now() }]);
  return { id, earlier };
}

export function endAttempt(userId: string, id: string, isStored: boolean): void {
  running.delete(id);
  if (isStored) save(userId, without(userId, [id]));
}

export const failedAttempts = (userId: string): string[] =>
  openAttempts(userId).flatMap(({ id }) => (running.has(id) ? [] : id));

/** Once the user has seen such a meal in a list, an equal one is another meal. */
export function forgetAttempts(userId: string, ids: readonly string[]): void {
  const seen = ids.filter((id) => !running.has(id));
  if (seen.length > 0) save(userId, without(userId, seen));
}
