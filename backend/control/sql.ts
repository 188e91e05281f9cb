import type { Caller, Registry } from '../contract';
import { sendJson } from '../http';

export const userCaller = (id: string): Caller => ({
  role: 'authenticated',
  userId: id,
  claims: { role: 'authenticated', sub: id },
});

export const sqlCommands: Registry = ({ db }) => ({
  'POST sql': async (call) => {
    const { sql, params, as } = await call.json<{ sql: string; params?: unknown[]; as?: string }>();
    const rows = as
      ? await db.as(userCaller(as), (run) => run(sql, params))
      : await db.admin((run) => run(sql, params));
    sendJson(call.res, 200, rows);
  },
});
