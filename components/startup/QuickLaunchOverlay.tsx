/*
 * Covers the app with a still brand screen and a spinner, then fades it out and reports that the
 * app may be uncovered. The system's splash is hidden as soon as the effect runs. A timer then
 * holds the overlay for 600 ms, a fade of 300 ms follows, and its end calls `onReady`, about 900
 * ms after the start.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { texts } from '@/components/startup/texts';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { TwoWaveMark } from '@/components/ui/TwoWaveMark';
import { fade } from '@/constants/theme';
import { textsIn } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { hideSplash } from '@/lib/platform/splash';
import { getQuickLocale } from '@/lib/settings/locale';

const STILL_MS = 600;
const FADE_MS = 300;

/** Replaces the splash by a shorter one when a quick action of the app's icon has launched the app. */
export function QuickLaunchOverlay({ onReady }: { onReady: () => void }) {
  const colors = useColors();
  // Read once: the language may change while the profile loads beneath.
  const [t] = useState(() => textsIn(getQuickLocale(), texts));
  const opacity = useSharedValue(1);
  const fading = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  // Keeps `onReady` out of the dependencies, so that a new function from the parent does not
  // restart the timer.
  const finish = useEffectEvent(onReady);
  useEffect(() => {
    const done = () => finish();
    hideSplash();
    const timer = setTimeout(() => {
      opacity.set(
        withTiming(0, { duration: FADE_MS }, (finished) => {
          'worklet';
          // Only a completed fade counts. The worklet runs on the UI thread and hands the call
          // over to the React Native thread, where React state may be changed.
          if (finished) scheduleOnRN(done);
        }),
      );
    }, STILL_MS);
    // An overlay that is removed during the first 600 ms never starts its fade and so never calls
    // `onReady`.
    return () => clearTimeout(timer);
  }, [opacity]);

  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.cover, fading]}>
      <BrandGradient diagonal style={styles.center}>
        <TwoWaveMark width={120} height={42} />
        <AppText tone="onAccent" size="body" style={styles.text}>
          {t.quickLaunching}
        </AppText>
        <ActivityIndicator size="small" color={fade(colors.onAccent, 0.7)} style={styles.spinner} />
      </BrandGradient>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cover: { zIndex: 999 },
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { marginTop: 24, textAlign: 'center', opacity: 0.85 },
  spinner: { marginTop: 20 },
});
