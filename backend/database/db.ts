import { AsyncLocalStorage } from 'node:async_hooks';
import { PGlite, types, type PGliteOptions } from '@electric-sql/pglite';
import type { Caller, Db, Sql } from '../contract';

const isoTime = (text: string) => {
  const time = new Date(text.replace(' ', 'T').replace(/([+-]\d\d)$/, '$1:00'));
  return Number.isNaN(time.getTime()) ? text : time.toISOString();
};

// By default the driver gives Date objects for days, and text or BigInt for numbers.
const parsers = {
  [types.DATE]: (text: string) => text,
  [types.TIMESTAMPTZ]: isoTime,
  [types.INT8]: Number,
  [types.NUMERIC]: Number,
};

export interface OwnedDb extends Db {
  /** Runs several statements without parameters, such as a schema file. */
  run(sql: string): Promise<void>;
  /** The whole database as a file for the driver's option `loadDataDir`. */
  image(): Promise<Blob>;
}

export async function openDb(options: PGliteOptions = {}): Promise<OwnedDb> {
  const pg = await PGlite.create({
    ...options,
    parsers,
    // The default is 128 MB. Clearing that takes longer than the rest of the start.
    startParams: [...PGlite.defaultStartParams, '-c', 'shared_buffers=8MB'],
  });
  const inside = new AsyncLocalStorage<true>();

  // A transaction that is started inside another one would wait for it forever.
  const transaction = <T>(work: (sql: Sql) => Promise<T>): Promise<T> => {
    if (inside.getStore()) throw new Error('a transaction is open already: use its sql');
    return pg.transaction((tx) =>
      inside.run(true, () =>
        work(async <Row>(text: string, params?: unknown[]) => (await tx.query<Row>(text, params)).rows),
      ),
    );
  };

  return {
    as: (caller: Caller, work) =>
      transaction(async (sql) => {
        await sql(`select set_config('role', $1, true), set_config('request.jwt.claims', $2, true)`, [
          caller.role,
          JSON.stringify(caller.claims),
        ]);
        return work(sql);
      }),
    admin: transaction,
    run: async (sql) => void (await pg.exec(sql)),
    image: async () => {
      // Without a checkpoint each start from the image would repeat the whole log.
      await pg.exec('checkpoint');
      return pg.dumpDataDir('none');
    },
    listen: (channel, onNotify) =>
      pg.listen(channel, (payload) => inside.exit(() => void setImmediate(onNotify, payload))),
    close: () => pg.close(),
  };
}
