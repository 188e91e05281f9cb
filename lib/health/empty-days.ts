import { kv } from '@/lib/kv';
import { isRecord, isTextList } from '@/lib/utils/json';

const KEY = 'backfill_empty_v1';
const MOST = 730;
/** So long the store is not asked again for a day that it refused. */
const REFUSED_MS = 7 * 86_400_000;

/** The day's row, or its single readings. */
export type DayPart = 'out' | 'smp';
const SOFT = { out: 'softOut', smp: 'softSmp' } as const;

/** What earlier runs have learned of the days. */
interface Stored {
  /** Without data, each in the order in which it was found */
  out: string[];
  smp: string[];
  /** The kinds of data that could be read then */
  kinds: string[];
  /** Of whose readings the backend may have only some */
  begun: string[];
  /** Refused by the store, with the time */
  softOut: Record<string, number>;
  softSmp: Record<string, number>;
}

function read(kinds: string[]): Stored {
  const stored = kv.getJson(KEY);
  const { out, smp, softOut, softSmp, begun, kinds: known } = isRecord(stored) ? stored : {};
  const days = (list: unknown) => (isTextList(list) ? list : []);
  // They were empty of what could be read then. A kind that was granted since may fill them.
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

/** `kinds` are those that may be read now. */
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
    /** Days of whose readings the backend may have only some. */
    begun: (): readonly string[] => days.begun,
    /** Stored at once: the app may be closed before the day's last reading is sent. */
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
