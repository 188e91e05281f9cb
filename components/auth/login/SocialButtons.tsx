import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppleGlyph, GoogleGlyph } from '@/components/auth/glyphs';
import type { Login } from '@/components/auth/login/useLogin';
import { AppText } from '@/components/ui/AppText';
import { AppFonts } from '@/constants/theme';
import { useColorScheme } from '@/hooks/useTheme';

/** Apple's sign-in does not exist on Android. */
const PROVIDERS = { apple: false, google: true };

export function SocialButtons({ login: { t, colors, auth } }: { login: Login }) {
  const dark = useColorScheme() === 'dark';
  if (!PROVIDERS.apple && !PROVIDERS.google) return null;
  const line = <View style={[styles.line, { backgroundColor: colors.border }]} />;
  return (
    <View style={styles.block}>
      <View style={styles.row}>
        {line}
        <AppText style={[styles.or, { color: colors.placeholder }]}>{t.loginOrDivider}</AppText>
        {line}
      </View>
      <View style={styles.row}>
        {PROVIDERS.apple && (
          <SocialButton
            label={t.loginAppleShort}
            background="#000000"
            color="#ffffff"
            border="#000000"
            onPress={() => void auth.signInWithApple()}
          >
            <AppleGlyph />
          </SocialButton>
        )}
        {PROVIDERS.google && (
          <SocialButton
            label={t.loginGoogleShort}
            background="#ffffff"
            color="#1f1f1f"
            border={dark ? 'rgba(0,0,0,0.12)' : colors.border}
            onPress={() => void auth.signInWithGoogle()}
          >
            <GoogleGlyph />
          </SocialButton>
        )}
      </View>
    </View>
  );
}

function SocialButton(props: {
  label: string;
  background: string;
  color: string;
  border: string;
  onPress: () => void;
  children: ReactNode;
}) {
  return (
    <Pressable
      role="button"
      onPress={props.onPress}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor: props.background, borderColor: props.border },
        pressed && styles.pressed,
      ]}
    >
      {props.children}
      <AppText style={[styles.label, { color: props.color }]}>{props.label}</AppText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  block: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 12 },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  or: { fontSize: 13 },
  button: {
    flex: 1,
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    borderRadius: 14,
    borderWidth: 1.5,
  },
  pressed: { opacity: 0.7 },
  label: { fontSize: 15, fontFamily: AppFonts.semiBold },
});
