import { texts } from '@/components/nutrients/texts';
import { InfoModal } from '@/components/ui/InfoModal';
import { buildMetricBody } from '@/constants/metric-info';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import type { NutritionMetric } from '@/lib/nutrition/scoring';

export interface MetricExplanationProps {
  metric: Pick<NutritionMetric, 'key' | 'label'>;
  onClose: () => void;
}

/** These two are explained under what they stand for. */
const EXPLAINED_AS: Readonly<Record<string, string>> = { carbs: 'net_carbs', gi: 'avg_gi' };

export function MetricExplanation({ metric: { key, label }, onClose }: MetricExplanationProps) {
  const t = useTexts(texts);
  const locale = useLanguage();
  return (
    <InfoModal
      visible
      title={label}
      body={buildMetricBody(EXPLAINED_AS[key] ?? key, locale) ?? t.noDetails}
      ctaLabel={t.gotIt}
      onClose={onClose}
    />
  );
}
