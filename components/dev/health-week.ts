/** A health record as a phone or a watch would write it. */
type Sample = { recordType: string } & Record<string, unknown>;

/**
 * Times are in milliseconds, so these can be added directly to the result of getTime.
 */
const MINUTE = 60_000;
const HOUR = 60 * MINUTE;

/**
 * Written in UTC, so the hour in the text can differ from the local hour it was computed from.
 */
const iso = (time: number) => new Date(time).toISOString();
/** A pseudo-random number from 0 to 1. The same seed always gives the same number. */
const wave = (seed: number) => Math.sin(seed * 12.9898) * 0.5 + 0.5;

/**
 * The length is given in minutes and turned into an end time: 32 minutes from 7:30 end at 8:02.
 */
const interval = (recordType: string, from: number, minutes: number, values: object): Sample => ({
  recordType,
  startTime: iso(from),
  endTime: iso(from + minutes * MINUTE),
  ...values,
});
const reading = (recordType: string, time: number, values: object): Sample => ({
  recordType,
  time: iso(time),
  ...values,
});

/**
 * Falls asleep between 23:00 and 23:40 on the evening before the given midnight. Seed 0 gives a
 * wave of 0.5, so 20 minutes: from 23:20 to 6:50.
 */
function night(midnight: number, seed: number): Sample[] {
  const from = midnight - HOUR + wave(seed) * 40 * MINUTE;
  // Sleep stages: 1 awake, 4 light, 5 deep, 6 REM.
  const stages = [4, 5, 4, 6, 4, 5, 4, 6, 1, 4].map((stage, part) => ({
    stage,
    startTime: iso(from + part * 45 * MINUTE),
    endTime: iso(from + (part + 1) * 45 * MINUTE),
  }));
  // The 450 minutes are the ten stages of 45 minutes each. Changing the list means changing this
  // number too, or the stages no longer fill the session.
  return [interval('SleepSession', from, 450, { stages })];
}

/**
 * Overlaps the hourly records of the same morning, so a sum over all Steps records counts both.
 */
function run(from: number): Sample[] {
  return [
    interval('ExerciseSession', from, 32, { exerciseType: 56 }),
    interval('Distance', from, 32, { distance: { inKilometers: 5.1 } }),
    interval('ActiveCaloriesBurned', from, 32, { energy: { inKilocalories: 310 } }),
    interval('Steps', from, 32, { count: 4900 }),
  ];
}

function hour(from: number, seed: number): Sample[] {
  // One factor moves all values of the hour together. At 0.5 that is 350 steps, 14 kcal, a glucose
  // of 108 and heart rates of 77, 79, 80 and 82.
  const busy = wave(seed);
  const samples = [0, 15, 30, 45].map((minutes) => ({
    time: iso(from + minutes * MINUTE),
    beatsPerMinute: Math.round(62 + busy * 30 + minutes / 10),
  }));
  return [
    interval('Steps', from, 60, { count: Math.round(busy * 700) }),
    interval('ActiveCaloriesBurned', from, 60, { energy: { inKilocalories: Math.round(busy * 28) } }),
    interval('HeartRate', from, 60, { samples }),
    reading('BloodGlucose', from, { level: { inMilligramsPerDeciliter: Math.round(88 + busy * 40) } }),
  ];
}

function morning(at: number, seed: number): Sample[] {
  // Shifts the readings together, except for body fat and weight, which stay fixed. At 0.5 the
  // blood pressure is 120 over 77.
  const change = wave(seed);
  return [
    reading('RestingHeartRate', at, { beatsPerMinute: Math.round(56 + change * 5) }),
    reading('HeartRateVariabilityRmssd', at, { heartRateVariabilityMillis: 42 + change * 15 }),
    reading('BloodPressure', at, {
      systolic: { inMillimetersOfMercury: Math.round(114 + change * 12) },
      diastolic: { inMillimetersOfMercury: Math.round(72 + change * 9) },
    }),
    reading('OxygenSaturation', at, { percentage: 96 + Math.round(change * 2) }),
    reading('RespiratoryRate', at, { rate: 13 + change * 3 }),
    reading('BodyTemperature', at, { temperature: { inCelsius: 36.4 + change * 0.4 } }),
    reading('BodyFat', at, { percentage: 21.5 }),
    reading('Weight', at, { weight: { inKilograms: 68.4 } }),
  ];
}

/** The records of the last days up to now. */
export function healthRecords(now: Date, days = 7): Sample[] {
  // Counts back from today, so the newest day comes first and the result is not in order of time.
  const records = Array.from({ length: days }, (_, ago) => {
    // Goes through the calendar day instead of subtracting 24 hours, so it stays at local midnight
    // when the clocks change. A day below 1 rolls into the previous month.
    const midnight = new Date(now.getFullYear(), now.getMonth(), now.getDate() - ago).getTime();
    // Covers 7:00 to 22:00. The seeds don't repeat, because at stays below 24.
    const hours = Array.from({ length: 15 }, (_, at) => hour(midnight + (7 + at) * HOUR, ago * 24 + at));
    return [
      ...night(midnight, ago),
      ...morning(midnight + 7 * HOUR, ago),
      ...(ago % 2 === 0 ? run(midnight + 7.5 * HOUR) : []),
      ...hours.flat(),
    ];
  });
  // Interval records end at endTime; readings have just a time.
  const end = ({ endTime, time }: Sample) => Date.parse(String(endTime ?? time));
  // Drops what isn't finished yet. At 9:20 the steps from 8:00 to 9:00 stay and those from 9:00 to
  // 10:00 go, while the glucose reading of 9:00 stays.
  return records.flat().filter((record) => end(record) <= now.getTime());
}
