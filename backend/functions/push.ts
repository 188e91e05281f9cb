/*
 * Sends a sample reminder to the devices registered for the signed-in caller. The request picks
 * the kind of reminder and the language, the push tokens are read in one database call, and one
 * message per token then goes to `deliver`.
 */
import { signedIn } from '../auth/own-account';
import { preferredLocale } from '../auth/messages';
import { deliver, text, type Body, type Route } from '../auth/route';

const TEXTS = {
  water: { en: '💧 Time to drink. Stay hydrated!', zh: '💧 该喝水了，记得补充水分' },
  meal: { en: '🍱 Meal time. Log this meal!', zh: '🍱 用餐时间，记录这一餐' },
  supplement: { en: '🌿 Your supplements are not logged yet', zh: '🌿 今天的补充剂还没打卡' },
  exercise: { en: '🏃 Time to move!', zh: '🏃 动一动吧！' },
};
const NO_DEVICE = {
  en: 'No device of yours is registered for push messages',
  zh: '您还没有注册接收推送的设备',
};

/**
 * `Object.hasOwn` keeps inherited names such as `toString` from passing as a kind.
 */
const isKind = (kind: string): kind is keyof typeof TEXTS => Object.hasOwn(TEXTS, kind);

export const testPush: Route = async (backend, call) => {
  const body = await call.json<Body>();
  const locale = preferredLocale(body.locale);
  const wanted = text(body.type);
  // An unknown type does not fail the call: `sleep` would send the water text.
  const kind = isKind(wanted) ? wanted : 'water';
  const devices = await backend.db.admin(async (sql) => {
    const user = await signedIn(sql, call);
    return sql<{ token: string }>('select token from public.device_push_tokens where user_id = $1', [
      user.id,
    ]);
  });
  if (!devices.length) return { ok: false, reason: NO_DEVICE[locale] };
  deliver(
    backend,
    ...devices.map(({ token }) => ({
      channel: 'push' as const,
      to: token,
      kind: 'test_push',
      text: TEXTS[kind][locale],
      locale,
    })),
  );
  return { ok: true };
};
