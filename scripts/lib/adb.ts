import { existsSync } from 'node:fs';
import { homedir } from 'node:os';
import path from 'node:path';

import { onPath, run } from './run';

/** Finds `adb` in the Android SDK: Android Studio does not add it to PATH. */
export function findAdb(): string {
  const folders = [
    process.env.ANDROID_HOME,
    process.env.ANDROID_SDK_ROOT,
    path.join(homedir(), 'Android/Sdk'),
    path.join(homedir(), 'Library/Android/sdk'),
  ];
  const places = folders.flatMap((folder) => (folder ? [path.join(folder, 'platform-tools/adb')] : []));
  const adb = places.find((file) => existsSync(file)) ?? onPath(['adb']);
  if (adb) return adb;
  throw new Error(
    'The Android app needs the Android SDK: install Android Studio, or name the SDK’s folder in ANDROID_HOME, and start again.',
  );
}

/** The environment variable by which Gradle finds the Android SDK of this adb. */
export const sdkSettings = (adb: string) => {
  const folder = path.dirname(adb);
  return path.basename(folder) === 'platform-tools' ? { ANDROID_HOME: path.dirname(folder) } : {};
};

/** Lets the phone reach a local port of this machine through the cable. */
export async function tunnel(adb: string, port: number): Promise<void> {
  const { code, output } = await run(adb, ['reverse', `tcp:${port}`, `tcp:${port}`], { silent: true });
  if (code === 0) return;
  const reason = output.trim().split('\n').at(-1);
  throw new Error(
    `No phone can be used (${reason}). Connect one phone or start one emulator, and start again.`,
  );
}
