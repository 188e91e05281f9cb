import { Dimensions, StyleSheet } from 'react-native';
import Animated from 'react-native-reanimated';

import { TitleArrives } from '@/components/onboarding/kit';
import { PAGES } from '@/components/onboarding/pages';
import { useSlide } from '@/components/onboarding/useSlide';
import type { Direction } from '@/lib/onboarding/place';
import type { Run } from '@/lib/onboarding/run';
import { isQuestion, type Step } from '@/lib/onboarding/steps';
import { inertProps } from '@/lib/platform/inert';

interface Props {
  id: Step;
  run: Run;
  phase: 'shown' | 'leaving' | 'hidden';
  /** Null for the page on which the run began */
  direction: Direction | null;
}

/** One page of the set-up. While hidden it is out of reach for touches, keys and screen readers. */
export function StepLayer({ id, run, phase, direction }: Props) {
  const Page = PAGES[id];
  const shown = phase === 'shown';
  const slide = useSlide(phase === 'leaving', direction);
  return (
    <Animated.View
      {...(!shown && inertProps)}
      // Makes the page fade as a whole.
      needsOffscreenAlphaCompositing
      style={[StyleSheet.absoluteFill, phase === 'hidden' ? styles.hidden : slide]}
    >
      <TitleArrives value={shown && direction !== null && isQuestion(id)}>
        <Page run={run} active={shown} />
      </TitleArrives>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Hidden pages are on the left: a browser could scroll to content on the right, and would move the shown page.
  hidden: { opacity: 0, transform: [{ translateX: -3 * Dimensions.get('window').width }] },
});
