/*
 * Builds three web exports, serves each one and times how long a browser takes to show a known
 * text on it. The first two come from one small project folder, which is written, built, changed
 * and built again; the third is the app itself, connected to a local backend with a fresh user and
 * meals. A position in `folders` stands for the same app in `sites`, so the order of the builds
 * matters. The user and the meals must exist before the timing, and the answers are slowed down
 * after it, for a separate look at requests that wait for each other.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { chromium, type Browser, type Page } from '@playwright/test';

import { startBackend } from '@/backend/server';
import { getLocalDateString } from '@/lib/dates/local-date';
import { readTokenClaims } from '@/lib/http/access-token';

import { fillSettings, placeholders } from './lib/built-settings';
import { findChromium } from './lib/chromium';
import { bin, quietExpo, root, run } from './lib/run';
import { serveStatic } from './lib/static-server';
import { type Start, timeStart } from './lib/timed-start';

/**
 * Measures the time from the start to today's numbers on the home tab, compared with an empty app of the same
 * packages, built with the default settings and with ours: `npx tsx scripts/measure-start.ts [runs]`.
 */

/** The delay of each answer while `requestChain` looks for requests that wait for one another. */
const ANSWER_MS = 150;

/**
 * Ten meals of 153 calories make 1530. The insert and the text to wait for are both derived from
 * these constants, so changing one here keeps them in step.
 */
const MEALS = 10;
const CALORIES = 153;

/**
 * The keys are paths inside the project folder and the values are file contents. Each tab shows
 * its own name, so the start tab shows `index`, the text that ends the timing of both empty apps.
 */
const emptyApp = {
  'package.json': '{"name":"empty","main":"expo-router/entry","version":"1.0.0"}',
  'app.json':
    '{"expo":{"name":"empty","slug":"empty","scheme":"empty","platforms":["web"],"web":{"bundler":"metro","output":"single"},"plugins":[["expo-router",{"root":"./routes"}]],"experiments":{"reactCompiler":true}}}',
  // The empty app uses the packages of its parent folder.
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

/**
 * Written over the empty app. The Metro file repeats the earlier text first, so the parent folder
 * stays watched, and then takes over two hooks. `../` reaches our settings because the project
 * folder lies directly in the root.
 */
const ourSettings = {
  'metro.config.js': `${emptyApp['metro.config.js']}
const { transformer, serializer } = require('../metro.config');
config.transformer.getTransformOptions = transformer.getTransformOptions;
config.serializer.customSerializer = serializer.customSerializer;`,
  'babel.config.js': `module.exports = require('../babel.config');`,
};

/**
 * Replaces files of the same name and leaves the others alone, which is why a second call can turn
 * the first project into the second.
 */
function write(project: string, files: Record<string, string>): void {
  for (const [name, text] of Object.entries(files)) {
    mkdirSync(path.dirname(path.join(project, name)), { recursive: true });
    writeFileSync(path.join(project, name), text);
  }
}

/**
 * Exports into a new temporary folder, so the second build of the same project does not overwrite
 * the first. Values in `env` win over those of the process. A failed build throws its whole
 * output.
 */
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

/**
 * A new context starts with empty storage, and the init script fills it before the page's own
 * scripts run, so the app finds the session at its first look. The caller closes the context.
 */
async function openNew(browser: Browser, { keys }: Start): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  await context.addInitScript((entries) => {
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, keys);
  return context.newPage();
}

/** The longest chain of requests before today's numbers appear. Each one began after the answer to the one before. */
async function requestChain(browser: Browser, start: Start, backendUrl: string): Promise<string[]> {
  const page = await openNew(browser, start);
  const answered: { began: number; ended: number; chain: string[] }[] = [];
  page.on('requestfinished', (request) => {
    const { pathname } = new URL(request.url());
    if (!request.url().startsWith(backendUrl) || request.method() === 'OPTIONS') return;
    // `responseEnd` counts from `startTime`, so their sum puts the end on the same clock as the
    // beginning of other requests.
    const { startTime: began, responseEnd } = request.timing();
    // If A runs from 0 to 150 and B begins at 160, B gets the chain A, B. A request that begins at
    // 20 did not wait for A and starts a chain of its own.
    const before = answered.filter(({ ended }) => ended <= began).map(({ chain }) => chain);
    const longest = before.reduce((a, b) => (b.length > a.length ? b : a), []);
    answered.push({ began, ended: began + responseEnd, chain: [...longest, pathname] });
  });
  await page.goto(start.url, { waitUntil: 'commit' });
  await page.getByText(start.shown).first().waitFor();
  const chains = answered.map(({ chain }) => chain);
  await page.context().close();
  return chains.reduce((a, b) => (b.length > a.length ? b : a), []);
}

/**
 * Sorts the given list in place, so pass a copy. Seven values give the one at index 3; an even
 * count gives the upper of the middle two.
 */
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

    const control = async (command: string, body: object) => {
      const response = await fetch(`${backend.url}/__dev/${command}`, {
        method: 'POST',
        headers: { 'x-zuruvuz-dev': '1' },
        body: JSON.stringify(body),
      });
      if (!response.ok) throw new Error(`${command}: ${await response.text()}`);
      return response.json();
    };
    const { user, session } = (await control('users', { onboarded: true, days: 7 })) as {
      user: { id: string };
      session: { access_token: string };
    };
    // Both statements get the same user and day. The second must follow the insert, since it works
    // from the meals.
    const params = [user.id, getLocalDateString()];
    const meals = `insert into meal_records (user_id, date, source, food_name, calories)
      select $1, $2, 'ai_chat', 'Meal ' || n, ${CALORIES} from generate_series(1, ${MEALS}) n`;
    await control('sql', { sql: meals, params });
    await control('sql', { sql: 'select sync_daily_input_from_meals($1, $2)', params, as: user.id });
    const home: Start = {
      folder: folders[2],
      url: sites[2].url,
      keys: {
        auth_session: JSON.stringify(session),
        local_data_owner: user.id,
        device_session_id: String(readTokenClaims(session.access_token)?.session_id),
      },
      shown: String(MEALS * CALORIES),
    };

    const executablePath = await findChromium();
    const [plain, ours] = sites.map(({ url }, i): Start => ({
      folder: folders[i],
      url,
      keys: {},
      shown: 'index',
    }));
    const rounds: number[][] = [];
    // The bound is inclusive because round 0 is dropped: 7 runs mean 8 rounds, of which 7 count.
    for (let i = 0; i <= runs; i++) {
      const byDefault = await timeStart(executablePath, plain);
      const byOurs = await timeStart(executablePath, ours);
      const time = await timeStart(executablePath, home);
      // With 900 ms for home, 300 by default and 450 with ours, a round is [900, 3, 2].
      if (i > 0) rounds.push([time, time / byDefault, time / byOurs]); // The first run warms the disk up.
    }
    // Comes after the timed rounds, since the delay would count in them.
    await control('faults', { path: '/v1/', times: 1000, delayMs: ANSWER_MS });
    const browser = await chromium.launch({ executablePath });
    const chain = await requestChain(browser, home, backend.url);
    await browser.close();
    // Other work on this machine slows all three, so only times of the same round are compared.
    const [time, byDefault, byOurs] = [0, 1, 2].map((column) => median(rounds.map((round) => round[column])));
    console.log(
      `today's numbers: ${time.toFixed(0)} ms, ${byDefault.toFixed(2)} times as long as an empty app with the default settings, ${byOurs.toFixed(2)} times with ours`,
    );
    console.log(`requests that waited for one another: ${chain.join(', ')}`);
  } finally {
    // Runs after a failure too; `force` accepts folders that are already gone.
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
