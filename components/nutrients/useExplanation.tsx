import { useState } from 'react';

import type { MetricExplanationProps } from '@/components/nutrients/MetricExplanation';
import { lazyView } from '@/components/ui/lazyView';
import type { NutritionMetric } from '@/lib/nutrition/scoring';

/** Loaded at the first explanation, because it contains the texts about all nutrients. */
const MetricExplanation = lazyView<MetricExplanationProps>(
  async () => (await import('@/components/nutrients/MetricExplanation')).MetricExplanation,
);

/** A dialog that explains where a nutrient's target comes from. */
export function useExplanation() {
  const [metric, setMetric] = useState<NutritionMetric | null>(null);
  return {
    explain: (asked: NutritionMetric) => setMetric(asked),
    explanation: metric && <MetricExplanation metric={metric} onClose={() => setMetric(null)} />,
  };
}
