/*
 * Shows the explanation of one nutrient in a dialog, looked up by its key in the current language.
 */
import { InfoModal } from '@/components/ui/InfoModal';
import { buildMetricBody, metricInfoKey } from '@/constants/metric-info';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import type { NutritionMetric } from '@/lib/nutrition/scoring';

/**
 * Stands in when there is no explanation for the nutrient.
 */
const texts = { noDetails: { zh: '暂无详细说明。', en: 'No details available.' } };

export interface MetricExplanationProps {
  metric: Pick<NutritionMetric, 'key' | 'label'>;
  onClose: () => void;
}

/**
 * The dialog is visible for as long as this is mounted, so `onClose` has to make the parent stop
 * rendering it.
 */
export function MetricExplanation({ metric: { key, label }, onClose }: MetricExplanationProps) {
  const t = useTexts(texts);
  const locale = useLanguage();
  return (
    <InfoModal
      visible
      title={label}
      body={buildMetricBody(metricInfoKey(key), locale) ?? t.noDetails}
      ctaLabel={t.gotIt}
      onClose={onClose}
    />
  );
}
