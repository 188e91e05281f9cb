import type { Sql } from '../contract';

export type Row = Record<string, unknown>;

/** Inserts all rows with one statement: hundreds of single ones would slow down the start. */
export const insertRows = async (sql: Sql, table: string, userId: string, rows: Row[], onConflict = '') => {
  if (!rows.length) return;
  const columns = [...new Set(rows.flatMap(Object.keys))].join(', ');
  await sql(
    `insert into public.${table} (user_id, ${columns})
     select $1, ${columns} from json_populate_recordset(null::public.${table}, $2::json) ${onConflict}`,
    [userId, JSON.stringify(rows)],
  );
};
