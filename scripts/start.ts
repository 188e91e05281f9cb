import { existsSync } from 'node:fs';
import { spawn } from 'node:child_process';
import path from 'node:path';

import { prepareDemo } from '@/backend/demo';
import { startBackend } from '@/backend/server';

import { bin, freePort, root, run, stop } from './lib/run';

/** One command for the running app: the local backend (unless the settings name a hosted project) and the app. */
async function main() {
  const android = process.argv.includes('--android');
  const envFile = path.join(root, '.env');
  if (existsSync(envFile)) process.loadEnvFile(envFile);

  const hosted = Boolean(process.env.EXPO_PUBLIC_SUPABASE_URL);
  const backend = hosted
    ? null
    : await startBackend({
        data: path.join(root, '.data'),
        port: await freePort(54321),
        dev: true,
      });
  const demo = backend && (await prepareDemo(backend.backend));
  const port = await freePort(8081);
  const env = {
    ...process.env,
    EXPO_NO_TELEMETRY: '1',
    ...(backend && { EXPO_PUBLIC_SUPABASE_URL: backend.url, EXPO_PUBLIC_SUPABASE_ANON_KEY: backend.anonKey }),
  };

  if (android && backend) {
    // The phone reaches the backend, which listens on this machine only, through the cable.
    const { port: backendPort } = new URL(backend.url);
    const tunnel = await run('adb', ['reverse', `tcp:${backendPort}`, `tcp:${backendPort}`], {
      silent: true,
    }).catch(() => null);
    if (tunnel?.code !== 0) {
      console.error(
        'No Android device answers to adb: connect a phone or start an emulator, then try again.',
      );
      await backend.close();
      process.exit(1);
    }
  }

  const args = android ? ['run:android', '--port', String(port)] : ['start', '--port', String(port)];
  const app = spawn(bin('expo'), args, {
    cwd: root,
    env: android ? env : { ...env, EXPO_OFFLINE: '1' },
    stdio: android ? 'inherit' : ['ignore', 'pipe', 'pipe'],
    // A group of its own: Ctrl-C reaches this script first, which then ends the app and the backend in order.
    detached: !android,
  });

  let ending = false;
  const end = async (code: number) => {
    if (ending) return;
    ending = true;
    await stop(app);
    await backend?.close();
    process.exit(code);
  };
  process.on('SIGINT', () => void end(0));
  process.on('SIGTERM', () => void end(0));
  app.on('close', (code) => void end(code ?? 1));
  if (android) return;

  // Metro greets at length and this script says the same in one block; what comes later goes through.
  let greeting: string | null = '';
  app.stdout?.on('data', (chunk: Buffer) => {
    if (greeting === null) process.stdout.write(chunk);
    else greeting += chunk;
  });
  app.stderr?.pipe(process.stderr);

  const address = `http://localhost:${port}`;
  console.log('Building the app; the first time takes a moment …');
  const built = await firstPage(address, () => ending);
  if (ending) return;
  if (!built) console.log(greeting);
  greeting = null;
  console.log(
    [
      '',
      `  Zuruvuz       ${address}`,
      hosted ? `  backend       ${process.env.EXPO_PUBLIC_SUPABASE_URL}` : `  backend       ${backend?.url}`,
      ...(demo ? [`  sign in as    ${demo.email}  ${demo.password}`] : []),
      '  Ctrl-C stops everything.',
      '',
    ].join('\n'),
  );
}

/** Waits for the page and its script, so that the first visit is quick. False when the app does not build. */
async function firstPage(address: string, givenUp: () => boolean): Promise<boolean> {
  while (!givenUp()) {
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

main().catch((error) => {
  console.error(error instanceof Error ? error.message : error);
  process.exit(1);
});
