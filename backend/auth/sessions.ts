import type { Backend, Sql } from '../contract';
import { signToken } from '../tokens';
import { endChanges } from './code-store';
import { hashToken, newToken } from './codes';
import { refuse } from './errors';
import { findUser, publicUser } from './users';

/** A used refresh token stays valid for this time, since other tabs of the browser may still send it. */
const REUSE_SECONDS = 10;

const issueTokens = async (
  { secret, settings, url }: Backend,
  sql: Sql,
  userId: string,
  sessionId: string,
) => {
  const row = await findUser(sql, 'id', userId);
  if (!row) throw refuse(403, 'user_not_found', 'User from sub claim in JWT does not exist');
  const user = publicUser(row);
  const refreshToken = newToken();
  await sql('insert into auth.refresh_tokens (hash, session_id) values ($1, $2)', [
    hashToken(refreshToken),
    sessionId,
  ]);
  const now = Math.floor(Date.now() / 1000);
  const expiresIn = settings.accessTokenSeconds;
  return {
    access_token: signToken(
      {
        iss: `${url}/auth/v1`,
        sub: userId,
        aud: 'authenticated',
        role: 'authenticated',
        iat: now,
        exp: now + expiresIn,
        email: user.email,
        phone: user.phone,
        session_id: sessionId,
        app_metadata: user.app_metadata,
        user_metadata: user.user_metadata,
      },
      secret,
    ),
    token_type: 'bearer' as const,
    expires_in: expiresIn,
    expires_at: now + expiresIn,
    refresh_token: refreshToken,
    user,
  };
};

export type Session = Awaited<ReturnType<typeof issueTokens>>;

/** Updates `last_sign_in_at`, by which the app distinguishes a returning account from a new one. */
export const startSession = async (backend: Backend, sql: Sql, userId: string): Promise<Session> => {
  await sql('update auth.users set last_sign_in_at = now() where id = $1', [userId]);
  const [session] = await sql<{ id: string }>(
    'insert into auth.sessions (user_id) values ($1) returning id',
    [userId],
  );
  if (!session) throw new Error('The new session has no row');
  return issueTokens(backend, sql, userId, session.id);
};

/**
 * A refresh token that is used again after `REUSE_SECONDS` has been copied, so its session is deleted. But if no newer
 * token has been used, the answer with the new one was lost on its way to the phone, and the old one still works. The
 * refusal is returned, not thrown: an exception would roll the deletion back.
 */
export const refreshSession = async (
  backend: Backend,
  sql: Sql,
  token: string,
): Promise<Session | 'refresh_token_not_found' | 'refresh_token_already_used'> => {
  const [row] = await sql<{ session_id: string; user_id: string; reused: boolean }>(
    `select s.id session_id, s.user_id, coalesce(t.used_at < now() - make_interval(secs => $2), false) and exists (
         select from auth.refresh_tokens later
         where later.session_id = s.id and later.created_at >= t.used_at and later.used_at is not null
       ) reused
       from auth.refresh_tokens t join auth.sessions s on s.id = t.session_id where t.hash = $1`,
    [hashToken(token), REUSE_SECONDS],
  );
  if (!row) return 'refresh_token_not_found';
  if (row.reused) {
    await sql('delete from auth.sessions where id = $1', [row.session_id]);
    return 'refresh_token_already_used';
  }
  await sql('update auth.refresh_tokens set used_at = coalesce(used_at, now()) where hash = $1', [
    hashToken(token),
  ]);
  return issueTokens(backend, sql, row.user_id, row.session_id);
};

export const sessionLives = async (sql: Sql, userId: string, sessionId: string | undefined) =>
  (await sql('select 1 from auth.sessions where id::text = $1 and user_id = $2', [sessionId ?? '', userId]))
    .length > 0;

export type SignOutScope = 'local' | 'others' | 'global';

/**
 * Signing out other devices also ends the codes that would add an address to the account: an intruder could get back in
 * with one. Codes for signing in stay valid, since only the owner of the address can read them.
 */
export const endSessions = async (sql: Sql, userId: string, scope: SignOutScope, sessionId?: string) => {
  await sql(
    `delete from auth.sessions where user_id = $1
       and case $2 when 'local' then id::text = $3 when 'others' then id::text <> $3 else true end`,
    [userId, scope, sessionId ?? ''],
  );
  if (scope !== 'local') await endChanges(sql, userId);
};
