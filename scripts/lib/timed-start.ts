import { spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { stop } from './run';

export interface Start {
  /** The folder of the built app, and the address at which it is served. */
  folder: string;
  url: string;
  /** The local storage of the browser before the start. */
  keys: Record<string, string>;
  /** A text that the first tab shows when it has loaded. */
  shown: string;
}

/**
 * The browser runs only during one of so many slices of time and is stopped during the others. This slows down all its
 * threads, even those that compile.
 */
const SLOWED = 4;
const SLICE_MS = 5;
/** The time for the browser's own start, before the app is opened. */
const BEFORE_MS = 1_500;
const LONGEST_MS = 60_000;

const BEFORE = 'before.html';

/**
 * Returns the milliseconds until the tab bar and the text of the first tab are drawn, as on a slow processor. The page
 * itself reports the time: a browser that is watched from outside would parse the largest script twice.
 */
export async function timeStart(chromium: string, start: Start): Promise<number> {
  let drawn: (ms: number) => void;
  const time = new Promise<number>((resolve) => (drawn = resolve));
  const server = createServer((request, response) => {
    drawn(Number(request.url?.slice(1)));
    response.end();
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const address = server.address();
  const port = typeof address === 'object' && address ? address.port : 0;
  const cleanUp = addPages(start, `http://127.0.0.1:${port}/`);

  const profile = mkdtempSync(path.join(tmpdir(), 'zuruvuz-browser-'));
  const quiet = [
    '--no-first-run',
    '--disable-background-networking',
    '--disable-component-update',
    '--disable-sync',
  ];
  const flags = ['--headless=new', '--no-sandbox', '--window-size=390,844', ...quiet];
  const browser = spawn(chromium, [...flags, `--user-data-dir=${profile}`, `${start.url}/${BEFORE}`], {
    detached: true,
    stdio: 'ignore',
  });
  const signal = (name: NodeJS.Signals) => process.kill(-browser.pid!, name);
  let slice = 0;
  const slices = setInterval(() => signal(slice++ % SLOWED ? 'SIGSTOP' : 'SIGCONT'), SLICE_MS);
  const tooLong = setTimeout(() => drawn(NaN), LONGEST_MS);
  try {
    return await time;
  } finally {
    clearInterval(slices);
    clearTimeout(tooLong);
    signal('SIGCONT');
    await stop(browser, true);
    server.closeAllConnections();
    server.close();
    cleanUp();
    rmSync(profile, { recursive: true, force: true, maxRetries: 5 });
  }
}

/**
 * Adds a page that opens the app, and a script to the app's own page that reports when the app is drawn. Returns a
 * function that takes the script out again.
 */
function addPages({ folder, keys, shown }: Start, report: string): () => void {
  const page = path.join(folder, 'index.html');
  const html = readFileSync(page, 'utf8');
  const script = (code: string) => `<script>${code}</script>`;
  const look = `function look() {
    const isDrawn = document.querySelector('[role=tablist]') && document.body.textContent.includes(${JSON.stringify(shown)});
    if (isDrawn) fetch('${report}' + performance.now(), { mode: 'no-cors' });
    else requestAnimationFrame(look);
  }
  look();`;
  writeFileSync(page, html.replace('<head>', `<head>${script(look)}`));
  const store = `Object.assign(localStorage, ${JSON.stringify(keys)});`;
  const goOn = `setTimeout(() => location.replace('/'), ${BEFORE_MS});`;
  writeFileSync(path.join(folder, BEFORE), script(store + goOn));
  return () => writeFileSync(page, html);
}
