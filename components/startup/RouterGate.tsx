import { useNavigationContainerRef } from 'expo-router';
import { useEffect, useState, type ReactNode } from 'react';

/**
 * Mounts the screens once the router is ready. Mounted together with it, they would be missing in what the router
 * keeps for the browser's back button, and going back to the first page would mount that page anew.
 */
export function RouterGate({ children }: { children: ReactNode }) {
  const router = useNavigationContainerRef();
  const [ready, setReady] = useState(() => router.isReady());
  useEffect(() => router.addListener('ready', () => setReady(true)), [router]);
  return ready && children;
}
