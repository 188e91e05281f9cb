/*
 * Shows a short success or failure message at the top of its container, in a region that stays
 * mounted while the pill comes and goes. The parent owns both the message and its opacity: a null
 * `shown` removes the pill at once, while an opacity other than 1 fades it out. For the fade to be
 * seen, the parent has to keep `shown` set for 400 ms after it lowers the opacity.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import { AppText } from '@/components/ui/AppText';
import type { Opacity } from '@/components/ui/StatusPill';
import { FLOATING_SHADOW, Notices, Space } from '@/constants/theme';

const FADE_MS = 400;

export interface LogNotice {
  text: string;
  success: boolean;
}

interface Props {
  shown: LogNotice | null;
  opacity: Opacity;
}

/** A message in the card about whether something was logged. */
export function LogToast({ shown, opacity }: Props) {
  return (
    // Always mounted: screen readers announce only changes inside a region that is already there.
    <View role="status" aria-live="polite" style={styles.place}>
      {shown && <Pill {...shown} opacity={opacity} />}
    </View>
  );
}

function Pill({ text, success, opacity }: LogNotice & { opacity: Opacity }) {
  // Takes the opacity given at mount, so a pill mounted with 1 is visible from its first frame.
  const fading = useSharedValue<number>(opacity);
  useEffect(() => {
    // Only the way out is animated. Setting 1 directly also ends a fade that is still running, so
    // a message shown in the middle of one is back at full strength.
    fading.set(opacity === 1 ? 1 : withTiming(0, { duration: FADE_MS }));
  }, [fading, opacity]);
  const style = useAnimatedStyle(() => ({ opacity: fading.get() }));
  return (
    <Animated.View style={[styles.pill, success ? styles.success : styles.failure, style]}>
      <AppText
        size="small"
        weight="semiBold"
        style={{ color: (success ? Notices.good : Notices.bad).text }}
      >{`${success ? '✓' : '✗'} ${text}`}</AppText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: {
    position: 'absolute',
    top: 8,
    left: 0,
    right: 0,
    paddingHorizontal: Space.s,
    zIndex: 1,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  pill: { paddingHorizontal: 14, paddingVertical: 6, borderRadius: 16, boxShadow: FLOATING_SHADOW },
  success: { backgroundColor: '#f0fdf4' },
  failure: { backgroundColor: '#fef2f2' },
});
