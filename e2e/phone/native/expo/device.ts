import { createHash, randomBytes, randomUUID } from 'node:crypto';
import { writeFileSync } from 'node:fs';
import path from 'node:path';
import { pathToFileURL } from 'node:url';

import appJson from '@/app.json';
import { INSETS } from '@/e2e/phone/views/screen';

import { quiet } from '../module';
import type { MakeModules } from './index';

const CONFIG = appJson.expo;
const LOCALE = {
  languageTag: 'en-US',
  languageCode: 'en',
  languageScriptCode: null,
  regionCode: 'US',
  languageRegionCode: 'US',
  textDirection: 'ltr',
  digitGroupingSeparator: ',',
  decimalSeparator: '.',
  measurementSystem: 'metric',
  currencyCode: 'USD',
  currencySymbol: '$',
  temperatureUnit: 'celsius',
};

/** Modules that describe the phone, and small ones such as fonts, secrets and haptics. */
export const device: MakeModules = ({ phone, launch }) => {
  const { secrets } = phone.memory;
  const fonts = new Set<string>();
  const showApp = () => (phone.isAppShown = true);

  return {
    ExpoApplication: {
      constants: {
        applicationName: CONFIG.name,
        applicationId: CONFIG.android.package,
        nativeApplicationVersion: CONFIG.version,
        nativeBuildVersion: '1',
      },
    },
    ExpoDevice: {
      constants: { isDevice: true, brand: 'phone', modelName: 'Phone', osName: 'Android', osVersion: '15' },
    },
    ExponentConstants: {
      constants: {
        sessionId: randomUUID(),
        executionEnvironment: 'bare',
        statusBarHeight: INSETS.top,
        manifest: JSON.stringify(CONFIG),
        platform: { android: {} },
      },
    },
    ExpoLocalization: { functions: { getLocales: () => [LOCALE] } },
    ExpoLinking: { functions: { getLinkingURL: () => null } },
    ExpoQuickActions: {
      constants: { initial: launch.quickAction ? { id: launch.quickAction, title: '' } : null, maxCount: 15 },
      functions: {
        isSupported: () => true,
        setItems: (items: { id: string }[]) => void (phone.quickActions = items.map(({ id }) => id)),
      },
    },
    ExpoCrypto: {
      functions: {
        getRandomValues: (values: Uint8Array) => void values.set(randomBytes(values.length)),
        randomUUID,
        digestStringAsync: (algorithm: string, text: string) =>
          createHash(algorithm.replace('-', '').toLowerCase()).update(text).digest('hex'),
      },
    },
    ExpoSecureStore: {
      functions: {
        getValueWithKeySync: (name: string) => secrets[name] ?? null,
        setValueWithKeySync: (value: string, name: string) => void (secrets[name] = value),
      },
    },
    ExpoFontLoader: {
      functions: { getLoadedFonts: () => [...fonts], loadAsync: (name: string) => void fonts.add(name) },
    },
    ExpoAsset: {
      functions: {
        downloadAsync(_url: string, hash: string, type: string) {
          const file = path.join(phone.disk, `${hash}.${type}`);
          writeFileSync(file, 'asset');
          return String(pathToFileURL(file));
        },
      },
    },
    ExpoSplashScreen: {
      functions: quiet({ hide: showApp, hideAsync: showApp, internalMaybeHideAsync: showApp }),
    },
    ExpoSystemUI: { functions: quiet() },
    ExpoHaptics: { functions: quiet() },
    ExpoKeepAwake: { functions: quiet() },
  };
};
