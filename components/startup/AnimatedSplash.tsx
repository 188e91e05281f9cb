/*
 * Plays the brand animation over the app while it starts, then tells the parent to remove it.
 * Shared values hold the wave offsets and the opacities. One effect starts all the animations
 * together, and their delays put them in order: the waves from 0 ms, the tagline at 960, the line
 * below it at 1440 and the fade-out from 2700 to 3100, whose end calls `onFinish`. With reduced
 * motion a timer calls it instead.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { useSplashColors } from '@/components/startup/StillSplash';
import { texts } from '@/components/startup/texts';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon } from '@/components/ui/Icon';
import { TwoWaveMark } from '@/components/ui/TwoWaveMark';
import { fade, Status } from '@/constants/theme';
import { textsIn } from '@/hooks/useTexts';
import { hideSplash } from '@/lib/platform/splash';
import { getQuickLocale } from '@/lib/settings/locale';

/**
 * Linear, so that a wave keeps one speed: from 200 to -200 in 2400 ms.
 */
const SWEEP = { duration: 2400, easing: Easing.linear };
const soft = (duration: number) => ({ duration, easing: Easing.inOut(Easing.ease) });
/** How long the splash shows with reduced motion, where nothing in it moves. */
const STILL_MS = 1000;

/** The animated splash. The app loads beneath it at the same time. */
export function AnimatedSplash({ onFinish }: { onFinish: () => void }) {
  const colors = useSplashColors();
  // Read once: the language may change while the profile loads beneath.
  const [t] = useState(() => textsIn(getQuickLocale(), texts));
  const still = useReducedMotion();

  // With reduced motion the waves rest at 0 and both texts are opaque from the first frame, since
  // no animation will bring them there.
  const upper = useSharedValue(still ? 0 : 200);
  const lower = useSharedValue(still ? 0 : 200);
  const tagline = useSharedValue(still ? 1 : 0);
  const eco = useSharedValue(still ? 1 : 0);
  const cover = useSharedValue(1);
  const taglineStyle = useAnimatedStyle(() => ({ opacity: tagline.get() }));
  const ecoStyle = useAnimatedStyle(() => ({ opacity: eco.get() }));
  const coverStyle = useAnimatedStyle(() => ({ opacity: cover.get() }));

  useEffect(() => {
    // After this time the view is on the screen, so nothing flashes between the system's splash and this one.
    const timer = setTimeout(hideSplash, 100);
    return () => clearTimeout(timer);
  }, []);

  // Gives the effect the newest `onFinish` without making it a dependency. Otherwise a new
  // function from the parent's render would start the whole sequence again.
  const finish = useEffectEvent(onFinish);
  useEffect(() => {
    // Nothing fades in this case: `cover` stays at 1 until the parent removes the splash.
    if (still) {
      const timer = setTimeout(finish, STILL_MS);
      return () => clearTimeout(timer);
    }
    const done = () => finish();
    upper.set(withTiming(-200, SWEEP));
    // Runs 240 ms behind the upper wave and ends at 2640 ms, just before the cover starts to fade.
    lower.set(withDelay(240, withTiming(-200, SWEEP)));
    tagline.set(withDelay(960, withTiming(1, soft(800))));
    eco.set(withDelay(1440, withTiming(1, soft(600))));
    cover.set(
      withDelay(
        2700,
        withTiming(0, soft(400), (finished) => {
          'worklet';
          // This callback runs on the UI thread, so the call has to be scheduled on the React
          // Native thread. A cancelled animation passes false and reports no end.
          if (finished) scheduleOnRN(done);
        }),
      ),
    );
  }, [still, upper, lower, tagline, eco, cover]);

  return (
    <Animated.View testID="splash" style={[StyleSheet.absoluteFill, styles.cover, coverStyle]}>
      <BrandGradient diagonal colors={[colors.gradientStart, colors.gradientEnd]} style={styles.center}>
        <TwoWaveMark width={160} height={56} dashOffsets={[upper, lower]} />
        <Animated.View style={[styles.tagline, taglineStyle]}>
          <AppText tone="onAccent" weight="bold" balanced style={styles.taglineText}>
            {t.tagline}
          </AppText>
        </Animated.View>
        <Animated.View style={[styles.eco, { backgroundColor: fade(colors.onAccent, 0.08) }, ecoStyle]}>
          <Icon name="retweet" size={12} color={Status.good} />
          <AppText tone="onAccent" size="caption" style={styles.ecoText}>
            {t.ecoLine}
          </AppText>
        </Animated.View>
      </BrandGradient>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cover: { zIndex: 999, elevation: 999 },
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  tagline: { marginTop: 28, paddingHorizontal: 32 },
  taglineText: { fontSize: 20, letterSpacing: 1.5, textAlign: 'center', opacity: 0.95 },
  eco: {
    marginTop: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 20,
  },
  ecoText: { letterSpacing: 0.3, opacity: 0.65 },
});
