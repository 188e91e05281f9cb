import { useEffect, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  ReduceMotion,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';

import { useReduceMotion } from '@/hooks/useReduceMotion';

const OUT_MS = 220;
const IN_MS = 280;

/** Shows one of its children, at the right. Another one fades in over the one before. */
export function CrossFade({ index, children }: { index: number; children: ReactNode[] }) {
  const still = useReduceMotion();
  const [turn, setTurn] = useState<{ to: number; from: number | null }>({ to: index, from: null });
  if (turn.to !== index) setTurn({ to: index, from: turn.to });

  // The animation library is needed from the first change on, not for the first picture.
  const moves = turn.from !== null && !still;
  return (
    <View style={styles.place}>
      {moves ? (
        <Turn key={index} from={children[turn.from ?? index]} to={children[index]} />
      ) : (
        children[index]
      )}
    </View>
  );
}

function Turn({ from, to }: { from: ReactNode; to: ReactNode }) {
  const leaving = useSharedValue(1);
  const coming = useSharedValue(0);
  const out = useAnimatedStyle(() => ({ opacity: leaving.get() }));
  const into = useAnimatedStyle(() => ({ opacity: coming.get() }));
  useEffect(() => {
    const always = { reduceMotion: ReduceMotion.Never };
    leaving.set(withTiming(0, { duration: OUT_MS, ...always }));
    coming.set(withTiming(1, { duration: IN_MS, ...always }));
  }, [leaving, coming]);
  return (
    <>
      <Animated.View style={[styles.over, out]}>{from}</Animated.View>
      <Animated.View style={[styles.line, into]}>{to}</Animated.View>
    </>
  );
}

const styles = StyleSheet.create({
  place: { flex: 1, alignItems: 'flex-end', justifyContent: 'center' },
  line: { maxWidth: '100%' },
  over: { position: 'absolute', right: 0, maxWidth: '100%' },
});
