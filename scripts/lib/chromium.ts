/*
 * Looks for a browser in CHROMIUM_PATH, then on PATH, then at the usual place on a Mac. If all
 * three fail, root on a system with apt-get installs one and the same search runs again. Without a
 * result it throws.
 */
import { existsSync } from 'node:fs';

import { onPath, run } from './run';

const names = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];
const macApp = '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome';

const installed = () => process.env.CHROMIUM_PATH || onPath(names) || (existsSync(macApp) ? macApp : null);

/** Finds the browser for the tests. On Debian it is installed if it is missing and the user is root. */
export async function findChromium(): Promise<string> {
  const found = installed();
  if (found) return found;
  if (process.getuid?.() === 0 && existsSync('/usr/bin/apt-get')) {
    console.log('Installing Chromium for the browser tests …');
    const env = { ...process.env, DEBIAN_FRONTEND: 'noninteractive' };
    await run('apt-get', ['update', '-qq'], { silent: true, env });
    await run('apt-get', ['install', '-y', '-qq', 'chromium', 'fonts-noto-cjk'], { silent: true, env });
    // The exit codes of apt-get are not read: a failed installation shows here, as a browser that
    // is still missing.
    const added = installed();
    if (added) return added;
  }
  throw new Error(
    'The browser tests need Chromium or Chrome: install it, or name it in CHROMIUM_PATH, and run the tests again.',
  );
}
