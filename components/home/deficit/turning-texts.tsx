import Animated from 'react-native-reanimated';

import { useTurns } from '@/components/home/deficit/useTurns';
import { FitText } from '@/components/ui/FitText';
import { fmt } from '@/constants/i18n';
import { useTexts } from '@/hooks/useTexts';
import { generateInsights } from '@/lib/home/deficit-insights';

export interface InsightsProps {
  /** kcal */
  deficit: number;
  eaten: number;
  burned: number;
  inFront: boolean;
}

/** Sentences that compare the deficit or excess with food, fat and exercise, one after the other. */
export function Insights({ deficit, eaten, burned, inFront }: InsightsProps) {
  const lines = generateInsights(deficit, eaten, burned, useTexts());
  // The key makes the sentences start again when the numbers change.
  return <Line key={lines.join()} lines={lines} inFront={inFront} />;
}

function Line({ lines, inFront }: { lines: string[]; inFront: boolean }) {
  const { turn, style } = useTurns({ count: lines.length, everyMs: 4500, fadeMs: 250, running: inFront });
  return (
    <Animated.View style={style}>
      <FitText size="small" tone="muted">
        {lines[turn]}
      </FitText>
    </Animated.View>
  );
}

export interface ProjectedLabelProps {
  /** Basal energy still to be burned until midnight, in kcal */
  remainingBMR: number;
  inFront: boolean;
}

/** Explains the projected number with three texts in turn. */
export function ProjectedLabel({ remainingBMR, inFront }: ProjectedLabelProps) {
  const t = useTexts();
  const lines = [t.projectedDeficit, fmt(t.projectedWithBMR, { n: remainingBMR }), t.projectedDeficitSub];
  const { turn, style } = useTurns({ count: lines.length, everyMs: 3900, fadeMs: 350, running: inFront });
  return (
    <Animated.View style={style}>
      <FitText size="small" tone="muted">
        {lines[turn]}
      </FitText>
    </Animated.View>
  );
}
