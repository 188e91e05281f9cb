import { ActivityIndicator } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';

import { useColors } from '@/hooks/useTheme';

/** In a file of its own, so that the animation library is not loaded before a spinner is shown. */
export function FadingSpinner() {
  const { onAccent } = useColors();
  return (
    <Animated.View entering={FadeIn.duration(150)} exiting={FadeOut.duration(220)}>
      <ActivityIndicator aria-hidden size="small" color={onAccent} />
    </Animated.View>
  );
}
