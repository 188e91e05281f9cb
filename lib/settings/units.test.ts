/*
 * Checks how stored mg/dL, cm, kg and ml become the numbers and texts on the screen, and how the
 * unit choices are read from `kv`, mapped to the profile's codes and announced. The store is
 * emptied before each test, so a choice that isn't set there has its default.
 */
import { beforeEach, describe, expect, it } from 'vitest';

import { kv } from '@/lib/kv';
import * as units from '@/lib/settings/units';
import { APP_EVENT_WATER_UNIT_CHANGED, onAppEvent } from '@/lib/tab-events';

beforeEach(() => kv.keys().forEach(kv.remove));

describe('what people see', () => {
  // These calls run while the table is built, before `beforeEach`, so each passes its unit or
  // format and reads no stored choice. 182.5 cm is 71.85 inches, rounded to 72 and shown as 6'0".
  // 8 oz is exactly 237 ml but shown as the preset 240, while 3 oz has no preset and gives the
  // converted 89.
  it.each<[unknown, unknown]>([
    [units.convertGlucose(99, 'mmol/L'), 5.5],
    [units.convertGlucose(99.6, 'mg/dL'), 100],
    [units.formatHeight(170, 'in'), `5'7"`],
    [units.formatHeight(182.5, 'in'), `6'0"`],
    [units.formatHeight(169.6, 'cm'), '170'],
    [units.convertHeight(170, 'in'), 66.9],
    [units.formatWeight(70, 'lb'), '154.3'],
    [units.formatWeight(70.25, 'kg'), '70.3'],
    [units.ozToDisplayMl(8), 240],
    [units.ozToMl(8), 237],
    [units.ozToDisplayMl(3), 89],
    [units.toMl(250, 'ml'), 250],
    [units.mlToOz(250), 8.5],
    [units.formatWater(250, 'ml'), '250 ml'],
    [units.formatClock('00:05', '12h'), '12:05 AM'],
    [units.formatClock('15:00', 'auto'), '15:00'],
    [units.formatClock('', '12h'), ''],
  ])('%s is %s', (actual, expected) => expect(actual).toBe(expected));

  it('offers round cups in millilitres', () => {
    // Exact conversions would begin with 59 and 118.
    expect(units.getWaterPresets('ml')).toEqual([60, 120, 180, 240, 300, 355]);
    expect(units.getWaterPresets('oz')).toEqual([2, 4, 6, 8, 10, 12]);
  });

  // Both ends of a range belong to it: 70 to 140 is green, the rest of 54 to 180 amber, and
  // anything beyond red. 69.9 and 180.1 show that the value isn't rounded first.
  it.each([
    [53.9, '#ef4444'],
    [54, '#f59e0b'],
    [69.9, '#f59e0b'],
    [70, '#22c55e'],
    [140, '#22c55e'],
    [180, '#f59e0b'],
    [180.1, '#ef4444'],
  ])('glucose %d is drawn in %s', (mgdl, color) => expect(units.getGlucoseStatusColor(mgdl)).toBe(color));

  // The language matters only with "auto"; a chosen format wins, as in the Chinese row with "12h".
  // Hours 0 and 12 both leave 0 after `% 12` and must show as 12.
  it.each<[number, number, units.TimeFormat, string, string]>([
    [7, 5, '24h', 'en', '07:05'],
    [19, 30, 'auto', 'zh', '19:30'],
    [19, 30, 'auto', 'en', '7:30 PM'],
    [0, 5, '12h', 'zh', '12:05 AM'],
    [12, 0, '12h', 'en', '12:00 PM'],
  ])('%d h %d min as %s in %s is %s', (h, m, format, locale, text) =>
    expect(units.formatTimeDisplay(new Date(2025, 0, 1, h, m), format, locale)).toBe(text),
  );
});

describe('the stored choices', () => {
  it('fall back to the defaults for anything unknown', () => {
    // The comparison is exact, so even capital letters make a stored unit unknown.
    kv.set(units.WATER_UNIT_KEY, 'OZ');
    kv.set(units.TIME_FORMAT_KEY, '25h');
    expect([units.getGlucoseUnit(), units.getHeightUnit(), units.getWeightUnit()]).toEqual([
      'mg/dL',
      'cm',
      'kg',
    ]);
    expect([units.getWaterUnit(), units.getTimeFormat()]).toEqual(['ml', 'auto']);
  });

  it('survive the way through the profile, and unknown codes change nothing', () => {
    for (const unit of ['mg/dL', 'mmol/L'] as const)
      expect(units.glucoseFromCol(units.glucoseToCol(unit))).toBe(unit);
    for (const unit of ['cm', 'in'] as const) expect(units.heightFromCol(units.heightToCol(unit))).toBe(unit);
    expect([units.glucoseFromCol(''), units.heightFromCol(null), units.weightFromCol('st')]).toEqual([
      null,
      null,
      null,
    ]);
  });

  it('tell the screens when the water unit changes', () => {
    const seen: string[] = [];
    // The listener reads the unit during the event, so this fails if the event is sent before the
    // new unit is stored.
    const stop = onAppEvent(APP_EVENT_WATER_UNIT_CHANGED, () => seen.push(units.getWaterUnit()));
    units.setWaterUnit('oz');
    stop();
    expect(seen).toEqual(['oz']);
  });
});
