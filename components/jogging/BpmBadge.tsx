/*
 * Draws a fixed pace label that swells and shrinks with a shared beat value while the session is
 * active.
 */
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';

import { useBeat } from '@/components/jogging/useBeat';
import { AppText } from '@/components/ui/AppText';

/** Shows the pace and pulses with the steps. */
export function BpmBadge({ active }: { active: boolean }) {
  // The two times add up to 333 ms, the length of one step at 180 a minute (60000 / 180 ≈ 333.3).
  // A different pace needs new times here and a new label below.
  const beat = useBeat(active, { outMs: 133.2, backMs: 199.8 });
  // At a beat of 0 the badge has its normal size, and at 1 it is 18% larger.
  const grow = useAnimatedStyle(() => ({ transform: [{ scale: 1 + 0.18 * beat.get() }] }));
  return (
    <Animated.View style={[styles.badge, grow]}>
      <AppText size="caption" weight="bold">
        ❤️ 180 BPM
      </AppText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  badge: {
    paddingHorizontal: 9,
    paddingVertical: 4,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: 'rgba(255,255,255,0.8)',
    backgroundColor: 'rgba(255,255,255,0.45)',
  },
});
