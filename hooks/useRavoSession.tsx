import { createContext, type ReactNode, useContext, useEffect, useState } from 'react';

import { createStoredSession, type StoredSession } from '@/lib/ravo/stored-session';
import { useStore } from '@/lib/utils/store';

const RavoSessionContext = createContext<StoredSession | null>(null);

/**
 * Holds a conversation that was closed before its time was up. Only views that show the remaining time render
 * each second.
 */
export function RavoSessionProvider({ children }: { children: ReactNode }) {
  const [session] = useState(createStoredSession);
  useEffect(() => session.start(), [session]);
  return <RavoSessionContext.Provider value={session}>{children}</RavoSessionContext.Provider>;
}

/** The operations alone, without a render each second. */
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
