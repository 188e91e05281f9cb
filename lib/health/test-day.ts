/**
 * Test data: the records of one day as a watch and a phone report them. The numbers are small enough to check by hand.
 */
export function recordsOf(date: string): ({ recordType: string } & Record<string, unknown>)[] {
  const [year, month, day] = date.split('-').map(Number);
  const at = (hour: number, minute = 0) => new Date(year, month - 1, day, hour, minute).toISOString();
  const from = (startTime: string, endTime: string) => ({ startTime, endTime });
  const kcal = (inKilocalories: number) => ({ energy: { inKilocalories } });
  const pressure = (inMillimetersOfMercury: number) => ({ inMillimetersOfMercury });
  const beat = (time: string, beatsPerMinute: number) => ({ time, beatsPerMinute });
  const stage = (code: number, start: string, end: string) => ({ stage: code, ...from(start, end) });
  return [
    // The records add up to 9000 steps and 450 kcal. A run of 5 km in half an hour took 300 of the kcal.
    { recordType: 'Steps', ...from(at(8), at(9)), count: 5000 },
    { recordType: 'Steps', ...from(at(12), at(13)), count: 4000 },
    { recordType: 'ActiveCaloriesBurned', ...from(at(8), at(8, 30)), ...kcal(300) },
    { recordType: 'ActiveCaloriesBurned', ...from(at(12), at(13)), ...kcal(150) },
    { recordType: 'ExerciseSession', ...from(at(8), at(8, 30)), exerciseType: 56 },
    { recordType: 'Distance', ...from(at(8), at(8, 30)), distance: { inKilometers: 5 } },
    // The heart rates are 60, 120 and 90. The latest one is not the last in the list.
    { recordType: 'HeartRate', ...from(at(7), at(9)), samples: [beat(at(7), 60), beat(at(9), 90)] },
    { recordType: 'HeartRate', ...from(at(8), at(8, 30)), samples: [beat(at(8, 15), 120)] },
    { recordType: 'RestingHeartRate', time: at(7), beatsPerMinute: 55 },
    { recordType: 'HeartRateVariabilityRmssd', time: at(6), heartRateVariabilityMillis: 40 },
    { recordType: 'HeartRateVariabilityRmssd', time: at(7), heartRateVariabilityMillis: 50 },
    { recordType: 'BloodGlucose', time: at(9), level: { inMilligramsPerDeciliter: 130 } },
    { recordType: 'BloodGlucose', time: at(7), level: { inMilligramsPerDeciliter: 90 } },
    { recordType: 'BloodPressure', time: at(7), systolic: pressure(118), diastolic: pressure(76) },
    { recordType: 'OxygenSaturation', time: at(3), percentage: 97 },
    { recordType: 'OxygenSaturation', time: at(4), percentage: 98 },
    { recordType: 'RespiratoryRate', time: at(3), rate: 14 },
    { recordType: 'RespiratoryRate', time: at(4), rate: 16 },
    { recordType: 'BodyTemperature', time: at(7), temperature: { inCelsius: 36.64 } },
    { recordType: 'BodyFat', time: at(7), percentage: 18.5 },
    { recordType: 'Weight', time: at(7), weight: { inKilograms: 81.2 } },
    // The sleep from 23:00 to 7:00 has an hour awake, 4 hours of light sleep, 1.5 of deep sleep and 1.5 of REM sleep.
    {
      recordType: 'SleepSession',
      ...from(at(-1), at(7)),
      stages: [
        stage(4, at(-1), at(3)),
        stage(5, at(3), at(4, 30)),
        stage(1, at(4, 30), at(5, 30)),
        stage(6, at(5, 30), at(7)),
      ],
    },
  ];
}

/** The profile of the person in the test data. Their energy at rest is 1778 kcal. */
export const body = {
  gender: 'male',
  height: 180,
  weight: 80,
  birthday: '1990-05-01',
  body_fat_percentage: 0.185,
} as const;

/** The day's row that belongs to these records, without its energy. */
export const measured = {
  steps_count: 9000,
  exercise_calories_burned: 450,
  exercise_duration_minutes: 30,
  exercise_type: 'running',
  blood_glucose_avg: 110,
  blood_glucose_min: 90,
  blood_glucose_max: 130,
  blood_glucose_latest: 130,
  blood_glucose_readings_count: 2,
  heart_rate_avg: 90,
  heart_rate_latest: 90,
  heart_rate_min: 60,
  heart_rate_max: 120,
  resting_heart_rate: 55,
  hrv_avg: 45,
  blood_pressure_systolic: 118,
  blood_pressure_diastolic: 76,
  blood_oxygen_avg: 97.5,
  blood_oxygen_min: 97,
  sleep_total_minutes: 420,
  sleep_deep_minutes: 90,
  sleep_rem_minutes: 90,
  sleep_core_minutes: 240,
  body_fat_percent: 18.5,
  body_temperature: 36.6,
  respiratory_rate: 15,
};

/**
 * The day's energy for an intake in kcal. At rest it is 370 + 21.6 × 80 kg × 0.815 = 1778. The run took 6693 of the
 * steps. The other 2307 steps take 113 kcal, so the measured 450 kcal are plausible. That makes 2228 kcal in all, plus
 * a tenth of the intake.
 */
export const energyWith = (intake: number) => ({
  bmr: 1778,
  neat: 113,
  tef: intake / 10,
  tdee_total: 2228 + intake / 10,
  calorie_deficit: 2228 - (intake * 9) / 10,
});
