/*
 * Plays the welcome page: the background fades in, then title, subtitle and button appear one
 * after another above the particles. Four shared values drive these parts, and `cover` holds the
 * opacity of the whole page. The button and a timer both end in `close`, which fades `cover` out
 * and then calls `onClose`.
 */
import { useEffect, useEffectEvent, useRef } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  useReducedMotion,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { GradientTitle } from '@/components/overlays/welcome/GradientTitle';
import { Particles } from '@/components/overlays/welcome/Particles';
import { texts } from '@/components/overlays/texts';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Overlay } from '@/components/ui/Overlay';
import { BRAND } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';

/**
 * Left alone, the page lasts 11 s plus a fade of 5 s, 16 s in all. That must stay below the 20 s
 * of the clock in `Particles`, or the particles would stop in mid-air.
 */
const AUTO_CLOSE_MS = 11_000;
const AUTO_FADE_MS = 5_000;
const BUTTON_FADE_MS = 400;

/**
 * Greets a user who has just finished setting up: once in the life of an account. `onClose` is called when
 * the celebration has faded out.
 */
export function WelcomeCelebration({ onClose }: { onClose: () => void }) {
  const t = useTexts(texts);
  return (
    <Overlay visible level="welcome" label={t.welcomeTitle}>
      <Celebration onClose={onClose} />
    </Overlay>
  );
}

function Celebration({ onClose }: { onClose: () => void }) {
  const t = useTexts(texts);
  const zh = useLanguage() === 'zh';
  const dark = useColorScheme() === 'dark';
  const { bottom } = useSafeAreaInsets();
  // With reduced motion switched on in the system, the particles are left out altogether.
  const still = useReducedMotion();

  const cover = useSharedValue(0);
  const titleIn = useSharedValue(0);
  const subtitleIn = useSharedValue(0);
  const buttonIn = useSharedValue(0);
  const coverStyle = useAnimatedStyle(() => ({ opacity: cover.get() }));
  // The title grows from 0.6 to full size. Its `Easing.back` runs past 1 before it settles, so for
  // a moment the title is slightly larger than that.
  const titleStyle = useAnimatedStyle(() => ({
    opacity: titleIn.get(),
    transform: [{ scale: 0.6 + 0.4 * titleIn.get() }],
  }));
  const subtitleStyle = useAnimatedStyle(() => ({
    opacity: subtitleIn.get(),
    transform: [{ translateY: 14 * (1 - subtitleIn.get()) }],
  }));
  const buttonStyle = useAnimatedStyle(() => ({ opacity: buttonIn.get() }));

  // A ref changes at once and without a render, so a second call of `close` sees it even before
  // React renders again.
  const closing = useRef(false);
  // The first call wins. If the button is pressed at 10.8 s, the timer at 11 s finds `closing` set
  // and neither restarts the fade nor leads to a second `onClose`. A press during the slow
  // automatic fade does not shorten it either.
  const close = (fadeMs: number) => {
    if (closing.current) return;
    closing.current = true;
    // The fade starts from the current opacity, so closing during the opening animation causes no
    // jump.
    cover.set(withTiming(0, { duration: fadeMs, easing: Easing.inOut(Easing.quad) }));
    setTimeout(onClose, fadeMs);
  };

  // As an effect event it is no dependency of the effect below. Otherwise a parent that passes a
  // new `onClose` at each render would restart the entrance and the 11 seconds.
  const closeByItself = useEffectEvent(() => close(AUTO_FADE_MS));
  useEffect(() => {
    // The entrances overlap: the cover runs until 350 ms, the title from 250 to 1150, the subtitle
    // from 800 to 1500, and the button from 2000 to 2500.
    cover.set(withTiming(1, { duration: 350 }));
    titleIn.set(withDelay(250, withTiming(1, { duration: 900, easing: Easing.out(Easing.back(1.4)) })));
    subtitleIn.set(withDelay(800, withTiming(1, { duration: 700 })));
    buttonIn.set(withDelay(2000, withTiming(1, { duration: 500 })));
    const timer = setTimeout(closeByItself, AUTO_CLOSE_MS);
    return () => clearTimeout(timer);
  }, [cover, titleIn, subtitleIn, buttonIn]);

  return (
    <Animated.View style={[StyleSheet.absoluteFill, coverStyle]}>
      <BrandGradient
        diagonal
        colors={dark ? ['#312e81', '#581c87', '#1e1b4b'] : [...BRAND, '#5b21b6']}
        style={StyleSheet.absoluteFill}
      />
      {!still && <Particles />}
      <View style={[StyleSheet.absoluteFill, styles.words]}>
        <Animated.View role="heading" aria-label={t.welcomeTitle} style={titleStyle}>
          <GradientTitle text={t.welcomeTitle} zh={zh} />
        </Animated.View>
        <Animated.View style={[styles.subtitle, subtitleStyle]}>
          <AppText size="label" weight="medium" style={styles.subtitleText}>
            {t.welcomeSubtitle}
          </AppText>
        </Animated.View>
      </View>
      <Animated.View style={[styles.button, { bottom: bottom + 48 }, buttonStyle]}>
        <Pressable
          role="button"
          hitSlop={16}
          onPress={() => close(BUTTON_FADE_MS)}
          style={({ pressed }) => [styles.pill, pressed && styles.pressed]}
        >
          <AppText size="label" weight="bold" style={styles.label}>
            {t.welcomeStart}
          </AppText>
        </Pressable>
      </Animated.View>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  words: { alignItems: 'center', justifyContent: 'center', pointerEvents: 'none' },
  subtitle: { marginTop: 8, paddingHorizontal: 24 },
  subtitleText: { textAlign: 'center', color: 'rgba(255,255,255,0.92)' },
  button: { position: 'absolute', alignSelf: 'center' },
  pill: {
    minHeight: 52,
    paddingHorizontal: 40,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(255,255,255,0.95)',
    boxShadow: '0 6px 18px rgba(30,10,80,0.3)',
  },
  pressed: { opacity: 0.75 },
  label: { color: '#5b21b6' },
});
