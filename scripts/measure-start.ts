import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { chromium, type Browser } from '@playwright/test';

import { startBackend } from '@/backend/server';
import { readTokenClaims } from '@/lib/http/access-token';

import { fillSettings, placeholders } from './lib/built-settings';
import { findChromium } from './lib/chromium';
import { bin, quietExpo, root, run } from './lib/run';
import { serveStatic } from './lib/static-server';

/**
 * Measures the time from the start to the home tab, compared with an empty app of the same packages, built with
 * the default settings and with ours: `npx tsx scripts/measure-start.ts [runs]`. The processor is slowed down by
 * this factor.
 */
const SLOWED = 4;

const emptyApp = {
  'package.json': '{"name":"empty","main":"expo-router/entry","version":"1.0.0"}',
  'app.json':
    '{"expo":{"name":"empty","slug":"empty","scheme":"empty","platforms":["web"],"web":{"bundler":"metro","output":"single"},"plugins":[["expo-router",{"root":"./routes"}]],"experiments":{"reactCompiler":true}}}',
  // It uses the packages of the parent folder.
  'metro.config.js': `const config = require('expo/metro-config').getDefaultConfig(__dirname);
config.watchFolders = [require('path').dirname(__dirname)];
module.exports = config;`,
  'routes/_layout.tsx': `import { Stack } from 'expo-router';
export default () => <Stack screenOptions={{ headerShown: false }} />;`,
  'routes/(tabs)/_layout.tsx': `import { Tabs } from 'expo-router/js-tabs';
export default () => <Tabs screenOptions={{ headerShown: false }} />;`,
  ...Object.fromEntries(
    ['index', 'track', 'center', 'university', 'profile'].map((tab) => [
      `routes/(tabs)/${tab}.tsx`,
      `import { Text } from 'react-native';
export default () => <Text role="heading">${tab}</Text>;`,
    ]),
  ),
};

const ourSettings = {
  'metro.config.js': `${emptyApp['metro.config.js']}
config.transformer.getTransformOptions = require('../metro.config').transformer.getTransformOptions;`,
  'babel.config.js': `module.exports = require('../babel.config');`,
};

function write(project: string, files: Record<string, string>): void {
  for (const [name, text] of Object.entries(files)) {
    mkdirSync(path.dirname(path.join(project, name)), { recursive: true });
    writeFileSync(path.join(project, name), text);
  }
}

async function build(project: string, env: Record<string, string>): Promise<string> {
  const folder = mkdtempSync(path.join(tmpdir(), 'zuruvuz-measure-'));
  const built = await run(bin('expo'), ['export', '-p', 'web', '--output-dir', folder], {
    cwd: project,
    silent: true,
    env: { ...process.env, ...quietExpo, EXPO_NO_DOTENV: '1', ...env },
  });
  if (built.code !== 0) throw new Error(built.output);
  return folder;
}

/** Milliseconds until the tab bar and the first tab's heading are drawn. */
async function measure(browser: Browser, url: string, keys: Record<string, string>): Promise<number> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  await context.addInitScript((entries) => {
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, keys);
  const page = await context.newPage();
  const session = await context.newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWED });
  await page.goto(url, { waitUntil: 'commit' });
  const drawn = await page.waitForFunction(
    () => document.querySelector('[role=tablist]') && document.querySelector('h1') && performance.now(),
    undefined,
    { polling: 'raf' },
  );
  const time = Number(await drawn.jsonValue());
  await context.close();
  return time;
}

const median = (list: number[]) => list.sort((a, b) => a - b)[Math.floor(list.length / 2)];

async function main() {
  const runs = Number(process.argv[2] ?? 7);
  const backend = await startBackend({ dev: true, quiet: true });
  const project = path.join(root, '.empty-app');
  const folders: string[] = [];
  try {
    write(project, emptyApp);
    folders.push(await build(project, {}));
    write(project, ourSettings);
    folders.push(await build(project, {}), await build(root, placeholders));
    fillSettings(folders[2], {
      EXPO_PUBLIC_SUPABASE_URL: backend.url,
      EXPO_PUBLIC_SUPABASE_ANON_KEY: backend.anonKey,
    });
    const sites = await Promise.all(folders.map((folder) => serveStatic(folder)));

    const response = await fetch(`${backend.url}/__dev/users`, {
      method: 'POST',
      headers: { 'x-zuruvuz-dev': '1' },
      body: JSON.stringify({ onboarded: true, days: 7 }),
    });
    const { user, session } = (await response.json()) as {
      user: { id: string };
      session: { access_token: string };
    };
    const keys = {
      auth_session: JSON.stringify(session),
      local_data_owner: user.id,
      device_session_id: String(readTokenClaims(session.access_token)?.session_id),
    };

    const browser = await chromium.launch({ executablePath: await findChromium() });
    const rounds: number[][] = [];
    for (let i = 0; i <= runs; i++) {
      const plain = await measure(browser, sites[0].url, {});
      const ours = await measure(browser, sites[1].url, {});
      const home = await measure(browser, sites[2].url, keys);
      if (i > 0) rounds.push([home, home / plain, home / ours]); // The first run warms the browser up.
    }
    await browser.close();
    // Other work on this machine slows all three, so only times of the same round are compared.
    const [home, byDefault, byOurs] = [0, 1, 2].map((column) => median(rounds.map((round) => round[column])));
    console.log(
      `home tab: ${home.toFixed(0)} ms, ${byDefault.toFixed(2)} times as long as an empty app with the default settings, ${byOurs.toFixed(2)} times with ours`,
    );
  } finally {
    for (const folder of [project, ...folders]) rmSync(folder, { recursive: true, force: true });
    await backend.close();
  }
}

main().then(
  () => process.exit(0),
  (error) => {
    console.error(error);
    process.exit(1);
  },
);
