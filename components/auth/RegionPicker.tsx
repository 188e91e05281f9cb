import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Icon } from '@/components/ui/Icon';
import { SheetBody } from '@/components/ui/SheetBody';
import { fade, Radius, Space } from '@/constants/theme';
import { useLanguage } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { COUNTRIES, type CountryEntry } from '@/lib/auth/phone';

interface Props {
  visible: boolean;
  onClose: () => void;
  title: string;
  /** Shown under the regions that cannot be chosen. */
  notAvailableLabel: string;
  /** The ISO code of the selected region, such as "GB". Empty when none is selected. */
  selectedIso: string;
  /** Whether our text messages reach numbers with this calling code. */
  isDialSupported: (dial: string) => boolean;
  /** Called right before `onClose`. */
  onSelect: (iso: string, dial: string) => void;
}

/** Picks the region of a phone number. */
export function RegionPicker({
  visible,
  onClose,
  title,
  notAvailableLabel,
  selectedIso,
  isDialSupported,
  onSelect,
}: Props) {
  return (
    <BottomSheet visible={visible} onClose={onClose} label={title}>
      <SheetBody title={title}>
        <BottomSheetScrollView role="radiogroup" aria-label={title} style={styles.list}>
          {COUNTRIES.map((country) => (
            <Region
              key={country.iso}
              country={country}
              selected={country.iso === selectedIso}
              note={isDialSupported(country.dial) ? null : notAvailableLabel}
              onPress={() => {
                onSelect(country.iso, country.dial);
                onClose();
              }}
            />
          ))}
        </BottomSheetScrollView>
      </SheetBody>
    </BottomSheet>
  );
}

interface RegionProps {
  country: CountryEntry;
  selected: boolean;
  /** The reason why the region cannot be selected. Null when it can. */
  note: string | null;
  onPress: () => void;
}

function Region({ country: { flag, nameZh, nameEn, dial }, selected, note, onPress }: RegionProps) {
  const { tint } = useColors();
  const name = { zh: nameZh, en: nameEn }[useLanguage()];
  const disabled = note !== null;
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        selected && { backgroundColor: fade(tint, 0.08) },
        pressed && styles.pressed,
      ]}
    >
      <AppText style={[styles.flag, disabled && styles.dim]}>{flag}</AppText>
      <View style={styles.names}>
        <AppText size="label" tone={disabled ? 'muted' : 'text'}>
          {name}
        </AppText>
        {note && (
          <AppText size="caption" tone="muted">
            {note}
          </AppText>
        )}
      </View>
      <AppText size="body" tone="muted">{`+${dial}`}</AppText>
      <View style={styles.check}>{selected && <Icon name="check" size={16} color={tint} />}</View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  // The rows extend beyond the title, because the selected one has a background.
  list: { flexGrow: 0, flexShrink: 1, marginHorizontal: -Space.s },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    minHeight: 56,
    paddingHorizontal: Space.m,
    borderRadius: Radius.row,
  },
  pressed: { opacity: 0.6 },
  flag: { fontSize: 24, lineHeight: 32 },
  dim: { opacity: 0.45 },
  names: { flex: 1 },
  check: { width: 20, alignItems: 'center' },
});
