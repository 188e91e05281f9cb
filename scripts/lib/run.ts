import { spawn, type ChildProcess, type SpawnOptions } from 'node:child_process';
import { accessSync, constants } from 'node:fs';
import { createServer } from 'node:net';
import path from 'node:path';

export const root = path.resolve(__dirname, '../..');

/** Without these Expo uses the network and asks questions. */
export const quietExpo = { CI: '1', EXPO_NO_TELEMETRY: '1', EXPO_OFFLINE: '1' };

/** Printed between the journeys and the second try of those that failed. */
export const SECOND_TRY = 'The failed journeys have a second try, one at a time:';

export interface Finished {
  code: number;
  output: string;
}

/** Runs a command to its end and returns its output, which is also printed unless `silent` is set. */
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
    // A command that is stopped by `signal` ends like others, with its last output.
    child.on('error', (error) => error.name === 'AbortError' || reject(error));
    child.on('close', (code) => resolve({ code: code ?? 1, output }));
  });
}

/** The path of a command from an installed package, so that it runs without a shell. */
export const bin = (name: string) => path.join(root, 'node_modules', '.bin', name);

/** The path of the first of these commands that is found on PATH. */
export function onPath(names: string[]): string | null {
  for (const folder of (process.env.PATH ?? '').split(path.delimiter)) {
    for (const name of names) {
      const file = path.join(folder, name);
      try {
        accessSync(file, constants.X_OK);
        return file;
      } catch {
        // The command is not in this folder.
      }
    }
  }
  return null;
}

/** The wanted port when it is free, else the next free one. */
export async function freePort(wanted: number): Promise<number> {
  for (let port = wanted; port < wanted + 50; port++) {
    // On some systems a port that is taken on one address counts as free on the others, so both are tried.
    if ((await isFree(port)) && (await isFree(port, '127.0.0.1'))) return port;
  }
  throw new Error(
    `The ports ${wanted} to ${wanted + 49} are all taken. Stop what uses them and start again.`,
  );
}

const isFree = (port: number, host?: string) =>
  new Promise<boolean>((resolve) => {
    const probe = createServer();
    probe.once('error', () => resolve(false));
    probe.listen(port, host, () => probe.close(() => resolve(true)));
  });

/** Stops a process. If it was started `detached`, the processes that it started are stopped, too. */
export function stop(child: ChildProcess, detached: boolean): Promise<void> {
  const { pid } = child;
  if (!pid || child.exitCode !== null || child.signalCode !== null) return Promise.resolve();
  const signal = (name: NodeJS.Signals) => {
    try {
      process.kill(detached ? -pid : pid, name);
    } catch {
      // It has already ended.
    }
  };
  return new Promise((resolve) => {
    const force = setTimeout(signal, 3000, 'SIGKILL');
    child.once('close', () => {
      clearTimeout(force);
      resolve();
    });
    signal('SIGTERM');
  });
}
