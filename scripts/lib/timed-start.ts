import { spawn } from 'node:child_process';
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer } from 'node:http';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { stop } from './run';

export interface Start {
  /** Where the app is built, and where it is served. */
  folder: string;
  url: string;
  /** What is stored in the browser before the start. */
  keys: Record<string, string>;
  /** What the first tab shows when it has loaded. */
  shown: string;
}

/** The browser rests for all but one of so many slices, with all its threads: compiling slows down, too. */
const SLOWED = 4;
const SLICE_MS = 5;
/** The browser's own start is over by then. */
const BEFORE_MS = 1_500;
const LONGEST_MS = 60_000;

const BEFORE = 'before.html';

/**
 * Milliseconds from the start until the tab bar and what the first tab shows are drawn, on a slow processor. Nothing
 * listens to the browser: for a listener it would parse the largest script twice.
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

/** A page that leads to the app, and a script in the app's own that reports when it is drawn. */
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
