/*
 * Runs the account step of the set-up, from choosing a method to entering the code and, if needed,
 * setting a password. One useSignUp state is created at the top and passed down, and its fields
 * decide which page is visible. The pages call its methods and do not switch to each other
 * directly. Only the link to the sign-in screen leaves this flow by itself.
 */
import { useRouter } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';

import { AuthFooter } from '@/components/auth/AuthFooter';
import { DismissKeyboardView } from '@/components/auth/DismissKeyboardView';
import { emailFieldProps } from '@/components/auth/field-props';
import { GoogleGlyph } from '@/components/auth/glyphs';
import { CodePage } from '@/components/onboarding/account/CodePage';
import { Problem } from '@/components/onboarding/account/parts';
import { PasswordPage } from '@/components/onboarding/account/PasswordPage';
import { PhoneForm } from '@/components/onboarding/account/PhoneForm';
import { signUpTexts } from '@/components/onboarding/account/texts';
import { type SignUp, useSignUp } from '@/components/onboarding/account/useSignUp';
import { ACCENT, PageTitle, useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Segments } from '@/components/ui/Segments';
import { TextField } from '@/components/ui/TextField';
import { TextLink } from '@/components/ui/TextLink';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { staysOnSubmit } from '@/lib/platform/keyboard';

/**
 * Both callbacks go straight to useSignUp; nothing in this component calls them.
 */
interface Props {
  onVerified: () => void;
  onExistingAccount: () => void;
}

/** Creates the account under which the answers are stored: by e-mail, by phone or with Google. */
export function StepSignUp(props: Props) {
  // Must stay above the pages: they are swapped as the sign-up moves on, and state held inside one
  // of them would be lost with it.
  const signUp = useSignUp(props);
  return (
    <DismissKeyboardView>
      <View style={styles.page}>
        <Page signUp={signUp} />
      </View>
      <AuthFooter />
    </DismissKeyboardView>
  );
}

/**
 * Picks the page in a fixed order: a sent code first, then a missing password, then the
 * registration form.
 */
function Page({ signUp }: { signUp: SignUp }) {
  // While a code is pending it wins over a missing password, so the password page can appear only
  // after sent is empty.
  const { sent } = signUp;
  // The key empties the boxes when a code for setting a password replaces the sign-up code.
  if (sent) return <CodePage key={String(sent.resets)} signUp={signUp} sent={sent} />;
  // This is also where a user lands who is signed in but has no password yet, for example after
  // closing the app halfway.
  return signUp.lacksPassword ? <PasswordPage signUp={signUp} /> : <Register signUp={signUp} />;
}

/**
 * The e-mail and phone forms replace each other here, so switching the method unmounts one of
 * them. What was typed is kept in signUp.form and not in the forms, so unmounting alone does not
 * lose it.
 */
function Register({ signUp }: { signUp: SignUp }) {
  const t = useTexts(signUpTexts);
  const look = useTokens();
  const auth = useAuthContext();
  const router = useRouter();
  const toSignIn = () => {
    // Otherwise the sign-in screen would open on the page for a pending code.
    auth.cancelPhoneVerification();
    // Replaces the set-up in the history, so that going back from the sign-in screen does not
    // return to this page.
    router.replace('/login');
  };
  // One element used twice, on either side of the word between the forms and the Google button.
  const line = <View style={[styles.line, { backgroundColor: look.border }]} />;
  return (
    <>
      <PageTitle title={t.title} subtitle={t.subtitle} />
      <Segments
        look="tinted"
        color={ACCENT}
        label={t.method}
        items={[
          { key: 'email', label: t.loginMethodEmail, icon: 'envelope-o' },
          { key: 'phone', label: t.loginMethodPhone, icon: 'mobile' },
        ]}
        selected={signUp.method}
        onSelect={signUp.chooseMethod}
      />
      {signUp.method === 'email' ? <EmailForm signUp={signUp} /> : <PhoneForm signUp={signUp} />}
      <View style={styles.or}>
        {line}
        <AppText size="small" style={{ color: look.sub }}>
          {t.loginOrDivider}
        </AppText>
        {line}
      </View>
      <Pressable
        role="button"
        onPress={() => void signUp.withGoogle()}
        style={({ pressed }) => [styles.google, { borderColor: look.border }, pressed && styles.pressed]}
      >
        <GoogleGlyph />
        <AppText size="label" style={styles.googleLabel}>
          {t.loginGoogleShort}
        </AppText>
      </Pressable>
      <TextLink label={t.haveAccount} onPress={toSignIn} />
    </>
  );
}

/**
 * Offers the same submit twice, from the keyboard in the password field and from the button. The
 * address field has no submit handler of its own here.
 */
function EmailForm({ signUp }: { signUp: SignUp }) {
  const t = useTexts(signUpTexts);
  // Each field reports just its own key, { email } or { password }, so keeping the other value is
  // up to change.
  const { form, change } = signUp;
  return (
    <>
      <TextField
        {...emailFieldProps}
        label={t.email}
        placeholder="name@example.com"
        value={form.email}
        onChangeText={(email) => change({ email })}
      />
      <TextField
        secureTextEntry
        autoComplete="new-password"
        label={t.password}
        placeholder={t.passwordHint}
        value={form.password}
        onChangeText={(password) => change({ password })}
        {...staysOnSubmit}
        onSubmitEditing={() => void signUp.submit()}
      />
      <Problem text={signUp.error} />
      <Button
        large
        icon="user-plus"
        label={t.signUp}
        busy={signUp.busy}
        disabled={signUp.mustWait}
        onPress={() => void signUp.submit()}
      />
    </>
  );
}

/**
 * The label of the Google button has a fixed dark colour because its ground is fixed too: a text
 * colour from a dark theme would be unreadable on white. Only its border follows the theme. The
 * radius of 26 is half the height of 52, which gives fully round ends, so change the two together.
 */
const styles = StyleSheet.create({
  page: { gap: 14, paddingHorizontal: 24, paddingTop: 24 },
  or: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  // The button is white in both themes, as Google requires.
  google: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    height: 52,
    borderRadius: 26,
    borderWidth: 1,
    backgroundColor: '#ffffff',
  },
  googleLabel: { color: '#1f1f1f' },
  pressed: { opacity: 0.75 },
});
