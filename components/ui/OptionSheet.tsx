import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Icon, type IconName } from '@/components/ui/Icon';
import { IconButton } from '@/components/ui/IconButton';
import { SheetBody } from '@/components/ui/SheetBody';
import { texts } from '@/components/ui/texts';
import { fmt } from '@/constants/i18n';
import { fade, Radius } from '@/constants/theme';
import { useLastShown } from '@/hooks/useLastShown';
import { useTexts } from '@/hooks/useTexts';
import { useColors, useColorScheme } from '@/hooks/useTheme';

export interface SheetOption {
  key: string;
  label: string;
  onInfo?: () => void;
  /** Drawn only together with `onTrailing`. */
  trailingIcon?: IconName;
  onTrailing?: () => void;
}

export interface SheetFooterToggle {
  label: string;
  value: boolean;
  onToggle: () => void;
  onInfo?: () => void;
  /** In place of "On" and "Off". */
  onText?: string;
  offText?: string;
}

interface Props {
  visible: boolean;
  title: string;
  options: readonly SheetOption[];
  selectedKey: string;
  /** The sheet stays until its owner hides it. */
  onSelect: (key: string) => void;
  onClose: () => void;
  footerToggle?: SheetFooterToggle;
}

/** Picks one entry of a short list. */
export function OptionSheet(props: Props) {
  const { visible, onSelect, onClose, footerToggle } = props;
  const { title, options, selectedKey } = useLastShown(visible, props);
  return (
    <BottomSheet visible={visible} onClose={onClose} label={title}>
      <SheetBody title={title}>
        <BottomSheetScrollView style={styles.list} contentContainerStyle={styles.cards}>
          {options.map((option) => (
            <OptionCard
              key={option.key}
              option={option}
              selected={option.key === selectedKey}
              onPress={() => onSelect(option.key)}
            />
          ))}
        </BottomSheetScrollView>
        {footerToggle && <FooterToggle {...footerToggle} />}
      </SheetBody>
    </BottomSheet>
  );
}

/** The glyphs at a card's right end, and the gap between them. */
const GLYPH = 18;
const GAP = 12;

function OptionCard({
  option,
  selected,
  onPress,
}: {
  option: SheetOption;
  selected: boolean;
  onPress: () => void;
}) {
  const colors = useColors();
  const dark = useColorScheme() === 'dark';
  const t = useTexts(texts);
  const look = selected
    ? { borderWidth: 2, borderColor: colors.tint, backgroundColor: fade(colors.tint, dark ? 0.12 : 0.06) }
    : { borderWidth: 1, borderColor: colors.border, backgroundColor: colors.card };
  const icons = [option.onInfo, option.trailingIcon && option.onTrailing].filter(Boolean).length;
  return (
    <View>
      <Pressable role="radio" aria-checked={selected} onPress={onPress} style={[styles.card, look]}>
        <AppText weight={selected ? 'bold' : 'regular'} style={styles.label}>
          {option.label}
        </AppText>
        <View style={{ width: icons * (GLYPH + GAP) }} />
        {selected && <Icon name="check" size={GLYPH} color={colors.tint} />}
      </Pressable>
      {/* Beside the card in the tree and above it on the screen: they are buttons of their own. */}
      <View style={[styles.icons, { right: 16 + (selected ? GLYPH + GAP : 0) }]}>
        {option.onInfo && (
          <IconButton
            icon="info-circle"
            label={fmt(t.about, { what: option.label })}
            onPress={option.onInfo}
          />
        )}
        {option.trailingIcon && option.onTrailing && (
          <IconButton icon={option.trailingIcon} label={option.label} onPress={option.onTrailing} />
        )}
      </View>
    </View>
  );
}

function FooterToggle({ label, value, onToggle, onInfo, onText, offText }: SheetFooterToggle) {
  const colors = useColors();
  const t = useTexts(texts);
  const [labelWidth, setLabelWidth] = useState(0);
  return (
    <View style={[styles.footer, { borderTopColor: colors.border }]}>
      <Pressable
        role="switch"
        aria-checked={value}
        aria-label={label}
        onPress={onToggle}
        style={styles.toggle}
      >
        <AppText
          onLayout={({ nativeEvent }) => setLabelWidth(nativeEvent.layout.width)}
          style={styles.footerLabel}
        >
          {label}
        </AppText>
        <View style={[styles.pill, { backgroundColor: value ? colors.tint : colors.track }]}>
          <AppText weight="bold" tone={value ? 'onAccent' : 'muted'}>
            {value ? (onText ?? t.toggleOn) : (offText ?? t.toggleOff)}
          </AppText>
        </View>
      </Pressable>
      {onInfo && (
        <View style={[styles.footerInfo, { left: labelWidth + 8 }]}>
          <IconButton
            icon="info-circle"
            size={14}
            hitSlop={8}
            label={fmt(t.about, { what: label })}
            onPress={onInfo}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1 },
  cards: { gap: 10 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 54,
    borderRadius: Radius.control,
    paddingHorizontal: 16,
  },
  label: { flex: 1, fontSize: 16, paddingVertical: 14 },
  icons: { position: 'absolute', top: 0, bottom: 0, flexDirection: 'row', alignItems: 'center', gap: GAP },
  footer: { borderTopWidth: 1, marginTop: 16, paddingTop: 8 },
  toggle: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 32,
  },
  footerLabel: { fontSize: 16, flexShrink: 1 },
  footerInfo: { position: 'absolute', top: 8, bottom: 0, justifyContent: 'center' },
  pill: { borderRadius: 14, paddingHorizontal: 14, paddingVertical: 6 },
});
