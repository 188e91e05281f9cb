/**
 * Builds the lint rules of the project on top of Expo's. The main part is a list of barred imports
 * that sends code through wrappers; later blocks narrow or lift it for certain folders. In a flat
 * config the last matching block decides a rule, so the order of the blocks matters.
 */
const { defineConfig } = require('eslint/config');
const expo = require('eslint-config-expo/flat');

// Only lib/platform may import native modules. Everything else uses the wrappers there, which the browser build and the
// tests replace.
const nativeModules = [
  'expo-notifications',
  'expo-camera',
  'expo-image-picker',
  'expo-image-manipulator',
  'expo-secure-store',
  'expo-file-system',
  'expo-haptics',
  'expo-linking',
  'expo-splash-screen',
  'expo-quick-actions',
  'expo-device',
  'expo-application',
  'expo-crypto',
  'expo-localization',
  'expo-audio',
  'expo-keep-awake',
  'expo-speech',
  'expo-speech-recognition',
  'expo-sensors',
  'expo-intent-launcher',
  'expo-sharing',
  'expo-media-library',
  'react-native-health-connect',
  'react-native-view-shot',
  'react-native-webview',
  'react-native-mmkv',
  '@react-native-google-signin/google-signin',
];

/**
 * Native modules are barred whole, but react-native only for the names listed, so View can still
 * be imported. It has three entries because each group of names needs its own message.
 */
const throughPlatform = [
  ...nativeModules.map((name) => ({ name, message: 'Go through lib/platform.' })),
  {
    name: 'react-native',
    importNames: ['Alert', 'Platform', 'BackHandler', 'AppState', 'Linking', 'Keyboard'],
    message: 'Go through lib/platform: these differ or do nothing in the browser.',
  },
  {
    name: 'react-native',
    importNames: ['Text'],
    message: 'Use AppText: it carries the app’s fonts and colours.',
  },
  {
    name: 'react-native',
    importNames: ['Modal'],
    message: 'Use Overlay: it keeps the order of the layers, and shows toasts above them.',
  },
];

/** Worklets run in a JavaScript engine of their own, to which the build copies only what is named in their bodies. */
const worklet = '[body.body.0.directive="worklet"]';

// A later block replaces the options of a rule and does not add to them, which is why the one for
// components repeats throughPlatform beside its own pattern. The block that turns the rule off has
// to stay below it, because AppText lies in components too. The worklet selector catches a default
// that is a bare name, as in (x = LIMIT) => { 'worklet'; }, but not x = 5.
module.exports = defineConfig([
  { ignores: ['dist*/**', '.expo/**', 'android/**', '.data/**'] },
  expo,
  {
    files: ['**/*.{ts,tsx}'],
    rules: {
      '@typescript-eslint/no-explicit-any': 'error',
      'no-restricted-syntax': [
        'error',
        {
          selector: "Property[key.name='fontStyle']",
          message: 'Use the `italic` of AppText: on Android our typeface knows no other style.',
        },
        {
          selector: `${worklet} > AssignmentPattern > Identifier.right`,
          message: 'On a phone this name is unknown here and ends the app: name it in the body, after ??.',
        },
      ],
      'no-restricted-imports': ['error', { paths: throughPlatform }],
    },
  },
  {
    files: ['components/**'],
    rules: {
      'no-restricted-imports': [
        'error',
        {
          paths: throughPlatform,
          patterns: [{ group: ['@/lib/supabase', '@/lib/supabase/*'], message: 'Ask a service in lib/.' }],
        },
      ],
    },
  },
  {
    files: ['backend/**', 'scripts/**', 'e2e/**', '**/*.test.{ts,tsx}'],
    rules: { 'react-hooks/rules-of-hooks': 'off' },
  },
  {
    files: ['lib/platform/**', 'components/ui/AppText.tsx'],
    rules: { 'no-restricted-imports': 'off' },
  },
]);
