import { useSegments } from 'expo-router';
import { useState } from 'react';

import { useAuthContext } from '@/hooks/useAuth';

/** True from the moment when a user with a finished set-up is on the tabs until they sign out. */
export function useArrived(): boolean {
  const [screen] = useSegments() as string[];
  const { isAuthenticated, profile } = useAuthContext();
  const [arrived, setArrived] = useState(false);
  const isUser = isAuthenticated && Boolean(profile?.onboarding_completed_at);
  const now = isUser && (arrived || screen === '(tabs)');
  if (now !== arrived) setArrived(now);
  return now;
}
