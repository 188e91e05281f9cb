/*
 * Lets users delete their account in two steps and change their mind. A request stores its time
 * and the hash of a token, and mails a link with the token itself. The page behind the link finds
 * the profile by that hash, and its button stores the confirmation and ends sessions and codes.
 * Cancelling clears all of this. The deletion of the data itself does not happen here; these
 * handlers only set and clear the marks.
 */
import type { Sql } from '../contract';
import { endCodes } from '../auth/code-store';
import { hashToken, newToken } from '../auth/codes';
import { signedIn } from '../auth/own-account';
import { preferredLocale, messageText } from '../auth/messages';
import type { Page, PageRoute } from '../auth/page';
import { deliver, type Route } from '../auth/route';
import { endSessions } from '../auth/sessions';

/**
 * Addresses with this ending are treated like a missing one, so the request is confirmed at once.
 */
const RELAY = '@privaterelay.appleid.com';

/**
 * The column name is put straight into the SQL text, since a parameter cannot stand for a name.
 * Keep this type to fixed literals and never widen it to string.
 */
type Mark = 'deletion_requested_at' | 'deletion_confirmed_at';

/** Stores the time in the profile and in the metadata, which the app reads while it has no profile. */
const mark = async (sql: Sql, userId: string, column: Mark) => {
  await sql(`update public.profiles set ${column} = now() where id = $1`, [userId]);
  await sql(
    `update auth.users set raw_user_meta_data = raw_user_meta_data || jsonb_build_object('${column}', now()) where id = $1`,
    [userId],
  );
};

/** Sends a mail to confirm the deletion. Without a usable address the request itself confirms it. */
export const requestDeletion: Route = async (backend, call) => {
  const locale = preferredLocale(call.headers['accept-language']);
  const token = newToken();
  // The callback returns the address to write to, or null when the deletion is already confirmed.
  // The mail goes out only after the database work has succeeded.
  const email = await backend.db.admin(async (sql) => {
    const user = await signedIn(sql, call);
    if (!user.email || !user.email_confirmed_at || user.email.endsWith(RELAY)) {
      await mark(sql, user.id, 'deletion_confirmed_at');
      return null;
    }
    await mark(sql, user.id, 'deletion_requested_at');
    // A new request overwrites the hash, so the link from an earlier mail stops working.
    await sql('update public.profiles set deletion_token = $2 where id = $1', [user.id, hashToken(token)]);
    return user.email;
  });
  if (!email) return { mode: 'in_app' };
  const link = `${backend.url}/auth/v1/deletion?token=${token}`;
  deliver(backend, {
    channel: 'email',
    to: email,
    kind: 'deletion',
    link,
    text: messageText('deletion', locale, { link }),
    locale,
  });
  return { mode: 'email' };
};

export const cancelDeletion: Route = async ({ db }, call) => {
  await db.admin(async (sql) => {
    const { id } = await signedIn(sql, call);
    // Clearing the token matters as much as the times: otherwise the mailed link would still find
    // the profile.
    await sql(
      'update public.profiles set deletion_requested_at = null, deletion_confirmed_at = null, deletion_token = null where id = $1',
      [id],
    );
    // Removes just these two keys and leaves the other metadata alone.
    await sql(
      `update auth.users set raw_user_meta_data = raw_user_meta_data - 'deletion_requested_at' - 'deletion_confirmed_at' where id = $1`,
      [id],
    );
  });
  return { ok: true };
};

/**
 * `satisfies` checks that each page exists in both languages, yet keeps the exact keys for the
 * lookup at the end.
 */
const PAGES = {
  ask: {
    en: {
      title: 'Delete your account?',
      text: 'You will be signed out everywhere. Sign in again within 14 days to keep your account; after that all your data is deleted for good.',
      button: 'Delete my account',
      danger: true,
    },
    zh: {
      title: '确认删除账号？',
      text: '您将从所有设备退出。14 天内重新登录即可保留账号，逾期所有数据将被永久删除。',
      button: '删除我的账号',
      danger: true,
    },
  },
  done: {
    en: {
      title: 'Your account will be deleted',
      text: 'You are signed out everywhere. To keep your account, sign in again within 14 days.',
    },
    zh: { title: '账号即将删除', text: '您已从所有设备退出。如想保留账号，请在 14 天内重新登录。' },
  },
  expired: {
    en: {
      title: 'This link is no longer valid',
      text: 'Links work once and for 24 hours. You can ask for a new one in the app.',
    },
    zh: { title: '链接已失效', text: '链接只能使用一次，24 小时内有效。您可以在 App 中重新申请。' },
  },
} satisfies Record<string, Record<Page['locale'], Omit<Page, 'locale'>>>;

/** Opening the page only asks: mail scanners open every link. The button confirms the deletion. */
export const deletionPage: PageRoute = async ({ db }, call) => {
  const locale = preferredLocale(call.headers['accept-language']);
  const confirmed = call.method === 'POST';
  const page = await db.admin(async (sql) => {
    // `done` compares the two times instead of only looking for a confirmation. If someone
    // confirmed on Monday and asks again on Friday, the old confirmation is earlier than the
    // request, so the page asks again. Without a confirmation the result is null.
    const [profile] = await sql<{ id: string; done: boolean | null; live: boolean }>(
      `select id, deletion_confirmed_at >= deletion_requested_at done,
              deletion_requested_at > now() - interval '24 hours' live
         from public.profiles where deletion_token = $1`,
      [hashToken(call.query.get('token') ?? '')],
    );
    // People reload the page. The page for expired links would look as if their account had not been deleted.
    if (profile?.done) return 'done';
    // An unknown token finds no profile and ends here too, like a request older than 24 hours.
    if (!profile?.live) return 'expired';
    if (!confirmed) return 'ask';
    // The token is kept, so that a reload still finds the profile and shows the page for a
    // finished request.
    await mark(sql, profile.id, 'deletion_confirmed_at');
    await endSessions(sql, profile.id, 'global');
    await endCodes(sql, profile.id);
    return 'done';
  });
  return { locale, ...PAGES[page][locale] };
};
