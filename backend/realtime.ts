/*
 * Tells WebSocket clients of inserts and updates in published tables, in the frames that the
 * Supabase client expects. A client connects with its key and joins topics with a token and a list
 * of watches; the resulting channels are kept in one set per server. A trigger announces the key
 * of a changed row, which is then read with the rights of each channel that has a fitting watch,
 * and sent if a filter passes. The first connection sets up the triggers and the listening, and
 * later ones wait for the same promise.
 */
import { WebSocketServer, type WebSocket } from 'ws';
import type { Backend, Caller, Upgrade } from './contract';
import { callerOf, readToken } from './tokens';

type Frame = [joinRef: string | null, ref: string | null, topic: string, event: string, payload: unknown];

interface Watch {
  /**
   * Given out by the server. A change message lists the ids of the watches it fits, so the client
   * can find its callbacks.
   */
  id: number;
  event: string;
  schema: string;
  table: string;
  filter?: string;
}

interface Channel {
  socket: WebSocket;
  topic: string;
  /**
   * Replaced when the client sends a fresh token, so a channel can outlive the token it was joined
   * with.
   */
  caller: Caller;
  watches: Watch[];
}

interface Table {
  /** The query for one row. Postgres builds it, so that the names are quoted correctly. */
  read: string;
  columns: { name: string; type: string }[];
}

interface Change {
  table: string;
  type: string;
  id: string;
}

const NOTICES = 'realtime_changes';
/** A client is disconnected when more than this waits to be sent to it. */
const MOST_WAITING_BYTES = 1_000_000;

/**
 * A hosted project reads changes from the write-ahead log. Here a trigger on each published table sends the key
 * of the changed row. The row itself is read later with each listener's own rights, and might not fit into the
 * 8,000 bytes of a notification.
 */
const TELL_CHANGES = [
  'create schema if not exists realtime',
  `create or replace function realtime.tell() returns trigger
   language plpgsql security definer set search_path = '' as $f$
   begin
     perform pg_notify('${NOTICES}',
       json_build_object('table', tg_table_name, 'type', tg_op, 'id', new.id::text)::text);
     return null;
   end $f$`,
  `do $f$
   declare t record;
   begin
     for t in select schemaname, tablename from pg_publication_tables where pubname = 'supabase_realtime' loop
       execute format('create or replace trigger realtime_tell after insert or update on %I.%I
                       for each row execute function realtime.tell()', t.schemaname, t.tablename);
     end loop;
   end $f$`,
];

/**
 * This query and the trigger both go by a column named `id`, so a published table needs one.
 */
const PUBLISHED = `
select p.tablename as name,
       format('select to_jsonb(t) as record from %I.%I t where t.id::text = $1', p.schemaname, p.tablename) as read,
       (select json_agg(json_build_object('name', a.attname, 'type', format_type(a.atttypid, null)) order by a.attnum)
          from pg_attribute a
         where a.attrelid = format('%I.%I', p.schemaname, p.tablename)::regclass
           and a.attnum > 0 and not a.attisdropped) as columns
  from pg_publication_tables p
 where p.pubname = 'supabase_realtime' and p.schemaname = 'public'`;

/** The app only filters by equality: "id=eq.<value>". */
function passes(watch: Watch, record: Record<string, unknown>): boolean {
  if (!watch.filter) return true;
  // Values are compared as text: `id=eq.7` passes a record whose id is the number 7. A filter that
  // does not parse leaves `column` undefined and lets nothing through.
  const [, column, value] = /^(\w+)=eq\.(.*)$/s.exec(watch.filter) ?? [];
  return column !== undefined && String(record[column]) === value;
}

/**
 * Checked when joining, so that a filter such as `age=gt.5` is refused at once instead of never
 * matching.
 */
const understood = (watch: Omit<Watch, 'id'>) =>
  watch.schema === 'public' && (!watch.filter || /^\w+=eq\./.test(watch.filter));

async function publishedTables({ db }: Backend): Promise<Map<string, Table>> {
  return db.admin(async (sql) => {
    // The statements can run again on a database that has them, and the last one then also reaches
    // tables published since.
    for (const statement of TELL_CHANGES) await sql(statement);
    const rows = await sql<Table & { name: string }>(PUBLISHED);
    return new Map(rows.map(({ name, ...table }) => [name, table]));
  });
}

export const realtime = (backend: Backend): Upgrade => {
  const { db, secret } = backend;
  const server = new WebSocketServer({ noServer: true, maxPayload: 100_000 });
  const channels = new Set<Channel>();
  let lastId = 0;

  const read = (token: unknown): Caller | null => {
    const claims = readToken(String(token ?? ''), secret);
    return typeof claims === 'string' ? null : callerOf(claims);
  };

  function send(socket: WebSocket, frame: Frame) {
    if (socket.bufferedAmount > MOST_WAITING_BYTES) socket.terminate();
    else socket.send(JSON.stringify(frame));
  }

  async function tell(channel: Channel, change: Change, table: Table) {
    const watches = channel.watches.filter(
      ({ table: name, event }) => name === change.table && (event === '*' || event === change.type),
    );
    const { exp } = channel.caller.claims;
    // `exp` is in seconds and the clock in milliseconds. An expired token silences the channel
    // without closing it, until a new one arrives. Checking this first also saves a query for
    // channels with nothing to hear.
    if (!watches.length || (exp && exp * 1000 < Date.now())) return;
    const [row] = await db.as(channel.caller, (sql) =>
      sql<{ record: Record<string, unknown> }>(table.read, [change.id]),
    );
    // There is no row if it has been deleted since or if row level security hides it from this
    // caller; either way nothing is sent.
    const ids = row ? watches.filter((watch) => passes(watch, row.record)).map(({ id }) => id) : [];
    // The client may have left during the query, so the channel is looked up again.
    if (!ids.length || !channels.has(channel)) return;
    // The record is the row as it was just read, so after two quick updates both messages may show
    // the second state.
    const data = {
      type: change.type,
      schema: 'public',
      table: change.table,
      commit_timestamp: new Date().toISOString(),
      columns: table.columns,
      record: row.record,
      ...(change.type === 'UPDATE' ? { old_record: { id: row.record.id } } : {}),
      errors: null,
    };
    send(channel.socket, [null, null, channel.topic, 'postgres_changes', { ids, data }]);
  }

  let ready: Promise<void> | undefined;

  /** Called for the first listener, so that a server without listeners starts faster. */
  async function follow() {
    const tables = await publishedTables(backend);
    // Sends one change after the other, so that the newest state arrives last.
    let queue = Promise.resolve();
    const stop = await db.listen(NOTICES, (payload) => {
      const change = JSON.parse(payload) as Change;
      const table = tables.get(change.table);
      if (!table) return;
      queue = queue.then(async () => {
        // `allSettled` keeps a failed read for one channel from rejecting the queue, which would
        // stop all later changes.
        await Promise.allSettled([...channels].map((channel) => tell(channel, change, table)));
      });
    });
    backend.onClose(async () => {
      // No new notices are taken first; then the queued ones finish, as they still need the
      // database.
      stop();
      await queue;
    });
  }

  function join(socket: WebSocket, topic: string, payload: Record<string, unknown>): object | null {
    const caller = read(payload.access_token);
    const config = (payload.config ?? {}) as { postgres_changes?: Omit<Watch, 'id'>[] };
    const asked = config.postgres_changes ?? [];
    if (!caller || !asked.every(understood)) return null;
    const watches = asked.map((watch) => ({ ...watch, id: ++lastId }));
    // Joining a topic again replaces its channel, otherwise each change would arrive twice. This
    // comes after the checks, so a refused join leaves the old channel as it was.
    leave(socket, topic);
    channels.add({ socket, topic, caller, watches });
    return { postgres_changes: watches };
  }

  // Without a topic all channels of the socket go, as when it closes.
  function leave(socket: WebSocket, topic?: string) {
    for (const channel of channels)
      if (channel.socket === socket && (topic === undefined || channel.topic === topic))
        channels.delete(channel);
  }

  function receive(socket: WebSocket, [joinRef, ref, topic, event, body]: Frame) {
    const payload = (body ?? {}) as Record<string, unknown>;
    // Sends back the client's own references, by which it matches the reply to its request.
    const reply = (status: 'ok' | 'error', response: object) =>
      send(socket, [joinRef, ref, topic, 'phx_reply', { status, response }]);
    if (event === 'heartbeat') return reply('ok', {});
    if (event === 'phx_join') {
      const response = join(socket, topic, payload);
      return response
        ? reply('ok', response)
        : reply('error', { reason: 'The token or the filter is not accepted' });
    }
    if (event === 'phx_leave') {
      leave(socket, topic);
      return reply('ok', {});
    }
    if (event === 'access_token') {
      // An unreadable token is ignored: the channel keeps its caller, and there is no reply.
      const caller = read(payload.access_token);
      for (const channel of channels)
        if (caller && channel.socket === socket && channel.topic === topic) channel.caller = caller;
    }
  }

  server.on('connection', (socket: WebSocket) => {
    socket.on('message', (data, binary) => {
      if (binary) return;
      try {
        // JSON that is not a frame ends in the catch as well: `5` cannot be destructured as an
        // array.
        receive(socket, JSON.parse(String(data)) as Frame);
      } catch {
        socket.close(1003);
      }
    });
    socket.on('error', () => socket.terminate());
    socket.on('close', () => leave(socket));
  });

  backend.onClose(() => {
    for (const client of server.clients) client.terminate();
    server.close();
  });

  return async (request, socket, head) => {
    // The key comes in the address because browsers cannot set headers for a WebSocket.
    const key = new URL(request.url ?? '', 'http://localhost').searchParams.get('apikey');
    if (!read(key)) return void socket.end('HTTP/1.1 401 Unauthorized\r\nConnection: close\r\n\r\n');
    try {
      await (ready ??= follow());
    } catch {
      // Forgets the failed set-up, so that the next connection tries again instead of getting the
      // same rejection.
      ready = undefined;
      return void socket.destroy();
    }
    // The handshake is completed only now, so no client can join before changes are being listened
    // for.
    server.handleUpgrade(request, socket, head, (client) => server.emit('connection', client, request));
  };
};
