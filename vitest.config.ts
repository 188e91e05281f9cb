import { fileURLToPath } from 'node:url';
import { defineConfig } from 'vitest/config';

const here = (path: string) => fileURLToPath(new URL(path, import.meta.url));

export default defineConfig({
  define: { __DEV__: 'true' },
  resolve: {
    alias: [
      { find: /^@\//, replacement: here('./') },
      { find: /^react-native$/, replacement: 'react-native-web' },
      {
        find: /^react-native-svg$/,
        replacement: here('./node_modules/react-native-svg/lib/module/ReactNativeSVG.web.js'),
      },
    ],
    // Tests use the browser versions of the modules in lib/platform.
    extensions: ['.web.ts', '.web.tsx', '.ts', '.tsx', '.mjs', '.js', '.json'],
  },
  test: {
    include: ['**/*.test.{ts,tsx}'],
    exclude: ['node_modules/**', 'dist*/**', 'e2e/**'],
    environment: 'node',
    // The bundler sets this; without it Expo's modules warn.
    env: { EXPO_OS: 'web' },
    // Shows the app's logs only for tests that fail.
    silent: 'passed-only',
    reporters: 'dot',
    globalSetup: ['scripts/vitest-database.ts'],
    setupFiles: ['scripts/vitest-setup.ts'],
    // Enough for the longest test on a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
  },
});
