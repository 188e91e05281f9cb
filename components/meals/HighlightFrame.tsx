/*
 * Lays a glowing border over its children, with an opacity that follows a shared value owned by
 * the caller.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';

import { Colors, Radius } from '@/constants/theme';

/** Draws a pulsing frame around the meal that the page was opened for. */
export function HighlightFrame({ pulse, children }: { pulse: SharedValue<number>; children: ReactNode }) {
  // The shared value is read inside the animated style, so a pulse changes the opacity without
  // rendering the children again.
  const glow = useAnimatedStyle(() => ({ opacity: pulse.get() }));
  // The frame comes after the children to lie on top of them, and it ignores touches so that the
  // meal stays usable.
  return (
    <View>
      {children}
      <Animated.View style={[styles.frame, glow]} />
    </View>
  );
}

/**
 * Must be a six-digit hex colour, because the shadow appends `8c` as its alpha, about 55 percent.
 * It is also read while the styles below are created, so it has to stand before them.
 */
const COLOR = Colors.dark.tint;

/**
 * The frame reaches 3 points beyond the card, and its radius grows by the same 3 to keep the
 * corners parallel.
 */
const styles = StyleSheet.create({
  frame: {
    position: 'absolute',
    inset: -3,
    borderRadius: Radius.card + 3,
    borderWidth: 2.5,
    borderColor: COLOR,
    boxShadow: `0 0 10px ${COLOR}8c`,
    pointerEvents: 'none',
  },
});
