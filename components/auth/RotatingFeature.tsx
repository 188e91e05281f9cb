import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';

const EACH_MS = 3000;
const FADE_MS = 350;

/** One phrase after the other, on one line. */
export function RotatingFeature({ phrases }: { phrases: readonly string[] }) {
  const [turn, setTurn] = useState(0);
  const [shown, setShown] = useState(true);

  useEffect(() => {
    if (phrases.length < 2) return;
    const timer = setInterval(() => setShown(false), EACH_MS);
    return () => clearInterval(timer);
  }, [phrases]);

  useEffect(() => {
    if (shown) return;
    const timer = setTimeout(() => {
      setTurn((current) => current + 1);
      setShown(true);
    }, FADE_MS);
    return () => clearTimeout(timer);
  }, [shown]);

  if (phrases.length === 0) return null;
  return (
    <Animated.View
      style={{ opacity: shown ? 1 : 0, transitionProperty: 'opacity', transitionDuration: FADE_MS }}
    >
      <AppText numberOfLines={1} style={styles.phrase}>
        {phrases[turn % phrases.length]}
      </AppText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  phrase: { marginTop: 4, fontSize: 12, textAlign: 'center', color: 'rgba(255,255,255,0.72)' },
});
