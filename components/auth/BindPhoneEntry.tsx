/*
 * Joins a number field to a region picker. The parent owns the calling code and the digits, while
 * the chosen region and the picker's visibility are kept here. Typing and choosing a region both
 * go through write, which normalizes the digits for the calling code and hands the parent a
 * complete new phone object.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { PhoneField } from '@/components/auth/PhoneField';
import { RegionPicker } from '@/components/auth/RegionPicker';
import { GlobeGlyph } from '@/components/auth/glyphs';
import type { SheetColors } from '@/components/auth/identity-sheet';
import { AppText } from '@/components/ui/AppText';
import type { I18nTable } from '@/constants/i18n';
import { AppFonts } from '@/constants/theme';
import { useSupportedDials } from '@/hooks/useSupportedDials';
import { normalizePhoneLocal } from '@/lib/auth/phone';
import { dismissKeyboard } from '@/lib/platform/keyboard';

interface Phone {
  /** Empty as long as no region is chosen. */
  dial: string;
  /**
   * The output of normalizePhoneLocal for the current dial, kept apart from the calling code.
   */
  digits: string;
}

interface Props {
  phone: Phone;
  setPhone: (phone: Phone) => void;
  onSubmit: () => void;
  colors: SheetColors;
  t: I18nTable;
  /**
   * Picks the language of the one label that does not come from t, and is handed on to the picker.
   */
  zh: boolean;
}

/** A number to bind: its calling code and its digits. */
export function BindPhoneEntry({ phone, setPhone, onSubmit, colors, t, zh }: Props) {
  const { isDialSupported } = useSupportedDials();
  // Kept besides the dial because regions can share a calling code: +1 belongs to both the United
  // States and Canada, so the dial alone cannot tell which region was chosen.
  const [iso, setIso] = useState('');
  const [choosing, setChoosing] = useState(false);
  // The dial is a parameter because phone still holds the old one while a new region is being
  // selected. Typing leaves it out and uses the current one.
  const write = (text: string, dial = phone.dial) =>
    setPhone({ dial, digits: normalizePhoneLocal(text, dial) });
  return (
    <>
      <PhoneField
        region={
          phone.dial ? (
            <AppText style={styles.dial}>{`+${phone.dial}`}</AppText>
          ) : (
            <GlobeGlyph color={colors.placeholder} />
          )
        }
        regionLabel={phone.dial ? `${t.bindSelectRegion}: +${phone.dial}` : t.bindSelectRegion}
        onPressRegion={() => {
          // Closes the keyboard first, so that it does not stay open over the list.
          dismissKeyboard();
          setChoosing(true);
        }}
        placeholder={t.bindPhonePlaceholder}
        value={phone.digits}
        onChangeText={(text) => write(text)}
        onSubmitEditing={onSubmit}
      />
      <RegionPicker
        visible={choosing}
        onClose={() => setChoosing(false)}
        zh={zh}
        title={t.bindSelectRegion}
        notAvailableLabel={zh ? '暂未开放' : 'Not available'}
        selectedIso={iso}
        isDialSupported={isDialSupported}
        onSelect={(chosen, dial) => {
          setIso(chosen);
          // Normalizes the existing digits again for the new dial. Digits typed before a region
          // was chosen may begin with the calling code.
          write(phone.digits, dial);
        }}
        theme={{
          background: colors.card,
          text: colors.text,
          placeholder: colors.placeholder,
          border: colors.border,
          accent: colors.tint,
          fontBold: AppFonts.bold,
          fontSemiBold: AppFonts.semiBold,
          fontMedium: AppFonts.medium,
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({ dial: { fontSize: 16 } });
