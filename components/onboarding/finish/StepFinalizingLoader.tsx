/*
 * Shows a timed progress page while the answers are put to use. A single progress value from the
 * loading hook drives everything that changes: the phase text, the counter, the bar and the switch
 * from spinner to logo. The hook also receives the callback for the end, so the page itself holds
 * no timer. If the parent passes a retry function, a button takes the place of the note on the
 * duration.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Animated, { useReducedMotion } from 'react-native-reanimated';

import { loaderTexts } from '@/components/onboarding/finish/texts';
import { useLoadingProgress } from '@/components/onboarding/finish/useLoadingProgress';
import { ACCENT, useTokens } from '@/components/onboarding/kit';
import { AppText } from '@/components/ui/AppText';
import { BrandGradient } from '@/components/ui/BrandGradient';
import { Button } from '@/components/ui/Button';
import { ProgressBar } from '@/components/ui/ProgressBar';
import { TwoWaveMark } from '@/components/ui/TwoWaveMark';
import { fade } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

/**
 * The order is the order on screen, and each name is also a key in loaderTexts. The length sets
 * the share of each phase, so a sixth entry would shorten the others.
 */
const PHASES = ['template', 'advisor', 'advice', 'reminders', 'almostDone'] as const;
/** At this progress, the emblem replaces the spinner with the logo. */
const REVEAL_AT = 0.92;

interface Props {
  /** Called once, about ten seconds after the page was mounted. */
  onDone: () => void;
  /** Only given if the answers could not be stored. */
  onRetry?: () => void;
}

/** Shows for about ten seconds how the answers are put to use. */
export function StepFinalizingLoader({ onDone, onRetry }: Props) {
  const t = useTexts(loaderTexts);
  const { retry } = useTexts();
  const look = useTokens();
  const progress = useLoadingProgress(onDone);
  // A progress of 0.5 gives floor(2.5) = 2, shown as "3 / 5 · 50%". At 1 the product is 5, one
  // past the last index, and the minimum brings it back to 4.
  const phase = Math.min(PHASES.length - 1, Math.floor(progress * PHASES.length));
  const percent = Math.round(progress * 100);
  return (
    <View style={styles.page}>
      <Emblem revealed={progress >= REVEAL_AT} />
      <AppText role="heading" size="headline" style={[styles.text, { color: look.text }]}>
        {t.title}
      </AppText>
      <AppText aria-live="polite" style={[styles.text, styles.phase, { color: look.sub }]}>
        {`${t[PHASES[phase]]}…`}
      </AppText>
      <AppText size="caption" weight="medium" style={[styles.counter, { color: look.sub }]}>
        {`${phase + 1} / ${PHASES.length} · ${percent}%`}
      </AppText>
      <View style={styles.bar}>
        <ProgressBar label={t.title} progress={progress} color={ACCENT} track={look.border} />
      </View>
      {onRetry ? (
        <Button label={retry} onPress={onRetry} />
      ) : (
        <AppText size="caption" style={[styles.text, { color: look.sub }]}>
          {t.duration}
        </AppText>
      )}
    </View>
  );
}

/**
 * Played in alternating directions, so the halo shrinks back smoothly instead of jumping. One way
 * takes 1200 ms, a full breath 2400 ms.
 */
const breath = {
  from: { opacity: 0.7, transform: [{ scale: 1 }] },
  to: { opacity: 1, transform: [{ scale: 1.15 }] },
};

/**
 * The logo stays mounted at opacity 0 until it is revealed, because the 500 ms transition needs an
 * existing view to start from. The spinner is removed at once.
 */
function Emblem({ revealed }: { revealed: boolean }) {
  // With reduced motion the animation styles are left out, and the halo rests at opacity 0.7 and
  // its normal size, the same look as the first frame.
  const still = useReducedMotion();
  return (
    <View style={styles.emblem}>
      <Animated.View
        style={[
          styles.halo,
          !still && {
            animationName: breath,
            animationDuration: 1200,
            animationTimingFunction: 'ease-in-out',
            animationDirection: 'alternate',
            animationIterationCount: 'infinite',
          },
        ]}
      />
      <View style={styles.disc}>
        {!revealed && <ActivityIndicator aria-hidden size="small" color="#ffffff" />}
        <Animated.View
          style={[
            StyleSheet.absoluteFill,
            { opacity: revealed ? 1 : 0, transitionProperty: 'opacity', transitionDuration: 500 },
          ]}
        >
          <BrandGradient diagonal colors={['#4f8eff', '#a855f7', '#f43f5e']} style={styles.logo}>
            <TwoWaveMark bold width={38} height={13} />
          </BrandGradient>
        </Animated.View>
      </View>
    </View>
  );
}

/**
 * At its largest the halo measures 110 × 1.15 = 126.5 points, which still fits the emblem's 130.
 */
const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 10 },
  emblem: { width: 130, height: 130, alignItems: 'center', justifyContent: 'center', marginBottom: 16 },
  halo: {
    position: 'absolute',
    width: 110,
    height: 110,
    borderRadius: 55,
    opacity: 0.7,
    backgroundColor: fade(ACCENT, 0.125),
  },
  disc: {
    width: 64,
    height: 64,
    borderRadius: 32,
    overflow: 'hidden',
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: ACCENT,
  },
  logo: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  text: { textAlign: 'center' },
  phase: { fontSize: 14, lineHeight: 20, minHeight: 22 },
  counter: { fontVariant: ['tabular-nums'] },
  bar: { alignSelf: 'stretch', marginVertical: 6 },
});
