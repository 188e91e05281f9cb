import { useEffect, useState, type ComponentProps, type ReactNode } from 'react';
import { Pressable, StyleSheet } from 'react-native';

import { RegionPicker } from '@/components/auth/RegionPicker';
import { Icon } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { TextField } from '@/components/ui/TextField';
import { Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';
import { countryOf, normalizePhoneLocal, preparePhoneCheck } from '@/lib/auth/phone';
import { dismissKeyboard } from '@/lib/platform/keyboard';

type PickerProps = ComponentProps<typeof RegionPicker>;

interface Props extends Omit<ComponentProps<typeof TextField>, 'onChangeText'> {
  /** Called with the typed digits without the calling code. */
  onChangeText: (digits: string) => void;
  /** The ISO code of the selected region, such as "GB". Empty when none is selected. */
  iso: string;
  /** The parent also normalizes the digits typed so far, which may begin with the calling code. */
  onSelectRegion: PickerProps['onSelect'];
  picker: Pick<PickerProps, 'title' | 'notAvailableLabel' | 'isDialSupported'>;
  /** Content of the button that opens the picker. */
  children: ReactNode;
}

/** A phone number with its region, which is chosen from a list. */
export function PhoneField({ onChangeText, iso, onSelectRegion, picker, children, ...field }: Props) {
  const t = useTexts();
  const colors = useColors();
  const language = useLanguage();
  const [choosing, setChoosing] = useState(false);
  const country = countryOf(iso);
  useEffect(preparePhoneCheck, []);
  const name = country && { zh: country.nameZh, en: country.nameEn }[language];
  return (
    <>
      <TextLimit max={1.1}>
        <TextField
          keyboardType="phone-pad"
          autoComplete="tel"
          {...field}
          onChangeText={(text) => onChangeText(normalizePhoneLocal(text, country?.dial ?? ''))}
          before={
            <Pressable
              role="button"
              aria-label={country ? `${t.loginRegionHint}: ${name} +${country.dial}` : picker.title}
              onPress={() => {
                dismissKeyboard();
                setChoosing(true);
              }}
              hitSlop={8}
              style={[styles.region, { borderColor: colors.border }]}
            >
              <Reach x={8} y={8} />
              {children}
              <Icon name="caret-down" size={12} color={colors.icon} />
            </Pressable>
          }
        />
      </TextLimit>
      <RegionPicker
        {...picker}
        visible={choosing}
        onClose={() => setChoosing(false)}
        selectedIso={iso}
        onSelect={onSelectRegion}
      />
    </>
  );
}

const styles = StyleSheet.create({
  region: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    height: 32,
    paddingRight: Space.m,
    marginRight: Space.m,
    borderRightWidth: 1,
  },
});
