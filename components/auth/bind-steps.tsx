/*
 * Provides two forms that turn what the user types into an address or number for the parent. Each
 * keeps its raw input in local state and checks it only on submit, from the keyboard or the
 * button. The parent receives the result or null, and gives back `busy` and `error`.
 */
import { useState } from 'react';

import { Hint } from '@/components/auth/Hint';
import { PhoneField } from '@/components/auth/PhoneField';
import { emailFieldProps } from '@/components/auth/field-props';
import { GlobeGlyph } from '@/components/auth/glyphs';
import { texts } from '@/components/auth/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { TextField } from '@/components/ui/TextField';
import { useSupportedDials } from '@/hooks/useSupportedDials';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { normalizePhoneLocal } from '@/lib/auth/phone';

const EMAIL = /^[^@\s]+@[^@\s]+\.[^@\s]+$/;
/** Shorter numbers are rejected at once. Whether a longer one exists is checked by the server. */
const MIN_DIGITS = 4;

/** The first step of binding: the user enters the address or number. */

interface Props {
  busy: boolean;
  error: string | null;
  /** Called with null when the entered text cannot be an address or number. */
  onSubmit: (address: string | null) => void;
}

export function EmailStep({ busy, error, onSubmit }: Props) {
  const t = useTexts();
  const [typed, setTyped] = useState('');
  const submit = () => {
    const email = typed.trim().toLowerCase();
    onSubmit(EMAIL.test(email) ? email : null);
  };
  return (
    <>
      <Hint>{t.bindEmailHint}</Hint>
      <TextField
        {...emailFieldProps}
        placeholder={t.bindEmailPlaceholder2}
        error={error}
        value={typed}
        onChangeText={setTyped}
        onSubmitEditing={submit}
      />
      <Button label={t.bindSendCode} busy={busy} onPress={submit} />
    </>
  );
}

export function PhoneStep({ busy, error, onSubmit }: Props) {
  const t = useTexts(texts);
  const { icon } = useColors();
  const { isDialSupported } = useSupportedDials();
  // An empty `dial` means that no region is chosen. The globe is then shown, and submitting gives
  // null however many digits there are.
  const [region, setRegion] = useState({ iso: '', dial: '' });
  const [digits, setDigits] = useState('');
  // Calling code 44 with the digits 12345 gives "+4412345"; with the digits 123 it gives null.
  const submit = () =>
    onSubmit(region.dial && digits.length >= MIN_DIGITS ? `+${region.dial}${digits}` : null);
  return (
    <>
      <Hint>{t.bindPhoneHint}</Hint>
      <PhoneField
        placeholder={t.bindPhonePlaceholder}
        error={error}
        value={digits}
        onChangeText={setDigits}
        onSubmitEditing={submit}
        iso={region.iso}
        onSelectRegion={(iso, dial) => {
          setRegion({ iso, dial });
          // Digits typed before the region was chosen are normalized for the new calling code. It
          // is taken from the argument, because `region` still holds the old one during this
          // render.
          setDigits(normalizePhoneLocal(digits, dial));
        }}
        picker={{ title: t.bindSelectRegion, notAvailableLabel: t.regionNotAvailable, isDialSupported }}
      >
        {region.dial ? <AppText size="body">{`+${region.dial}`}</AppText> : <GlobeGlyph color={icon} />}
      </PhoneField>
      <Button label={t.bindContinue} busy={busy} onPress={submit} />
      <Hint size="caption">{t.smsConsentNotice}</Hint>
    </>
  );
}
