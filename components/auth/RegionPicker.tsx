import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { Backdrop, Overlay } from '@/components/ui/Overlay';
import { COUNTRIES, type CountryEntry } from '@/lib/auth/phone';

interface RegionPickerTheme {
  background: string;
  text: string;
  placeholder: string;
  border: string;
  accent: string;
  fontBold: string;
  fontSemiBold: string;
  fontMedium: string;
}

interface Props {
  visible: boolean;
  onClose: () => void;
  zh: boolean;
  title: string;
  /** Under the regions that get no text messages. */
  notAvailableLabel: string;
  selectedIso: string;
  isDialSupported: (dial: string) => boolean;
  /** Followed by `onClose`. */
  onSelect: (iso: string, dial: string) => void;
  theme: RegionPickerTheme;
}

/** Picks the region of a phone number. */
export function RegionPicker({ visible, onClose, title, selectedIso, onSelect, theme, ...rows }: Props) {
  const { bottom } = useSafeAreaInsets();
  return (
    <Overlay visible={visible} onClose={onClose} label={title} fade>
      <Backdrop color="rgba(0,0,0,0.45)" onPress={onClose} />
      <View style={styles.bottom}>
        <View style={[styles.sheet, { backgroundColor: theme.background, paddingBottom: bottom + 16 }]}>
          <View style={[styles.grabber, { backgroundColor: theme.border }]} />
          <AppText role="heading" style={[styles.title, { color: theme.text, fontFamily: theme.fontBold }]}>
            {title}
          </AppText>
          <View role="radiogroup" aria-label={title}>
            {COUNTRIES.map((country) => (
              <Region
                key={country.iso}
                country={country}
                selected={country.iso === selectedIso}
                theme={theme}
                onPress={() => {
                  onSelect(country.iso, country.dial);
                  onClose();
                }}
                {...rows}
              />
            ))}
          </View>
        </View>
      </View>
    </Overlay>
  );
}

function Region({
  country: { flag, nameZh, nameEn, dial },
  selected,
  theme,
  onPress,
  zh,
  notAvailableLabel,
  isDialSupported,
}: Pick<Props, 'theme' | 'zh' | 'notAvailableLabel' | 'isDialSupported'> & {
  country: CountryEntry;
  selected: boolean;
  onPress: () => void;
}) {
  const open = isDialSupported(dial);
  const quiet = { color: theme.placeholder, fontFamily: theme.fontMedium };
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      aria-disabled={!open}
      disabled={!open}
      onPress={onPress}
      style={({ pressed }) => [
        styles.row,
        selected && { backgroundColor: `${theme.accent}14` },
        pressed && styles.pressed,
      ]}
    >
      <AppText style={[styles.flag, !open && styles.dim]}>{flag}</AppText>
      <View style={styles.names}>
        <AppText
          style={[
            styles.name,
            { color: open ? theme.text : theme.placeholder, fontFamily: theme.fontSemiBold },
          ]}
        >
          {zh ? nameZh : nameEn}
        </AppText>
        {!open && <AppText style={[styles.note, quiet]}>{notAvailableLabel}</AppText>}
      </View>
      <AppText style={[styles.dial, quiet]}>+{dial}</AppText>
      <View style={styles.check}>{selected && <Icon name="check" size={16} color={theme.accent} />}</View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  bottom: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: {
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    paddingHorizontal: 12,
    paddingTop: 10,
  },
  grabber: { alignSelf: 'center', width: 40, height: 4, borderRadius: 2, marginBottom: 14 },
  title: { fontSize: 17, textAlign: 'center', marginBottom: 10 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 56,
    paddingHorizontal: 12,
    borderRadius: 12,
  },
  pressed: { opacity: 0.6 },
  flag: { fontSize: 24, lineHeight: 32 },
  dim: { opacity: 0.45 },
  names: { flex: 1 },
  name: { fontSize: 16 },
  note: { fontSize: 12, marginTop: 2 },
  dial: { fontSize: 15 },
  check: { width: 20, alignItems: 'center' },
});
