/*
 * Pins down the text, unit and icon that `healthSlots` gives for sample days, and the limits at
 * which the status colours change.
 */
import { expect, it } from 'vitest';

import {
  getBPStatusColor,
  getRespiratoryStatusColor,
  getSpO2StatusColor,
  getTemperatureStatusColor,
  healthSlots,
} from '@/components/health/slots';
import { getI18n } from '@/constants/i18n';
import { Status } from '@/constants/theme';
import { NO_HEALTH_DATA, type HealthData } from '@/lib/health/health-data';

const { good, attention, bad } = Status;

/**
 * Starts from a day without data, so a test names only the readings it needs. The rows are
 * flattened, which makes index 4 the heart rate and 5 the sleep.
 */
const slots = (data: Partial<HealthData>, weight: number | null = null) =>
  healthSlots(
    { data: { ...NO_HEALTH_DATA, ...data }, weight, units: { glucose: 'mmol/L', weight: 'lb' } },
    getI18n('en'),
  ).flat();

it('shows each value in the user’s unit', () => {
  const data = {
    steps: 10000,
    activeCalories: 449,
    bloodGlucoseLatest: 100,
    heartRateAvg: 72,
    sleepTotalMinutes: 425,
    bloodPressureSystolic: 118,
    bodyTemperature: 37,
  };
  // `join` writes null as an empty string, so a gap between the bars means no value. Blood
  // pressure has one because only the systolic half is given.
  const shown = slots(data, 70).map(({ label, value, unit }) => [label, value, unit].join(' | '));
  expect(shown).toEqual([
    'Steps | 10,000 | steps',
    'Active Cal | 449 | kcal',
    'Exercise | 0 | min',
    'Glucose | 5.6 | mmol/L',
    'Avg HR | 72 | bpm',
    'Sleep | 7:05 | ',
    'Blood Pressure |  | mmHg',
    'SpO2 |  | %',
    'HRV |  | ms',
    'Resp. Rate |  | /min',
    'Temperature | 37 | °C',
    'Weight | 154.3 | lb',
  ]);
  expect(slots({})[5]).toMatchObject({ value: null, unit: 'Hrs' });
  expect(slots({ restingHeartRate: 55 })[4]).toMatchObject({ icon: 'resting_heart_rate', value: '55' });
});

// Each row lists a green, an amber and a red case, in that order. At 118/85 the diastolic value
// alone causes the amber.
it.each([
  ['pressure', [getBPStatusColor(119, 79), getBPStatusColor(118, 85), getBPStatusColor(130, 95)]],
  ['oxygen', [getSpO2StatusColor(95), getSpO2StatusColor(94.9), getSpO2StatusColor(89.9)]],
  ['breath', [getRespiratoryStatusColor(12), getRespiratoryStatusColor(25), getRespiratoryStatusColor(7)]],
  [
    'warmth',
    [getTemperatureStatusColor(36.1), getTemperatureStatusColor(36), getTemperatureStatusColor(38.1)],
  ],
])('judges %s', (_, colors) => expect(colors).toEqual([good, attention, bad]));
