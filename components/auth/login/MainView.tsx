import { StyleSheet, View } from 'react-native';

import { Appear } from '@/components/auth/Appear';
import { EmailForm } from '@/components/auth/login/EmailForm';
import { PhoneForm } from '@/components/auth/login/PhoneForm';
import { SocialButtons } from '@/components/auth/login/SocialButtons';
import { Title } from '@/components/auth/login/parts';
import type { Login } from '@/components/auth/login/useLogin';
import { AppText } from '@/components/ui/AppText';
import { Segments } from '@/components/ui/Segments';
import { AppFonts } from '@/constants/theme';

const ECO = {
  zh: '♻️ Zuruvuz 是一款环保型 AI 智能体，能源消耗比传统 AI 低 80%',
  en: '♻️ Zuruvuz is an environmentally friendly AI agent, producing 80% less energy consumption than traditional AI agents',
};

/** Log in or sign up, by e-mail, phone or Google. */
export function MainView({ login, onPressRegion }: { login: Login; onPressRegion: () => void }) {
  const { t, colors, auth, form, change, locale } = login;
  const { isLogin, loginMethod } = form;
  const tab = isLogin ? 'login' : 'signup';
  return (
    <>
      <Appear key={tab} rises>
        <Title colors={colors}>{isLogin ? t.loginWelcomeBack : t.loginCreateAccount}</Title>
      </Appear>
      <Segments
        items={[
          { key: 'login', label: t.login },
          { key: 'signup', label: t.signup },
        ]}
        selected={tab}
        onSelect={(key) => {
          change({ isLogin: key === 'login' });
          auth.clearError();
        }}
      />
      <Segments
        look="tinted"
        items={[
          { key: 'email', label: t.loginMethodEmail, icon: 'envelope-o' },
          { key: 'phone', label: t.loginMethodPhone, icon: 'mobile' },
        ]}
        selected={loginMethod}
        onSelect={(key) => {
          change({ loginMethod: key });
          auth.clearError();
        }}
      />
      <Appear key={`${tab} ${loginMethod}`} rises>
        {loginMethod === 'email' ? (
          <EmailForm login={login} />
        ) : (
          <PhoneForm login={login} onPressRegion={onPressRegion} />
        )}
      </Appear>
      <SocialButtons login={login} />
      <View style={[styles.eco, { backgroundColor: `${colors.success}14` }]}>
        <AppText style={[styles.ecoText, { color: colors.success }]}>{ECO[locale]}</AppText>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  eco: { borderRadius: 12, paddingVertical: 8, paddingHorizontal: 12 },
  ecoText: { fontSize: 12, lineHeight: 18, fontFamily: AppFonts.medium, textAlign: 'center' },
});
