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

/** What the balance amounts to, one sentence after the other. */
export function Insights({ deficit, eaten, burned, inFront }: InsightsProps) {
  const lines = generateInsights(deficit, eaten, burned, useTexts());
  // With other numbers they begin again.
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
  /** kcal of the basal rate until midnight */
  remainingBMR: number;
  inFront: boolean;
}

/** What the projected number is, said in three ways. */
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
