import { randomUUID } from 'node:crypto';
import { mkdirSync } from 'node:fs';
import { readdir, readFile, rm, stat, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { Backend, Call, Caller, Layer } from './contract';
import { sendJson } from './http';

/** Keeps the objects' bytes by the id of their row: a path from a client could lead out of the folder. */
interface Shelf {
  read(id: string): Promise<Buffer | null>;
  write(id: string, bytes: Buffer): Promise<void>;
  remove(id: string): Promise<void>;
  /** The ids that are at least an hour old, and so do not belong to an upload under way. */
  settled(): Promise<string[]>;
}

function shelfIn(folder: string): Shelf {
  mkdirSync(folder, { recursive: true, mode: 0o700 });
  const at = (id: string) => join(folder, id);
  return {
    read: (id) => readFile(at(id)).catch(() => null),
    write: (id, bytes) => writeFile(at(id), bytes, { mode: 0o600 }),
    remove: (id) => rm(at(id), { force: true }),
    settled: async () => {
      const names = await readdir(folder);
      const ages = await Promise.all(
        names.map((id) => stat(at(id)).then(({ mtimeMs }) => Date.now() - mtimeMs)),
      );
      return names.filter((_, index) => ages[index] > 3_600_000);
    },
  };
}

function shelfInMemory(): Shelf {
  const held = new Map<string, Buffer>();
  return {
    read: async (id) => held.get(id) ?? null,
    write: async (id, bytes) => void held.set(id, bytes),
    remove: async (id) => void held.delete(id),
    settled: async () => [],
  };
}

const shelves = new WeakMap<Backend, Shelf>();

function shelfOf(backend: Backend): Shelf {
  let shelf = shelves.get(backend);
  if (!shelf) {
    shelf = backend.dataDir ? shelfIn(join(backend.dataDir, 'objects')) : shelfInMemory();
    shelves.set(backend, shelf);
  }
  return shelf;
}

interface StoredObject {
  id: string;
  type: string;
}

/** The object's row, or null when row level security hides it from the caller. */
async function find(
  backend: Backend,
  caller: Caller,
  bucket: string,
  name: string,
): Promise<StoredObject | null> {
  const [row] = await backend.db.as(caller, (sql) =>
    sql<StoredObject>(
      `select id::text, metadata->>'mimetype' as type from storage.objects where bucket_id = $1 and name = $2`,
      [bucket, name],
    ),
  );
  return row ?? null;
}

/** The bytes of an object that this caller may read, or null. */
export async function readOwnObject(
  backend: Backend,
  caller: Caller,
  bucket: string,
  name: string,
): Promise<Buffer | null> {
  const found = await find(backend, caller, bucket, name);
  return found && shelfOf(backend).read(found.id);
}

/** In the storage protocol the body names the real status; the response itself is mostly a 400. */
const fail = (call: Call, statusCode: string, error: string, message: string) =>
  sendJson(call.res, 400, { statusCode, error, message });

const missing = (call: Call) => fail(call, '404', 'not_found', 'Object not found');

/** Stores an object with the caller's rights. Throws the database's error when it refuses. */
async function storeObject(
  backend: Backend,
  caller: Caller,
  bucket: string,
  name: string,
  { type, bytes }: { type: string; bytes: Buffer },
): Promise<string> {
  const shelf = shelfOf(backend);
  const id = randomUUID();
  // The bytes are stored first, so that every visible row has its photo.
  await shelf.write(id, bytes);
  try {
    await backend.db.as(caller, (sql) =>
      sql(
        `insert into storage.objects (id, bucket_id, name, owner_id, metadata)
         values ($1, $2, $3, $4, jsonb_build_object('mimetype', $5::text, 'size', $6::int))`,
        [id, bucket, name, caller.userId, type, bytes.length],
      ),
    );
  } catch (error) {
    await shelf.remove(id);
    throw error;
  }
  return id;
}

async function put(
  backend: Backend,
  call: Call,
  bucket: string,
  name: string,
  file: { type: string; bytes: Buffer },
) {
  try {
    const id = await storeObject(backend, call.caller, bucket, name, file);
    sendJson(call.res, 200, { Id: id, Key: `${bucket}/${name}` });
  } catch (error) {
    const { code } = error as { code?: string };
    if (code === '23505') fail(call, '409', 'Duplicate', 'The resource already exists');
    else if (code === '42501')
      fail(call, '403', 'Unauthorized', 'new row violates row-level security policy');
    else throw error;
  }
}

async function upload(backend: Backend, call: Call, bucket: string, name: string) {
  const type = (call.headers['content-type'] ?? '').split(';')[0].trim().toLowerCase();
  const bytes = await call.body();
  const [limits] = await backend.db.admin((sql) =>
    sql<{ size: number | null; types: string[] | null }>(
      'select file_size_limit::int as size, allowed_mime_types as types from storage.buckets where id = $1',
      [bucket],
    ),
  );
  if (!limits) return fail(call, '404', 'Bucket not found', 'Bucket not found');
  if (limits.size && bytes.length > limits.size)
    return fail(call, '413', 'Payload too large', 'The object exceeded the maximum allowed size');
  if (!bytes.length || (limits.types && !limits.types.includes(type)))
    return fail(call, '415', 'invalid_mime_type', `mime type ${type || 'none'} is not supported`);
  await put(backend, call, bucket, name, { type, bytes });
}

async function copy(backend: Backend, call: Call) {
  const { bucketId, sourceKey, destinationKey } = await call.json();
  const bucket = String(bucketId);
  const source = await find(backend, call.caller, bucket, String(sourceKey));
  const bytes = source && (await shelfOf(backend).read(source.id));
  if (!bytes || !destinationKey) return missing(call);
  await put(backend, call, bucket, String(destinationKey), { type: source.type, bytes });
}

async function download(backend: Backend, call: Call, bucket: string, name: string) {
  const found = await find(backend, call.caller, bucket, name);
  const bytes = found && (await shelfOf(backend).read(found.id));
  if (!bytes) return missing(call);
  call.res.writeHead(200, {
    'Content-Type': found.type,
    'Content-Length': bytes.length,
    // An object never changes, so it can be cached, but not for the next user of this browser.
    'Cache-Control': 'private, max-age=3600',
    Vary: 'Authorization',
    'X-Content-Type-Options': 'nosniff',
  });
  call.res.end(call.method === 'HEAD' ? undefined : bytes);
}

/** Deletes objects, their bytes included. */
export async function removeObjects(backend: Backend, bucket: string, names: string[]): Promise<void> {
  const gone = await backend.db.admin((sql) =>
    sql<{ id: string }>(
      'delete from storage.objects where bucket_id = $1 and name = any($2) returning id::text',
      [bucket, names],
    ),
  );
  await Promise.all(gone.map(({ id }) => shelfOf(backend).remove(id)));
}

/** Deletes the bytes that have no row, as after an upload that broke off. */
export async function clearPhotos(backend: Backend): Promise<void> {
  const shelf = shelfOf(backend);
  const held = await shelf.settled();
  if (!held.length) return;
  const rows = await backend.db.admin((sql) => sql<{ id: string }>('select id::text from storage.objects'));
  const known = new Set(rows.map(({ id }) => id));
  await Promise.all(held.filter((id) => !known.has(id)).map((id) => shelf.remove(id)));
}

export const storage: Layer = (backend) => async (call) => {
  if (call.method === 'POST' && call.path === 'object/copy') return copy(backend, call);
  const [, bucket, name] = /^object\/([^/]+)\/(.+)$/.exec(call.path) ?? [];
  if (!bucket) return missing(call);
  if (call.method === 'POST') return upload(backend, call, bucket, name);
  if (call.method === 'GET' || call.method === 'HEAD') return download(backend, call, bucket, name);
  fail(call, '405', 'method_not_allowed', 'Method not allowed');
};
