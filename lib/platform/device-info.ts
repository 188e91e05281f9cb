/*
 * Turns the raw facts in `device` into texts and answers about the phone. The functions that need
 * facts take them as a parameter with `device` as its default, so a caller can pass others. A
 * missing fact leads to a fallback such as "unknown", false or null, not to an error.
 */
import { device } from './device';

type Facts = Record<
  'modelName' | 'modelId' | 'brand' | 'manufacturer' | 'osName' | 'osVersion' | 'appVersion' | 'buildNumber',
  string | null
>;

/**
 * Compared with the whole `modelId`, so a phone that is not listed counts as having no sensor.
 */
const DEPTH_SENSOR_MODELS = new Set([
  'iPhone13,3',
  'iPhone13,4',
  'iPhone14,2',
  'iPhone14,3',
  'iPhone15,2',
  'iPhone15,3',
  'iPhone16,1',
  'iPhone16,2',
  'iPhone17,1',
  'iPhone17,2',
  'iPhone18,1',
  'iPhone18,2',
]);

export const getDeviceModelName = (facts: Facts = device): string =>
  facts.modelName || facts.modelId || 'unknown';

export function deviceHasLiDAR({ modelName, modelId }: Facts = device): boolean {
  if (!modelId) return false;
  if (DEPTH_SENSOR_MODELS.has(modelId)) return true;
  // "iPad8,9" gives 8 and 9 as numbers, so that minor 10 ranks above 9. Without a match both are
  // undefined, and the comparisons below are false.
  const [, major, minor] = (/^iPad(\d+),(\d+)$/.exec(modelId) ?? []).map(Number);
  const isPro = modelName?.toLowerCase().includes('ipad pro') ?? false;
  return isPro && (major > 8 || (major === 8 && minor >= 9));
}

export function getAppVersion({ appVersion, buildNumber }: Facts = device): string {
  if (!appVersion) return 'unknown';
  return buildNumber ? `${appVersion} (${buildNumber})` : appVersion;
}

export const getOsVersion = ({ osName, osVersion }: Facts = device): string =>
  [osName || 'iOS', osVersion].filter(Boolean).join(' ');

export const deviceSummary = (facts: Facts = device) => ({
  model: getDeviceModelName(facts),
  modelId: facts.modelId ?? '',
  lidar: deviceHasLiDAR(facts),
});

/** The first entry that matches the phone's brand or manufacturer counts. */
const MAKER_HEALTH_APPS = [
  { makers: /samsung/, zh: '三星健康', en: 'Samsung Health' },
  { makers: /xiaomi|redmi|poco/, zh: '小米运动健康', en: 'Mi Fitness' },
  {
    makers: /oppo|oneplus|realme|heytap/,
    zh: 'OPPO / 一加「健康」(OHealth)',
    en: 'OHealth (OPPO / OnePlus)',
  },
  { makers: /vivo|iqoo/, zh: 'vivo 健康', en: 'vivo Health' },
  { makers: /honor/, zh: '荣耀运动健康', en: 'Honor Health' },
  { makers: /huawei/, zh: '华为运动健康', en: 'Huawei Health' },
  { makers: /meizu/, zh: 'Flyme 健康', en: 'Flyme Health' },
];

/** The health app that the phone's maker ships, or null. */
export function deviceOwnHealthApp(zh: boolean, { brand, manufacturer }: Facts = device): string | null {
  // Null becomes an empty string, so the word "null" is never searched. "Redmi" without a
  // manufacturer still matches `redmi`.
  const maker = `${brand ?? ''} ${manufacturer ?? ''}`.toLowerCase();
  return MAKER_HEALTH_APPS.find(({ makers }) => makers.test(maker))?.[zh ? 'zh' : 'en'] ?? null;
}

/** Fitness apps known to write to Health Connect. */
export const healthConnectReadyApps = (zh: boolean): string =>
  zh
    ? 'Fitbit、Zepp（Amazfit）、Garmin Connect、Strava、Google Fit'
    : 'Fitbit, Zepp (Amazfit), Garmin Connect, Strava or Google Fit';
