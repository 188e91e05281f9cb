import { kv } from '@/lib/kv';
import { isRecord, isTextList } from '@/lib/utils/json';

const KEY = 'backfill_empty_v1';
const MOST = 730;
/** The time until a day that the store has refused is requested again. */
const REFUSED_MS = 7 * 86_400_000;

/** 'out' is the day's row, 'smp' are its single readings. */
export type DayPart = 'out' | 'smp';
const SOFT = { out: 'softOut', smp: 'softSmp' } as const;

/** What earlier runs found out about past days. */
interface Stored {
  /** Days without data, in the order in which they were found. */
  out: string[];
  smp: string[];
  /** The kinds of data that the app could read at that time. */
  kinds: string[];
  /** Days whose upload has started but not finished, so the backend may have only some readings. */
  begun: string[];
  /** Days that the store refused, with the time of the refusal. */
  softOut: Record<string, number>;
  softSmp: Record<string, number>;
}

function read(kinds: string[]): Stored {
  const stored = kv.getJson(KEY);
  const { out, smp, softOut, softSmp, begun, kinds: known } = isRecord(stored) ? stored : {};
  const days = (list: unknown) => (isTextList(list) ? list : []);
  // These days had no data of the kinds readable at that time. A kind that was allowed since may have some.
  const isEmptyStill = !isTextList(known) || kinds.every((kind) => known.includes(kind));
  const times = (soft: unknown) =>
    Object.fromEntries(
      Object.entries(isRecord(soft) ? soft : {}).filter(
        (entry): entry is [string, number] => Number(entry[1]) > 0,
      ),
    );
  return {
    out: isEmptyStill ? days(out) : [],
    smp: isEmptyStill ? days(smp) : [],
    kinds,
    begun: days(begun),
    softOut: times(softOut),
    softSmp: times(softSmp),
  };
}

const newest = (soft: Record<string, number>) =>
  Object.fromEntries(
    Object.entries(soft)
      .sort(([a], [b]) => b.localeCompare(a))
      .slice(0, MOST),
  );

/** Opens the list of days that need no further request. `kinds` are the kinds of data that the app can read now. */
export function openEmptyDays(kinds: string[]) {
  const days = read(kinds);
  const save = () =>
    kv.setJson(KEY, {
      ...days,
      out: days.out.slice(-MOST),
      smp: days.smp.slice(-MOST),
      softOut: newest(days.softOut),
      softSmp: newest(days.softSmp),
    });
  return {
    save,
    /** Days whose upload has started but not finished. */
    begun: (): readonly string[] => days.begun,
    /** Saves at once, because the app may be closed before the day's last reading is sent. */
    noteBegun(day: string): void {
      if (!days.begun.includes(day)) days.begun.push(day);
      save();
    },
    noteComplete(day: string): void {
      days.begun = days.begun.filter((other) => other !== day);
    },
    isKnown: (part: DayPart, day: string): boolean =>
      days[part].includes(day) || Date.now() - (days[SOFT[part]][day] ?? -Infinity) < REFUSED_MS,
    noteEmpty(part: DayPart, day: string): void {
      if (!days[part].includes(day)) days[part].push(day);
    },
    noteRefused(part: DayPart, day: string): void {
      days[SOFT[part]][day] = Date.now();
    },
    forgetRefused(part: DayPart, day: string): void {
      delete days[SOFT[part]][day];
    },
  };
}
