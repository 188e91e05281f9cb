import { spawn, type ChildProcess, type SpawnOptions } from 'node:child_process';
import { createServer } from 'node:net';
import path from 'node:path';

export const root = path.resolve(__dirname, '../..');

/** Expo reaches out and asks questions unless told not to. */
export const quietExpo = { CI: '1', EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' };

export interface Finished {
  code: number;
  output: string;
}

/** Runs a command to its end. Its output is kept and, unless `silent`, shown as it comes. */
export function run(command: string, args: string[], options: SpawnOptions & { silent?: boolean } = {}) {
  const { silent, ...spawnOptions } = options;
  return new Promise<Finished>((resolve, reject) => {
    const child = spawn(command, args, { cwd: root, stdio: ['ignore', 'pipe', 'pipe'], ...spawnOptions });
    let output = '';
    const take = (chunk: Buffer) => {
      output += chunk;
      if (!silent) process.stdout.write(chunk);
    };
    child.stdout?.on('data', take);
    child.stderr?.on('data', take);
    child.on('error', reject);
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

/** The path of a package's own command, so that no shell is needed to find it. */
export const bin = (name: string) => path.join(root, 'node_modules', '.bin', name);

/** The wanted port when it is free, else the next free one. */
export async function freePort(wanted: number): Promise<number> {
  for (let port = wanted; port < wanted + 50; port++) {
    const free = await new Promise<boolean>((resolve) => {
      const probe = createServer();
      probe.once('error', () => resolve(false));
      probe.listen(port, '127.0.0.1', () => probe.close(() => resolve(true)));
    });
    if (free) return port;
  }
  throw new Error(
    `The ports ${wanted} to ${wanted + 49} are all taken. Stop what uses them and start again.`,
  );
}

export function stop(child: ChildProcess): Promise<void> {
  if (child.exitCode !== null || child.signalCode !== null) return Promise.resolve();
  return new Promise((resolve) => {
    const force = setTimeout(() => child.kill('SIGKILL'), 3000);
    child.once('close', () => {
      clearTimeout(force);
      resolve();
    });
    child.kill('SIGTERM');
  });
}
