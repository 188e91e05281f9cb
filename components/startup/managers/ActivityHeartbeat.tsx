/*
 * While the app is active, reports the page that the signed-in user is on: at once when the user
 * or the page changes, every 45 seconds after that, and on a return to the foreground.
 */
import { useSegments } from 'expo-router';
import { useEffect } from 'react';

import { useAuthContext } from '@/hooks/useAuth';
import { getAppPhase, onForeground } from '@/lib/platform/app-state';
import { writePresence } from '@/lib/records/presence';

const BEAT_MS = 45_000;

/**
 * An empty route and `['(tabs)', 'index']` both give 'home'; `['(tabs)', 'x']` gives 'x', and
 * `['login']` gives 'login'.
 */
export function pageFromSegments([screen, tab]: readonly string[]): string {
  if (!screen) return 'home';
  if (screen !== '(tabs)') return screen;
  return !tab || tab === 'index' ? 'home' : tab;
}

export function ActivityHeartbeat() {
  const userId = useAuthContext().user?.id;
  const page = pageFromSegments(useSegments());
  useEffect(() => {
    if (!userId) return;
    const beat = () => {
      if (getAppPhase() === 'active') void writePresence(userId, page);
    };
    beat();
    const timer = setInterval(beat, BEAT_MS);
    const stopListening = onForeground(beat);
    return () => {
      clearInterval(timer);
      stopListening();
    };
  }, [userId, page]);
  return null;
}
