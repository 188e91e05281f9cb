import { useLocalSearchParams, useRouter } from 'expo-router';
import { useState } from 'react';
import { KeyboardAvoidingView, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { Appear } from '@/components/auth/Appear';
import { AuthFooter } from '@/components/auth/AuthFooter';
import { DismissKeyboardView } from '@/components/auth/DismissKeyboardView';
import { Hero } from '@/components/auth/Hero';
import { RegionPicker } from '@/components/auth/RegionPicker';
import { BackButton, LangToggle } from '@/components/auth/hero-buttons';
import { BindEmailView } from '@/components/auth/login/BindEmailView';
import { CodeView } from '@/components/auth/login/CodeView';
import { ForgotView } from '@/components/auth/login/ForgotView';
import { MainView } from '@/components/auth/login/MainView';
import { NewPasswordView } from '@/components/auth/login/NewPasswordView';
import { PullCard } from '@/components/auth/login/PullCard';
import { codeFlow } from '@/components/auth/login/code-flows';
import type { LoginView } from '@/components/auth/login/login-state';
import { useLogin, type Login } from '@/components/auth/login/useLogin';
import { TermsTextSheet } from '@/components/legal/TermsTextSheet';
import { AppFonts } from '@/constants/theme';

/** Every way into the app. It leads nowhere itself: once somebody is signed in, the gate takes over. */
export function LoginScreen() {
  const login = useLogin();
  const { t, colors, view, locale, form, regions } = login;
  const insets = useSafeAreaInsets();
  const router = useRouter();
  const { from } = useLocalSearchParams<{ from?: string }>();
  const [open, setOpen] = useState<'regions' | 'terms' | null>(null);
  const close = () => setOpen(null);

  const isMain = view.name === 'main';
  const back = isMain ? () => router.replace('/onboarding') : backOf(view, login);

  return (
    <KeyboardAvoidingView behavior="height" style={[styles.screen, { backgroundColor: colors.background }]}>
      <DismissKeyboardView>
        <Hero
          subtitle={isMain ? t.loginTagline : subtitleOf(view, login)}
          features={isMain ? t.loginFeaturesList : undefined}
          colors={colors}
          insets={insets}
        />
        {(!isMain || from === 'onboarding') && (
          <BackButton
            label={isMain ? t.loginBackToOnboarding : t.loginBack}
            topInset={insets.top}
            onPress={back}
          />
        )}
        <LangToggle label={t.loginLangToggle} topInset={insets.top} onPress={login.toggleLanguage} />
        <PullCard colors={colors}>
          <Appear key={keyOf(view)} style={styles.content}>
            <Content login={login} view={view} onPressRegion={() => setOpen('regions')} />
          </Appear>
        </PullCard>
        <AuthFooter
          textColor={colors.placeholder}
          secureNote={t.loginSecureNote}
          privacyTerms={t.loginPrivacyTerms}
          onPrivacyTerms={() => setOpen('terms')}
          copyright={t.loginCopyright}
          bottomInset={insets.bottom}
        />
      </DismissKeyboardView>
      <RegionPicker
        visible={open === 'regions'}
        onClose={close}
        zh={locale === 'zh'}
        title={t.loginSelectRegion}
        notAvailableLabel={t.loginNotAvailable}
        selectedIso={form.selectedIso}
        isDialSupported={regions.isDialSupported}
        onSelect={login.chooseRegion}
        theme={{
          ...colors,
          accent: colors.tint,
          fontBold: AppFonts.bold,
          fontSemiBold: AppFonts.semiBold,
          fontMedium: AppFonts.medium,
        }}
      />
      <TermsTextSheet
        visible={open === 'terms'}
        onClose={close}
        title={locale === 'zh' ? '隐私政策 · 服务条款' : 'Privacy · Terms'}
      />
    </KeyboardAvoidingView>
  );
}

function Content(props: { login: Login; view: LoginView; onPressRegion: () => void }) {
  const { login, view, onPressRegion } = props;
  switch (view.name) {
    case 'code':
      return <CodeView login={login} view={view} />;
    case 'newPassword':
      return <NewPasswordView login={login} by={view.by} />;
    case 'forgot':
      return <ForgotView login={login} onPressRegion={onPressRegion} />;
    case 'bindEmail':
      return <BindEmailView login={login} />;
    case 'main':
      return <MainView login={login} onPressRegion={onPressRegion} />;
  }
}

/** A code view lives as long as its target: a new one starts with empty boxes and a full countdown. */
const keyOf = (view: LoginView): string => (view.name === 'code' ? `${view.use} ${view.target}` : view.name);

const backOf = (view: LoginView, login: Login) =>
  view.name === 'code' ? codeFlow(view, login).back : login.backToLogin;

/** Under the logo; the code of a phone sign-in says all it has to say in the card. */
function subtitleOf(view: LoginView, { t }: Login): string {
  if (view.name === 'bindEmail') return t.bindEmailTitle;
  if (view.name !== 'code' || view.use === 'reset') return t.resetPassword;
  return view.by === 'email' ? t.verifyEmail : '';
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { width: '100%', maxWidth: 440, alignSelf: 'center', gap: 12 },
});
