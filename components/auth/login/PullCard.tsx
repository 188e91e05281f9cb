/*
 * Draws a card around its children and lets a drag on the grabber shift it vertically. The pan
 * gesture writes the offset to a shared value and the animated style reads it, so the movement
 * needs no React render. Letting go animates the offset back to zero.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { pull } from '@/components/auth/login/login-state';
import { Radius } from '@/constants/theme';
import { useColors } from '@/hooks/useTheme';

/** The card that overlaps the hero. Its grabber can be dragged a little and springs back. */
export function PullCard({ children }: { children: ReactNode }) {
  const colors = useColors();
  const cardDragY = useSharedValue(0);
  const pan = Gesture.Pan()
    .onChange((event) => {
      'worklet';
      // changeY is the distance since the previous event, so each step starts from the current
      // offset. From 0, a move of 40 gives 40; from there, 10 more gives only 43.
      cardDragY.set(pull(cardDragY.get(), event.changeY));
    })
    .onFinalize(() => {
      'worklet';
      // onFinalize also runs when the gesture is cancelled, so the card does not stay displaced.
      cardDragY.set(withTiming(0, { duration: 240, easing: Easing.out(Easing.cubic) }));
    });
  const place = useAnimatedStyle(() => ({ transform: [{ translateY: cardDragY.get() }] }));
  return (
    <Animated.View style={[styles.card, { backgroundColor: colors.background }, place]}>
      <GestureDetector gesture={pan}>
        <View style={styles.handle}>
          <View style={[styles.grabber, { backgroundColor: colors.border }]} />
        </View>
      </GestureDetector>
      {children}
    </Animated.View>
  );
}

/**
 * The handle's padding is part of the drag area: 44 + 2 × 40 = 124 wide and 5 + 10 + 8 = 23 high,
 * far easier to hit than the bar alone. The detector wraps only the handle, so touches on the
 * content do not drag the card.
 */
const styles = StyleSheet.create({
  card: {
    marginTop: -28,
    borderTopLeftRadius: Radius.sheet,
    borderTopRightRadius: Radius.sheet,
    paddingHorizontal: 24,
  },
  handle: { alignSelf: 'center', paddingTop: 10, paddingBottom: 8, paddingHorizontal: 40 },
  grabber: { width: 44, height: 5, borderRadius: 3 },
});
