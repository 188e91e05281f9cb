import { type TurboModule, TurboModuleRegistry } from 'react-native';
import type { ReadRecordsResult, RecordResult, RecordType } from 'react-native-health-connect';

/**
 * - outdated: the app that provides the store has to be installed or updated first
 * - unavailable: this phone cannot have one
 * - absent: this build of the app does not contain the native module
 */
export type HealthStoreStatus = 'available' | 'outdated' | 'unavailable' | 'absent';

export type HealthRecordType = RecordType;
export type HealthRecord<T extends RecordType> = RecordResult<T>;
export type HealthPage<T extends RecordType> = ReadRecordsResult<T>;

interface Pressure {
  inMillimetersOfMercury: number;
}

/** Totals and averages that the store calculates itself. All values are 0 when there are no records. */
export interface HealthTotals {
  Steps: { COUNT_TOTAL: number };
  ActiveCaloriesBurned: { ACTIVE_CALORIES_TOTAL: { inKilocalories: number } };
  Distance: { DISTANCE: { inKilometers: number } };
  HeartRate: { BPM_AVG: number; BPM_MIN: number; BPM_MAX: number };
  RestingHeartRate: { BPM_AVG: number };
  BloodPressure: { SYSTOLIC_AVG: Pressure; DIASTOLIC_AVG: Pressure };
}
export type HealthTotalType = keyof HealthTotals;

/** The total of one stretch of time. */
export interface HealthGroup<T extends HealthTotalType> {
  startTime: string;
  result: HealthTotals[T];
}

/** ISO timestamps. Both ends belong to the range. */
export interface HealthRange {
  startTime: string;
  endTime: string;
}

/** The code of the error for records that the app may not read. */
export const NOT_ALLOWED = 'PERMISSION_ERROR';

/** The phone's store of health data. Failures throw. Everything but `status` needs the status "available". */
export interface HealthStore {
  status(): Promise<HealthStoreStatus>;
  /** Asks for read access to these kinds of records. True when at least one was granted. */
  requestRead(recordTypes: readonly RecordType[]): Promise<boolean>;
  /** The kinds of records that may be read. */
  readable(): Promise<string[]>;
  readPage<T extends RecordType>(
    recordType: T,
    range: HealthRange,
    pageToken?: string,
  ): Promise<HealthPage<T>>;
  total<T extends HealthTotalType>(recordType: T, range: HealthRange): Promise<HealthTotals[T]>;
  /** Resolves to one group for each stretch of `minutes`. Stretches without data may be missing. */
  totalsEvery<T extends HealthTotalType>(
    minutes: number,
    recordType: T,
    range: HealthRange,
  ): Promise<HealthGroup<T>[]>;
  openSettings(): void;
}

interface Between extends HealthRange {
  operator: 'between';
}

interface Permission {
  accessType: 'read' | 'write';
  recordType: string;
}

/** The part of Health Connect's native module that the app uses. */
interface HealthConnect extends TurboModule {
  getSdkStatus(provider: string): Promise<number>;
  initialize(provider: string): Promise<boolean>;
  requestPermission(wanted: Permission[]): Promise<Permission[]>;
  getGrantedPermissions(): Promise<Permission[]>;
  readRecords<T extends RecordType>(
    recordType: T,
    options: { timeRangeFilter: Between; pageToken?: string },
  ): Promise<HealthPage<T>>;
  aggregateRecord<T extends HealthTotalType>(request: {
    recordType: T;
    timeRangeFilter: Between;
  }): Promise<HealthTotals[T]>;
  aggregateGroupByDuration<T extends HealthTotalType>(request: {
    recordType: T;
    timeRangeFilter: Between;
    timeRangeSlicer: { duration: 'MINUTES'; length: number };
  }): Promise<HealthGroup<T>[]>;
  openHealthConnectSettings(): void;
}

export const HEALTH_STORE_PACKAGE = 'com.google.android.apps.healthdata';

/** The module is looked up by name, so that the app also runs in builds without it. */
const connect = () => TurboModuleRegistry.get<HealthConnect>('HealthConnect');

const STATUSES: Record<number, HealthStoreStatus> = { 2: 'outdated', 3: 'available' };

let opened: Promise<HealthConnect> | null = null;
/** Initialises the module once. Only the status and the settings work without this. */
function open(): Promise<HealthConnect> {
  opened ??= (async () => {
    const module = connect();
    if (!module || !(await module.initialize(HEALTH_STORE_PACKAGE))) throw new Error('no health store');
    return module;
  })().catch((error) => {
    opened = null;
    throw error;
  });
  return opened;
}

const between = (range: HealthRange): Between => ({ operator: 'between', ...range });

/**
 * The package requests steps in local time, and Android may also answer in local time, but written as if it were UTC:
 * in China a walk in the morning would count for the evening. Such answers contain times outside of the range.
 */
function asInstants<T extends HealthTotalType>(groups: HealthGroup<T>[], range: HealthRange) {
  const [from, to] = [Date.parse(range.startTime), Date.parse(range.endTime)];
  const isWithin = ({ startTime }: HealthGroup<T>) =>
    Date.parse(startTime) >= from && Date.parse(startTime) <= to;
  if (groups.every(isWithin)) return groups;
  // `Date` reads a text without the "Z" as local time.
  const instant = (wall: string) => new Date(wall.replace('Z', '')).toISOString();
  return groups.map((group) => ({ ...group, startTime: instant(group.startTime) }));
}

const typesOf = (permissions: Permission[]) =>
  permissions.filter(({ accessType }) => accessType === 'read').map(({ recordType }) => recordType);

export const healthStore: HealthStore = {
  async status() {
    const module = connect();
    return module ? (STATUSES[await module.getSdkStatus(HEALTH_STORE_PACKAGE)] ?? 'unavailable') : 'absent';
  },

  async requestRead(recordTypes) {
    const wanted = recordTypes.map((recordType) => ({ accessType: 'read' as const, recordType }));
    return typesOf(await (await open()).requestPermission(wanted)).length > 0;
  },

  readable: async () => typesOf(await (await open()).getGrantedPermissions()),

  readPage: async (recordType, range, pageToken) =>
    (await open()).readRecords(recordType, {
      timeRangeFilter: between(range),
      ...(pageToken && { pageToken }),
    }),

  total: async (recordType, range) =>
    (await open()).aggregateRecord({ recordType, timeRangeFilter: between(range) }),

  async totalsEvery(minutes, recordType, range) {
    const store = await open();
    const groups = await store.aggregateGroupByDuration({
      recordType,
      timeRangeFilter: between(range),
      timeRangeSlicer: { duration: 'MINUTES', length: minutes },
    });
    return asInstants(groups, range);
  },

  openSettings(): void {
    connect()?.openHealthConnectSettings();
  },
};
