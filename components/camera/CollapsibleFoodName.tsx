/*
 * Shows a food name in a size that suits its length and folds it when it needs more than two
 * lines. An invisible copy of the text reports the full height, and comparing that with the height
 * of two lines decides whether the name can be folded. Only then does the name become a button
 * with a toggle below it, and a tap animates the maximum height between both values.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View, type LayoutChangeEvent } from 'react-native';
import Animated, { cubicBezier } from 'react-native-reanimated';

import { GlowRing } from '@/components/camera/GlowRing';
import { CameraColors } from '@/components/camera/look';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { unitLength } from '@/lib/utils/text-width';

const LINES = 2;
const FOLD_MS = 260;

interface Props {
  text: string;
  moreLabel: string;
  lessLabel: string;
  /** Whether a light runs around the name. It waits until `glowStart` is true. */
  glow?: boolean;
  glowStart?: boolean;
}

/** The text size for a name: longer names get smaller letters. */
export function nameSize(text: string): { fontSize: number; lineHeight: number } {
  // The length is measured in units from unitLength, not in characters. A name of 30 units gets
  // size 24 with a line height of 30.
  const units = unitLength(text);
  if (units <= 22) return { fontSize: 28, lineHeight: 35 };
  return units <= 40 ? { fontSize: 24, lineHeight: 30 } : { fontSize: 21, lineHeight: 26 };
}

/** The name of the analysed food. A name of more than two lines is folded until the user taps it. */
export function CollapsibleFoodName({ text, moreLabel, lessLabel, glow, glowStart }: Props) {
  const still = useReduceMotion();
  // Zero until the first layout, so the name is at first drawn unfolded and without a toggle.
  const [fullHeight, setFullHeight] = useState(0);
  const [expanded, setExpanded] = useState(false);
  const size = nameSize(text);
  const folded = LINES * size.lineHeight;
  // The 12 points absorb small differences in measuring. At a line height of 30 the fold is at 60
  // points: two lines (60) stay below the limit of 72, three lines (90) exceed it. Even the
  // smallest line height, 26, is more than 12, so a third line is always noticed.
  const foldable = fullHeight > folded + 12;

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const { height } = nativeEvent.layout;
    // Ignores empty layouts and changes of up to 2 points, which would otherwise cause needless
    // renders.
    if (height > 0 && Math.abs(height - fullHeight) > 2) setFullHeight(height);
  };
  const name = (
    <View>
      {/* This invisible copy measures the full height, because the visible one may be clipped. */}
      <AppText aria-hidden weight="bold" onLayout={measure} style={[styles.name, size, styles.measured]}>
        {text}
      </AppText>
      <Animated.View
        style={[
          styles.box,
          foldable && { maxHeight: expanded ? fullHeight : folded },
          {
            transitionProperty: 'maxHeight',
            transitionDuration: still ? 0 : FOLD_MS,
            transitionTimingFunction: cubicBezier(0.42, 0, 0.58, 1),
          },
        ]}
      >
        <AppText weight="bold" style={[styles.name, size]}>
          {text}
        </AppText>
      </Animated.View>
      {glow && <GlowRing insetX={16} insetY={6} radius={18} laps={2} start={glowStart} />}
    </View>
  );
  // When the name turns out to be foldable, the outer View gives way to a Pressable and its
  // content is mounted anew. The measured height survives this because it is state of this
  // component.
  if (!foldable) return <View style={styles.whole}>{name}</View>;
  return (
    <Pressable
      role="button"
      aria-expanded={expanded}
      onPress={() => setExpanded(!expanded)}
      style={styles.whole}
    >
      {name}
      <View style={styles.toggle}>
        <AppText weight="medium" style={styles.toggleText}>
          {expanded ? lessLabel : moreLabel}
        </AppText>
        <Icon name={expanded ? 'angle-up' : 'angle-down'} size={13} color={CameraColors.lightAccent} />
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  whole: { width: '100%' },
  box: { overflow: 'hidden' },
  name: { color: CameraColors.text, textAlign: 'center', letterSpacing: 1 },
  measured: { position: 'absolute', left: 0, right: 0, opacity: 0, pointerEvents: 'none' },
  toggle: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 5, marginTop: 4 },
  toggleText: { fontSize: 12.5, color: CameraColors.lightAccent },
});
