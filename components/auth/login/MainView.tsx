/*
 * Lays out the start page of the login screen: a log-in or sign-up switch, an e-mail or phone
 * switch, the matching form, the social buttons and a note. Both switches write to the shared
 * login form through switchTo, and the next render reads isLogin and loginMethod back to choose
 * the title and form. No state is kept here.
 */
import { StyleSheet, View } from 'react-native';

import { Appear } from '@/components/auth/Appear';
import { EmailForm } from '@/components/auth/login/EmailForm';
import { PhoneForm } from '@/components/auth/login/PhoneForm';
import { SocialButtons } from '@/components/auth/login/SocialButtons';
import { Title } from '@/components/auth/login/parts';
import { texts } from '@/components/auth/login/texts';
import type { Login } from '@/components/auth/login/useLogin';
import { AppText } from '@/components/ui/AppText';
import { Segments } from '@/components/ui/Segments';
import { fade, Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/** The forms for logging in and signing up by e-mail, phone or Google. */
export function MainView({ login }: { login: Login }) {
  const { isLogin, loginMethod } = login.form;
  const t = useTexts(texts);
  const { success } = useColors();
  // Serves as the selected segment and as a React key. The title remounts when the tab changes;
  // the form's key adds the method, as in "signup phone", so a change of either remounts the form.
  // Typed text survives that because it lives in login.form, but state local to a form, such as
  // sending in PhoneForm, starts afresh.
  const tab = isLogin ? 'login' : 'signup';
  // Both forms take the same single login prop, which is what lets one JSX element stand for
  // either.
  const Form = loginMethod === 'email' ? EmailForm : PhoneForm;
  return (
    <>
      <Appear key={tab} rises>
        <Title>{isLogin ? t.loginWelcomeBack : t.loginCreateAccount}</Title>
      </Appear>
      <Segments
        items={[
          { key: 'login', label: t.login },
          { key: 'signup', label: t.signup },
        ]}
        selected={tab}
        onSelect={(key) => login.switchTo({ isLogin: key === 'login' })}
      />
      <Segments
        look="tinted"
        items={[
          { key: 'email', label: t.loginMethodEmail, icon: 'envelope-o' },
          { key: 'phone', label: t.loginMethodPhone, icon: 'mobile' },
        ]}
        selected={loginMethod}
        onSelect={(key) => login.switchTo({ loginMethod: key })}
      />
      <Appear key={`${tab} ${loginMethod}`} rises>
        <Form login={login} />
      </Appear>
      <SocialButtons />
      <View style={[styles.eco, { backgroundColor: fade(success, 0.08) }]}>
        <AppText balanced tone="success" size="caption" weight="medium" style={styles.ecoText}>
          {t.eco}
        </AppText>
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  eco: { borderRadius: Radius.row, paddingVertical: Space.s, paddingHorizontal: Space.m },
  ecoText: { textAlign: 'center' },
});
