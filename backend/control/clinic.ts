/*
 * Writes what a clinic would send to a user straight into the tables, as the owner, and answers
 * with the id of the new row.
 */
import type { Registry } from '../contract';
import { sendJson } from '../http';

interface Wish {
  user: string;
  kind: 'message' | 'release' | 'claim' | 'invite';
  body: string;
  title?: string;
  sender?: string;
  mealRecordId?: number;
}

/** Adds messages and invitations of a clinic, which the clinic itself would write outside the app. */
export const clinicCommands: Registry = ({ db }) => ({
  async 'POST clinic'(call) {
    const { user, kind, body, title, sender, mealRecordId } = await call.json<Wish>();
    // An invitation comes from the tenant whose slug sorts first, and uses only `user` and `body`.
    // Every other kind goes into `clinic_messages`, where a missing title, sender or meal record
    // is stored as null.
    const [row] = await db.admin((sql) =>
      kind === 'invite'
        ? sql(
            `insert into public.clinic_claim_requests (user_id, tenant_id, message)
             values ($1, (select id from public.tenants order by slug limit 1), $2) returning id`,
            [user, body],
          )
        : sql(
            `insert into public.clinic_messages (user_id, kind, body, title, sender_name, meal_record_id)
             values ($1, $2, $3, $4, $5, $6) returning id`,
            [user, kind, body, title ?? null, sender ?? null, mealRecordId ?? null],
          ),
    );
    sendJson(call.res, 200, row);
  },
});
