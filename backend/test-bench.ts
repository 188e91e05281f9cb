import { createTestAccount } from './control/accounts';
import { startTestBackend } from './testing';
import { signToken } from './tokens';

/** A test backend for the app's services, which know their user by the access token alone. */
export async function startBench() {
  const server = await startTestBackend();
  const { setAiServiceAccessToken } = await import('../lib/http/access-token');
  return {
    ...server,
    /** A new account, signed in as far as the services are concerned. */
    async signIn(profile: Record<string, unknown> = {}): Promise<string> {
      const { user } = await createTestAccount(server.backend, { profile });
      const claims = { sub: user.id, role: 'authenticated', aud: 'authenticated' };
      // Valid on every day that a test may pretend to be.
      setAiServiceAccessToken(signToken({ ...claims, exp: 4_000_000_000 }, server.backend.secret));
      return user.id;
    },
  };
}

export type Bench = Awaited<ReturnType<typeof startBench>>;
