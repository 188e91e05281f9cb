/*
 * Lets somebody try out reminders in two ways: through a push that the server sends, or through
 * notifications scheduled on the phone itself. Both take a reminder type and a language. The push
 * reports its outcome as a result with a text, while the local way hands back a function that
 * stops the repetition.
 */
import type { AppLocale } from '@/constants/i18n';
import { SUPABASE_URL } from '@/lib/config';
import { notifications } from '@/lib/platform/notifications';
import { channelFor, ensureAndroidChannels, type ReminderNotificationData } from '@/lib/reminders/schedule';
import { supabase } from '@/lib/supabase';
import { isRecord, parseJson } from '@/lib/utils/json';
import type { Done } from '@/lib/utils/result';

export type ReminderType = ReminderNotificationData['reminderType'];

const FIRST_MS = 5_000;
const EVERY_MS = 60_000;

const CONTENTS: Record<ReminderType, Record<AppLocale, [title: string, body: string]>> = {
  water: { zh: ['💧 该喝水了 [TEST]', '记得补充水分'], en: ['💧 Time to Drink [TEST]', 'Stay hydrated'] },
  meal: { zh: ['🍱 用餐时间 [TEST]', '记录这一餐'], en: ['🍱 Meal Time [TEST]', 'Log this meal'] },
  supplement: {
    zh: ['🌿 补充剂提醒 [TEST]', '今天的补充剂还没打卡'],
    en: ['🌿 Supplement [TEST]', 'Supplements not logged yet'],
  },
  exercise: { zh: ['🏃 运动提醒 [TEST]', '动一动吧！'], en: ['🏃 Exercise [TEST]', 'Time to move!'] },
};

const FAILURES = {
  signedOut: { zh: '未登录', en: 'Not logged in' },
  network: { zh: '网络错误', en: 'Network error' },
  refused: { zh: '推送失败', en: 'Push failed' },
};
/**
 * `as const` keeps `success` as the literal false, which the `Done` result needs to tell its two
 * forms apart.
 */
const failed = (reason: keyof typeof FAILURES, locale: AppLocale) => ({
  success: false as const,
  error: FAILURES[reason][locale],
});

/** Asks the server for a push to all of the user's phones. The error is a text for the user. */
export async function sendTestPush(type: ReminderType, locale: AppLocale): Promise<Done> {
  // The request carries the session's access token, so without a session it ends here and nothing
  // is sent.
  const { data } = await supabase.auth.getSession();
  if (!data.session) return failed('signedOut', locale);
  try {
    const response = await fetch(`${SUPABASE_URL}/functions/v1/test-push`, {
      method: 'POST',
      headers: {
        Authorization: `Bearer ${data.session.access_token}`,
        'Content-Type': 'application/json',
      },
      body: JSON.stringify({ type, locale, platform: 'android' }),
    });
    // The body decides, not the HTTP status: only `ok: true` counts as success. Otherwise the
    // server's own `reason` is shown if it is a text that is not empty, and the general message if
    // not.
    const reply = parseJson(await response.text());
    if (isRecord(reply) && reply.ok === true) return { success: true };
    const reason = isRecord(reply) && typeof reply.reason === 'string' ? reply.reason : '';
    return reason ? { success: false, error: reason } : failed('refused', locale);
  } catch {
    // Reached when the request itself fails or its answer breaks off, not when the server refuses.
    return failed('network', locale);
  }
}

/**
 * Shows a notification in five seconds, then every minute until the returned function is called. Null when it cannot be
 * scheduled.
 */
export async function ringRepeatedly(type: ReminderType, locale: AppLocale): Promise<(() => void) | null> {
  // The channels come first, since both notifications below name one, and Android 8 and later does
  // not show a notification whose channel does not exist.
  await ensureAndroidChannels(locale);
  const [title, body] = CONTENTS[type][locale];
  const content = { title, body, data: { reminderType: type } };
  const channelId = channelFor(type);
  try {
    // The repeating one is scheduled before the early one. If it fails, the result is null and no
    // single notification is left behind.
    const repeating = await notifications.schedule(content, { kind: 'every', ms: EVERY_MS, channelId });
    const first = { kind: 'at', time: Date.now() + FIRST_MS, channelId } as const;
    // A failure here is ignored, because the repeating notification is already set and can still
    // be stopped.
    await notifications.schedule(content, first).catch(() => {});
    return () => void notifications.cancel(repeating).catch(() => {});
  } catch {
    return null;
  }
}
