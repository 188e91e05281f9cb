import { kv } from '@/lib/kv';
import { isRecord, isTextList } from '@/lib/utils/json';

const KEY = 'backfill_empty_v1';
const MOST = 730;
/** So long the store is not asked again for a day that it refused. */
const REFUSED_MS = 7 * 86_400_000;

/** The day's row, or its single readings. */
export type DayPart = 'out' | 'smp';
const SOFT = { out: 'softOut', smp: 'softSmp' } as const;

/** Days for which the phone's health store need not be asked. */
interface Stored {
  /** Without data, each in the order in which it was found */
  out: string[];
  smp: string[];
  /** Refused by the store, with the time */
  softOut: Record<string, number>;
  softSmp: Record<string, number>;
}

function read(): Stored {
  const stored = kv.getJson(KEY);
  const { out, smp, softOut, softSmp } = isRecord(stored) ? stored : {};
  const days = (list: unknown) => (isTextList(list) ? list : []);
  const times = (soft: unknown) =>
    Object.fromEntries(
      Object.entries(isRecord(soft) ? soft : {}).filter(
        (entry): entry is [string, number] => Number(entry[1]) > 0,
      ),
    );
  return { out: days(out), smp: days(smp), softOut: times(softOut), softSmp: times(softSmp) };
}

const newest = (soft: Record<string, number>) =>
  Object.fromEntries(
    Object.entries(soft)
      .sort(([a], [b]) => b.localeCompare(a))
      .slice(0, MOST),
  );

export function openEmptyDays() {
  const days = read();
  return {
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
    save(): void {
      kv.setJson(KEY, {
        out: days.out.slice(-MOST),
        smp: days.smp.slice(-MOST),
        softOut: newest(days.softOut),
        softSmp: newest(days.softSmp),
      });
    },
  };
}
