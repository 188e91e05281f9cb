/*
 * Answers React Native's questions about the platform, the app's state and its feature flags, and
 * runs its microtasks and idle callbacks through the app. Answers to callbacks are copied and sent
 * later, as from real native code. Fatal exceptions become faults with a readable stack. Modules
 * without any effect here are quiet ones.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';

import type { App, Timer } from '../app';
import { packages } from '../specs/packages';
import type { Data } from '../views/tree';
import { quiet, type NativeModule } from './module';

const FLAGS = 'react-native/src/private/featureflags/ReactNativeFeatureFlags.js';
/** Flags that are on in the Android app, although their defaults in JavaScript are off. */
const FLAGS_ON = /^(enableBridgelessArchitecture|enableFabricRenderer|useTurboModule.*|useFabricInterop)$/;

function featureFlags(): NativeModule {
  const source = readFileSync(path.join(packages, FLAGS), 'utf8');
  // Reads each flag's name and default from the source text, so a call has to stand on one line to
  // be found.
  const flags = source.matchAll(/createNativeFlagGetter\('([^']+)', (.*)\);/g);
  // A flag that FLAGS_ON matches is true whatever its default: useFabricInterop with a default of
  // false still gives true. The others return their parsed default. Parsing happens only when a
  // flag is read.
  return Object.fromEntries(
    [...flags].map(([, name, value]) => [name, () => FLAGS_ON.test(name) || (JSON.parse(value) as unknown)]),
  );
}

interface ReportedException {
  message: string;
  isFatal: boolean;
  stack?: { methodName: string; file: string; lineNumber: number; column: number }[];
  componentStack?: string;
}

/** React Native's own modules, except those for views and for the network. */
export function reactNative(app: App): Record<string, NativeModule> {
  const { phone } = app;
  const answer = (callback: (value: unknown) => void, value: unknown) =>
    void app.later('an answer', 0, () => callback(app.main.copy(value)));

  return {
    PlatformConstants: {
      getConstants: () => ({
        isTesting: false,
        isDisableAnimations: false,
        reactNativeVersion: { major: 0, minor: 85, patch: 3, prerelease: null },
        Version: 35,
        Release: '15',
        Model: 'Phone',
        Brand: 'phone',
        uiMode: 'normal',
      }),
    },
    SourceCode: {
      // A development build asks its server for positions in the sources. No server runs at this address.
      getConstants: () => ({
        scriptURL: phone.isDevelopment ? 'http://localhost:1/index' : 'assets://index.android.bundle',
      }),
    },
    NativeReactNativeFeatureFlagsCxx: featureFlags(),
    NativeMicrotasksCxx: {
      // The inner call is Node's own queueMicrotask. The job goes through app.run like the app's
      // other work.
      queueMicrotask: (job: () => void) => queueMicrotask(() => app.run('a microtask', job)),
    },
    NativeIdleCallbacksCxx: {
      // Returns the app's timer itself, which cancelIdleCallback receives back. The remaining time
      // stays 40 however long the job runs.
      requestIdleCallback: (job: (deadline: Data) => void) =>
        app.later('an idle callback', 5, () => job({ didTimeout: false, timeRemaining: () => 40 })),
      cancelIdleCallback: (timer: Timer) => app.cancel(timer),
    },

    ExceptionsManager: {
      reportException({ message, isFatal, stack = [], componentStack = '' }: ReportedException) {
        // Errors that aren't fatal also arrive as console errors.
        if (!isFatal) return;
        const calls = stack.map(
          ({ methodName, file, lineNumber, column }) =>
            `  at ${methodName} (${file}:${lineNumber}:${column + 1})`,
        );
        app.fault('exception', [message, ...calls, componentStack].join('\n'));
      },
    },
    LogBox: quiet(),
    DevLoadingView: quiet(),
    DevSettings: quiet(),

    AppState: quiet({
      getConstants: () => ({ initialAppState: 'active' }),
      // The declared callback takes no parameters, but it does receive the state as its argument.
      getCurrentAppState: (callback: () => void) => answer(callback, { app_state: 'active' }),
    }),
    Appearance: quiet({ getColorScheme: () => 'light' }),
    AccessibilityInfo: { isReduceMotionEnabled: (callback: () => void) => answer(callback, false) },
    I18nManager: {
      getConstants: () => ({ isRTL: false, doLeftAndRightSwapInRTL: true, localeIdentifier: 'en_US' }),
    },
    DeviceEventManager: { invokeDefaultBackPressHandler: () => void (app.isLeft = true) },
    IntentAndroid: { getInitialURL: async () => null },
    // No journey opens one of the system's dialogs.
    DialogManagerAndroid: { getConstants: () => ({}) },
    KeyboardObserver: quiet(),
    SoundManager: quiet(),
  };
}
