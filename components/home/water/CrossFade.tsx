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

/** Shows the child at `index`, aligned to the right. After a change, the new child fades in over the old one. */
export function CrossFade({ index, children }: { index: number; children: ReactNode[] }) {
  const still = useReduceMotion();
  // Animated views are mounted at the first change, so that the first rendering works without the animation library.
  const [first] = useState(index);
  const [changed, setChanged] = useState(false);
  if (!changed && index !== first) setChanged(true);

  return (
    <View style={styles.place}>
      {changed && !still
        ? children.map((child, at) => (
            <Fading key={at} shown={at === index} before={at === first}>
              {child}
            </Fading>
          ))
        : children[index]}
    </View>
  );
}

interface FadingProps {
  shown: boolean;
  /** Whether the child was visible until now */
  before: boolean;
  children: ReactNode;
}

/** Stays mounted, because mounting it at each change would make scrolling stutter. */
function Fading({ shown, before, children }: FadingProps) {
  const opacity = useSharedValue(before ? 1 : 0);
  const style = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  useEffect(() => {
    const duration = shown ? IN_MS : OUT_MS;
    opacity.set(withTiming(shown ? 1 : 0, { duration, reduceMotion: ReduceMotion.Never }));
  }, [opacity, shown]);
  return <Animated.View style={[styles.over, style]}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  place: { flex: 1, alignItems: 'flex-end', justifyContent: 'center' },
  over: { position: 'absolute', right: 0, maxWidth: '100%' },
});
