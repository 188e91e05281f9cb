import { SUPABASE_URL } from '@/lib/config';

/** Filters such as `{ user_id: 'eq.…' }`. A list becomes several filters with the same name. */
export type RestQuery = Record<string, string | number | string[]>;

/**
 * The address of a table or procedure. Values are encoded, so that none can end its filter or start another.
 */
export function restUrl(path: string, query: RestQuery = {}): string {
  const search = Object.entries(query).flatMap(([name, value]) =>
    [value].flat().map((part) => `${name}=${encodeURIComponent(part)}`),
  );
  return `${SUPABASE_URL}/rest/v1/${path}${search.length ? `?${search.join('&')}` : ''}`;
}

/** The filter "one of these". In a list, values with commas or brackets are quoted. */
export function inList(values: readonly string[]): string {
  const quoted = values.map((value) =>
    /[,.:()"\\\s]/.test(value) ? `"${value.replace(/["\\]/g, '\\$&')}"` : value,
  );
  return `in.(${quoted.join(',')})`;
}
