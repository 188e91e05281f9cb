import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { GradientButton } from '@/components/ui/Button';
import { Icon } from '@/components/ui/Icon';
import { AppFonts } from '@/constants/theme';
import { useAuthContext, useUserLocale } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { alert } from '@/lib/platform/dialog';
import { resetTo } from '@/lib/startup/reset-to';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** A person in the middle: the targets are roughly right for most until the real answers come. */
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

const TEXTS = {
  zh: {
    title: '欢迎来到 Zuruvuz',
    body: '我们先按一位身高 168 厘米、体重 65 公斤、希望保持体重的人来计算目标。您自己的信息以后可以再填写。',
    guestBody: '记录每一餐，了解 49 种营养素。请先登录或注册。',
    start: '开始使用',
    signIn: '登录或注册',
    failed: '保存失败',
  },
  en: {
    title: 'Welcome to Zuruvuz',
    body: 'We start with the targets of a person of 168 cm and 65 kg who wants to keep their weight. You can enter your own details later.',
    guestBody: 'Log what you eat and see 49 nutrients. Please sign in or create an account first.',
    start: 'Get started',
    signIn: 'Sign in or sign up',
    failed: 'Could not save',
  },
};

/** The set-up on one page: everything is answered already. The wizard with its questions takes this place. */
export function OnboardingScreen() {
  const { isAuthenticated, updateProfile } = useAuthContext();
  const router = useRouter();
  const colors = useColors();
  const texts = TEXTS[useUserLocale()];
  const { serverUnreachableBody } = useTexts();
  const [saving, setSaving] = useState(false);

  const finish = async () => {
    setSaving(true);
    try {
      await updateProfile({ ...ANSWERS, onboarding_completed_at: new Date().toISOString() });
      resetTo(router, '/(tabs)');
    } catch (error) {
      console.warn('[onboarding] not saved:', error);
      void alert(texts.failed, serverUnreachableBody);
    }
    setSaving(false);
  };

  return (
    <View style={[styles.page, { backgroundColor: colors.background }]}>
      <Icon name="leaf" size={44} color={colors.tint} />
      <AppText role="heading" style={[styles.title, { color: colors.text }]}>
        {texts.title}
      </AppText>
      <AppText style={[styles.body, { color: colors.icon }]}>
        {isAuthenticated ? texts.body : texts.guestBody}
      </AppText>
      {isAuthenticated ? (
        <GradientButton
          label={texts.start}
          busy={saving}
          onPress={() => void finish()}
          style={styles.button}
        />
      ) : (
        <GradientButton
          label={texts.signIn}
          onPress={() => router.push('/login?from=onboarding')}
          style={styles.button}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 16 },
  title: { fontSize: 24, fontFamily: AppFonts.bold, textAlign: 'center' },
  body: { fontSize: 15, lineHeight: 23, textAlign: 'center', maxWidth: 340 },
  button: { marginTop: 12, minWidth: 220 },
});
