import { parseLocalDate } from '@/lib/dates/local-date';
import {
  type HealthGroup,
  type HealthRange,
  type HealthRecord,
  type HealthRecordType,
  healthStore,
  type HealthTotals,
  type HealthTotalType,
  NOT_ALLOWED,
} from '@/lib/platform/health-store';
import { errorMessage } from '@/lib/utils/error-message';

const range = (from: Date, to: Date): HealthRange => ({
  startTime: from.toISOString(),
  endTime: new Date(to.getTime() - 1).toISOString(),
});

/** The range of a local day, and the range in which its sleep begins: from 18:00 on the day before to 18:00. */
export function rangesOf(date: string): { day: HealthRange; night: HealthRange } {
  const start = parseLocalDate(date);
  if (!start) throw new RangeError(`not a date: ${date}`);
  const at = (days: number, hour: number) =>
    new Date(start.getFullYear(), start.getMonth(), start.getDate() + days, hour);
  return { day: range(start, at(1, 0)), night: range(at(-1, 18), at(0, 18)) };
}

/**
 * Thrown when the user does not let the app read a kind of data. This does not count as a failure, but the values are
 * unknown.
 */
class KeptPrivate extends Error {}

/** Resolves to null when the user does not let the app read this data. */
export const unlessPrivate = <T>(question: Promise<T>): Promise<T | null> =>
  question.catch((error: unknown) => {
    if (error instanceof KeptPrivate) return null;
    throw error;
  });

/** Queries to the health store. They reject when they fail, and when the user does not let the app read the data. */
export interface Queries {
  records<T extends HealthRecordType>(recordType: T, range: HealthRange): Promise<HealthRecord<T>[]>;
  total<T extends HealthTotalType>(recordType: T, range: HealthRange): Promise<HealthTotals[T] | null>;
  totalsEvery<T extends HealthTotalType>(
    minutes: number,
    recordType: T,
    range: HealthRange,
  ): Promise<HealthGroup<T>[]>;
}

/** Returns null when the phone has no usable health store, or when the app may no longer read anything. */
export async function openQueries(): Promise<Queries | null> {
  if ((await healthStore.status()) !== 'available') return null;
  const readable = new Set<string>(await healthStore.readable());
  if (readable.size === 0) return null;
  const insist = (recordType: string) => {
    if (!readable.has(recordType)) throw new KeptPrivate(recordType);
  };
  return {
    async records(recordType, within) {
      insist(recordType);
      const records = [];
      let pageToken: string | undefined;
      do {
        const page = await healthStore.readPage(recordType, within, pageToken);
        records.push(...page.records);
        pageToken = page.pageToken;
      } while (pageToken);
      return records;
    },
    async total(recordType, within) {
      insist(recordType);
      return healthStore.total(recordType, within);
    },
    async totalsEvery(minutes, recordType, within) {
      insist(recordType);
      return healthStore.totalsEvery(minutes, recordType, within);
    },
  };
}

/** Wraps the queries so that failures are logged with their name. */
export function logged(queries: Queries): Queries {
  const log = (label: string) => (error: unknown) => {
    if (!(error instanceof KeptPrivate)) {
      console.warn('[HealthConnect] 查询失败', label, errorMessage(error).slice(0, 160));
    }
    throw error;
  };
  return {
    ...queries,
    records: (recordType, within) => queries.records(recordType, within).catch(log(`read:${recordType}`)),
    total: (recordType, within) => queries.total(recordType, within).catch(log(`agg:${recordType}`)),
  };
}

/**
 * - refused: the store does not return this data, although the user lets the app read its kind. This happens in the
 *   background, and always for data from more than 30 days before the first permission.
 * - failed: all other reasons, such as too many requests in a short time. Another try may help.
 */
export type QueryFailure = 'refused' | 'failed';

const isRefusal = (error: unknown) => (error as { code?: unknown } | null)?.code === NOT_ALLOWED;

/** Waits for all queries. Returns the answers of those that succeeded, and the kind of failure if others failed. */
export async function settle<T>(
  questions: Promise<T>[],
): Promise<{ answers: T[]; failure: QueryFailure | null }> {
  const settled = await Promise.allSettled(questions);
  const answers = settled.flatMap((one) => (one.status === 'fulfilled' ? [one.value] : []));
  const errors = settled
    .flatMap((one) => (one.status === 'rejected' ? [one.reason as unknown] : []))
    .filter((error) => !(error instanceof KeptPrivate));
  const failure = errors.length === 0 ? null : errors.every(isRefusal) ? 'refused' : 'failed';
  return { answers, failure };
}
