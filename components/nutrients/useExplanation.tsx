import { useState } from 'react';

import type { MetricExplanationProps } from '@/components/nutrients/MetricExplanation';
import { lazyView } from '@/components/ui/lazyView';
import type { NutritionMetric } from '@/lib/nutrition/scoring';

/** The texts about all nutrients come with the first question. */
const MetricExplanation = lazyView<MetricExplanationProps>(
  async () => (await import('@/components/nutrients/MetricExplanation')).MetricExplanation,
);

/** Where a nutrient's target comes from, in a dialog of its own. */
export function useExplanation() {
  const [metric, setMetric] = useState<NutritionMetric | null>(null);
  return {
    explain: (asked: NutritionMetric) => setMetric(asked),
    explanation: metric && <MetricExplanation metric={metric} onClose={() => setMetric(null)} />,
  };
}
