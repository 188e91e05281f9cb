/*
 * Shows a divider and a sign-in button for each provider switched on in PROVIDERS. A press starts
 * the provider's flow on the auth context and ignores the returned promise, so nothing here tracks
 * progress. SocialButton takes its colours from LOOKS and only its border from the theme.
 */
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppleGlyph, GoogleGlyph } from '@/components/auth/glyphs';
import { AppText } from '@/components/ui/AppText';
import { Radius, Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useTexts } from '@/hooks/useTexts';
import { useColors, useColorScheme } from '@/hooks/useTheme';

/** Apple's sign-in does not exist on Android. */
const PROVIDERS = { apple: false, google: true };

/** Button colours, the same in both themes, because the providers allow only certain ones. */
const LOOKS = {
  apple: { backgroundColor: '#000000', color: '#ffffff' },
  google: { backgroundColor: '#ffffff', color: '#1f1f1f' },
};

export function SocialButtons() {
  const auth = useAuthContext();
  const t = useTexts();
  const { border } = useColors();
  // One element used twice, on either side of the divider text. Both copies have flex 1, so the
  // text stays centred.
  const line = <View style={[styles.line, { backgroundColor: border }]} />;
  return (
    <View style={styles.block}>
      <View style={styles.row}>
        {line}
        <AppText size="small" tone="muted">
          {t.loginOrDivider}
        </AppText>
        {line}
      </View>
      <View style={styles.row}>
        {PROVIDERS.apple && (
          <SocialButton look="apple" label={t.loginAppleShort} onPress={() => void auth.signInWithApple()}>
            <AppleGlyph />
          </SocialButton>
        )}
        {PROVIDERS.google && (
          <SocialButton look="google" label={t.loginGoogleShort} onPress={() => void auth.signInWithGoogle()}>
            <GoogleGlyph />
          </SocialButton>
        )}
      </View>
    </View>
  );
}

interface ButtonProps {
  /**
   * Tied to the keys of LOOKS, so a button for a further provider does not type-check until its
   * colours are listed there.
   */
  look: keyof typeof LOOKS;
  label: string;
  onPress: () => void;
  children: ReactNode;
}

function SocialButton({ look, label, onPress, children }: ButtonProps) {
  const { border } = useColors();
  // In the dark theme the border takes the button's own fill and so cannot be seen. It is
  // recoloured rather than removed, which keeps the 1.5 width and the same size in both themes.
  const dark = useColorScheme() === 'dark';
  const { backgroundColor, color } = LOOKS[look];
  return (
    <Pressable
      role="button"
      onPress={onPress}
      style={({ pressed }) => [
        styles.button,
        { backgroundColor, borderColor: dark ? backgroundColor : border },
        pressed && styles.pressed,
      ]}
    >
      {children}
      <AppText size="body" weight="semiBold" style={{ color }}>
        {label}
      </AppText>
    </Pressable>
  );
}

/**
 * The buttons have flex 1: two would split the row evenly, and a single one fills it.
 */
const styles = StyleSheet.create({
  block: { gap: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: Space.m },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  button: {
    flex: 1,
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
    borderRadius: Radius.control,
    borderWidth: 1.5,
  },
  pressed: { opacity: 0.7 },
});
