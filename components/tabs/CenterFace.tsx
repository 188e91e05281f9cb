/*
 * Animates the centre button's icon while it is pressed. `CenterTabButton` passes `pressed` down,
 * an effect turns it into a target for the shared scale, and the animated style follows that value
 * without rendering again.
 */
import { useEffect } from 'react';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';

import { RavoFabContent } from '@/components/ravo/RavoFabContent';
import { CenterCircle } from '@/components/tabs/CenterCircle';
import { CutleryIcon } from '@/components/tabs/CutleryIcon';
import type { CenterTabMode } from '@/hooks/useCenterTabMode';

/** The content of the centre button. It shrinks a little while it is pressed. */
export function CenterFace({ mode, pressed }: { mode: CenterTabMode; pressed: boolean }) {
  const scale = useSharedValue(1);
  const shrinking = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  useEffect(() => {
    // Pressing shrinks evenly to 0.88. The release is a weakly damped spring, so the icon
    // overshoots its full size a little before it settles.
    scale.set(pressed ? withTiming(0.88, { duration: 150 }) : withSpring(1, { stiffness: 810, damping: 16 }));
  }, [scale, pressed]);
  return (
    <Animated.View style={shrinking}>
      <CenterCircle>
        {mode === 'camera' ? (
          <CutleryIcon />
        ) : (
          <RavoFabContent waveWidth={30} waveHeight={24} timeFontSize={13} morphToWord />
        )}
      </CenterCircle>
    </Animated.View>
  );
}
