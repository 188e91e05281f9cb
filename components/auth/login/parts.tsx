import { useState, type ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { MessageBanner } from '@/components/auth/MessageBanner';
import { PhoneField } from '@/components/auth/PhoneField';
import type { Login } from '@/components/auth/login/useLogin';
import { AppText } from '@/components/ui/AppText';
import { GradientButton } from '@/components/ui/Button';
import { FitText } from '@/components/ui/FitText';
import { AppFonts, type Palette } from '@/constants/theme';
import { normalizePhoneLocal } from '@/lib/auth/phone';
import { staysOnSubmit } from '@/lib/platform/keyboard';

/** What the views of the sign-in screen are made of. */

export function Title({ colors, children }: { colors: Palette; children: string }) {
  return (
    <FitText
      role="heading"
      aria-level={2}
      minimumFontScale={0.55}
      style={[styles.title, { color: colors.text }]}
    >
      {children}
    </FitText>
  );
}

export function Hint({ colors, children }: { colors: Palette; children: string }) {
  return <AppText style={[styles.hint, { color: colors.placeholder }]}>{children}</AppText>;
}

export function Note({ colors, children }: { colors: Palette; children: string }) {
  return <AppText style={[styles.note, { color: colors.placeholder }]}>{children}</AppText>;
}

/**
 * The error of the account. While a new try is under way the old one leaves its place empty:
 * the button under the finger must not move.
 */
export function ErrorBanner({ login: { error, busy, colors } }: { login: Login }) {
  const [last, setLast] = useState<string | null>(null);
  const kept = error ?? (busy ? last : null);
  if (kept !== last) setLast(kept);
  if (!kept) return null;
  return error ? (
    <MessageBanner message={error} colors={colors} />
  ) : (
    <View aria-hidden style={styles.hidden}>
      <MessageBanner message={kept} colors={colors} />
    </View>
  );
}

/** The main step of a view. While it is under way it says so and takes no second press. */
export function MainButton(props: {
  login: Login;
  label: string;
  busy?: boolean;
  disabled?: boolean;
  onPress: () => void;
}) {
  const { login, label, busy = login.busy, disabled, onPress } = props;
  return (
    <GradientButton
      label={busy ? login.t.pleaseWait : label}
      busy={busy}
      disabled={disabled && !busy}
      onPress={onPress}
      style={styles.main}
    />
  );
}

export function TextLink(props: {
  label: string;
  color: string;
  disabled?: boolean;
  onPress: () => void;
  children?: ReactNode;
}) {
  const { label, color, disabled, onPress } = props;
  return (
    <Pressable
      role="button"
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      hitSlop={6}
      style={({ pressed }) => [styles.link, pressed && styles.pressed]}
    >
      <AppText style={[styles.linkLabel, { color }]}>{label}</AppText>
    </Pressable>
  );
}

/** The phone number of a view, in the region chosen for the whole screen. */
export function PhoneEntry(props: {
  login: Login;
  fieldKey: 'phone' | 'resetPhone';
  value: string;
  onChange: (digits: string) => void;
  onPressRegion: () => void;
  onSubmit: () => void;
}) {
  const { login, fieldKey, value, onChange, onPressRegion, onSubmit } = props;
  const { t, colors, country, focus, locale } = login;
  const region = locale === 'zh' ? country?.nameZh : country?.nameEn;
  return (
    <>
      <AppText style={[styles.label, { color: colors.text }]}>{t.loginPhoneNumber}</AppText>
      <PhoneField
        colors={colors}
        focused={focus.focusedField === fieldKey}
        onFocus={() => focus.setFocusedField(fieldKey)}
        onBlur={() => focus.setFocusedField(null)}
        flag={country?.flag}
        regionHint={t.loginRegionHint}
        regionLabel={region ? `${t.loginRegionHint}: ${region}` : t.loginSelectRegion}
        onPressRegion={onPressRegion}
        aria-label={t.loginPhoneNumber}
        placeholder={t.loginPhonePlaceholder}
        value={value}
        onChangeText={(text) => onChange(normalizePhoneLocal(text, country?.dial ?? ''))}
        {...staysOnSubmit}
        onSubmitEditing={onSubmit}
      />
      <Note colors={colors}>{t.loginPhoneCrossRegionWarn}</Note>
    </>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 22, lineHeight: 30, fontFamily: AppFonts.bold, textAlign: 'center' },
  hint: { fontSize: 14, lineHeight: 21, textAlign: 'center' },
  note: { fontSize: 12, lineHeight: 18 },
  label: { fontSize: 14, fontFamily: AppFonts.medium },
  hidden: { opacity: 0 },
  main: { minHeight: 52 },
  link: { alignSelf: 'center', minHeight: 32, justifyContent: 'center', paddingHorizontal: 8 },
  linkLabel: { fontSize: 14, fontFamily: AppFonts.medium },
  pressed: { opacity: 0.6 },
});
