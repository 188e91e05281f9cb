import { kv } from '@/lib/kv';
import type { LocalKey } from '@/lib/kv/keys';
import { supabase } from '@/lib/supabase';

interface Source<Item> {
  /** The tag at the start of the list's lines in the log. */
  name: string;
  /** The word for the items in the log. */
  items: string;
  cacheKey: LocalKey;
  versionKey: LocalKey;
  /** The table and column whose row 1 holds the version. */
  version: { table: string; column: string };
  fetch: () => PromiseLike<{ data: unknown; error: { message: string } | null }>;
  toItem: (row: Record<string, unknown>) => Item;
}

interface VersionedList<Item> {
  /** The cached list; empty when nothing was fetched yet. */
  getCached(): Item[];
  getLocalInfo(): { version: number | null; count: number };
  /** Resolves to null when the version cannot be read. */
  fetchServerVersion(): Promise<number | null>;
  /**
   * Updates the cached list and resolves to the list to use. After a failure or an empty answer, this is still the old
   * list.
   */
  sync(): Promise<Item[]>;
}

/** A list that the server keeps under a version number, with a copy on this device. */
export function createVersionedList<Item>(source: Source<Item>): VersionedList<Item> {
  const { name, items: noun, cacheKey, versionKey, version } = source;

  const readServerVersion = async () => {
    const { data, error } = await supabase
      .from(version.table)
      .select(version.column)
      .eq('id', 1)
      .single<Record<string, unknown>>();
    return { error, version: data?.[version.column] ?? null };
  };

  const list: VersionedList<Item> = {
    getCached() {
      const cached = kv.getJson(cacheKey);
      return Array.isArray(cached) ? cached : [];
    },

    getLocalInfo() {
      const stored = parseInt(kv.get(versionKey) ?? '', 10);
      return { version: Number.isNaN(stored) ? null : stored, count: list.getCached().length };
    },

    async fetchServerVersion() {
      try {
        const found = await readServerVersion();
        return found.error || found.version === null ? null : Number(found.version);
      } catch {
        return null;
      }
    },

    async sync() {
      const cached = list.getCached();
      const keep = (problem: string, reason: unknown) => {
        console.warn(`[${name}] ${problem}:`, reason);
        return cached;
      };
      try {
        const server = await readServerVersion();
        if (server.error) return keep('version check error', server.error.message);
        const serverVersion = Number(server.version ?? 0);
        if (serverVersion === list.getLocalInfo().version && cached.length > 0) return cached;

        const { data, error } = await source.fetch();
        if (error) return keep('fetch error', error.message);
        if (!Array.isArray(data) || data.length === 0) return cached;
        const fresh = data.map(source.toItem);
        // The version is stored after its list, so that it never belongs to a list that could not be stored.
        if (kv.setJson(cacheKey, fresh)) kv.set(versionKey, String(serverVersion));
        console.log(`[${name}] updated to v${serverVersion} · ${fresh.length} ${noun}`);
        return fresh;
      } catch (error) {
        return keep('sync failed', error);
      }
    },
  };
  return list;
}
