/*
 * Leads the user through a short introduction in a sheet at the bottom of the screen. An index
 * selects the current step, and the main button advances it with a small bounce or, on the last
 * step, ends the introduction. Skipping and finishing take the same path, which stores that the
 * introduction was seen and then lets the parent remove it. A step can include a demonstration of
 * the pace, which is also exported for use elsewhere.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import Animated, {
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { getWizardSteps } from '@/components/jogging/guide-content';
import { texts } from '@/components/jogging/texts';
import { useBeat } from '@/components/jogging/useBeat';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Backdrop, Overlay } from '@/components/ui/Overlay';
import { Radius, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { markWizardDone } from '@/lib/jogging/wizard';

/** Button colour of the jogging pages, dark enough for white text. */
export const GREEN = ['#15803d', '#15803d'] as const;

/** Introduces the exercise in three steps. Only the buttons close it. */
export function PrepWizard({ onDone }: { onDone: () => void }) {
  const t = useTexts(texts);
  const { bottom } = useSafeAreaInsets();
  const steps = getWizardSteps(useLanguage() === 'zh');
  // Must stay a valid index, since the line below reads the step without a check. It starts at 0
  // on each mount, so a reopened introduction begins again.
  const [at, setAt] = useState(0);
  const { emoji, title, body, cta, isBeat } = steps[at];

  // Vertical offset of the step's content. It is a shared value, so the bounce runs without
  // rendering.
  const lift = useSharedValue(0);
  const nudge = useAnimatedStyle(() => ({ transform: [{ translateY: lift.get() }] }));
  // Stores the mark before calling onDone, so the introduction won't open by itself on the next
  // visit, even if the user skipped it.
  const end = () => {
    markWizardDone();
    onDone();
  };
  const next = () => {
    // Returning here keeps the index in range. With three steps, the presses move it from 0 to 1
    // and 2, and the third press ends the introduction.
    if (at === steps.length - 1) return end();
    setAt(at + 1);
    // Lifts the new content by 16 and lets it settle within 280 ms, so that the change of step is
    // noticed.
    lift.set(withSequence(withTiming(-16, { duration: 100 }), withTiming(0, { duration: 180 })));
  };

  return (
    <Overlay visible label={title} fade>
      <Backdrop color="rgba(0,0,0,0.55)" />
      <View style={styles.bottom}>
        <View style={[styles.sheet, { paddingBottom: bottom + 20 }]}>
          <View aria-hidden style={styles.dots}>
            {steps.map((step, index) => (
              <View key={step.title} style={[styles.dot, index === at && styles.current]} />
            ))}
          </View>
          <Animated.View style={[styles.shrink, nudge]}>
            <ScrollView style={styles.shrink} contentContainerStyle={styles.content}>
              <AppText aria-hidden style={styles.emoji}>
                {emoji}
              </AppText>
              <AppText role="heading" size="headline" balanced style={styles.title}>
                {title}
              </AppText>
              <AppText size="body" style={styles.body}>
                {body}
              </AppText>
              {isBeat && <BeatDemo />}
            </ScrollView>
          </Animated.View>
          <Button label={cta} colors={GREEN} onPress={next} />
          {at === 0 && <Button kind="plain" small label={t.skip} color="#4b5563" onPress={end} />}
        </View>
      </View>
    </Overlay>
  );
}

/** A circle that lights up at each step. */
export function BeatDemo() {
  const t = useTexts(texts);
  // Here too the times add up to 333 ms, one step at 180 a minute, but with a quicker flash and a
  // slower fade than the badge. The beat can stay on, because the wizard mounts the demo just for
  // a step that has isBeat set.
  const beat = useBeat(true, { outMs: 83.25, backMs: 249.75 });
  // The opacity rises from 0.25 to 0.88 with the beat, so the circle never disappears between
  // steps.
  const light = useAnimatedStyle(() => ({
    backgroundColor: `rgba(74,124,246,${0.25 + 0.63 * beat.get()})`,
  }));
  // The foot grows by up to 32%, while the circle around it keeps its size.
  const grow = useAnimatedStyle(() => ({ transform: [{ scale: 1 + 0.32 * beat.get() }] }));
  return (
    <View style={styles.demo}>
      <Animated.View aria-hidden style={[styles.circle, light]}>
        <Animated.View style={grow}>
          <AppText style={styles.foot}>🦶</AppText>
        </Animated.View>
      </Animated.View>
      <AppText size="small" tone="muted">
        {t.beat}
      </AppText>
    </View>
  );
}

/**
 * The sheet, the animated wrapper and the scroll view can all shrink, so long text or large type
 * scrolls and the buttons stay on screen. Without flexShrink on each of them, the content would
 * push the buttons out. The box-none setting keeps the empty area above the sheet from catching
 * touches itself.
 */
const styles = StyleSheet.create({
  bottom: { flex: 1, justifyContent: 'flex-end', paddingTop: 40, pointerEvents: 'box-none' },
  sheet: {
    flexShrink: 1,
    width: '100%',
    maxWidth: 640,
    alignSelf: 'center',
    gap: Space.m,
    padding: 20,
    borderTopLeftRadius: Radius.sheet,
    borderTopRightRadius: Radius.sheet,
    backgroundColor: '#ffffff',
  },
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#e5e7eb' },
  current: { width: 20, backgroundColor: '#22c55e' },
  shrink: { flexShrink: 1 },
  content: { gap: Space.m, paddingVertical: Space.s },
  emoji: { fontSize: 48, lineHeight: 60, textAlign: 'center' },
  title: { textAlign: 'center' },
  body: { lineHeight: 23 },
  demo: { alignItems: 'center', gap: Space.m, paddingVertical: Space.s },
  circle: { width: 68, height: 68, borderRadius: 34, alignItems: 'center', justifyContent: 'center' },
  foot: { fontSize: 26, lineHeight: 34 },
});
