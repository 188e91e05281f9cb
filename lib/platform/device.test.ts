/*
 * Checks the facts in `device` against mocked Expo packages, so the result does not depend on the
 * machine.
 */
import { expect, it, vi } from 'vitest';

vi.mock('expo-application', () => ({ nativeApplicationVersion: '1.2.0' }));
vi.mock('expo-constants', () => ({ default: { expoConfig: { ios: { buildNumber: '45' } } } }));
vi.mock('expo-localization', () => ({ getLocales: () => [] }));
vi.mock('expo-device', () => ({
  osName: 'Android',
  osVersion: '15',
  platformApiLevel: 35,
  modelName: 'Pixel 9',
  modelId: null,
  manufacturer: 'Google',
  brand: 'google',
}));

it('tells the system’s version by the name that people know', async () => {
  const { device } = await import('./device.ts');
  // The mock also has API level 35, which must not appear as the version.
  expect([device.osName, device.osVersion]).toEqual(['Android', '15']);
});
