/*
 * Checks the keys of the JSON body against the declared arguments, builds a call with bound values
 * and runs it as the caller. The result goes out as JSON text.
 */
import type { Call, Db } from '../contract';
import { sendJsonText, sendNothing } from '../http';
import { quote, type Procedure } from './catalogue';
import { restError } from './errors';
import { Params } from './filters';

/** Calls a procedure with named arguments, which the database casts to their declared types. */
export async function callProcedure(db: Db, procedure: Procedure, call: Call): Promise<void> {
  const given = await call.json();
  const names = Object.keys(given);
  const missing = [...procedure.args].some(([name, { optional }]) => !optional && !names.includes(name));
  // Missing required arguments and unknown names get the same answer. Optional ones may be left
  // out, and the database then fills in their defaults.
  if (missing || names.some((name) => !procedure.args.has(name))) {
    throw restError(
      404,
      'PGRST202',
      `Could not find the function public.${procedure.name}(${names.join(', ')}) in the schema cache`,
    );
  }
  const params = new Params();
  const args = names.map((name) => {
    const value = given[name];
    // Every value travels as text: 5 becomes `5` and an object its JSON, while null stays an SQL
    // null.
    const text = value === null || typeof value === 'string' ? value : JSON.stringify(value);
    return `${quote(name)} => ${params.add(text)}::text::${procedure.args.get(name)?.type}`;
  });
  const invoked = `public.${quote(procedure.name)}(${args.join(', ')})`;
  const statement = procedure.returnsSet
    ? `select coalesce(json_agg(r), '[]')::text as body from ${invoked} r`
    : `select to_json(r)::text as body from (select ${invoked} as r) s`;
  const [row] = await db.as(call.caller, (sql) =>
    sql<{ body?: string | null }>(procedure.returnsNothing ? `select ${invoked}` : statement, params.values),
  );
  if (procedure.returnsNothing) return sendNothing(call.res);
  // `to_json` of an SQL null is itself null, which is sent as the JSON word `null`.
  sendJsonText(call.res, 200, String(row.body ?? 'null'));
}
