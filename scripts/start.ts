import { existsSync } from 'node:fs';
import { spawn } from 'node:child_process';
import path from 'node:path';

import { prepareDemo } from '@/backend/demo';
import { startBackend } from '@/backend/server';

import { findAdb, sdkSettings, tunnel } from './lib/adb';
import { bin, freePort, root, stop } from './lib/run';

const onlyLocal = path.join(root, 'scripts/lib/listen-locally.cjs');

/** Functions that stop what is running, in the order in which it was started. */
const running: (() => Promise<void>)[] = [];
let ending = false;

async function end(code: number) {
  if (ending) return;
  ending = true;
  for (const stopIt of running.reverse()) await stopIt();
  process.exit(code);
}

/** Starts the app, and the local backend unless the settings name a hosted project. */
async function main() {
  const android = process.argv.includes('--android');
  const envFile = path.join(root, '.env');
  if (existsSync(envFile)) process.loadEnvFile(envFile);

  const adb = android ? findAdb() : null;
  const hosted = process.env.EXPO_PUBLIC_SUPABASE_URL;
  const local = hosted ? null : await startLocal(adb);
  const port = await freePort(8081);
  if (ending) return;

  const args = android ? ['run:android', '--port', String(port)] : ['start', '--port', String(port)];
  const app = spawn(bin('expo'), args, {
    cwd: root,
    env: {
      ...process.env,
      EXPO_NO_TELEMETRY: '1',
      // A phone connects through the cable, so Expo needs to listen only on this machine.
      NODE_OPTIONS: `${process.env.NODE_OPTIONS ?? ''} --require ${JSON.stringify(onlyLocal)}`,
      ...local?.settings,
      ...(adb && sdkSettings(adb)),
      // Without the headless mode, Expo would download a debugger for phones.
      ...(!android && { EXPO_OFFLINE: '1', EXPO_UNSTABLE_HEADLESS: '1' }),
    },
    stdio: android ? 'inherit' : ['ignore', 'pipe', 'pipe'],
    // Expo gets its own process group, so that Ctrl-C reaches only this script, which then stops everything in order.
    detached: !android,
  });
  running.push(() => stop(app, !android));
  app.on('close', (code) => void end(code ?? 1));
  if (android) {
    await local?.demo;
    return;
  }

  // Metro's long greeting is kept back, since this script prints its own. Later output is printed.
  let greeting: string | null = '';
  app.stdout?.on('data', (chunk: Buffer) => {
    if (greeting === null) process.stdout.write(chunk);
    else greeting += chunk;
  });
  app.stderr?.pipe(process.stderr);

  const address = `http://localhost:${port}`;
  console.log('Building the app; the first time takes a moment …');
  const [built, demo] = await Promise.all([firstPage(address), local?.demo]);
  if (ending) return;
  if (!built) console.log(greeting);
  greeting = null;
  console.log(
    [
      '',
      `  Zuruvuz       ${address}`,
      `  backend       ${hosted || local?.settings.EXPO_PUBLIC_SUPABASE_URL}`,
      ...(demo ? [`  sign in as    ${demo.email}  ${demo.password}`] : []),
      '  Ctrl-C stops everything.',
      '',
    ].join('\n'),
  );
}

async function startLocal(adb: string | null) {
  const port = await freePort(54321);
  if (adb) await tunnel(adb, port);
  const server = await startBackend({ data: path.join(root, '.data'), port, dev: true });
  running.push(server.close);
  return {
    settings: { EXPO_PUBLIC_SUPABASE_URL: server.url, EXPO_PUBLIC_SUPABASE_ANON_KEY: server.anonKey },
    // The demo account is prepared while the app is built.
    demo: prepareDemo(server.backend),
  };
}

/** Loads the page and its script, so that the first visit is fast. Returns false if the app cannot be built. */
async function firstPage(address: string): Promise<boolean> {
  while (!ending) {
    try {
      const page = await (await fetch(address)).text();
      const script = /<script[^>]+src="([^"]+)"/.exec(page)?.[1];
      const answer = script && (await fetch(new URL(script.replaceAll('&amp;', '&'), address)));
      if (answer) await answer.arrayBuffer();
      return Boolean(answer && answer.ok);
    } catch {
      await new Promise((resolve) => setTimeout(resolve, 500));
    }
  }
  return false;
}

for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP'] as const) process.on(signal, () => void end(0));

main().catch((error) => {
  // Errors while everything is being stopped do not matter.
  if (ending) return;
  console.error(error instanceof Error ? error.message : error);
  void end(1);
});
