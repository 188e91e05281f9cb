import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { RegionPicker } from '@/components/auth/RegionPicker';
import type { SheetColors } from '@/components/auth/identity-sheet';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { TextField } from '@/components/ui/TextField';
import type { I18nTable } from '@/constants/i18n';
import { AppFonts } from '@/constants/theme';
import { useSupportedDials } from '@/hooks/useSupportedDials';
import { normalizePhoneLocal } from '@/lib/auth/phone';
import { dismissKeyboard } from '@/lib/platform/keyboard';

interface Phone {
  /** Empty as long as no region is chosen. */
  dial: string;
  digits: string;
}

interface Props {
  phone: Phone;
  setPhone: (phone: Phone) => void;
  onSubmit: () => void;
  colors: SheetColors;
  t: I18nTable;
  zh: boolean;
}

/** A number to bind: its calling code and its digits. */
export function BindPhoneEntry({ phone, setPhone, onSubmit, colors, t, zh }: Props) {
  const { isDialSupported } = useSupportedDials();
  const [iso, setIso] = useState('');
  const [choosing, setChoosing] = useState(false);
  const write = (text: string, dial = phone.dial) =>
    setPhone({ dial, digits: normalizePhoneLocal(text, dial) });
  return (
    <View style={styles.row}>
      <Pressable
        role="button"
        aria-label={phone.dial ? `${t.bindSelectRegion}: +${phone.dial}` : t.bindSelectRegion}
        onPress={() => {
          dismissKeyboard();
          setChoosing(true);
        }}
        style={[styles.region, { borderColor: colors.border }]}
      >
        <AppText style={[styles.dial, { color: phone.dial ? colors.text : colors.placeholder }]}>
          {phone.dial ? `+${phone.dial}` : '🌐'}
        </AppText>
        <Icon name="caret-down" size={12} color={colors.placeholder} />
      </Pressable>
      <TextField
        placeholder={t.bindPhonePlaceholder}
        keyboardType="phone-pad"
        autoComplete="tel"
        value={phone.digits}
        onChangeText={(text) => write(text)}
        onSubmitEditing={onSubmit}
        style={styles.number}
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
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 10 },
  region: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minWidth: 76,
    height: 48,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 12,
  },
  dial: { fontSize: 16 },
  number: { flex: 1, minWidth: 0 },
});
