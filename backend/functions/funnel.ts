/*
 * Stores one row for each reported wizard step. The client's values are not trusted: texts are cut
 * to a fixed length, and flags count only if they are exactly true.
 */
import { record, text, type Route } from '../auth/route';

/**
 * A claimed user id of any other shape is stored as null, while the rest of the row is kept.
 */
const UUID = /^[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}$/i;

/** Anonymous statistics of the set-up wizard. `userId` is not verified. */
export const trackOnboarding: Route = async ({ db }, call) => {
  const event = record(await call.json());
  const claimed = text(event.userId);
  await db.admin((sql) =>
    sql(
      `insert into public.onboarding_events (device_id, platform, step, step_label, completed, activated, claimed_user, locale)
       values ($1, $2, $3, $4, $5, $6, $7, $8)`,
      [
        text(event.deviceId).slice(0, 64),
        text(event.platform).slice(0, 16),
        Number.isInteger(event.step) ? event.step : null,
        text(event.stepLabel).slice(0, 64),
        event.completed === true,
        event.activated === true,
        UUID.test(claimed) ? claimed : null,
        text(event.locale).slice(0, 8),
      ],
    ),
  );
  return { ok: true };
};
