/*
 * Draws a green confirmation with a food's name over the top of its container, holds it at full
 * opacity for two seconds and then fades it out in 400 ms. The effect starts this once per mount,
 * so the voice page uses the food name as the card's key and a new name gets a fresh card. After
 * the fade the card is still mounted at opacity 0, until the parent stops rendering it.
 */
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';

import { ConversationCard } from '@/components/ravo/ConversationCard';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

const GREEN = '#22c55e';
const LONGEST_NAME = 12;

/** Shows for a moment that a food was recorded. */
export function RecordedCard({ foodName }: { foodName: string }) {
  const t = useTexts();
  const opacity = useSharedValue(1);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useEffect(() => {
    // Reduced motion would skip the delay together with the fading.
    opacity.set(withDelay(2000, withTiming(0, { duration: 400 }), ReduceMotion.Never));
  }, [opacity]);
  // A name of exactly 12 characters stays whole. A longer one is cut to 12 plus the ellipsis:
  // "Chicken noodle soup" becomes "Chicken nood…".
  const name = foodName.length > LONGEST_NAME ? `${foodName.slice(0, LONGEST_NAME)}…` : foodName;
  return (
    <Animated.View style={[styles.place, fading]}>
      <ConversationCard style={styles.card}>
        <Icon name="check-circle" size={16} color={GREEN} />
        <Live style={styles.fill}>
          <AppText numberOfLines={1} style={styles.text}>
            {`${name} ${t.ravoRecorded}`}
          </AppText>
        </Live>
      </ConversationCard>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', top: 0, left: 0, right: 0, zIndex: 2, pointerEvents: 'none' },
  card: { flexDirection: 'row', alignItems: 'center', gap: Space.s, borderColor: 'rgba(34,197,94,0.3)' },
  fill: { flex: 1 },
  text: { fontSize: 14, lineHeight: 20, color: GREEN },
});
