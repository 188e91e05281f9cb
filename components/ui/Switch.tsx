/*
 * Draws an on/off switch that holds no state of its own: a press calls `onToggle`, and the track's
 * colour and the knob's position follow from `value` on each render.
 */
import { Pressable, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { Reach } from '@/components/ui/Reach';
import { useGlide } from '@/components/ui/useGlide';
import { Status } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

interface Props {
  value: boolean;
  /** The parent has to change `value`. */
  onToggle: () => void;
  /** What is switched, read out by screen readers. */
  label: string;
  /** Colour of the track while the switch is on. */
  color?: string;
  disabled?: boolean;
}

export function Switch({ value, onToggle, label, color = Status.good, disabled = false }: Props) {
  const colors = useColors();
  const recolour = useGlide('backgroundColor');
  const slide = useGlide('left');
  // `hitSlop` adds 7 points above and below the track's 31, so presses count over a height of 45.
  return (
    <Pressable
      role="switch"
      aria-label={label}
      aria-checked={value}
      aria-disabled={disabled}
      disabled={disabled}
      onPress={onToggle}
      hitSlop={7}
      style={disabled && styles.disabled}
    >
      <Reach y={7} />
      <Animated.View style={[styles.track, recolour, { backgroundColor: value ? color : colors.border }]}>
        <Animated.View style={[styles.knob, slide, { left: value ? 22 : 2 }]} />
      </Animated.View>
    </Pressable>
  );
}

/**
 * The knob keeps a gap of 2 to the track's edge: 2 + 27 + 2 fills the height of 31, and when on,
 * 22 + 27 leaves 2 of the width of 51.
 */
const styles = StyleSheet.create({
  track: { width: 51, height: 31, borderRadius: 15.5 },
  knob: {
    position: 'absolute',
    top: 2,
    width: 27,
    height: 27,
    borderRadius: 13.5,
    backgroundColor: '#ffffff',
    boxShadow: '0 2px 4px rgba(0,0,0,0.2)',
  },
  disabled: { opacity: 0.45 },
});
