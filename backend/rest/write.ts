/*
 * Builds the insert, update and delete statements for a REST call. Values travel as parameters
 * collected in `params`, while names are checked against the table's columns and quoted. For
 * inserts and updates, `writtenRows` first checks the body, then `source` makes its JSON a set of
 * typed rows that the statement selects from. A result of null means that there is nothing to
 * write and no statement to run.
 */
import { isRecord, type JsonRecord } from '@/lib/utils/json';
import { quote, type Table } from './catalogue';
import { restError } from './errors';
import { Params, splitList, where } from './filters';
import type { Preferences } from './preferences';

type Row = JsonRecord;

/** The body's rows and the columns that it writes. */
function writtenRows(table: Table, body: unknown, columns: string | null): { rows: Row[]; names: string[] } {
  const rows: unknown[] = Array.isArray(body) ? body : [body];
  if (!rows.every(isRecord)) throw restError(400, 'PGRST102', 'Empty or invalid json');
  const keys = rows.map((row) => Object.keys(row));
  // `"a b"` loses its outer quotes here, since the catalogue holds plain names.
  const named =
    columns === null ? null : splitList(columns).map((name) => name.trim().replace(/^"(.*)"$/, '$1'));
  // Without a `columns` list the first row sets the pattern. The same number of keys, all found in
  // the first row, means the same set: `{a,b}` with `{a}` is refused, and the order of keys does
  // not matter.
  if (
    !named &&
    keys.some((own) => own.length !== keys[0].length || own.some((key) => !Object.hasOwn(rows[0], key)))
  ) {
    throw restError(400, 'PGRST102', 'All object keys must match');
  }
  const names = named ?? keys[0] ?? [];
  for (const name of names) {
    if (!table.columns.has(name)) {
      throw restError(
        400,
        'PGRST204',
        `Could not find the '${name}' column of '${table.name}' in the schema cache`,
      );
    }
  }
  return { rows, names };
}

/** The rows as a source for the statement. The database parses the JSON, so that every type is read right. */
function source(table: Table, rows: Row[], names: string[], params: Params, fillDefaults: boolean): string {
  const shape = `null::public.${quote(table.name)}`;
  const body = `${params.add(JSON.stringify(rows))}::text::jsonb`;
  const defaults = names.flatMap((name) => {
    const column = fillDefaults && table.columns.get(name);
    // The cast is needed because `jsonb_build_object` takes arguments of any type and could not
    // tell the type of a bare parameter.
    return column && column.default ? [`${params.add(name)}::text, ${column.default}`] : [];
  });
  if (defaults.length === 0) return `jsonb_populate_recordset(${shape}, ${body})`;
  // The right side of `||` wins, so a default fills only keys that the row lacks. An explicit null
  // stays null. The defaults are computed for each row, which gives every row its own generated
  // id.
  return `(select r.* from jsonb_array_elements(${body}) b(body),
    jsonb_populate_record(${shape}, jsonb_build_object(${defaults.join(', ')}) || b.body) r)`;
}

const list = (names: string[]) => names.map(quote).join(', ');

export function insertion(
  table: Table,
  body: unknown,
  query: URLSearchParams,
  prefer: Preferences,
  params: Params,
): string | null {
  const { rows, names } = writtenRows(table, body, query.get('columns'));
  if (rows.length === 0) return null;
  const target = `insert into public.${quote(table.name)} as t`;
  // A body of `{}` names no columns, and an empty column list is not valid SQL, hence `default
  // values`.
  const values = names.length
    ? `${target} (${list(names)}) select ${list(names)} from ${source(table, rows, names, params, prefer.missing === 'default')} s`
    : `${target} default values`;
  return values + conflict(table, query.get('on_conflict'), names, prefer);
}

function conflict(table: Table, on: string | null, names: string[], { resolution }: Preferences): string {
  if (!resolution) return '';
  // Without `on_conflict` the primary key decides what counts as a duplicate.
  const key = on ? on.split(',').map((name) => name.trim()) : table.primaryKey;
  for (const name of key) {
    if (!table.columns.has(name)) throw restError(400, '42703', `column "${name}" does not exist`);
  }
  // `excluded` is PostgreSQL's name for the row that could not be inserted.
  const changed = names.map((name) => `${quote(name)} = excluded.${quote(name)}`);
  // `update set` needs at least one column, so a merge without columns does nothing instead.
  const action =
    resolution === 'merge-duplicates' && changed.length ? `update set ${changed.join(', ')}` : 'nothing';
  return ` on conflict (${list(key)}) do ${action}`;
}

export function update(table: Table, body: unknown, query: URLSearchParams, params: Params): string | null {
  const { rows, names } = writtenRows(table, body, query.get('columns'));
  if (names.length === 0) return null;
  const changes = names.map((name) => `${quote(name)} = s.${quote(name)}`).join(', ');
  // One row holds the new values for all matching rows, so just the first of an array is used.
  // Defaults are not filled in: a column that `columns` names but the body lacks becomes null.
  const from = source(table, rows.slice(0, 1), names, params, false);
  return `update public.${quote(table.name)} t set ${changes} from ${from} s${where(table, query, params)}`;
}

export const removal = (table: Table, query: URLSearchParams, params: Params): string =>
  `delete from public.${quote(table.name)} t${where(table, query, params)}`;
