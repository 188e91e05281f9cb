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

/** The local day, and the time in which its sleep begins: from 18:00 of the day before. */
export function rangesOf(date: string): { day: HealthRange; night: HealthRange } {
  const start = parseLocalDate(date);
  if (!start) throw new RangeError(`not a date: ${date}`);
  const at = (days: number, hour: number) =>
    new Date(start.getFullYear(), start.getMonth(), start.getDate() + days, hour);
  return { day: range(start, at(1, 0)), night: range(at(-1, 18), at(0, 18)) };
}

/** The user keeps this kind of data private, maybe since today. That is no failure, and says nothing of the day. */
class KeptPrivate extends Error {}

/** For a part of an answer that can do without it. */
export const unlessPrivate = <T>(question: Promise<T>): Promise<T | null> =>
  question.catch((error: unknown) => {
    if (error instanceof KeptPrivate) return null;
    throw error;
  });

/** Questions to the health store. They throw when they fail, and when the user keeps the answer private. */
export interface Queries {
  records<T extends HealthRecordType>(recordType: T, range: HealthRange): Promise<HealthRecord<T>[]>;
  total<T extends HealthTotalType>(recordType: T, range: HealthRange): Promise<HealthTotals[T] | null>;
  totalsEvery<T extends HealthTotalType>(
    minutes: number,
    recordType: T,
    range: HealthRange,
  ): Promise<HealthGroup<T>[]>;
}

/** Null when the phone has no store that could be asked, or when the app may no longer read anything. */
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

/** Names the questions that fail in the log. */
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
 * - refused: the store does not hand out this data, though the user lets the app read its kind. It does so in the
 *   background, and always for what is older than 30 days before the first permission.
 * - failed: all other reasons, such as too many questions in a short time. Another try may help.
 */
export type QueryFailure = 'refused' | 'failed';

const isRefusal = (error: unknown) => (error as { code?: unknown } | null)?.code === NOT_ALLOWED;

/** The answers that came, and what became of the others. */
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
