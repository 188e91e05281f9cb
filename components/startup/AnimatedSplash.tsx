import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, useColorScheme } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Icon } from '@/components/ui/Icon';
import { TwoWaveMark } from '@/components/ui/TwoWaveMark';
import { AppFonts, Colors } from '@/constants/theme';
import { hideSplash } from '@/lib/platform/splash';
import { getQuickLocale } from '@/lib/settings/locale';

const TEXTS = {
  zh: { tagline: '您的专属营养助手', eco: '♻️ 环保型 AI 智能体 · 能源消耗低 80%' },
  en: { tagline: 'Your dedicated nutrient helper', eco: '♻️ Eco-friendly AI · 80% less energy' },
};

const SWEEP = { duration: 2400, easing: Easing.linear };
const soft = (duration: number) => ({ duration, easing: Easing.inOut(Easing.ease) });
/** With reduced motion the picture stands still, so there is no play to wait for. */
const STILL_MS = 1000;

/** The brand's own start: the app loads beneath it and does not wait for it. */
export function AnimatedSplash({ onFinish }: { onFinish: () => void }) {
  // The system's splash follows the device's theme, not the app's, and this one continues it.
  const { gradientStart, gradientEnd } = Colors[useColorScheme() === 'dark' ? 'dark' : 'light'];
  const [t] = useState(() => TEXTS[getQuickLocale()]);
  const still = useReducedMotion();

  const upper = useSharedValue(still ? 0 : 200);
  const lower = useSharedValue(still ? 0 : 200);
  const tagline = useSharedValue(still ? 1 : 0);
  const eco = useSharedValue(still ? 1 : 0);
  const cover = useSharedValue(1);
  const taglineStyle = useAnimatedStyle(() => ({ opacity: tagline.get() }));
  const ecoStyle = useAnimatedStyle(() => ({ opacity: eco.get() }));
  const coverStyle = useAnimatedStyle(() => ({ opacity: cover.get() }));

  useEffect(() => {
    // By then this view has been drawn, so nothing flashes between the two splashes.
    const timer = setTimeout(hideSplash, 100);
    return () => clearTimeout(timer);
  }, []);

  const finish = useEffectEvent(onFinish);
  useEffect(() => {
    if (still) {
      const timer = setTimeout(finish, STILL_MS);
      return () => clearTimeout(timer);
    }
    const done = () => finish();
    upper.set(withTiming(-200, SWEEP));
    lower.set(withDelay(240, withTiming(-200, SWEEP)));
    tagline.set(withDelay(960, withTiming(1, soft(800))));
    eco.set(withDelay(1440, withTiming(1, soft(600))));
    cover.set(
      withDelay(
        2700,
        withTiming(0, soft(400), (finished) => {
          'worklet';
          if (finished) scheduleOnRN(done);
        }),
      ),
    );
  }, [still, upper, lower, tagline, eco, cover]);

  return (
    <Animated.View testID="splash" style={[StyleSheet.absoluteFill, styles.cover, coverStyle]}>
      <BrandGradient diagonal colors={[gradientStart, gradientEnd]} style={styles.center}>
        <TwoWaveMark width={160} height={56} dashOffsets={[upper, lower]} />
        <Animated.View style={[styles.tagline, taglineStyle]}>
          <AppText balanced style={styles.taglineText}>
            {t.tagline}
          </AppText>
        </Animated.View>
        <Animated.View style={[styles.eco, ecoStyle]}>
          <Icon name="retweet" size={12} color="#22c55e" />
          <AppText style={styles.ecoText}>{t.eco}</AppText>
        </Animated.View>
      </BrandGradient>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  cover: { zIndex: 999, elevation: 999 },
  center: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  tagline: { marginTop: 28, paddingHorizontal: 32 },
  taglineText: {
    fontSize: 20,
    fontFamily: AppFonts.bold,
    letterSpacing: 1.5,
    textAlign: 'center',
    color: 'rgba(255,255,255,0.95)',
  },
  eco: {
    marginTop: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    paddingVertical: 7,
    borderRadius: 20,
    backgroundColor: 'rgba(255,255,255,0.08)',
  },
  ecoText: { fontSize: 12, letterSpacing: 0.3, color: 'rgba(255,255,255,0.65)' },
});
