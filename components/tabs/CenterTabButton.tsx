import { useEffect, useRef } from 'react';
import { Pressable, StyleSheet, View, type GestureResponderEvent } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';

import { RavoFabContent } from '@/components/ravo/RavoFabContent';
import { CutleryIcon } from '@/components/tabs/CutleryIcon';
import { BrandGradient } from '@/components/ui/BrandGradient';
import type { CenterTabMode } from '@/hooks/useCenterTabMode';
import { useTexts } from '@/hooks/useTexts';
import { registerTourTarget } from '@/lib/home-tour/flags';
import { haptic } from '@/lib/platform/haptics';

const LONG_PRESS_MS = 500;
const DIAMETER = 56;

interface Props {
  mode?: CenterTabMode;
  onPress: (event: GestureResponderEvent) => void;
  /** Called while the finger is still down. No `onPress` follows. */
  onLongPress: () => void;
}

/** The raised round button in the middle of the tab bar. */
export function CenterTabButton({ mode = 'ravo', onPress, onLongPress }: Props) {
  const t = useTexts();
  const scale = useSharedValue(1);
  const shrinking = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const held = useRef(false);
  const start = useRef({ pageX: 0, pageY: 0 });
  useEffect(() => () => clearTimeout(timer.current), []);

  const pressIn = ({ nativeEvent }: GestureResponderEvent) => {
    start.current = { pageX: nativeEvent.pageX, pageY: nativeEvent.pageY };
    held.current = false;
    scale.set(withTiming(0.88, { duration: 150 }));
    clearTimeout(timer.current);
    timer.current = setTimeout(() => {
      held.current = true;
      haptic('heavy');
      onLongPress();
    }, LONG_PRESS_MS);
  };
  // On the phone a finger that leaves the button ends the press; in the browser it does not.
  const pressMove = ({ nativeEvent: { pageX, pageY } }: GestureResponderEvent) => {
    const moved = Math.hypot(pageX - start.current.pageX, pageY - start.current.pageY);
    if (moved > DIAMETER) clearTimeout(timer.current);
  };
  const pressOut = () => {
    clearTimeout(timer.current);
    scale.set(withSpring(1, { stiffness: 810, damping: 16 }));
  };
  const press = (event: GestureResponderEvent) => {
    if (held.current) return;
    haptic('light');
    onPress(event);
  };

  return (
    <View style={styles.slot}>
      <Pressable
        ref={(view) => registerTourTarget('centerTab', view)}
        role="tab"
        aria-selected={false}
        aria-label={mode === 'camera' ? t.quickRecognition : 'Ravo'}
        onPressIn={pressIn}
        onPressMove={pressMove}
        onPressOut={pressOut}
        onPress={press}
        style={styles.raised}
      >
        <Animated.View style={shrinking}>
          <BrandGradient diagonal style={styles.circle}>
            {mode === 'camera' ? (
              <CutleryIcon />
            ) : (
              <RavoFabContent waveWidth={30} waveHeight={24} timeFontSize={13} morphToWord />
            )}
          </BrandGradient>
        </Animated.View>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  slot: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  raised: { transform: [{ translateY: -20 }] },
  circle: {
    width: DIAMETER,
    height: DIAMETER,
    borderRadius: DIAMETER / 2,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
  },
});
