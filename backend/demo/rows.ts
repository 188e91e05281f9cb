/*
 * Turns one simulated day into database rows: meals and jogging, a daily summary, and the samples
 * behind that summary. All three work from the same `Day`, and the jogging energy comes from one
 * helper, so that the logged jog and the day's activity agree. The samples draw their variation
 * from dice seeded with the date, so building a day again gives the same rows.
 */
import { parseLocalDate } from '@/lib/dates/local-date';
import { calculateAge, calculateBMI, calculateBMR, calculateTDEE } from '@/lib/nutrition/energy';
import { round } from '@/lib/utils/round';
import type { Day, Eaten } from './day';
import { mealOf, nutrients } from './food';
import type { Row } from './insert';
import { diceFor } from './random';

const eatenRow = (date: string, { at, source, mealType, dish }: Eaten) => {
  const { portion, amounts } = mealOf(dish);
  return {
    date,
    created_at: at,
    source,
    meal_type: mealType,
    food_name: dish.name,
    food_portion: portion,
    ...amounts,
  };
};

const jogKcal = (minutes: number) => minutes * 6;

/** The day's meals and jogging, in order of time. */
export const mealRows = ({ date, eaten, jog }: Day): (Row & { created_at: Date })[] => {
  // `map` makes a new array, so adding the jog and sorting below leave `day.eaten` as it was.
  const rows: (Row & { created_at: Date })[] = eaten.map((entry) => eatenRow(date, entry));
  if (jog)
    rows.push({
      date,
      created_at: jog.at,
      source: 'slow_jogging',
      food_name: '原地超慢跑',
      food_portion: `${jog.minutes}分钟`,
      ...nutrients({ calories: jogKcal(jog.minutes) }),
    });
  return rows.sort((a, b) => Number(a.created_at) - Number(b.created_at));
};

export interface Body {
  gender: string;
  birthday: string;
  /** cm */
  height: number;
}

/** The day's activity, sleep and weight, as a watch and scales would measure them. */
export const outputRow = (day: Day, body: Body, weight: number, intakeKcal: number): Row => {
  const { date, steps, jog, sleepMinutes, restingHeartRate } = day;
  const at = parseLocalDate(date) ?? new Date();
  const minutes = jog?.minutes ?? 0;
  // For example, 10,000 steps and a jog of 30 minutes give 350 + 180 = 530 kcal.
  const active = round(steps * 0.035 + jogKcal(minutes));
  // The age is taken on the day of the row, not today, so a past day keeps its value whenever it
  // is built.
  const bmr = calculateBMR(body.gender, weight, body.height, calculateAge(body.birthday, at));
  const energy = calculateTDEE(bmr, active, intakeKcal, steps, null, jogKcal(minutes), weight, body.height);
  // The pulse figures all hang on the resting rate. At 60 the minimum is 55, the maximum 105, or
  // 138 with a jog, and `hrv_avg` is 45. Core sleep is what remains after deep and REM, so the
  // three add up to the total despite rounding.
  return {
    date,
    steps_count: steps,
    exercise_calories_burned: active,
    exercise_duration_minutes: minutes,
    exercise_type: jog ? 'running' : null,
    heart_rate_avg: restingHeartRate + 12,
    heart_rate_latest: restingHeartRate + 8,
    heart_rate_min: restingHeartRate - 5,
    heart_rate_max: restingHeartRate + (jog ? 78 : 45),
    resting_heart_rate: restingHeartRate,
    hrv_avg: 105 - restingHeartRate,
    sleep_total_minutes: sleepMinutes,
    sleep_deep_minutes: round(sleepMinutes * 0.19),
    sleep_rem_minutes: round(sleepMinutes * 0.23),
    sleep_core_minutes: sleepMinutes - round(sleepMinutes * 0.19) - round(sleepMinutes * 0.23),
    body_weight: weight,
    bmi: calculateBMI(weight, body.height),
    bmr: energy.bmr,
    neat: energy.neat,
    tef: energy.tef,
    tdee_total: energy.totalFull,
    calorie_deficit: energy.totalFull - round(intakeKcal),
  };
};

const QUARTER = 15 * 60_000;

/** Steps, energy and pulse every quarter of an hour, the weight in the morning, and the sleep stages. */
export const sampleRows = (day: Day, weight: number): Row[] => {
  const midnight = parseLocalDate(day.date)?.getTime() ?? 0;
  // The seed has no user in it, so two accounts share the pattern of a date. Another roll inside
  // the loop would shift all later quarters.
  const dice = diceFor(`samples:${day.date}`);
  const rows: Row[] = [];
  const add = (metric: string, ts: number, val: number, val2: number | null = null) =>
    rows.push({ metric, ts: new Date(ts), date: day.date, val, val2 });
  // Quarters 28 to 87 start at 7:00 and end at 22:00, which makes the 60 that the steps are
  // divided by.
  for (let quarter = 28; quarter < 88; quarter++) {
    const ts = midnight + quarter * QUARTER;
    // From 0.1 up to 1.9 and 1 on average, so the samples add up to about the day's steps, not
    // exactly. With 6,000 steps a quarter gets between 10 and 190.
    const share = 0.1 + dice.roll() * 1.8;
    add('steps', ts, round((day.steps / 60) * share));
    add('active_energy', ts, round((day.steps / 60) * share * 0.035, 2));
    add('heart_rate', ts, round(day.restingHeartRate + 5 + share * 12));
  }
  add('body_weight', midnight + 29 * QUARTER, weight);
  // Light (3), deep (1) and REM (2) sleep have the same shares as in the day's row. The night ends at 6:30.
  let ts = midnight + 26 * QUARTER - day.sleepMinutes * 60_000;
  // The shares add up to 1, and the two light parts make 0.58. Each stage starts where the one
  // before it ended.
  for (const [stage, share] of [
    [3, 0.3],
    [1, 0.19],
    [3, 0.28],
    [2, 0.23],
  ]) {
    const minutes = round(day.sleepMinutes * share);
    add('sleep_stage', ts, stage, minutes);
    ts += minutes * 60_000;
  }
  return rows;
};
