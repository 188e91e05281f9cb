/*
 * Checks how raw facts about a phone become a sensor check, a health app and version texts, above
 * all at the limits and with facts missing.
 */
import { expect, it } from 'vitest';

import { deviceHasLiDAR, deviceOwnHealthApp, getAppVersion, getOsVersion } from '@/lib/platform/device-info';

/**
 * A test overrides only the facts that it is about, and the real `device` is never read.
 */
const nothing = {
  modelName: null,
  modelId: null,
  brand: null,
  manufacturer: null,
  osName: null,
  osVersion: null,
  appVersion: null,
  buildNumber: null,
};

it.each([
  ['iPad8,9', 'iPad Pro (11-inch)', true],
  ['iPad8,8', 'iPad Pro (12.9-inch)', false],
  ['iPad13,4', 'iPad Air', false],
  ['iPhone15,2', 'iPhone 14 Pro', true],
  [null, 'Pixel 9', false],
])('depth sensor of %s, %s: %s', (modelId, modelName, expected) => {
  // 8,9 is the first iPad Pro that counts and 8,8 just misses. The iPad Air has a higher number
  // but fails by its name.
  expect(deviceHasLiDAR({ ...nothing, modelId, modelName })).toBe(expected);
});

it.each([
  ['HONOR', 'HONOR', '荣耀运动健康', 'Honor Health'],
  ['Redmi', null, '小米运动健康', 'Mi Fitness'],
  ['google', 'Google', null, null],
])('health app of %s', (brand, manufacturer, zh, en) => {
  const phone = { ...nothing, brand, manufacturer };
  expect([deviceOwnHealthApp(true, phone), deviceOwnHealthApp(false, phone)]).toEqual([zh, en]);
});

it('names versions with what is known', () => {
  expect(getAppVersion({ ...nothing, appVersion: '1.2.0', buildNumber: '45' })).toBe('1.2.0 (45)');
  expect(getAppVersion({ ...nothing, appVersion: '1.2.0' })).toBe('1.2.0');
  expect(getAppVersion(nothing)).toBe('unknown');
  expect(getOsVersion({ ...nothing, osName: 'Android', osVersion: '15' })).toBe('Android 15');
  expect(getOsVersion({ ...nothing, osName: 'Android' })).toBe('Android');
});
