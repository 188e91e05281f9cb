import { readdirSync, readFileSync } from 'node:fs';
import path from 'node:path';

import { expect, it } from 'vitest';

/**
 * The folders and single modules of `lib/` in layers, the lowest first. Each may only use those before it. All that are
 * not listed here are features and may use every layer.
 */
const ROOMS = [
  'config',
  'utils',
  'platform',
  'kv',
  'dates',
  'tables',
  'tab-events',
  'settings',
  'net-toast',
  'http',
  'supabase',
  'user-prefs',
  'home-tour',
  'app-intents',
  'startup',
  'nutrition',
  'nutrition-parser',
  'records',
  'ai-context',
  'ai-service',
  'reminders',
  'today',
];
const floorOf = (room: string) => (ROOMS.includes(room) ? ROOMS.indexOf(room) : ROOMS.length);

const root = path.resolve(__dirname, '..');
const EXTENSIONS = ['.ts', '.tsx', '.web.ts', '/index.ts'];

/**
 * For each file of `lib/`, the other files there that it imports. Types do not count, because they do not exist at run
 * time.
 */
const imports = new Map<string, string[]>();
const files = readdirSync(path.join(root, 'lib'), { recursive: true, encoding: 'utf8' })
  .map((file) => `lib/${file}`)
  .filter((file) => /\.tsx?$/.test(file) && !/\.test\.tsx?$|test-server/.test(file));
for (const file of files) {
  const text = readFileSync(path.join(root, file), 'utf8');
  const statements = text.matchAll(/^(?:import|export) (?!type )[^'"]*?from '((?:@|\.)[^']+)'/gm);
  const found = [...statements].flatMap(([, name]) => {
    const base = name.startsWith('@/') ? name.slice(2) : path.join(path.dirname(file), name);
    return EXTENSIONS.map((ending) => base + ending).find((known) => files.includes(known)) ?? [];
  });
  imports.set(file, found);
}

const roomOf = (file: string) => file.split('/')[1].replace(/\.tsx?$/, '');

it('a room uses only what lies beneath it', () => {
  const upwards = [...imports].flatMap(([file, used]) =>
    used
      .filter((other) => {
        const [from, to] = [roomOf(file), roomOf(other)];
        return from !== to && floorOf(from) < floorOf(to);
      })
      .map((other) => `${file} uses ${other}`),
  );
  expect(imports.size).toBeGreaterThan(100);
  expect(upwards).toEqual([]);
});

it('no module needs itself', () => {
  const circles: string[] = [];
  const done = new Set<string>();
  const visit = (file: string, trail: string[]) => {
    if (trail.includes(file)) {
      circles.push([...trail.slice(trail.indexOf(file)), file].join(' → '));
      return;
    }
    if (done.has(file)) return;
    for (const used of imports.get(file) ?? []) visit(used, [...trail, file]);
    done.add(file);
  };
  for (const file of imports.keys()) visit(file, []);
  expect(circles).toEqual([]);
});
