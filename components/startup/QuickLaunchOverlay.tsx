import { useEffect } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { TwoWaveMark } from '@/components/ui/TwoWaveMark';
import { hideSplash } from '@/lib/platform/splash';
import { getQuickLocale } from '@/lib/settings/locale';

const STILL_MS = 600;
const FADE_MS = 300;

/** Covers the start after a tap on a quick action of the app's icon, more briefly than the splash. */
export function QuickLaunchOverlay({ onReady }: { onReady: () => void }) {
  const opacity = useSharedValue(1);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  useEffect(() => {
    hideSplash();
    const timer = setTimeout(() => {
      opacity.set(
        withTiming(0, { duration: FADE_MS }, (finished) => {
          if (finished) scheduleOnRN(onReady);
        }),
      );
    }, STILL_MS);
    return () => clearTimeout(timer);
  }, [opacity, onReady]);

  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.cover, fading]}>
      <BrandGradient diagonal style={styles.center}>
        <TwoWaveMark width={120} height={42} />
        <AppText style={styles.text}>
          {getQuickLocale() === 'zh' ? '快速启动中…' : 'Quick Launching…'}
        </AppText>
        <ActivityIndicator size="small" color="rgba(255,255,255,0.7)" style={styles.spinner} />
      </BrandGradient>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cover: { zIndex: 999 },
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { marginTop: 24, fontSize: 15, textAlign: 'center', color: 'rgba(255,255,255,0.85)' },
  spinner: { marginTop: 20 },
});
