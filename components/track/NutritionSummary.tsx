import { RingItem, RingRow } from '@/components/track/RingItem';
import { NUTRIENT_STATUS_COLORS, type NutritionMetric } from '@/lib/nutrition/scoring';

/** A ring for each nutrient. Above the target, the ring empties again from its start. */
export function NutritionSummary({ metrics }: { metrics: readonly NutritionMetric[] }) {
  if (metrics.length === 0) return null;
  return (
    <RingRow>
      {metrics.map(({ key, label, current, target, unit, percent, status }) => (
        <RingItem
          key={key}
          label={label}
          value={current}
          detail={`/ ${target}${unit}`}
          progress={percent / 100}
          color={NUTRIENT_STATUS_COLORS[status]}
          compact={metrics.length > 3}
        />
      ))}
    </RingRow>
  );
}
