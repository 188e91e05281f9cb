/*
 * Joins the `Prefer` headers, splits them at commas and looks for exact entries, so spaces around
 * an entry do not matter and unknown entries are ignored.
 */
import type { IncomingHttpHeaders } from 'node:http';

/** The `Prefer` headers of a request: one or several, each with one or several entries. */
export interface Preferences {
  representation: boolean;
  count: boolean;
  resolution?: 'merge-duplicates' | 'ignore-duplicates';
  missing?: 'default';
}

export function readPreferences(headers: IncomingHttpHeaders): Preferences {
  const given = headers.prefer;
  const wishes = (Array.isArray(given) ? given.join(',') : (given ?? ''))
    .split(',')
    .map((wish) => wish.trim());
  // When both are sent, `merge-duplicates` wins, being first in this list.
  const resolution = (['merge-duplicates', 'ignore-duplicates'] as const).find((name) =>
    wishes.includes(`resolution=${name}`),
  );
  return {
    representation: wishes.includes('return=representation'),
    count: wishes.includes('count=exact'),
    resolution,
    missing: wishes.includes('missing=default') ? 'default' : undefined,
  };
}
