import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { startBackend } from '@/backend/server';

import { fillSettings, placeholders } from './lib/built-settings';
import { findChromium } from './lib/chromium';
import { moveToDaytime } from './lib/daytime';
import { bin, quietExpo, run, SECOND_TRY } from './lib/run';
import { serveStatic } from './lib/static-server';

/**
 * Runs the browser tests: the built app against a local backend in memory. Arguments are passed on to the test
 * runner: `npm run e2e -- login --headed`. With `npm run e2e -- --serve` the app is only built and served, for
 * trying it by hand or with a script.
 */
async function main(): Promise<number> {
  const args = process.argv.slice(2);
  const serveOnly = args[0] === '--serve';
  if (!serveOnly) moveToDaytime();
  const chromium = serveOnly ? '' : await findChromium();
  const backend = await startBackend({ dev: true, quiet: true });
  const folder = mkdtempSync(path.join(tmpdir(), 'zuruvuz-web-'));
  try {
    console.log('Building the browser app …');
    const build = await run(bin('expo'), ['export', '-p', 'web', '--output-dir', folder], {
      silent: true,
      env: {
        ...process.env,
        ...quietExpo,
        ...placeholders,
        // The developer's own settings would change what is tested.
        EXPO_NO_DOTENV: '1',
        EXPO_PUBLIC_DEV_PAGES: '1',
      },
    });
    if (build.code !== 0) {
      console.log(build.output);
      return build.code;
    }
    fillSettings(folder, {
      EXPO_PUBLIC_SUPABASE_URL: backend.url,
      EXPO_PUBLIC_SUPABASE_ANON_KEY: backend.anonKey,
    });
    const site = await serveStatic(folder);
    if (serveOnly) {
      console.log(`app ${site.url}\nbackend ${backend.url}\nanon key ${backend.anonKey}\nCtrl-C ends it.`);
      await new Promise((resolve) => process.once('SIGINT', resolve).once('SIGTERM', resolve));
      return 0;
    }
    const runTests = async (...more: string[]) => {
      const tests = await run(
        bin('playwright'),
        ['test', '-c', 'e2e/playwright.config.ts', ...args, ...more],
        {
          env: {
            ...process.env,
            CHROMIUM_PATH: chromium,
            APP_URL: site.url,
            BACKEND_URL: backend.url,
            BACKEND_ANON_KEY: backend.anonKey,
          },
        },
      );
      return tests.code;
    };
    const code = await runTests();
    if (code === 0 || !process.env.CI) return code;
    // Where a whole change waits for the result, one slow moment must not undo it.
    console.log(`\n${SECOND_TRY}`);
    return await runTests('--last-failed', '--workers=1', '--max-failures=3');
  } finally {
    rmSync(folder, { recursive: true, force: true });
    await backend.close();
  }
}

main().then(
  (code) => process.exit(code),
  (error) => {
    console.error(error instanceof Error ? error.message : error);
    process.exit(1);
  },
);
