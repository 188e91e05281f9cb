import { useNavigationContainerRef } from 'expo-router';
import { useEffect, useState, type ReactNode } from 'react';

/**
 * Mounts the screens once the router is ready. If both were mounted together, the first page would be missing
 * in the state that the router keeps for the browser's back button, and going back to that page would mount
 * it again.
 */
export function RouterGate({ children }: { children: ReactNode }) {
  const router = useNavigationContainerRef();
  const [ready, setReady] = useState(() => router.isReady());
  useEffect(() => router.addListener('ready', () => setReady(true)), [router]);
  return ready && children;
}
