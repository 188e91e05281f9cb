import { createHash, createHmac } from 'node:crypto';
import type { Claims, Sql } from '../contract';
import { readToken, signToken } from '../tokens';
import { refuse } from './errors';
import { createUser, findUser, setIdentity } from './users';

/**
 * Tests cannot reach Google, so this server signs the id tokens itself. Their key differs from that of access tokens,
 * so that neither kind is accepted in place of the other.
 */
const keyOf = (secret: string) => createHmac('sha256', secret).update('google-id-token').digest('hex');

const SECONDS_VALID = 600;

export const signGoogleToken = (secret: string, email: string, name?: string): string => {
  const now = Math.floor(Date.now() / 1000);
  return signToken(
    {
      iss: 'https://accounts.google.com',
      sub: createHash('sha256').update(email).digest('hex').slice(0, 21),
      email,
      email_verified: true,
      ...(name ? { name } : {}),
      iat: now,
      exp: now + SECONDS_VALID,
    },
    keyOf(secret),
  );
};

const said = (value: unknown) => (typeof value === 'string' && value ? value : undefined);

/** The account for a Google token: the linked one, else the one with that confirmed address, else a new one. */
export const googleUser = async (sql: Sql, secret: string, token: string): Promise<string> => {
  const read = readToken(token, keyOf(secret));
  const claims: Partial<Claims> = typeof read === 'string' ? {} : read;
  const googleId = said(claims.sub);
  const email = said(claims.email)?.toLowerCase();
  if (!googleId || !email) throw refuse(400, 'bad_jwt', 'Bad ID token');

  const [linked] = await sql<{ user_id: string }>(
    `select user_id from auth.identities where provider = 'google' and provider_id = $1`,
    [googleId],
  );
  if (linked) return linked.user_id;

  const name = said(claims.name);
  const picture = said(claims.picture);
  const metadata = {
    ...(name ? { full_name: name } : {}),
    ...(picture ? { avatar_url: picture } : {}),
  };
  const holder = await findUser(sql, 'email', email);
  let userId = holder?.email_confirmed_at ? holder.id : null;
  if (!userId) {
    // Somebody has signed up with this address and never confirmed it.
    if (holder) await sql('delete from auth.users where id = $1', [holder.id]);
    userId = await createUser(sql, { email, provider: 'google', metadata });
    await sql('update auth.users set email_confirmed_at = now() where id = $1', [userId]);
  }
  await setIdentity(sql, userId, 'google', googleId, { email, email_verified: true, ...metadata });
  return userId;
};
