/*
 * Tests the static server over real HTTP, with a temporary folder that holds only index.html.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { expect, it } from 'vitest';

import { serveStatic } from './static-server';

it('refuses an address that cannot be read, and goes on serving', async () => {
  const folder = mkdtempSync(path.join(tmpdir(), 'site-'));
  writeFileSync(path.join(folder, 'index.html'), 'the app');
  const { url, server } = await serveStatic(folder);
  // The last escape, `%A`, lacks a digit, so decodeURIComponent throws and readPath returns null.
  expect((await fetch(`${url}/%E0%A4%A`)).status).toBe(400);
  expect(await (await fetch(`${url}/any/page`)).text()).toBe('the app');
  server.close();
  rmSync(folder, { recursive: true });
});
