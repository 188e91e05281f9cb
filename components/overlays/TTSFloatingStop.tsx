/*
 * Shows a round stop button while the `speaker` store holds something other than null. A press
 * only calls `stop`; the button leaves because the store changes, so it reacts in the same way
 * when the reading ends by itself. `usePresence` keeps it drawn after that, until the shrinking
 * animation has finished and reports back through `onGone`.
 */
import { use, useEffect, useEffectEvent } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';

import { AboveAll, OverDialog } from '@/components/ui/AboveAll';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon } from '@/components/ui/Icon';
import { texts } from '@/components/ui/texts';
import { FLOATING_SHADOW, Space } from '@/constants/theme';
import { usePresence } from '@/hooks/usePresence';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { speaker, stop } from '@/lib/speech/speaker';
import { useStore } from '@/lib/utils/store';

/** A button that stops the reading aloud. It is shown above every open layer. */
export function TTSFloatingStop() {
  const speaking = useStore(speaker) !== null;
  // `drawn` outlasts `speaking`: unmounting as soon as the speech ends would cut off the exit
  // animation. `gone` must be called at its end, or the invisible button would stay mounted.
  const { drawn, gone } = usePresence(speaking);
  if (!drawn) return null;
  return (
    <AboveAll level="speech">
      <StopButton speaking={speaking} onGone={gone} />
    </AboveAll>
  );
}

function StopButton({ speaking, onGone }: { speaking: boolean; onGone: () => void }) {
  const t = useTexts(texts);
  const { onAccent } = useColors();
  const { top } = useSafeAreaInsets();
  // Over a dialog the button moves to the top, below the safe area; otherwise it floats 162 points
  // above the bottom edge.
  const place = use(OverDialog) ? { top: top + Space.m } : styles.low;
  // Starts at 0, so the button grows out of nothing when it is mounted.
  const shown = useSharedValue(0);
  // One value drives both opacity and scale. The spring below is weakly damped, 19 against about
  // 46 for no overshoot, so the scale passes 1 briefly before it settles.
  const grow = useAnimatedStyle(() => ({ opacity: shown.get(), transform: [{ scale: shown.get() }] }));

  // Gives the effect the latest `onGone` without making it a dependency. Otherwise a new function
  // from the parent would start the animation again.
  const leave = useEffectEvent(onGone);
  useEffect(() => {
    if (speaking) {
      shown.set(withSpring(1, { stiffness: 520, damping: 19, mass: 1 }));
      return;
    }
    // Runs on the React Native thread. The animation's callback is a worklet on the UI thread and
    // can reach this function only through `scheduleOnRN`.
    const left = () => leave();
    shown.set(
      withTiming(0, { duration: 200 }, (finished) => {
        'worklet';
        // `finished` is false if speech starts again within the 200 ms and the spring replaces
        // this animation. Without the test, the button would then be removed while it is needed.
        if (finished) scheduleOnRN(left);
      }),
    );
  }, [speaking, shown]);

  return (
    <Animated.View style={[styles.place, place, { pointerEvents: speaking ? 'auto' : 'none' }, grow]}>
      <Pressable
        role="button"
        aria-label={t.stopReading}
        onPress={stop}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <BrandGradient diagonal style={styles.circle}>
          <Icon name="stop" size={18} color={onAccent} />
        </BrandGradient>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', right: 16 },
  low: { bottom: 162 },
  circle: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: FLOATING_SHADOW,
  },
  pressed: { opacity: 0.85 },
});
