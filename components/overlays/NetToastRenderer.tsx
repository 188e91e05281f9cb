import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppText } from '@/components/ui/AppText';
import { Icon, type IconName } from '@/components/ui/Icon';
import { AppFonts } from '@/constants/theme';
import { NetToast, type NetToastMessage } from '@/lib/net-toast';

const SHOWN_MS = 2000;
const FADE_MS = 400;

const looks: Record<NetToastMessage['type'], { icon: IconName; text: string; pill: string }> = {
  error: { icon: 'times-circle', text: '#b91c1c', pill: '#fee2e2' },
  warning: { icon: 'exclamation-circle', text: '#b45309', pill: '#fef3c7' },
  success: { icon: 'check-circle', text: '#15803d', pill: '#dcfce7' },
};

/** Draws the app's short messages one after the other, in the order they came. */
export function NetToastRenderer() {
  const { top } = useSafeAreaInsets();
  const [queue, setQueue] = useState<NetToastMessage[]>([]);
  useEffect(() => NetToast._subscribe((toast) => setQueue((waiting) => [...waiting, toast])), []);

  const [current] = queue;
  if (!current) return null;
  return (
    <View style={[styles.band, { top: top + 4 }]}>
      <Toast key={current.id} toast={current} onGone={() => setQueue(([, ...waiting]) => waiting)} />
    </View>
  );
}

function Toast({ toast: { message, type }, onGone }: { toast: NetToastMessage; onGone: () => void }) {
  const { icon, text, pill } = looks[type];
  const opacity = useSharedValue(1);
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));
  const leave = useEffectEvent(onGone);
  useEffect(() => {
    // The queue moves on by the clock and not by the animation, which rests while the app is away.
    const fading = setTimeout(() => opacity.set(withTiming(0, { duration: FADE_MS })), SHOWN_MS);
    const leaving = setTimeout(leave, SHOWN_MS + FADE_MS);
    return () => {
      clearTimeout(fading);
      clearTimeout(leaving);
    };
  }, [opacity]);

  return (
    <Animated.View role="alert" aria-live="assertive" style={[styles.pill, { backgroundColor: pill }, fade]}>
      <Icon name={icon} size={13} color={text} style={styles.icon} />
      <AppText style={[styles.text, { color: text }]}>{message}</AppText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  band: {
    position: 'absolute',
    left: 20,
    right: 20,
    zIndex: 9998,
    elevation: 9998,
    alignItems: 'center',
    pointerEvents: 'none',
  },
  pill: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 10,
    borderRadius: 20,
    boxShadow: '0 4px 12px rgba(0,0,0,0.15)',
  },
  icon: { marginTop: 3 },
  text: { flexShrink: 1, fontSize: 14, lineHeight: 19, fontFamily: AppFonts.semiBold },
});
