/*
 * Renders a two-way switch as a tab list with a pill behind the selected half. The parent owns the
 * selection: a press only reports the other key, and the pill moves once the parent passes the new
 * selected value. The look prop changes the pill's fill and the colour of the active words.
 */
import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon, type IconName } from '@/components/ui/Icon';
import { AppFonts, type Palette } from '@/constants/theme';

interface Props<Key extends string> {
  /**
   * Exactly two items, since the pill is half the row wide and knows only the positions 0% and
   * 50%.
   */
  items: readonly [Segment<Key>, Segment<Key>];
  /**
   * Anything but the first item's key puts the pill on the right.
   */
  selected: Key;
  /** Only for a press on the other one. */
  onSelect: (key: Key) => void;
  /**
   * The tint must be a six-digit hex colour, because the faint pill is made by appending the alpha
   * digits 1f, about 12%.
   */
  colors: Palette;
  /** The pill under the selected one: the brand's gradient with white words, or a faint tint. */
  look?: 'gradient' | 'tint';
}

interface Segment<Key> {
  key: Key;
  label: string;
  /**
   * The mobile icon is drawn at size 20 and others at 15.
   */
  icon?: IconName;
}

/** Two halves of a switch, with a pill that slides under the selected one. */
export function Segments<Key extends string>({
  items,
  selected,
  onSelect,
  colors,
  look = 'tint',
}: Props<Key>) {
  const active = look === 'gradient' ? '#ffffff' : colors.tint;
  return (
    <View style={[styles.track, { backgroundColor: colors.inputBackground, borderColor: colors.border }]}>
      <View role="tablist" style={styles.row}>
        <Animated.View
          style={[
            styles.pill,
            slide,
            { left: selected === items[0].key ? '0%' : '50%' },
            look === 'tint' && { backgroundColor: `${colors.tint}1f` },
          ]}
        >
          {look === 'gradient' && <BrandGradient style={StyleSheet.absoluteFill} />}
        </Animated.View>
        {items.map(({ key, label, icon }) => {
          // Shared by the icon and the label, so both change together.
          const color = key === selected ? active : colors.placeholder;
          return (
            <Pressable
              key={key}
              role="tab"
              aria-selected={key === selected}
              onPress={() => key !== selected && onSelect(key)}
              style={styles.item}
            >
              {icon && <Icon name={icon} size={icon === 'mobile' ? 20 : 15} color={color} />}
              <AppText style={[styles.label, { color }]}>{label}</AppText>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

/**
 * A CSS transition run by Reanimated. It covers left alone, so a change of colour or look applies
 * at once.
 */
const slide = {
  transitionProperty: 'left',
  transitionDuration: 280,
  transitionTimingFunction: 'ease-out',
} as const;

/**
 * The pill is positioned inside the row, not the track, so its percentages leave out the track's
 * padding of 3. Its radius of 11 is the track's 14 less that padding, which keeps the corners
 * parallel. The pill comes before the items, so it is painted beneath their words.
 */
const styles = StyleSheet.create({
  track: { borderRadius: 14, borderWidth: 1, padding: 3 },
  row: { flexDirection: 'row' },
  pill: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    width: '50%',
    borderRadius: 11,
    overflow: 'hidden',
  },
  item: {
    flex: 1,
    height: 40,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  label: { fontSize: 15, fontFamily: AppFonts.semiBold },
});
