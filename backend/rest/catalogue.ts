/*
 * Loads the tables, views and functions of the `public` schema from the system catalogues of
 * Postgres and indexes them by name. `readCatalogue` runs `TABLES` and then `PROCEDURES` and turns
 * their rows into maps, so that looking up a requested name gives either its details or undefined.
 * `quote` then makes a name fit for a statement.
 */
import type { Db } from '../contract';

interface Column {
  name: string;
  /** The type's name in SQL, for casts. */
  type: string;
  /**
   * Null when the query reports no default expression for the column.
   */
  default: string | null;
}

export interface Table {
  name: string;
  columns: Map<string, Column>;
  /**
   * In the order of the table's columns, not of the key; empty for a view or a table without a
   * key.
   */
  primaryKey: string[];
  /** Foreign keys by the table that they point to. A link pairs a column of this table with its target there. */
  parents: Map<string, Link[]>;
}

interface Link {
  column: string;
  target: string;
}

export interface Procedure {
  name: string;
  args: Map<string, { type: string; optional: boolean }>;
  returnsNothing: boolean;
  returnsSet: boolean;
}

export interface Catalogue {
  tables: Map<string, Table>;
  procedures: Map<string, Procedure>;
}

/**
 * An aggregate over no rows gives null, so `coalesce` turns missing keys into empty lists that the
 * mapping below can walk. `unnest` walks both arrays of a foreign key in step, which keeps the
 * column pairs of a composite key together. Only ordinary tables and views (`r`, `v`) are read.
 */
const TABLES = `
  select c.relname as name,
    (select json_agg(json_build_object('name', a.attname, 'type', format_type(a.atttypid, a.atttypmod),
        'default', case when a.attidentity = '' then pg_get_expr(d.adbin, d.adrelid) end) order by a.attnum)
      from pg_attribute a left join pg_attrdef d on d.adrelid = a.attrelid and d.adnum = a.attnum
      where a.attrelid = c.oid and a.attnum > 0 and not a.attisdropped) as columns,
    coalesce((select json_agg(a.attname order by a.attnum) from pg_index i
      join pg_attribute a on a.attrelid = i.indrelid and a.attnum = any(i.indkey)
      where i.indrelid = c.oid and i.indisprimary), '[]') as primary_key,
    coalesce((select json_agg(json_build_object('table', p.relname, 'links',
        (select json_agg(json_build_object('column', a.attname, 'target', b.attname))
          from unnest(f.conkey, f.confkey) as pair(own, other)
          join pg_attribute a on a.attrelid = c.oid and a.attnum = pair.own
          join pg_attribute b on b.attrelid = p.oid and b.attnum = pair.other)))
      from pg_constraint f join pg_class p on p.oid = f.confrelid
      where f.conrelid = c.oid and f.contype = 'f' and p.relnamespace = 'public'::regnamespace), '[]') as parents
  from pg_class c where c.relnamespace = 'public'::regnamespace and c.relkind in ('r', 'v')`;

/**
 * Trigger functions, aggregates and window functions stay out. The ordinality keeps the types in
 * declared order, on which the pairing with `names` depends.
 */
const PROCEDURES = `
  select p.proname as name, coalesce(p.proargnames, '{}') as names, p.pronargdefaults as optional,
    array(select format_type(t, null) from unnest(p.proargtypes) with ordinality u(t, n) order by n) as types,
    p.prorettype = 'void'::regtype as nothing, p.proretset as set
  from pg_proc p
  where p.pronamespace = 'public'::regnamespace and p.prokind = 'f' and p.prorettype <> 'trigger'::regtype`;

interface TableRow {
  name: string;
  columns: Column[];
  primary_key: string[];
  parents: { table: string; links: Link[] }[];
}

interface ProcedureRow {
  name: string;
  names: string[];
  types: string[];
  optional: number;
  nothing: boolean;
  set: boolean;
}

/** Reads the names that requests may use. Only names found here go into SQL, never the request's own text. */
export async function readCatalogue(db: Db): Promise<Catalogue> {
  return db.admin(async (sql) => {
    const tables = (await sql<TableRow>(TABLES)).map((row): Table => ({
      name: row.name,
      columns: new Map(row.columns.map((column) => [column.name, column])),
      primaryKey: row.primary_key,
      parents: new Map(row.parents.map(({ table, links }) => [table, links])),
    }));
    const procedures = (await sql<ProcedureRow>(PROCEDURES)).map((row): Procedure => {
      // Postgres allows defaults only on the last arguments: with 3 types and 1 default this is 2,
      // so only index 2 is optional.
      const firstOptional = row.types.length - row.optional;
      return {
        name: row.name,
        args: new Map(row.types.map((type, i) => [row.names[i], { type, optional: i >= firstOptional }])),
        returnsNothing: row.nothing,
        returnsSet: row.set,
      };
    });
    return {
      tables: new Map(tables.map((table) => [table.name, table])),
      procedures: new Map(procedures.map((procedure) => [procedure.name, procedure])),
    };
  });
}

/**
 * Doubling a quote keeps it inside the name: `a"b` becomes `"a""b"`.
 */
export const quote = (name: string) => `"${name.replaceAll('"', '""')}"`;
