import { useRouter, useSegments } from 'expo-router';
import { useEffect, useState, type ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { ServerUnreachable } from '@/components/startup/ServerUnreachable';
import { isWaiting, redirectFor } from '@/components/startup/auth-route';
import { useServerWait } from '@/components/startup/useServerWait';
import { texts } from '@/components/ui/texts';
import { Colors } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { kv } from '@/lib/kv';
import { isAuthScreen } from '@/lib/startup/auth-screens';
import { getLaunchScreen } from '@/lib/startup/pending-target';
import { resetTo } from '@/lib/startup/reset-to';

/** "1" once a user with a finished set-up was signed in on this phone. It stays after the sign-out. */
const ONBOARDING_SEEN_KEY = 'onboarding_seen';

/** Shows the app as soon as the user and their profile are known, and redirects them to the right screen. */
export function AuthGate({ children }: { children: ReactNode }) {
  const auth = useAuthContext();
  const { session, profile, profileLoadFailed } = auth;
  const [screen] = useSegments() as string[];
  const router = useRouter();
  const t = useTexts(texts);

  const [launchScreen, setLaunchScreen] = useState(getLaunchScreen);
  // `launchScreen` counts only until the router first names a screen. Later on the router names none while
  // `ServerUnreachable` replaces the screens.
  if (screen && launchScreen) setLaunchScreen(undefined);
  const onAuthScreen = isAuthScreen(screen ?? launchScreen);
  const heldBack = isWaiting(auth) && !onAuthScreen;
  const finished = Boolean(session && profile?.onboarding_completed_at);
  const { timedOut, retrying, retry } = useServerWait(heldBack);
  const target = redirectFor(auth, screen, finished || Boolean(kv.get(ONBOARDING_SEEN_KEY)));

  useEffect(() => {
    if (finished) kv.set(ONBOARDING_SEEN_KEY, '1');
  }, [finished]);

  useEffect(() => {
    if (target) resetTo(router, target);
  }, [target, screen, router]);

  const failed = session && !profile && profileLoadFailed && !onAuthScreen;
  if (failed || (heldBack && timedOut) || (retrying && !profile)) {
    return <ServerUnreachable retrying={retrying} onRetry={retry} />;
  }
  if (heldBack) {
    return (
      <View style={styles.center}>
        <ActivityIndicator aria-label={t.loading} size="large" color={Colors.light.tint} />
      </View>
    );
  }
  return children;
}

const styles = StyleSheet.create({ center: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
