import { createClient } from '@supabase/supabase-js';

import { SUPABASE_ANON_KEY, SUPABASE_URL } from '@/lib/config';
import { setAiServiceAccessToken } from '@/lib/http/access-token';
import { forgetRefreshedToken } from '@/lib/http/fetch-json';
import { onAppPhase } from '@/lib/platform/app-state';
import { sessionStore } from '@/lib/platform/session-store';
import { clientFetch } from '@/lib/supabase/client-fetch';

/** The session's key in the session store. */
export const SESSION_KEY = 'auth_session';

/** The only client of the backend: accounts, tables, procedures, functions, storage, live changes. */
export const supabase = createClient(
  SUPABASE_URL,
  // The client throws without a key, but a build that lacks it should still open and say what fails.
  SUPABASE_ANON_KEY || 'missing-key',
  {
    auth: {
      storage: sessionStore,
      storageKey: SESSION_KEY,
      persistSession: true,
      autoRefreshToken: true,
      detectSessionInUrl: false,
    },
    global: { fetch: clientFetch },
  },
);

// The client waits for this callback, so the callback must not wait for the client.
supabase.auth.onAuthStateChange((event, session) => {
  if (event === 'INITIAL_SESSION') setAiServiceAccessToken(session?.access_token ?? null);
  if (event === 'SIGNED_OUT') forgetRefreshedToken();
  // After every other sign-in the client does this itself. Without the token no live changes arrive.
  if (event === 'PASSWORD_RECOVERY') void supabase.realtime.setAuth(session?.access_token);
});

/**
 * Lets the client renew the session again. After a failed renewal it repeats the same answer for a minute, even when
 * the network is back.
 */
export function forgetFailedRenewal(): void {
  supabase.auth['lastRefreshFailure'] = null;
}

onAppPhase((phase) => {
  if (phase !== 'active') return void supabase.auth.stopAutoRefresh();
  forgetFailedRenewal();
  void supabase.auth.startAutoRefresh();
});

/**
 * Signs this device out at once, even without a network. The client alone would keep the session until the server has
 * answered.
 */
export async function endLocalSession(
  accessToken: string | null,
  tellServer: 'local' | 'global' = 'local',
): Promise<void> {
  sessionStore.removeItem(SESSION_KEY);
  await supabase.auth.signOut({ scope: 'local' });
  if (accessToken) supabase.auth.admin.signOut(accessToken, tellServer).catch(() => null);
}
