import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { MessageBanner } from '@/components/auth/MessageBanner';
import { PhoneField } from '@/components/auth/PhoneField';
import { GlobeGlyph } from '@/components/auth/glyphs';
import type { Login } from '@/components/auth/login/useLogin';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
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
    <Button
      label={busy ? login.t.pleaseWait : label}
      busy={busy}
      disabled={disabled && !busy}
      onPress={onPress}
      style={styles.main}
    />
  );
}

/** The phone number of a view, in the region chosen for the whole screen. */
export function PhoneEntry(props: {
  login: Login;
  value: string;
  onChange: (digits: string) => void;
  onPressRegion: () => void;
  onSubmit: () => void;
}) {
  const { login, value, onChange, onPressRegion, onSubmit } = props;
  const { t, colors, country, locale } = login;
  const region = locale === 'zh' ? country?.nameZh : country?.nameEn;
  return (
    <>
      <PhoneField
        label={t.loginPhoneNumber}
        region={
          country ? (
            <AppText style={styles.flag}>{country.flag}</AppText>
          ) : (
            <>
              <GlobeGlyph color={colors.tint} />
              <AppText weight="medium" tone="accent" style={styles.region}>
                {t.loginRegionHint}
              </AppText>
            </>
          )
        }
        regionLabel={region ? `${t.loginRegionHint}: ${region}` : t.loginSelectRegion}
        onPressRegion={onPressRegion}
        placeholder={t.loginPhonePlaceholder}
        value={value}
        onChangeText={(text) => onChange(normalizePhoneLocal(text, country?.dial ?? ''))}
        {...staysOnSubmit}
        onSubmitEditing={onSubmit}
        style={styles.phone}
      />
      <Note colors={colors}>{t.loginPhoneCrossRegionWarn}</Note>
    </>
  );
}

const styles = StyleSheet.create({
  title: { fontSize: 22, lineHeight: 30, fontFamily: AppFonts.bold, textAlign: 'center' },
  hint: { fontSize: 14, lineHeight: 21, textAlign: 'center' },
  note: { fontSize: 12, lineHeight: 18 },
  phone: { gap: 12 },
  flag: { fontSize: 22, lineHeight: 28 },
  region: { fontSize: 14 },
  hidden: { opacity: 0 },
  main: { minHeight: 52 },
});
