/*
 * Turns a day's health data, the profile weight and the chosen units into the texts, units and
 * colours that the card displays. `healthSlots` builds the rows; readings that may be missing go
 * through `shown`, which gives a null value for a missing reading and otherwise formats and judges
 * it. Heart rate and blood pressure have helpers of their own, because they draw on more than one
 * field. Everything here is computed from the arguments, with no state kept between calls.
 */
import type { I18nTable } from '@/constants/i18n';
import { Status } from '@/constants/theme';
import type { HealthData } from '@/lib/health/health-data';
import {
  convertGlucose,
  convertWeight,
  getGlucoseStatusColor,
  type GlucoseUnit,
  type WeightUnit,
  weightUnitLabel,
} from '@/lib/settings/units';
import { groupedNumber } from '@/lib/utils/number-text';
import { round } from '@/lib/utils/round';

export interface Slot {
  icon: string;
  label: string;
  /**
   * An empty string means that there is no unit to show, as for a sleep time such as 7:05.
   */
  unit: string;
  infoTitle: string;
  infoBody: string;
  /** Null if the day has no value. */
  value: string | null;
  /** Colour of the dot beside the value, if the value is judged */
  status?: string;
  /** Whether the value is hidden until the user asks to see it. */
  secret?: boolean;
}

/**
 * The names that have a title in the text table: the key `healthInfoStepsTitle` yields `Steps`. A
 * call of `info` with a name that has no such key fails the type check.
 */
type Explained =
  Extract<keyof I18nTable, `healthInfo${string}Title`> extends `healthInfo${infer Name}Title` ? Name : never;

/**
 * Both ends belong to the range. In the calls of `judge` the second range encloses the first, so a
 * value just past green, such as 37.25 °C, falls to amber and not through a gap.
 */
type Range = readonly [from: number, to: number];
const within = (value: number, [from, to]: Range) => value >= from && value <= to;

/** Green within the first range, amber within the second, else red. */
const judge = (value: number, good: Range, attention: Range): string =>
  within(value, good) ? Status.good : within(value, attention) ? Status.attention : Status.bad;

/**
 * The worse of the two numbers decides. With 118/85 the systolic value passes the first check but
 * 85 is not below 80; both pass the second, so the result is amber. With 130/95 the diastolic
 * value fails both checks, which gives red.
 */
export function getBPStatusColor(systolic: number, diastolic: number): string {
  if (systolic < 120 && diastolic < 80) return Status.good;
  return systolic < 140 && diastolic < 90 ? Status.attention : Status.bad;
}
/**
 * There is no upper limit: 95 is green, 94.9 amber and 89.9 red.
 */
export const getSpO2StatusColor = (percent: number): string => judge(percent, [95, Infinity], [90, Infinity]);
/**
 * Judged in both directions: 12 is still green, 25 still amber, and 7 is red for being too low.
 */
export const getRespiratoryStatusColor = (breaths: number): string => judge(breaths, [12, 20], [8, 25]);
export const getTemperatureStatusColor = (celsius: number): string =>
  judge(celsius, [36.1, 37.2], [35.5, 38]);

/**
 * Expects whole minutes. 425 gives 7 hours and a remainder of 5, padded to 7:05; without the
 * padding it would read 7:5.
 */
const hours = (minutes: number) => `${Math.floor(minutes / 60)}:${String(minutes % 60).padStart(2, '0')}`;

interface Reading {
  value: number | null;
  text?: (value: number) => string;
  /**
   * Gets the raw value, not the formatted text. If left out, the slot has no colour.
   */
  status?: (value: number) => string;
}
/** The value's text, and the colour that judges it. */
const shown = ({ value, text = String, status }: Reading): Pick<Slot, 'value' | 'status'> =>
  value === null ? { value: null } : { value: text(value), status: status?.(value) };

/**
 * Prefers the latest reading, then the day's average, then the resting rate, and changes label and
 * icon to say which one it is. An average of 72 therefore wins over a resting rate of 55.
 */
function heartRate(data: HealthData, t: I18nTable): Pick<Slot, 'icon' | 'label' | 'value'> {
  const { heartRateLatest, heartRateAvg, restingHeartRate } = data;
  if (heartRateLatest === null && heartRateAvg !== null)
    return { icon: 'heart_rate', label: t.avgHeartRate, value: String(heartRateAvg) };
  if (heartRateLatest === null && restingHeartRate !== null)
    return { icon: 'resting_heart_rate', label: t.restingHeartRate, value: String(restingHeartRate) };
  // Reached with a latest reading or with none of the three; in the second case `shown` gives
  // null.
  return { icon: 'heart_rate', label: t.heartRate, ...shown({ value: heartRateLatest }) };
}

/**
 * Half a reading counts as none: a systolic 118 without its diastolic partner gives null, since
 * neither the text nor the colour can be formed.
 */
function bloodPressure({ bloodPressureSystolic: high, bloodPressureDiastolic: low }: HealthData) {
  if (high === null || low === null) return { value: null };
  return { value: `${high}/${low}`, status: getBPStatusColor(high, low) };
}

/** Whether a health app has delivered any data for the day. */
export const hasAnyReading = (data: HealthData): boolean =>
  data.steps > 0 ||
  data.activeCalories > 0 ||
  data.totalDuration > 0 ||
  [
    data.heartRateAvg,
    data.heartRateLatest,
    data.sleepTotalMinutes,
    data.bloodGlucoseLatest,
    data.bloodPressureSystolic,
    data.bloodOxygenAvg,
    data.hrvAvg,
    data.respiratoryRate,
    data.bodyTemperature,
  ].some((value) => value !== null);

interface Day {
  data: HealthData;
  /** The weight from the profile, in kg */
  weight: number | null;
  units: { glucose: GlucoseUnit; weight: WeightUnit };
}

/** The card's twelve values, row by row. */
export function healthSlots({ data, weight, units }: Day, t: I18nTable): Slot[][] {
  const info = (name: Explained) => ({
    infoTitle: t[`healthInfo${name}Title`],
    infoBody: t[`healthInfo${name}Body`],
  });
  // The three activity values are plain numbers, so a day without them shows 0 and not a gap. A
  // profile weight of null or 0 becomes null. Each `icon` must be a key of the tables in
  // icons.tsx, or a plain circle is drawn.
  return [
    [
      {
        icon: 'steps',
        label: t.steps,
        unit: t.stepsUnit,
        ...info('Steps'),
        value: groupedNumber(data.steps),
      },
      {
        icon: 'flame',
        label: t.activeCalories,
        unit: 'kcal',
        ...info('Calories'),
        value: String(round(data.activeCalories)),
      },
      {
        icon: 'clock',
        label: t.exerciseDuration,
        unit: t.minutesUnit,
        ...info('Duration'),
        value: String(data.totalDuration),
      },
    ],
    [
      {
        icon: 'blood_glucose',
        label: t.bloodGlucose,
        unit: units.glucose,
        ...info('Glucose'),
        ...shown({
          value: data.bloodGlucoseLatest,
          // Only the text depends on the unit, with 100 shown as 5.6 in mmol/L. The colour is
          // judged from the stored level.
          text: (level) => String(convertGlucose(level, units.glucose)),
          status: getGlucoseStatusColor,
        }),
      },
      {
        ...heartRate(data, t),
        unit: 'bpm',
        ...info('HeartRate'),
      },
      {
        icon: 'sleep_total',
        label: t.sleep,
        unit: data.sleepTotalMinutes === null ? t.sleepHourUnit : '',
        ...info('Sleep'),
        ...shown({ value: data.sleepTotalMinutes, text: hours }),
      },
    ],
    [
      {
        icon: 'blood_pressure',
        label: t.bloodPressureLabel,
        unit: 'mmHg',
        ...info('BP'),
        ...bloodPressure(data),
      },
      {
        icon: 'blood_oxygen',
        label: t.bloodOxygenLabel,
        unit: '%',
        ...info('SpO2'),
        ...shown({ value: data.bloodOxygenAvg, status: getSpO2StatusColor }),
      },
      {
        icon: 'hrv',
        label: t.hrvLabel,
        unit: 'ms',
        ...info('HRV'),
        ...shown({ value: data.hrvAvg }),
      },
    ],
    [
      {
        icon: 'respiratory_rate',
        label: t.respiratoryRate,
        unit: t.respiratoryRateUnit,
        ...info('Resp'),
        ...shown({ value: data.respiratoryRate, status: getRespiratoryStatusColor }),
      },
      {
        icon: 'body_temperature',
        label: t.bodyTemperature,
        unit: '°C',
        ...info('Temp'),
        ...shown({
          value: data.bodyTemperature,
          // Rounds to one decimal without forcing it: 36.64 reads 36.6, but 37 stays 37.
          text: (celsius) => String(round(celsius, 1)),
          status: getTemperatureStatusColor,
        }),
      },
      {
        icon: 'body_weight',
        label: t.bodyWeight,
        unit: weightUnitLabel(units.weight),
        ...info('Weight'),
        value: weight && weight > 0 ? String(convertWeight(weight, units.weight)) : null,
        secret: true,
      },
    ],
  ];
}
