import { useLocalSearchParams, useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Appear } from '@/components/auth/Appear';
import { AuthFooter } from '@/components/auth/AuthFooter';
import { DismissKeyboardView } from '@/components/auth/DismissKeyboardView';
import { Hero } from '@/components/auth/Hero';
import { BackButton, LangToggle } from '@/components/auth/hero-buttons';
import { BindEmailView } from '@/components/auth/login/BindEmailView';
import { CodeView } from '@/components/auth/login/CodeView';
import { ForgotView } from '@/components/auth/login/ForgotView';
import { MainView } from '@/components/auth/login/MainView';
import { NewPasswordView } from '@/components/auth/login/NewPasswordView';
import { PullCard } from '@/components/auth/login/PullCard';
import type { LoginView } from '@/components/auth/login/login-state';
import { useLogin, type Login } from '@/components/auth/login/useLogin';
import { AboveKeyboard } from '@/components/ui/AboveKeyboard';
import { getI18n, type I18nTable } from '@/constants/i18n';
import { I18nProvider, useLocale } from '@/hooks/useLocale';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/**
 * The screen for signing in, signing up and resetting a password. It does not navigate after a sign-in: the
 * auth gate does.
 */
export function LoginScreen() {
  // Other screens prefer the profile's language. Here the language button decides, also for a signed-in user who still
  // has to choose a new password.
  const locale = useLocale();
  return (
    <I18nProvider value={getI18n(locale)}>
      <Page />
    </I18nProvider>
  );
}

function Page() {
  const login = useLogin();
  const t = useTexts();
  const { background } = useColors();
  const { bottom } = useSafeAreaInsets();
  const router = useRouter();
  const { from } = useLocalSearchParams<{ from?: string }>();
  const { view } = login;
  const isMain = view.name === 'main';
  return (
    <AboveKeyboard style={{ backgroundColor: background }}>
      <DismissKeyboardView>
        <Hero subtitle={subtitleOf(view, t)} features={isMain ? t.loginFeaturesList : undefined} />
        {!isMain && <BackButton onPress={login.back} />}
        {isMain && from === 'onboarding' && <BackButton onPress={() => router.replace('/onboarding')} />}
        <LangToggle />
        <PullCard>
          <Appear key={keyOf(view)} style={styles.content}>
            <Content login={login} view={view} />
          </Appear>
        </PullCard>
        <AuthFooter bottomInset={bottom} />
      </DismissKeyboardView>
    </AboveKeyboard>
  );
}

function Content({ login, view }: { login: Login; view: LoginView }) {
  switch (view.name) {
    case 'main':
      return <MainView login={login} />;
    case 'code':
      return <CodeView login={login} sent={view} />;
    case 'forgot':
      return <ForgotView login={login} />;
    case 'newPassword':
      return <NewPasswordView login={login} />;
    case 'bindEmail':
      return <BindEmailView login={login} />;
  }
}

/**
 * The key of a view. A code sent to another address or number gets a new view, with empty boxes and a full countdown.
 */
const keyOf = (view: LoginView): string => (view.name === 'code' ? `${view.use} ${view.target}` : view.name);

function subtitleOf(view: LoginView, t: I18nTable): string {
  if (view.name === 'main') return t.loginTagline;
  if (view.name === 'bindEmail') return t.bindEmailTitle;
  if (view.name !== 'code' || view.use === 'reset') return t.resetPassword;
  return view.by === 'email' ? t.verifyEmail : '';
}

const styles = StyleSheet.create({
  content: { width: '100%', maxWidth: 440, alignSelf: 'center', gap: 12 },
});
