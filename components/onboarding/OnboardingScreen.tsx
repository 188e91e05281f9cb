import { useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { Wizard } from '@/components/onboarding/Wizard';
import { useTokens } from '@/components/onboarding/kit';
import { ServerUnreachable } from '@/components/startup/ServerUnreachable';
import { isWaiting } from '@/components/startup/auth-route';
import { useServerWait } from '@/components/startup/useServerWait';
import { Colors } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { lacksPassword } from '@/lib/auth/pending';
import { beginRun, type Run } from '@/lib/onboarding/run';
import { resetTo } from '@/lib/startup/reset-to';

/**
 * The set-up. The auth gate opens it before the user is known, so this screen waits for the profile itself: without it,
 * the answers would not start with the user's own height and weight. A run that has begun stays on screen, even while a
 * sign-in loads.
 */
export function OnboardingScreen() {
  const { returning } = useLocalSearchParams<{ returning?: string }>();
  const router = useRouter();
  const auth = useAuthContext();
  const { session, profile } = auth;
  const { bg } = useTokens();
  const [run, setRun] = useState<Run | null>(null);
  const waiting = !run && isWaiting(auth);
  const { timedOut, retrying, retry } = useServerWait(waiting);

  const userId = session?.user.id;
  // Only the run that created the account asks for its missing password. Later, the sign-in screen does.
  const unsafe = !run && lacksPassword(auth);
  // After a reload, a browser opens this page again, even if the set-up is finished.
  const finished = !run && returning !== '1' && Boolean(profile?.onboarding_completed_at);
  const elsewhere = unsafe ? '/login' : finished ? '/(tabs)' : null;
  useEffect(() => {
    if (elsewhere) resetTo(router, elsewhere);
  }, [elsewhere, router]);
  const known = !elsewhere && !isWaiting(auth) && (!userId || profile !== null);
  const begin = useEffectEvent(() => beginRun(userId ? { id: userId, profile } : null, returning === '1'));
  useEffect(() => {
    if (run || !known) return;
    let gone = false;
    void begin().then((next) => {
      if (!gone) setRun(next);
    });
    return () => {
      gone = true;
    };
  }, [run, known, userId]);

  if (run) return <Wizard run={run} onEnd={() => setRun(null)} />;
  if (timedOut || retrying || (!waiting && !known && !elsewhere)) {
    return <ServerUnreachable retrying={retrying} onRetry={retry} />;
  }
  return (
    <View style={[styles.center, { backgroundColor: bg }]}>
      <ActivityIndicator size="large" color={Colors.light.tint} />
    </View>
  );
}

const styles = StyleSheet.create({ center: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
