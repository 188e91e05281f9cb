import { SUPABASE_URL } from '@/lib/config';

/** Filters such as `{ user_id: 'eq.…' }`; a list repeats its name. */
export type RestQuery = Record<string, string | number | string[]>;

/** The address of a table or procedure. Nothing in a value can end its filter or begin another one. */
export function restUrl(path: string, query: RestQuery = {}): string {
  const search = Object.entries(query).flatMap(([name, value]) =>
    [value].flat().map((part) => `${name}=${encodeURIComponent(part)}`),
  );
  return `${SUPABASE_URL}/rest/v1/${path}${search.length ? `?${search.join('&')}` : ''}`;
}

/** The filter "one of these". Within a list a comma or a bracket needs quotes. */
export function inList(values: readonly string[]): string {
  const quoted = values.map((value) =>
    /[,.:()"\\\s]/.test(value) ? `"${value.replace(/["\\]/g, '\\$&')}"` : value,
  );
  return `in.(${quoted.join(',')})`;
}
