/*
 * Runs one statement from the request and answers with its rows. With `as`, it runs under row
 * level security as that user; without it, as the owner.
 */
import type { Caller, Registry, Sql } from '../contract';
import { HttpError, sendJson } from '../http';

const userCaller = (id: string): Caller => ({
  role: 'authenticated',
  userId: id,
  claims: { role: 'authenticated', sub: id },
});

export const sqlCommands: Registry = ({ db }) => ({
  'POST sql': async (call) => {
    const { sql, params, as } = await call.json<{ sql: string; params?: unknown[]; as?: string }>();
    const work = (run: Sql) => run(sql, params);
    const rows = await (as ? db.as(userCaller(as), work) : db.admin(work)).catch(
      ({ code, message }: { code?: string; message: string }) => {
        // Passes on the database's own code and message, so the sender sees why the statement
        // failed.
        throw new HttpError(400, { code, message });
      },
    );
    sendJson(call.res, 200, rows);
  },
});
