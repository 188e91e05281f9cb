import { useEffect } from 'react';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

/** The style of a view that fades in when it is first drawn. */
export function useFadeIn(ms: number) {
  const opacity = useSharedValue(0);
  useEffect(() => {
    opacity.set(withTiming(1, { duration: ms }));
  }, [opacity, ms]);
  return useAnimatedStyle(() => ({ opacity: opacity.get() }));
}
