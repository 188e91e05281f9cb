import { useEffect } from 'react';
import { Pressable, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon } from '@/components/ui/Icon';
import { useUserLocale } from '@/hooks/useAuth';
import { usePresence } from '@/hooks/usePresence';
import { speaker, stop } from '@/lib/speech/speech';
import { useStore } from '@/lib/utils/store';

/** Silences the app with one tap, on whatever screen it reads aloud. */
export function TTSFloatingStop() {
  const speaking = useStore(speaker) !== null;
  const { drawn, gone } = usePresence(speaking);
  return drawn ? <StopButton speaking={speaking} onGone={gone} /> : null;
}

function StopButton({ speaking, onGone }: { speaking: boolean; onGone: () => void }) {
  const zh = useUserLocale() === 'zh';
  const shown = useSharedValue(0);
  const grow = useAnimatedStyle(() => ({ opacity: shown.get(), transform: [{ scale: shown.get() }] }));

  useEffect(() => {
    if (speaking) {
      shown.set(withSpring(1, { stiffness: 520, damping: 19, mass: 1 }));
      return;
    }
    shown.set(
      withTiming(0, { duration: 200 }, (finished) => {
        'worklet';
        if (finished) scheduleOnRN(onGone);
      }),
    );
    // Only the change counts: `onGone` is a new function each time.
    // eslint-disable-next-line react-hooks/exhaustive-deps
  }, [speaking]);

  return (
    <Animated.View style={[styles.place, { pointerEvents: speaking ? 'auto' : 'none' }, grow]}>
      <Pressable
        role="button"
        aria-label={zh ? '停止朗读' : 'Stop reading aloud'}
        onPress={stop}
        style={({ pressed }) => pressed && styles.pressed}
      >
        <BrandGradient diagonal style={styles.circle}>
          <Icon name="stop" size={18} color="#ffffff" />
        </BrandGradient>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { position: 'absolute', right: 16, bottom: 162, zIndex: 998, elevation: 8, borderRadius: 24 },
  circle: {
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
    boxShadow: '0 4px 10px rgba(0,0,0,0.25)',
  },
  pressed: { opacity: 0.85 },
});
