import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';

import { createStoredSession, type StoredSession } from '@/lib/ravo/stored-session';
import { useStore } from '@/lib/utils/store';

const RavoSessionContext = createContext<StoredSession | null>(null);

/** Owns the conversation that was left with time left. Its seconds render only those who read them. */
export function RavoSessionProvider({ children }: { children: ReactNode }) {
  const [session] = useState(createStoredSession);
  useEffect(() => session.start(), [session]);
  return <RavoSessionContext.Provider value={session}>{children}</RavoSessionContext.Provider>;
}

/** The operations alone, for those who show no time. */
export function useRavoSessionOperations(): StoredSession {
  const session = useContext(RavoSessionContext);
  if (!session) throw new Error('useRavoSession must be used within RavoSessionProvider');
  return session;
}

/** Renders the calling view each second while a session is stored. */
export function useRavoSession() {
  const { store, start: _start, ...operations } = useRavoSessionOperations();
  return { ...useStore(store), ...operations };
}
