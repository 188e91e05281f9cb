/*
 * Wraps PhoneField with the texts, region picker and submit behaviour that the sign-in views have
 * in common. The region comes from the shared login form, while the number itself is passed in by
 * the parent.
 */
import { StyleSheet } from 'react-native';

import { PhoneField } from '@/components/auth/PhoneField';
import { GlobeGlyph } from '@/components/auth/glyphs';
import type { Login } from '@/components/auth/login/useLogin';
import { AppText } from '@/components/ui/AppText';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { countryOf } from '@/lib/auth/phone';
import { staysOnSubmit } from '@/lib/platform/keyboard';

interface Props {
  login: Login;
  /**
   * Owned by the parent, because the log-in form and the reset view keep separate numbers,
   * phoneText and resetPhoneText.
   */
  value: string;
  onChangeText: (digits: string) => void;
  /**
   * Runs on the keyboard's submit key. Nothing is checked here, so the parent must validate the
   * number and guard against repeats.
   */
  onSubmit: () => void;
}

/** The phone number field of a sign-in view. All views share the selected region. */
export function PhoneEntry({ login, value, onChangeText, onSubmit }: Props) {
  const t = useTexts();
  const { tint } = useColors();
  const { selectedIso } = login.form;
  // Finds no country while no region is chosen; the field then shows a globe and a prompt in place
  // of the flag.
  const country = countryOf(selectedIso);
  return (
    <PhoneField
      label={t.loginPhoneNumber}
      hint={t.loginPhoneCrossRegionWarn}
      placeholder={t.loginPhonePlaceholder}
      value={value}
      onChangeText={onChangeText}
      {...staysOnSubmit}
      onSubmitEditing={onSubmit}
      iso={selectedIso}
      onSelectRegion={login.chooseRegion}
      picker={{
        title: t.loginSelectRegion,
        notAvailableLabel: t.loginNotAvailable,
        isDialSupported: login.regions.isDialSupported,
      }}
    >
      {country ? (
        <AppText style={styles.flag}>{country.flag}</AppText>
      ) : (
        <>
          <GlobeGlyph color={tint} />
          <AppText weight="medium" tone="accent" style={styles.region}>
            {t.loginRegionHint}
          </AppText>
        </>
      )}
    </PhoneField>
  );
}

const styles = StyleSheet.create({ flag: { fontSize: 22, lineHeight: 28 }, region: { fontSize: 14 } });
