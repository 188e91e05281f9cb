import { useEffect, useState } from 'react';

import { useAuthContext } from '@/hooks/useAuth';

const WAIT_LIMIT_MS = 30_000;

/** Helps a view that waits for the user and their profile: says when to give up, and offers another try. */
export function useServerWait(waiting: boolean) {
  const { retryStartup } = useAuthContext();
  const [timedOut, setTimedOut] = useState(false);
  const [retrying, setRetrying] = useState(false);

  useEffect(() => {
    if (!waiting) return;
    const timer = setTimeout(() => setTimedOut(true), WAIT_LIMIT_MS);
    return () => {
      clearTimeout(timer);
      setTimedOut(false);
    };
  }, [waiting]);

  const retry = async () => {
    setRetrying(true);
    await retryStartup().catch(() => {});
    setRetrying(false);
  };
  return { timedOut, retrying, retry };
}
