import { mkdtempSync, readdirSync, rmSync, statSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { bin, quietExpo, run } from './lib/run';

/**
 * Builds the app for the browser and for Android into `dist/`. With --check it only tests whether the browser's build
 * succeeds, and deletes the result. The Android build is tested by `npm run phone`.
 */
async function main(): Promise<number> {
  const check = process.argv.includes('--check');
  const target = check ? mkdtempSync(path.join(tmpdir(), 'zuruvuz-bundle-')) : path.resolve('dist');
  try {
    for (const platform of check ? ['web'] : ['web', 'android']) {
      const folder = path.join(target, platform);
      const env = { ...process.env, ...quietExpo, NODE_ENV: 'production' as const };
      const built = await run(bin('expo'), ['export', '-p', platform, '--output-dir', folder], {
        silent: true,
        env,
      });
      if (built.code !== 0) {
        console.log(built.output);
        return built.code;
      }
      console.log(`${platform}: ${(largest(folder) / 1_000_000).toFixed(1)} MB of script`);
    }
    return 0;
  } finally {
    if (check) rmSync(target, { recursive: true, force: true });
  }
}

/** The size of the main script. */
function largest(folder: string): number {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' });
  const scripts = files.filter((file) => /\.(js|hbc)$/.test(file));
  if (scripts.length === 0) throw new Error('the build wrote no script');
  return Math.max(...scripts.map((file) => statSync(path.join(folder, file)).size));
}

main().then((code) => process.exit(code));
