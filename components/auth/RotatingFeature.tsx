/*
 * Cycles through phrases with two effects that hand over through `visible`: the first hides the
 * phrase at an interval, the second waits for the fade, then advances and shows the next.
 */
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';

const INTERVAL_MS = 3000;
const FADE_MS = 350;

/** Shows the phrases in turn, each on one line. */
export function RotatingFeature({ phrases }: { phrases: readonly string[] }) {
  const [position, setPosition] = useState(0);
  const [visible, setVisible] = useState(true);

  useEffect(() => {
    // A single phrase never fades, because no interval is started for it.
    if (phrases.length < 2) return;
    const timer = setInterval(() => setVisible(false), INTERVAL_MS);
    return () => clearInterval(timer);
  }, [phrases]);

  useEffect(() => {
    if (visible) return;
    const timer = setTimeout(() => {
      // The position only grows and is wrapped when read: with 3 phrases, position 4 shows index
      // 1.
      setPosition((current) => current + 1);
      setVisible(true);
    }, FADE_MS);
    return () => clearTimeout(timer);
  }, [visible]);

  // This return has to stay below the hooks, whose order must not change between renders.
  if (phrases.length === 0) return null;
  return (
    <Animated.View
      style={{ opacity: visible ? 1 : 0, transitionProperty: 'opacity', transitionDuration: FADE_MS }}
    >
      <AppText size="caption" tone="onAccent" numberOfLines={1} style={styles.phrase}>
        {phrases[position % phrases.length]}
      </AppText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({ phrase: { marginTop: 2, textAlign: 'center', opacity: 0.72 } });
