/*
 * Lists options as radio cards in a bottom sheet, with an optional switch row beneath them. The
 * sheet keeps no choice of its own: presses go to the parent's callbacks, and the marked card and
 * the switch change only when new props come back. Rows that hold further buttons are `divided`,
 * so that screen readers and the keyboard reach the row's name and those buttons separately.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { BottomSheet, BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Icon, type IconName } from '@/components/ui/Icon';
import { IconButton, InfoButton } from '@/components/ui/IconButton';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { SheetBody } from '@/components/ui/SheetBody';
import { fade, Radius, Space } from '@/constants/theme';
import { useLastShown } from '@/hooks/useLastShown';
import { useTexts } from '@/hooks/useTexts';
import { useColors, useColorScheme } from '@/hooks/useTheme';

export interface SheetOption {
  /**
   * Has to be unique within the list: it is the React key, the value compared with `selectedKey`
   * and the argument of `onSelect`.
   */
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
  /** Texts of the toggle that replace "On" and "Off". */
  onText?: string;
  offText?: string;
}

interface Props {
  visible: boolean;
  title: string;
  options: readonly SheetOption[];
  /**
   * If no option has this key, no card is marked.
   */
  selectedKey: string;
  /** Does not close the sheet: the parent has to hide it. */
  onSelect: (key: string) => void;
  onClose: () => void;
  footerToggle?: SheetFooterToggle;
}

/** Picks one entry of a short list. */
export function OptionSheet(props: Props) {
  // The callbacks and the footer come from the current props and bypass `useLastShown`, so a
  // parent that drops `footerToggle` removes that row whatever `visible` is.
  const { visible, onSelect, onClose, footerToggle } = props;
  const { title, options, selectedKey } = useLastShown(visible, props);
  return (
    <BottomSheet visible={visible} onClose={onClose} label={title}>
      <SheetBody title={title}>
        <BottomSheetScrollView
          role="radiogroup"
          aria-label={title}
          style={styles.list}
          contentContainerStyle={styles.cards}
        >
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

/**
 * In a divided card the `RowName` takes over the role, label and checked state, while a press
 * elsewhere on the card still selects the option. The info and trailing buttons have their own
 * handlers.
 */
function OptionCard({
  option: { label, onInfo, trailingIcon, onTrailing },
  selected,
  onPress,
}: {
  option: SheetOption;
  selected: boolean;
  onPress: () => void;
}) {
  const colors = useColors();
  const dark = useColorScheme() === 'dark';
  // The selected card also gets bold text and a check mark, so the choice does not rest on colour
  // alone. While a card is pressed, `RowButton` replaces this background with its own, which comes
  // later in its style array.
  const look = selected
    ? { borderWidth: 2, borderColor: colors.tint, backgroundColor: fade(colors.tint, dark ? 0.12 : 0.06) }
    : { borderWidth: 1, borderColor: colors.border, backgroundColor: colors.card };
  return (
    <RowButton
      role="radio"
      label={label}
      checked={selected}
      onPress={onPress}
      divided={Boolean(onInfo || onTrailing)}
      style={[styles.card, look]}
    >
      <RowName style={styles.label}>
        <AppText weight={selected ? 'bold' : 'regular'} style={styles.text}>
          {label}
        </AppText>
      </RowName>
      {onInfo && <InfoButton about={label} onPress={onInfo} />}
      {trailingIcon && onTrailing && <IconButton icon={trailingIcon} label={label} onPress={onTrailing} />}
      {selected && <Icon name="check" size={18} color={colors.tint} />}
    </RowButton>
  );
}

/**
 * The pill only depicts `value`. `onToggle` receives no new value, so the parent has to flip it.
 * The pill is hidden from screen readers because the row's checked state already tells them the
 * same.
 */
function FooterToggle({ label, value, onToggle, onInfo, onText, offText }: SheetFooterToggle) {
  const colors = useColors();
  // Supplies the default wording. Each of the two texts falls back separately, so a caller may
  // replace just one.
  const t = useTexts();
  return (
    <RowButton
      role="switch"
      label={label}
      checked={value}
      onPress={onToggle}
      divided={onInfo !== undefined}
      style={[styles.footer, { borderTopColor: colors.border }]}
    >
      <RowName style={styles.footerLabel}>
        <AppText style={styles.text}>{label}</AppText>
      </RowName>
      {onInfo && <InfoButton about={label} onPress={onInfo} />}
      <View aria-hidden style={[styles.pill, { backgroundColor: value ? colors.accentFill : colors.track }]}>
        <AppText weight="bold" tone={value ? 'onAccent' : 'muted'}>
          {value ? (onText ?? t.toggleOn) : (offText ?? t.toggleOff)}
        </AppText>
      </View>
    </RowButton>
  );
}

/**
 * The list is as high as its cards while they fit, and shrinks and scrolls when they don't, which
 * keeps the footer in view. The automatic left margin pushes the footer's pill to the far end,
 * since the label beside it does not grow.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1 },
  cards: { gap: 10 },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.m,
    minHeight: 54,
    borderRadius: Radius.control,
    paddingHorizontal: Space.l,
  },
  label: { flex: 1, paddingVertical: 14 },
  text: { fontSize: 16 },
  footer: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: Space.s,
    minHeight: 64,
    borderTopWidth: 1,
    marginTop: Space.l,
    paddingVertical: Space.s,
  },
  footerLabel: { flexShrink: 1 },
  pill: { marginLeft: 'auto', borderRadius: 14, paddingHorizontal: 14, paddingVertical: 6 },
});
