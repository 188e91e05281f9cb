/*
 * Checks how raw health records turn into the values of a day and into sample rows. Each case
 * first writes a store to the `health_store` key with `fill`, then calls `readHealthDay` or
 * `collectDaySamplesAndroid`, whose queries answer from that key. The expected numbers follow from
 * the rules for twins, nights, missing values and rounding.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { hasAnyData, measuredColumns } from '@/lib/health/day-output';
import { NO_HEALTH_DATA } from '@/lib/health/health-data';
import { READ } from '@/lib/health/health-connect';
import { readHealthDay } from '@/lib/health/read-day';
import { collectDaySamplesAndroid } from '@/lib/health/samples';
import { measured, recordsOf } from '@/lib/health/test-day';
import { kv } from '@/lib/kv';

const DAY = '2027-03-04';
type Records = ReturnType<typeof recordsOf>;

/**
 * `more` is spread last, so a case can replace `granted` or add `failing`.
 */
const fill = (records: Records, more: object = {}) =>
  kv.setJson('health_store', { status: 3, granted: READ, records, ...more });
/**
 * A time without an offset is parsed as local time, so the cases describe the same local day in
 * whatever time zone they run.
 */
const at = (time: string) => new Date(`${DAY}T${time}`).toISOString();

// `void` matters: Vitest would take the returned mock, which is a function, for a cleanup function
// and call it.
beforeEach(() => void vi.spyOn(console, 'warn').mockImplementation(() => {}));

it('condenses a day, whatever the order of its records', async () => {
  // The reversed list puts later records first, so taking the last element as the latest would
  // fail. The next day's records must stay out.
  fill([...recordsOf(DAY), ...recordsOf('2027-03-05')].reverse());
  const reading = await readHealthDay(DAY);
  expect(reading && measuredColumns(reading.data)).toEqual(measured);
  expect(reading?.data.workouts).toMatchObject([
    { type: 'running', duration: 30, calories: 300, distance: 5 },
  ]);
  expect(reading?.failure).toBeNull();
});

it('reads all pages, and finds no distance where there is none', async () => {
  // One beat a minute; the 99 sits at 23:59 alone, so a read that stops before that record would
  // report 60 as the latest.
  const beats = Array.from({ length: 1440 }, (_, minute) => ({
    recordType: 'HeartRate',
    startTime: new Date(2027, 2, 4, 0, minute).toISOString(),
    endTime: new Date(2027, 2, 4, 0, minute, 30).toISOString(),
    samples: [
      { time: new Date(2027, 2, 4, 0, minute).toISOString(), beatsPerMinute: minute === 1439 ? 99 : 60 },
    ],
  }));
  fill([
    ...beats,
    { recordType: 'ExerciseSession', startTime: at('10:00'), endTime: at('11:00'), exerciseType: 83 },
  ]);
  const reading = await readHealthDay(DAY);
  expect(reading?.data).toMatchObject({ heartRateLatest: 99, workouts: [{ type: 'yoga', distance: null }] });
});

it('counts once what a watch and an app both report, and an evening nap for the next day only', async () => {
  const span = (start: string, end: string) => ({ startTime: at(start), endTime: at(end) });
  const by = (dataOrigin: string) => ({ metadata: { dataOrigin } });
  const stages = [
    { stage: 4, ...span('00:00', '05:00') },
    { stage: 1, ...span('05:00', '05:30') },
    { stage: 6, ...span('05:30', '06:00') },
  ];
  // The watch's sleep is shorter, but its stages add 1440 to its worth: 360 + 1440 beats the app's
  // 420. The two walks or runs share 29 minutes, more than half of the shorter one, so the longer
  // one of 30 stays. The yoga touches it without overlap and is kept.
  fill([
    { recordType: 'SleepSession', ...span('00:00', '07:00'), ...by('app') },
    { recordType: 'SleepSession', ...span('00:00', '06:00'), ...by('watch'), stages },
    { recordType: 'SleepSession', ...span('18:30', '19:00'), ...by('watch') },
    { recordType: 'ExerciseSession', ...span('08:01', '08:30'), ...by('app'), exerciseType: 79 },
    { recordType: 'ExerciseSession', ...span('08:00', '08:30'), ...by('watch'), exerciseType: 56 },
    { recordType: 'ExerciseSession', ...span('08:30', '08:50'), ...by('app'), exerciseType: 83 },
  ]);
  // Sleep is 300 light + 30 REM minutes, without the 30 awake. The workouts add up to 30 + 20.
  expect((await readHealthDay(DAY))?.data).toMatchObject({
    sleepTotalMinutes: 330,
    totalDuration: 50,
    workouts: [{ type: 'running' }, { type: 'yoga' }],
  });
  expect((await readHealthDay('2027-03-05'))?.data.sleepTotalMinutes).toBe(30);
});

it('knows nothing of what the user keeps private, and tells what could not be read', async () => {
  // Sleep is granted but fails, while heart rate is not granted at all. Neither may show up in
  // `known`, because a 0 or null there would replace a stored value.
  fill(recordsOf(DAY), { granted: ['Steps', 'SleepSession'], failing: ['SleepSession', 'HeartRate'] });
  const reading = await readHealthDay(DAY);
  expect(reading).toMatchObject({ failure: 'failed', data: { steps: 9000, heartRateAvg: null } });
  expect(reading?.known).toEqual({ steps: 9000 });
});

it('without records the day is empty, without a store there is none', async () => {
  fill([]);
  expect((await readHealthDay(DAY))?.data).toEqual(NO_HEALTH_DATA);
  expect(hasAnyData(NO_HEALTH_DATA)).toBe(false);
  kv.remove('health_store');
  expect(await readHealthDay(DAY)).toBeNull();
});

// The lowest level keeps a 0, while averages and latest values turn 0 into null. In the second
// case the later record has no level, so the latest is null rather than the older 100.
it.each([
  ['a reading of 0 counts for the lowest only', [0, 100], { bloodGlucoseMin: 0, bloodGlucoseAvg: 50 }],
  [
    'a record without a level is only counted',
    [100, undefined],
    { bloodGlucoseAvg: 100, bloodGlucoseLatest: null },
  ],
])('%s', async (_, levels, expected) => {
  // The index serves as the hour, so the last level is also the latest.
  const records = levels.map((inMilligramsPerDeciliter, hour) => ({
    recordType: 'BloodGlucose',
    time: at(`0${hour}:00`),
    level: inMilligramsPerDeciliter === undefined ? undefined : { inMilligramsPerDeciliter },
  }));
  fill(records);
  expect((await readHealthDay(DAY))?.data).toMatchObject({ ...expected, bloodGlucoseReadingsCount: 2 });
});

it('keeps each reading, stage and busy quarter of an hour, once for each instant', async () => {
  // Same instant as a reading of the day but later in the list, so 131 is dropped and 130 stays.
  const twin = { recordType: 'BloodGlucose', time: at('09:00:00'), level: { inMilligramsPerDeciliter: 131 } };
  const lower = {
    recordType: 'BloodPressure',
    time: at('20:00'),
    diastolic: { inMillimetersOfMercury: 81.6 },
  };
  fill([...recordsOf(DAY), twin, lower]);
  const { rows } = await collectDaySamplesAndroid('anna', DAY);
  const of = (metric: string) => rows.filter((row) => row.metric === metric);
  // Quarters without steps give no row. The eight left add up to the day's 9000.
  expect(of('steps').map(({ val }) => val)).toEqual([1250, 1250, 1250, 1250, 1000, 1000, 1000, 1000]);
  expect(of('active_energy')).toHaveLength(6);
  expect(of('blood_glucose').map(({ val }) => val)).toEqual([90, 130]);
  // A missing upper value becomes 0, and 81.6 is rounded to 82.
  expect(of('blood_pressure')).toMatchObject([
    { val: 118, val2: 76 },
    { val: 0, val2: 82 },
  ]);
  // Pairs of our stage code and minutes. Time awake keeps its row here, though the day's sleep
  // total leaves it out.
  expect(of('sleep_stage').map(({ val, val2 }) => [val, val2])).toEqual([
    [3, 240],
    [1, 90],
    [4, 60],
    [2, 90],
  ]);
  expect(rows.every((row) => row.user_id === 'anna' && row.date === DAY)).toBe(true);
});
