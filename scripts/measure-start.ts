import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { chromium, type Browser } from '@playwright/test';

import { startBackend } from '@/backend/server';

import { fillSettings, placeholders } from './lib/built-settings';
import { findChromium } from './lib/chromium';
import { bin, quietExpo, root, run } from './lib/run';
import { serveStatic } from './lib/static-server';

/**
 * Measures the time from the start to the home tab, compared with an empty app of the same packages:
 * `npx tsx scripts/measure-start.ts [runs]`. The processor is slowed down by this factor.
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
export default () => <Text>${tab}</Text>;`,
    ]),
  ),
};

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

/** Milliseconds until the tab bar, or the empty app's text, is visible. */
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
    () => document.querySelector('[role=tablist]') && performance.now(),
    undefined,
    { polling: 'raf' },
  );
  const time = Number(await drawn.jsonValue());
  await context.close();
  return time;
}

async function main() {
  const runs = Number(process.argv[2] ?? 7);
  const backend = await startBackend({ dev: true, quiet: true });
  const project = path.join(root, '.empty-app');
  const folders: string[] = [];
  try {
    for (const [name, text] of Object.entries(emptyApp)) {
      mkdirSync(path.dirname(path.join(project, name)), { recursive: true });
      writeFileSync(path.join(project, name), text);
    }
    folders.push(await build(project, {}), await build(root, placeholders));
    fillSettings(folders[1], {
      EXPO_PUBLIC_SUPABASE_URL: backend.url,
      EXPO_PUBLIC_SUPABASE_ANON_KEY: backend.anonKey,
    });
    const [empty, app] = await Promise.all(folders.map((folder) => serveStatic(folder)));

    const response = await fetch(`${backend.url}/__dev/users`, {
      method: 'POST',
      headers: { 'x-zuruvuz-dev': '1' },
      body: JSON.stringify({ onboarded: true, days: 7 }),
    });
    const { user, session } = (await response.json()) as { user: { id: string }; session: object };
    const keys = { auth_session: JSON.stringify(session), local_data_owner: user.id };

    const browser = await chromium.launch({ executablePath: await findChromium() });
    const times: Record<'empty' | 'app', number[]> = { empty: [], app: [] };
    for (let i = 0; i <= runs; i++) {
      const pair = [await measure(browser, empty.url, {}), await measure(browser, app.url, keys)];
      if (i === 0) continue; // warms the browser up
      times.empty.push(pair[0]);
      times.app.push(pair[1]);
    }
    await browser.close();
    // Other work on this machine can only add time, so the shortest run is the most accurate.
    const [floor, own] = [Math.min(...times.empty), Math.min(...times.app)];
    console.log(
      `empty app ${floor.toFixed(0)} ms, home tab ${own.toFixed(0)} ms: ${(own / floor).toFixed(2)} times`,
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
