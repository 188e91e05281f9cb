import { createTestAccount } from './control/accounts';
import { startTestBackend } from './testing';
import { signToken } from './tokens';

/** A test backend for the app's services, which need only an access token. */
export async function startBench() {
  const server = await startTestBackend();
  const { setAiServiceAccessToken } = await import('../lib/http/access-token');
  return {
    ...server,
    /** Creates an account and hands its access token to the services. Returns its id. */
    async signIn(profile: Record<string, unknown> = {}): Promise<string> {
      const { user } = await createTestAccount(server.backend, { profile });
      const claims = { sub: user.id, role: 'authenticated', aud: 'authenticated' };
      // The token expires in 2096, so it is valid on the future dates that tests set.
      setAiServiceAccessToken(signToken({ ...claims, exp: 4_000_000_000 }, server.backend.secret));
      return user.id;
    },
  };
}

export type Bench = Awaited<ReturnType<typeof startBench>>;
