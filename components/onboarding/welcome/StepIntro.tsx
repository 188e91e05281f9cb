/*
 * Shows the page that introduces the set-up: a scrolling text in front of floating fruit, then a
 * privacy note and a button that calls `onContinue`. The card, the note and the button bar each
 * sit in a `Reveal`, and one flag, `skipped`, steers them all. While it is false, each block waits
 * for its own delay and then fades in. The first touch anywhere on the page, or reduced motion
 * from the start, turns it true and brings all of them to full opacity. Title and subtitle are
 * outside this scheme and show at once.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { ACCENT, blendOpaque, useTokens } from '@/components/onboarding/kit';
import { FloatingFruit } from '@/components/onboarding/welcome/FloatingFruit';
import { introTexts } from '@/components/onboarding/welcome/texts';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';

/** Explains what the set-up is for. Its parts appear one after the other, or all at once at the first touch. */
export function StepIntro({ onContinue }: { onContinue: () => void }) {
  const t = useTexts(introTexts);
  const look = useTokens();
  const still = useReducedMotion();
  // Goes from false to true once and is not reset, so blocks that have been brought forward do not
  // hide again while the page stays mounted.
  const [touched, setTouched] = useState(false);
  const dark = useColorScheme() === 'dark';
  const skipped = still || touched;
  // Opaque colours, or the fruit would be visible behind the text.
  const setupGround = blendOpaque(ACCENT, 0.05, look.bg);
  // The share of white depends on the theme: 0.5 lifts the note off a light ground, but on a dark
  // one it would give a mid grey, so 0.06 is used there.
  const privacyGround = blendOpaque('#ffffff', dark ? 0.06 : 0.5, look.bg);
  return (
    <View
      style={styles.fill}
      // Returns false, so that the touch still reaches the button or text below it.
      onStartShouldSetResponderCapture={() => {
        // The capture phase asks this outer view before the views inside it, so a touch on the
        // button or the text counts too. Later touches set the same value and change nothing.
        setTouched(true);
        return false;
      }}
    >
      <FloatingFruit />
      <View style={styles.fill}>
        <ScrollView tabIndex={0} showsVerticalScrollIndicator={false} contentContainerStyle={styles.content}>
          <AppText role="heading" weight="xBold" style={[styles.title, { color: look.text }]}>
            {t.title}
          </AppText>
          <AppText weight="medium" style={[styles.subtitle, { color: look.accentText }]}>
            {t.subtitle}
          </AppText>
          <Reveal delay={400} rises skipped={skipped} style={[styles.card, { backgroundColor: setupGround }]}>
            <AppText style={[styles.text, { color: look.text }]}>{t.setup}</AppText>
          </Reveal>
        </ScrollView>
        {/* Fades the text out where it continues below the edge of a low screen. At the text's end, it covers empty
            space. */}
        <LinearGradient colors={[fade(look.bg, 0), look.bg]} style={styles.lowerEdge} />
      </View>
      <Reveal delay={3200} skipped={skipped} style={[styles.privacy, { backgroundColor: privacyGround }]}>
        <Padlock />
        <AppText size="small" style={[styles.privacyText, { color: look.text }]}>
          {t.privacy}
        </AppText>
      </Reveal>
      <Reveal
        delay={5500}
        duration={500}
        skipped={skipped}
        style={[styles.bar, { backgroundColor: look.bg }]}
      >
        <Button large endIcon="arrow-right" label={t.start} onPress={onContinue} />
      </Reveal>
    </View>
  );
}

/**
 * Both sets of keyframes begin at opacity 0, the same value that `Reveal` sets as its base style,
 * so there is no jump when an animation starts.
 */
const appear = { from: { opacity: 0 }, to: { opacity: 1 } };
/**
 * Starts 10 points lower. A transform does not take part in layout, so the neighbours stay where
 * they are during the movement.
 */
const rise = {
  from: { opacity: 0, transform: [{ translateY: 10 }] },
  to: { opacity: 1, transform: [{ translateY: 0 }] },
};

interface RevealProps {
  /** Milliseconds since the page was mounted */
  delay: number;
  /**
   * Milliseconds for the fade itself, counted after the delay. The button bar passes 500, so it is
   * complete at 5500 + 500 = 6000 ms.
   */
  duration?: number;
  rises?: boolean;
  skipped: boolean;
  /**
   * Applied before the animated styles, so an opacity given here would be overridden.
   */
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/**
 * Swaps between two style sets and keeps the children mounted in both, so they take up their room
 * from the start and nothing shifts. The fill mode `both` holds the first keyframe during the
 * delay and the last one afterwards; without it the block would fall back to opacity 0 at the end.
 * The card, for example, is hidden until 400 ms and complete at 1100 ms. When `skipped` turns
 * true, the animation is dropped and a transition of 200 ms leads to opacity 1.
 */
function Reveal({ delay, duration = 700, rises = false, skipped, style, children }: RevealProps) {
  return (
    <Animated.View
      style={[
        style,
        skipped
          ? { opacity: 1, transitionProperty: 'opacity', transitionDuration: 200 }
          : {
              opacity: 0,
              animationName: rises ? rise : appear,
              animationDelay: delay,
              animationDuration: duration,
              animationFillMode: 'both',
            },
      ]}
    >
      {children}
    </Animated.View>
  );
}

/**
 * The shackle is drawn first, so that the body covers its open ends: they reach down to y = 11,
 * and the body begins at 10.5. The white dot and line on top form the keyhole.
 */
const Padlock = () => (
  <View style={styles.badge}>
    <Svg width={22} height={22} viewBox="0 0 24 24" fill="none" aria-hidden>
      <Path d="M7.5 11V7.5A4.5 4.5 0 0 1 16.5 7.5V11" stroke={ACCENT} strokeWidth={2} strokeLinecap="round" />
      <Rect x={4.5} y={10.5} width={15} height={11} rx={3} fill={ACCENT} />
      <Circle cx={12} cy={15} r={1.5} fill="#ffffff" />
      <Path d="M12 15.5V18" stroke="#ffffff" strokeWidth={1.6} strokeLinecap="round" />
    </Svg>
  </View>
);

/**
 * The 24 points of padding under the content and the card's bottom margin of 16 add up to 40, the
 * height of `lowerEdge`. That keeps the last line clear of the fade once the text is scrolled to
 * its end, so change these three together. `lowerEdge` lets touches through, or it would block
 * scrolling at the bottom.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { flexGrow: 1, justifyContent: 'center', paddingHorizontal: 28, paddingVertical: 24 },
  title: { fontSize: 30, lineHeight: 38, letterSpacing: -0.6, marginBottom: 10 },
  subtitle: { fontSize: 15, letterSpacing: 0.3, marginBottom: 32 },
  card: { padding: 22, marginBottom: 16, borderRadius: 20 },
  lowerEdge: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 40, pointerEvents: 'none' },
  text: { fontSize: 17, lineHeight: 30, letterSpacing: -0.1 },
  privacy: {
    alignItems: 'center',
    gap: 8,
    marginHorizontal: 24,
    marginBottom: 4,
    paddingVertical: 14,
    paddingHorizontal: 18,
    borderRadius: 18,
  },
  privacyText: { textAlign: 'center' },
  badge: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: fade(ACCENT, 0.08),
  },
  bar: { paddingHorizontal: 24, paddingTop: 12, paddingBottom: 8 },
});
