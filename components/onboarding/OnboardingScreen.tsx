import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/onboarding/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { alert } from '@/lib/platform/dialog';
import { createTodayNutrition } from '@/lib/records/ledger';
import { resetTo } from '@/lib/startup/reset-to';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** Average answers, which give roughly the right targets until users can enter their own. */
const ANSWERS = {
  gender: 'other',
  birthday: '1990-01-01',
  height: 168,
  weight: 65,
  activity_level: 'light',
  health_goal: 'maintain',
  reproductive_mode: 'none',
  onboarding_version: 1,
} satisfies Partial<ProfileRow>;

/** The set-up for now: one page that stores average answers. The wizard with its questions will replace it. */
export function OnboardingScreen() {
  const { isAuthenticated, profile, updateProfile } = useAuthContext();
  const router = useRouter();
  const colors = useColors();
  const t = useTexts(texts);
  const [saving, setSaving] = useState(false);

  const finish = async ({ id, onboarding_completed_at }: ProfileRow) => {
    setSaving(true);
    try {
      // Users can open this page again later. What they have entered stays.
      if (!onboarding_completed_at) {
        await updateProfile({ ...ANSWERS, onboarding_completed_at: new Date().toISOString() });
      }
      const today = await createTodayNutrition(id);
      if (!today.success) throw new Error(today.error);
      resetTo(router, '/(tabs)');
    } catch (error) {
      console.warn('[onboarding] not saved:', error);
      void alert(t.saveFailed, t.serverUnreachableBody);
    }
    setSaving(false);
  };

  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      <Icon name="leaf" size={44} color={colors.tint} />
      <AppText role="heading" size="headline" style={styles.text}>
        {t.title}
      </AppText>
      <AppText tone="muted" size="body" balanced style={styles.text}>
        {isAuthenticated ? t.body : t.guestBody}
      </AppText>
      {isAuthenticated ? (
        <Button
          label={t.start}
          busy={saving || !profile}
          onPress={() => profile && void finish(profile)}
          style={styles.button}
        />
      ) : (
        <Button
          label={t.signIn}
          onPress={() => router.push('/login?from=onboarding')}
          style={styles.button}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: Space.xxl, gap: Space.l },
  text: { textAlign: 'center', maxWidth: 340 },
  button: { marginTop: 12, minWidth: 220 },
});
