import { Pressable, StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { BrandGradient } from '@/components/ui/BrandGradient';
import { FitText } from '@/components/ui/FitText';
import { Icon, type IconName } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { useGlide } from '@/components/ui/useGlide';
import { AppFonts, BRAND, fade, Radius } from '@/constants/theme';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';

interface Segment<Key> {
  key: Key;
  label: string;
  icon?: IconName;
}

interface Props<Key extends string> {
  /** At least two segments. */
  items: readonly Segment<Key>[];
  selected: Key;
  /** Not called for the segment that is selected already. */
  onSelect: (key: Key) => void;
  /** What is chosen here, read out by screen readers. */
  label?: string;
  /** The look of the selected segment: on a filled pill, with a white label, or on a faint tint. */
  look?: 'filled' | 'tinted';
  /** Replaces the brand's colours. */
  color?: string;
}

/** Choices side by side, with a pill that slides under the selected one. */
export function Segments<Key extends string>({
  items,
  selected,
  onSelect,
  label,
  look = 'filled',
  color,
}: Props<Key>) {
  const colors = useColors();
  const slide = useGlide('left', 280);
  const accent = color ?? colors.tint;
  const share = 100 / items.length;
  const place = items.findIndex((item) => item.key === selected);
  return (
    <View style={[styles.track, { backgroundColor: colors.inputBackground, borderColor: colors.border }]}>
      <View role="tablist" aria-label={label} style={styles.row}>
        {place >= 0 && (
          <Animated.View
            style={[
              styles.pill,
              slide,
              { left: `${place * share}%`, width: `${share}%` },
              { backgroundColor: look === 'tinted' ? fade(accent, 0.12) : accent },
            ]}
          >
            {look === 'filled' && !color && <BrandGradient colors={BRAND} style={StyleSheet.absoluteFill} />}
          </Animated.View>
        )}
        {items.map(({ key, label: name, icon }) => {
          const active = look === 'filled' ? colors.onAccent : colors.text;
          const shade = key === selected ? active : colors.icon;
          return (
            <Pressable
              key={key}
              role="tab"
              aria-selected={key === selected}
              onPress={() => key !== selected && onSelect(key)}
              hitSlop={{ top: 4, bottom: 4 }}
              style={styles.item}
            >
              <Reach y={4} />
              {/* The glyph of a phone is narrower than the others, so it gets a larger size. */}
              {icon && <Icon name={icon} size={icon === 'mobile' ? 20 : 15} color={shade} />}
              {/* In a larger size some labels would have to shrink, and others not. */}
              <TextLimit max={1.1}>
                <FitText style={[styles.label, { color: shade }]}>{name}</FitText>
              </TextLimit>
            </Pressable>
          );
        })}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  track: { borderRadius: Radius.control, borderWidth: 1, padding: 3 },
  row: { flexDirection: 'row' },
  pill: { position: 'absolute', top: 0, bottom: 0, borderRadius: 11, overflow: 'hidden' },
  item: {
    flex: 1,
    minWidth: 0,
    height: 40,
    paddingHorizontal: 4,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
  },
  label: { flexShrink: 1, fontSize: 15, fontFamily: AppFonts.semiBold },
});
