/*
 * Turns the `select`, `order`, `limit` and `offset` texts of a REST query into pieces of SQL. A
 * caller joins the pieces into one statement, in which the main table must have the alias `t`.
 * Embedded rows are built by recursion: `selected` hands `parent(a,b)` to `parentRow`, which calls
 * `selected` again for the parent's table under a longer alias. Words that do not parse and
 * unknown relationships end in a 400 error.
 */
import { quote, type Catalogue, type Table } from './catalogue';
import { restError } from './errors';
import { columnOf, splitList } from './filters';

/** The selected columns as SQL. `parent(a,b)` embeds the row that a foreign key points to. */
export function selected(catalogue: Catalogue, table: Table, text: string | null, alias = 't'): string {
  // A missing or empty list means `*`, also for an embedded row: `owner()` selects the whole
  // parent.
  const wanted = (text ?? '').replace(/\s+/g, '') || '*';
  return splitList(wanted)
    .map((item) => {
      if (item === '*') return `${alias}.*`;
      // `owner(id,name)` gives `owner` and `id,name`. `splitList` must therefore leave commas
      // inside parentheses alone.
      const [, parent, columns] = /^(\w+)\((.*)\)$/.exec(item) ?? [];
      if (parent) return parentRow(catalogue, table, parent, columns, alias);
      return `${alias}.${quote(columnOf(table, item).name)}`;
    })
    .join(', ');
}

function parentRow(catalogue: Catalogue, table: Table, name: string, columns: string, alias: string): string {
  const parent = catalogue.tables.get(name);
  const links = table.parents.get(name);
  if (!parent || !links) {
    throw restError(
      400,
      'PGRST200',
      `Could not find a relationship between '${table.name}' and '${name}' in the schema cache`,
    );
  }
  // Each level adds a `p`, as in `t`, `tp`, `tpp`, so that the inner condition can still name the
  // outer row.
  const own = `${alias}p`;
  // A foreign key over two columns gives two equations, which must both hold.
  const joined = links.map(({ column, target }) => `${own}.${quote(target)} = ${alias}.${quote(column)}`);
  return `(select row_to_json(e) from (select ${selected(catalogue, parent, columns, own)}
    from public.${quote(name)} ${own}
    where ${joined.join(' and ')}) e) as ${quote(name)}`;
}

const DIRECTIONS = new Map([
  ['asc', 'asc'],
  ['desc', 'desc'],
  ['nullsfirst', 'nulls first'],
  ['nullslast', 'nulls last'],
]);

/** The order as SQL, from a text such as `created_at.desc.nullslast,id.asc`. */
export function ordered(table: Table, text: string | null): string {
  if (!text) return '';
  const parts = text.split(',').map((part) => {
    const [name, ...words] = part.trim().split('.');
    const column = `t.${quote(columnOf(table, name).name)}`;
    // `id.desc.nullslast` grows word by word into the quoted column, `desc`, `nulls last`.
    return words.reduce((sql, word) => {
      const direction = DIRECTIONS.get(word);
      if (!direction) throw restError(400, 'PGRST100', `failed to parse order (${text})`);
      return `${sql} ${direction}`;
    }, column);
  });
  return ` order by ${parts.join(', ')}`;
}

/** Like a hosted project, the server gives no more rows at once, and does not say that there are more. */
const MOST_ROWS = 1000;

export function paged(query: URLSearchParams): string {
  const read = (word: string, missing: number) => {
    const value = query.get(word);
    if (value === null) return missing;
    // Signs, fractions and empty texts are refused, so only a plain whole number gets into the
    // SQL.
    if (!/^\d{1,9}$/.test(value)) throw restError(400, 'PGRST100', `failed to parse ${word} (${value})`);
    return Number(value);
  };
  // `limit=5000` becomes 1000, while `limit=0` stays 0 and gives no rows.
  return ` limit ${Math.min(read('limit', MOST_ROWS), MOST_ROWS)} offset ${read('offset', 0)}`;
}
