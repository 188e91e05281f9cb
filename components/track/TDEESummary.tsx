import { RingItem, RingRow } from '@/components/track/RingItem';
import type { EnergyPart } from '@/lib/track/energy-balance';

/** A ring for each part of the energy that was spent. */
export function TDEESummary({ metrics }: { metrics: readonly EnergyPart[] }) {
  if (metrics.length === 0) return null;
  return (
    <RingRow>
      {metrics.map(({ key, label, current, percent, color }) => (
        <RingItem
          key={key}
          label={label}
          value={current}
          progress={Math.min(percent / 100, 1)}
          color={color}
        />
      ))}
    </RingRow>
  );
}
