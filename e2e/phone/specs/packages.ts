/*
 * Locates the installed packages and reads a package's version from its manifest, throwing if that
 * can't be read.
 */
import { readFileSync } from 'node:fs';
import path from 'node:path';

import { root } from '@/scripts/lib/run';

export const packages = path.join(root, 'node_modules');

export function versionOf(name: string): string {
  const text = readFileSync(path.join(packages, name, 'package.json'), 'utf8');
  return (JSON.parse(text) as { version: string }).version;
}
