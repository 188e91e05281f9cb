/*
 * Plays a store of health data from one JSON text under a local key. Queries and permission calls
 * go through `play`, which parses the text again only after it has changed. For queries,
 * `recordsOf` checks access and staged failures and picks the overlapping records, which are then
 * paged or added up by `ADDERS`. A permission request writes the text back, so the next `play`
 * sees the new grants. While `play` gives null, the status is "absent" and queries are refused.
 */
import { parseJson } from '@/lib/utils/json';
import { sum } from '@/lib/utils/sum';

import type {
  HealthGroup,
  HealthRange,
  HealthRecord,
  HealthRecordType,
  HealthStore,
  HealthStoreStatus,
  HealthTotals,
  HealthTotalType,
} from './health-store';
import { kvStore } from './kv-store';

export type {
  HealthGroup,
  HealthRange,
  HealthRecord,
  HealthRecordType,
  HealthStoreStatus,
  HealthTotals,
  HealthTotalType,
};

export const HEALTH_STORE_PACKAGE = '';
export const NOT_ALLOWED = 'PERMISSION_ERROR';

/**
 * `T extends T` spreads the union, so that each kind is paired with its own record shape and a
 * check of `recordType` narrows both.
 */
type Stored<T extends HealthRecordType = HealthRecordType> = T extends T
  ? HealthRecord<T> & { recordType: T }
  : never;

/**
 * A browser has no store of health data, so the value under this local key replaces it. The value is read afresh each
 * time, because data and permissions also change on a phone while the app runs.
 */
export const HEALTH_STORE_KEY = 'health_store';
export interface PlayedHealthStore {
  /** 1: not for this phone, 2: to be installed or updated, 3: available */
  status: 1 | 2 | 3;
  /** The kinds of records that may be read */
  granted?: string[];
  /** The kinds that the next permission request grants. When absent, all requested kinds are granted. */
  answer?: string[];
  /** The kinds or days (YYYY-MM-DD) whose queries fail */
  failing?: string[];
  records?: Stored[];
}

const STATUSES: Record<number, HealthStoreStatus> = { 1: 'unavailable', 2: 'outdated', 3: 'available' };
const PAGE = 1000;

interface Timed {
  record: Stored;
  start: number;
  end: number;
}

/**
 * What `play` remembers: the last text and what was parsed from it. The three variables must
 * change together.
 */
let lastText: string | null = null;
let lastStore: PlayedHealthStore | null = null;
/** Records by kind, because a year holds tens of thousands */
let lastRecords = new Map<string, Timed[]>();

function play(): PlayedHealthStore | null {
  const text = kvStore.get(HEALTH_STORE_KEY);
  if (text === lastText) return lastStore;
  lastText = text;
  lastStore = (parseJson(text ?? '') as PlayedHealthStore | undefined) ?? null;
  lastRecords = new Map();
  for (const record of lastStore?.records ?? []) {
    const kind = lastRecords.get(record.recordType) ?? [];
    lastRecords.set(record.recordType, kind);
    // The times are parsed once here, so that later queries compare only numbers.
    kind.push({ record, start: startOf(record), end: endOf(record) });
  }
  return lastStore;
}

const refuse = (code: string, message: string) => Object.assign(new Error(message), { code });

const time = (text: string) => Date.parse(text);
const startOf = (record: object) =>
  time('startTime' in record ? String(record.startTime) : 'time' in record ? String(record.time) : '');
/**
 * A record of a single moment ends when it starts; `shareIn` relies on this.
 */
const endOf = (record: object) => ('endTime' in record ? time(String(record.endTime)) : startOf(record));

/** Returns the records that overlap the range. */
function recordsOf<T extends HealthRecordType>(recordType: T, range: HealthRange): Stored<T>[] {
  const { granted = [], failing = [] } = play() ?? {};
  // Access is checked first, so a kind that is both failing and not granted reports the missing
  // permission.
  if (!granted.includes(recordType)) throw refuse(NOT_ALLOWED, `no access to ${recordType}`);
  const [from, to] = [time(range.startTime), time(range.endTime)];
  // A day fails a query when its local noon lies in the range, so longer ranges that include the
  // day fail too. The name of a kind gives no valid time here and matches nothing.
  const isInRange = (day: string) => time(`${day}T12:00`) >= from && time(`${day}T12:00`) <= to;
  if (failing.includes(recordType) || failing.some(isInRange))
    throw refuse('SERVICE_UNAVAILABLE', 'out of order');
  // Touching the range is enough here: a record that ends exactly at `from` is kept, and `shareIn`
  // later gives it 0.
  return (lastRecords.get(recordType) ?? [])
    .filter(({ start, end }) => start <= to && end >= from)
    .map(({ record }) => record)
    .filter((record): record is Stored<T> => record.recordType === recordType);
}

/** The share of a record that lies within the range, from 0 to 1. A walk across midnight belongs to both days. */
function shareIn(record: object, range: HealthRange): number {
  const [start, end] = [startOf(record), endOf(record)];
  const [from, to] = [time(range.startTime), time(range.endTime)];
  // A moment has no length to divide by, so it counts fully or not at all.
  if (start === end) return start >= from && start <= to ? 1 : 0;
  // The range includes its last millisecond, hence `to + 1`. A walk from 23:30 to 00:30 has 30 of
  // its 60 minutes before midnight, so each day gets 0.5 and nothing is lost between them.
  return Math.max(0, Math.min(end, to + 1) - Math.max(start, from)) / (end - start);
}

type Adder<T extends HealthTotalType> = (records: Stored<T>[], range: HealthRange) => HealthTotals[T];

/**
 * Without values the mean is 0 instead of the NaN of a division by zero.
 */
const mean = (values: number[]) => (values.length > 0 ? sum(values) / values.length : 0);
const within = <R extends object>(records: R[], range: HealthRange) =>
  records.filter((record) => shareIn(record, range) > 0);

/**
 * Amounts are weighted by the share of the record in the range. Averages count each value inside
 * it once, whatever its length.
 */
const ADDERS: { [T in HealthTotalType]: Adder<T> } = {
  Steps: (records, range) => ({
    COUNT_TOTAL: sum(records.map((record) => record.count * shareIn(record, range))),
  }),
  ActiveCaloriesBurned: (records, range) => ({
    ACTIVE_CALORIES_TOTAL: {
      inKilocalories: sum(records.map((record) => record.energy.inKilocalories * shareIn(record, range))),
    },
  }),
  Distance: (records, range) => ({
    DISTANCE: {
      inKilometers: sum(records.map((record) => record.distance.inKilometers * shareIn(record, range))),
    },
  }),
  HeartRate: (records, range) => {
    // Samples carry their own times and are tested one by one, because a record can overlap the
    // range with only some of them.
    const rates = within(
      records.flatMap(({ samples }) => samples),
      range,
    ).map(({ beatsPerMinute }) => beatsPerMinute);
    // `Math.min()` and `Math.max()` without arguments return infinities, so no rates means 0.
    const [BPM_MIN, BPM_MAX] = rates.length > 0 ? [Math.min(...rates), Math.max(...rates)] : [0, 0];
    return { BPM_AVG: mean(rates), BPM_MIN, BPM_MAX };
  },
  RestingHeartRate: (records, range) => ({
    BPM_AVG: mean(within(records, range).map(({ beatsPerMinute }) => beatsPerMinute)),
  }),
  BloodPressure: (records, range) => {
    const average = (side: 'systolic' | 'diastolic') => ({
      inMillimetersOfMercury: mean(
        within(records, range).flatMap((record) => record[side]?.inMillimetersOfMercury ?? []),
      ),
    });
    return { SYSTOLIC_AVG: average('systolic'), DIASTOLIC_AVG: average('diastolic') };
  },
};

const addUp = <T extends HealthTotalType>(recordType: T, records: Stored<T>[], range: HealthRange) =>
  ADDERS[recordType](records, range);

export const healthStore: HealthStore = {
  async status() {
    const store = play();
    return store ? (STATUSES[store.status] ?? 'unavailable') : 'absent';
  },

  async requestRead(recordTypes) {
    const store = play();
    if (store?.status !== 3) return false;
    // `answer` replaces the requested kinds, and earlier grants stay. The set removes duplicates.
    const granted = [...new Set([...(store.granted ?? []), ...(store.answer ?? recordTypes)])];
    kvStore.set(HEALTH_STORE_KEY, JSON.stringify({ ...store, granted }));
    // Earlier grants count as well, so this is true even if the request added nothing.
    return granted.length > 0;
  },

  readable: async () => play()?.granted ?? [],

  async readPage(recordType, range, pageToken) {
    const [from, to] = [time(range.startTime), time(range.endTime)];
    // Only records that start in the range are listed, unlike in the totals. A walk across
    // midnight thus appears on one day only.
    const found = recordsOf(recordType, range)
      .filter((record) => startOf(record) >= from && startOf(record) <= to)
      .sort((a, b) => startOf(a) - startOf(b));
    // The token is the position of the next record. With 2500 records the pages begin at 0, 1000
    // and 2000, and the last has no token.
    const first = Number(pageToken ?? 0);
    const next = first + PAGE;
    return { records: found.slice(first, next), ...(next < found.length && { pageToken: String(next) }) };
  },

  total: async (recordType, range) => addUp(recordType, recordsOf(recordType, range), range),

  async totalsEvery(minutes, recordType, range) {
    const step = minutes * 60_000;
    const [from, to] = [time(range.startTime), time(range.endTime)];
    // Each record is compared only with the stretches that it overlaps, because a watch fills the whole day with
    // records.
    const stretches = new Map<number, Stored<typeof recordType>[]>();
    for (const record of recordsOf(recordType, range)) {
      // With stretches of 15 minutes from 00:00, a record from 00:20 to 00:50 begins in number 1
      // and goes into those at 00:15, 00:30 and 00:45. One that began before the range starts at
      // number 0.
      const first = Math.max(0, Math.floor((startOf(record) - from) / step));
      for (let start = from + first * step; start <= Math.min(endOf(record), to); start += step)
        stretches.set(start, [...(stretches.get(start) ?? []), record]);
    }
    // The map keeps the order in which records filled it, so the stretches are sorted by time.
    return [...stretches]
      .sort(([a], [b]) => a - b)
      .flatMap(([start, records]) => {
        const startTime = new Date(start).toISOString();
        // The end is one millisecond before the next stretch, because both ends of a range belong
        // to it.
        const stretch = { startTime, endTime: new Date(start + step - 1).toISOString() };
        // Drops a record that merely ends at the start of this stretch; if nothing else is left,
        // the stretch is omitted.
        const inside = within(records, stretch);
        return inside.length > 0 ? [{ startTime, result: addUp(recordType, inside, stretch) }] : [];
      });
  },

  openSettings(): void {},
};
