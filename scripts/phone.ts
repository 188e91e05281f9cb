import { mkdtempSync, readdirSync, renameSync, rmSync } from 'node:fs';
import { availableParallelism, tmpdir } from 'node:os';
import path from 'node:path';

import { startBackend } from '@/backend/server';
import { journeys } from '@/e2e/phone/journeys';

import { fillSettings, placeholders } from './lib/built-settings';
import { moveToDaytime } from './lib/daytime';
import { bin, quietExpo, root, run, SECOND_TRY, type Finished } from './lib/run';

const LONGEST_MS = 300_000;
const COMPILERS: Partial<Record<NodeJS.Platform, string>> = { darwin: 'osx-bin', win32: 'win64-bin' };

interface Check {
  name: string;
  run: () => Promise<Finished>;
}

/** Ends all that was started here, also after Ctrl-C. */
const stopped = new AbortController();
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, () => stopped.abort());

/** Bundles the app as a phone gets it, but readable. Returns the folder with `app.js` and its source map. */
async function bundle(folder: string, kind: 'development' | 'production'): Promise<string> {
  const target = path.join(folder, kind);
  const options = [
    '--no-bytecode',
    '--no-minify',
    '--source-maps',
    ...(kind === 'development' ? ['--dev'] : []),
  ];
  const built = await run(bin('expo'), ['export', '-p', 'android', ...options, '--output-dir', target], {
    silent: true,
    signal: stopped.signal,
    // The developer's own settings would change what is tested.
    env: { ...process.env, ...quietExpo, ...placeholders, EXPO_NO_DOTENV: '1', NODE_ENV: kind },
  });
  stopped.signal.throwIfAborted();
  if (built.code !== 0) throw new Error(built.output);
  const scripts = path.join(target, '_expo/static/js/android');
  for (const file of readdirSync(scripts)) {
    renameSync(path.join(scripts, file), path.join(target, file.endsWith('.map') ? 'app.js.map' : 'app.js'));
  }
  return target;
}

/** Runs checks, several at a time, and prints what came of them. Returns those that failed. */
async function runAll(checks: Check[], workers: number): Promise<Check[]> {
  const waiting = [...checks];
  const told = new Set<string>();
  const failed: Check[] = [];
  const work = async () => {
    for (let check; (check = waiting.shift());) {
      const start = Date.now();
      const { code, output } = await check.run();
      if (stopped.signal.aborted) return;
      const seconds = Math.round((Date.now() - start) / 1000);
      console.log(`  ${code === 0 ? '✓' : '✗'} ${check.name} (${seconds} s)`);
      if (code === 0) continue;
      failed.push(check);
      console.log(`\n${told.has(output) ? 'The same again.' : output.trim()}\n`.replace(/^(?=.)/gm, '    '));
      told.add(output);
    }
  };
  await Promise.all(Array.from({ length: workers }, work));
  stopped.signal.throwIfAborted();
  if (failed.length)
    console.log([`  ${failed.length} failed`, ...failed.map(({ name }) => name)].join('\n    '));
  console.log(`  ${checks.length - failed.length} passed`);
  return failed;
}

/**
 * Runs the app's Android bundle on a simulated phone. Words choose journeys: `npm run phone -- camera`. What people
 * install is the production build; React warns only in a development build, so most journeys run there.
 */
async function main(): Promise<number> {
  const words = process.argv.slice(2);
  moveToDaytime();
  const folder = mkdtempSync(path.join(tmpdir(), 'zuruvuz-phone-'));
  const backend = await startBackend({ dev: true, quiet: true });
  try {
    console.log('Bundling the Android app …');
    const development = await bundle(folder, 'development');
    const production = await bundle(folder, 'production');
    const compiler = path.join(
      'hermes-compiler/hermesc',
      COMPILERS[process.platform] ?? 'linux64-bin',
      'hermesc',
    );
    fillSettings(folder, {
      EXPO_PUBLIC_SUPABASE_URL: backend.url,
      EXPO_PUBLIC_SUPABASE_ANON_KEY: backend.anonKey,
    });

    const options = { silent: true, signal: stopped.signal, timeout: LONGEST_MS };
    const env = { ...process.env, BACKEND_URL: backend.url };
    const travel = (name: string, build: string) => () =>
      run(process.execPath, ['--import', 'tsx', 'e2e/phone/index.ts', name, build], { ...options, env });
    const checks: Check[] = [
      ...Object.keys(journeys).map((name) => ({ name, run: travel(name, development) })),
      { name: 'signs in, as people install it', run: travel('signs in', production) },
      {
        name: 'compiles for the phone’s engine',
        run: () =>
          run(
            path.join(root, 'node_modules', compiler),
            [
              '-emit-binary',
              '-O0',
              '-w',
              '-out',
              path.join(folder, 'app.hbc'),
              path.join(production, 'app.js'),
            ],
            options,
          ),
      },
    ].filter(({ name }) => words.every((word) => name.includes(word)));

    const failed = await runAll(checks, availableParallelism());
    if (!failed.length || !process.env.CI) return failed.length || !checks.length ? 1 : 0;
    // Where a whole change waits for the result, one slow moment must not undo it.
    console.log(`\n${SECOND_TRY}`);
    return (await runAll(failed, 1)).length ? 1 : 0;
  } finally {
    await backend.close();
    rmSync(folder, { recursive: true, force: true });
  }
}

main().then(
  (code) => process.exit(code),
  (error) => {
    if (stopped.signal.aborted) process.exit(130);
    console.error(error instanceof Error ? error.message : error);
    process.exit(1);
  },
);
