/*
 * Answers a request by turning its path, query and body into one SQL statement and sending back
 * the JSON text that the database returns, without parsing it here. Token and schema are checked
 * first; then the path leads to a procedure, a read or a write. The parts of a statement share one
 * `Params`, so each placeholder number matches the place of its value. What fails after the first
 * checks passes through `databaseRefusal` on its way out.
 */
import type { Backend, Call, Layer, Sql } from '../contract';
import { sendJsonText, sendNothing } from '../http';
import { quote, readCatalogue, type Catalogue, type Table } from './catalogue';
import { databaseRefusal, restError } from './errors';
import { Params, where } from './filters';
import { readPreferences } from './preferences';
import { callProcedure } from './procedure';
import { ordered, paged, selected } from './select';
import { insertion, removal, update } from './write';

const ONE_ROW = 'application/vnd.pgrst.object+json';

/**
 * Tables and procedures over HTTP. Each request is one transaction with the caller's role, so that row level
 * security applies. The database builds the JSON, so that numbers, dates and lists keep their types.
 */
export const rest: Layer = ({ db }) => {
  // Holds the promise, not its result, so that requests arriving during the first load share it.
  let catalogue: Promise<Catalogue> | undefined;

  /** Reads the catalogue again when a name is unknown: its table may have been created since. */
  const find = async <T>(look: (names: Catalogue) => T | undefined): Promise<[T | undefined, Catalogue]> => {
    let names = await (catalogue ??= readCatalogue(db));
    let found = look(names);
    // Only undefined counts as a miss. The new promise replaces the shared one, so later requests
    // see the new names too.
    if (found === undefined) {
      names = await (catalogue = readCatalogue(db));
      found = look(names);
    }
    // The catalogue goes along with the find, so that `selected` resolves embedded tables against
    // the same reading.
    return [found, names];
  };

  return async (call) => {
    if (call.tokenFault === 'expired') throw restError(401, 'PGRST303', 'JWT expired');
    if (call.tokenFault) throw restError(401, 'PGRST301', 'JWSError JWSInvalidSignature');
    // `accept-profile` wins when both headers are sent. The statements name `public` themselves,
    // so another schema could not be served.
    const schema = call.headers['accept-profile'] ?? call.headers['content-profile'] ?? 'public';
    if (schema !== 'public')
      throw restError(406, 'PGRST106', 'The schema must be one of the following: public');

    try {
      if (call.path.startsWith('rpc/')) {
        const name = call.path.slice('rpc/'.length);
        const [procedure] = await find(({ procedures }) => procedures.get(name));
        // A known procedure called with another method gets the same 404 as an unknown one.
        if (!procedure || call.method !== 'POST') {
          throw restError(404, 'PGRST202', `Could not find the function public.${name} in the schema cache`);
        }
        // Without this `await` a rejection would leave the `try` unseen and miss
        // `databaseRefusal`.
        return await callProcedure(db, procedure, call);
      }
      const [table, names] = await find(({ tables }) => tables.get(call.path));
      if (!table) {
        throw restError(
          404,
          'PGRST205',
          `Could not find the table 'public.${call.path}' in the schema cache`,
        );
      }
      if (call.method === 'GET' || call.method === 'HEAD') await read(db, names, table, call);
      else await write(db, names, table, call);
    } catch (error) {
      throw databaseRefusal(error, call.caller);
    }
  };
};

/** The parsed body: an object or a list of objects. */
async function bodyOf(call: Call): Promise<unknown> {
  try {
    return JSON.parse((await call.body()).toString());
  } catch (error) {
    // An empty body lands here too, since `JSON.parse` refuses an empty string. Failures while
    // reading the body pass on unchanged.
    if (error instanceof SyntaxError) throw restError(400, 'PGRST102', 'Empty or invalid json');
    throw error;
  }
}

async function read(db: Backend['db'], names: Catalogue, table: Table, call: Call) {
  const { query } = call;
  const prefer = readPreferences(call.headers);
  const params = new Params();
  // Only the filter adds values. The count below reuses this text with the same `params.values`,
  // so a value added for the rows alone would leave it with one parameter too many.
  const from = `public.${quote(table.name)} t${where(table, query, params)}`;
  const columns = selected(names, table, query.get('select'));
  const rows = `select ${columns} from ${from}${ordered(table, query.get('order'))}${paged(query)}`;

  const { body, count, total } = await db.as(call.caller, async (sql) => {
    const [answer] = await sql<{ body: string; count: number }>(listOf(rows), params.values);
    // Counts all matches, because `from` carries neither limit nor offset.
    const [all] = prefer.count
      ? await sql<{ n: number }>(`select count(*)::int as n from ${from}`, params.values)
      : [];
    return { ...answer, total: all?.n };
  });
  // With offset 2 and 5 rows the range is `2-6`. No rows give `*`, and so does a total that was
  // not asked for.
  const offset = Number(query.get('offset') ?? 0);
  const range = count ? `${offset}-${offset + count - 1}` : '*';
  const headers = { 'Content-Range': `${range}/${total ?? '*'}` };
  if (call.method === 'HEAD') return sendNothing(call.res, 200, headers);
  sendJsonText(call.res, 200, wantsOne(call) ? onlyRow(body, count) : body, headers);
}

async function write(db: Backend['db'], names: Catalogue, table: Table, call: Call) {
  const { method, query } = call;
  const prefer = readPreferences(call.headers);
  const params = new Params();
  // Runs before the transaction opens, so an unreadable body or an unsupported method is refused
  // without touching the database.
  const statement = async () => {
    if (method === 'POST') return insertion(table, await bodyOf(call), query, prefer, params);
    if (method === 'PATCH') return update(table, await bodyOf(call), query, params);
    if (method === 'DELETE') return removal(table, query, params);
    throw restError(405, 'PGRST117', `Unsupported HTTP method: ${method}`);
  };
  const text = await statement();

  const answer = async (sql: Sql) => {
    if (!prefer.representation) {
      if (text) await sql(text, params.values);
      return null;
    }
    // An empty statement means that there is nothing to write; the caller still gets an empty
    // list, or a refusal when it wants one row.
    if (!text) return wantsOne(call) ? onlyRow('[]', 0) : '[]';
    // Named `t` like the table in a read, so that the same column list fits both.
    const rows = `select ${selected(names, table, query.get('select'))} from written t`;
    const [{ body, count }] = await sql<{ body: string; count: number }>(
      `with written as (${text} returning t.*) ${listOf(rows)}`,
      params.values,
    );
    // `onlyRow` throws inside the transaction, so a request for one row that matches several writes nothing.
    return wantsOne(call) ? onlyRow(body, count) : body;
  };
  const body = await db.as(call.caller, answer);
  // Null means that no rows were asked for, which differs from the text `[]`.
  if (body === null) return sendNothing(call.res, method === 'POST' ? 201 : 204);
  sendJsonText(call.res, method === 'POST' ? 201 : 200, body);
}

/**
 * `json_agg` gives null for no rows, hence the fallback. The cast to text keeps the JSON as the
 * database wrote it.
 */
const listOf = (rows: string) =>
  `select coalesce(json_agg(r), '[]')::text as body, count(*)::int as count from (${rows}) r`;

const wantsOne = (call: Call) => (call.headers.accept ?? '').includes(ONE_ROW);

/**
 * Takes the brackets off a list of one: `[{"id":1}]` becomes `{"id":1}`. Any other count is
 * refused, so the slice never meets two rows.
 */
function onlyRow(list: string, count: number): string {
  if (count !== 1) {
    throw restError(
      406,
      'PGRST116',
      'Cannot coerce the result to a single JSON object',
      `The result contains ${count} rows`,
    );
  }
  return list.slice(1, -1);
}
