/*
 * Draws a bordered box that fades in from below and lies over its siblings instead of taking up
 * space among them.
 */
import type { ReactNode } from 'react';
import { StyleSheet, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { FadeInDown } from 'react-native-reanimated';

import { RavoColors } from '@/components/ravo/look';
import { Radius } from '@/constants/theme';

/** A card over the top of the conversation. */
export function FloatingCard({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  return (
    <Animated.View entering={FadeInDown.duration(200)} style={[styles.card, style]}>
      {children}
    </Animated.View>
  );
}

/**
 * The absolute position anchors the card to its parent's top edge. The caller's `style` comes
 * later in the array, so it can override any value here.
 */
const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    top: 0,
    left: 14,
    right: 14,
    zIndex: 2,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderWidth: 1,
    borderRadius: Radius.control,
    borderColor: RavoColors.cardBorder,
    backgroundColor: RavoColors.card,
  },
});
