import { StyleSheet, View } from 'react-native';

import type { WaterProps } from '@/components/home/water/LivingWater';
import { StillWater } from '@/components/home/water/StillWater';
import { CUP_SIZE, CupBack, CupFront, waterColors } from '@/components/ui/cup-parts';
import { lazyView } from '@/components/ui/lazyView';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import type { HydrationStatus } from '@/lib/water/hydration';

/** Loaded later, so that the first rendering works without the animation library. */
const LivingWater = lazyView<WaterProps>(
  () =>
    import('@/components/home/water/LivingWater').then(
      (module) => module.LivingWater,
      () => Settled,
    ),
  Unfilled,
);

interface Props {
  /** Null while the day loads. */
  status: HydrationStatus | null;
  /** Whether the user sees the cup. */
  inFront: boolean;
}

/** A cup that fills through the day. */
export function TodayWaterCup({ status, inFront }: Props) {
  const still = useReduceMotion();
  const colors = waterColors(status);
  return (
    <View style={styles.area}>
      <View style={CUP_SIZE}>
        <CupBack colors={colors} />
        <LivingWater status={status} colors={colors} inFront={inFront} still={still}>
          <CupFront />
        </LivingWater>
      </View>
    </View>
  );
}

/**
 * Shown until `LivingWater` is loaded. The cup is empty, because its water will rise. With reduced motion, it shows the
 * day's water at once.
 */
function Unfilled({ status, still, colors, children }: WaterProps) {
  return (
    <>
      <StillWater level={still && status ? status.fill : 0} colors={colors} />
      {children}
    </>
  );
}

/** Replaces `LivingWater` in a browser that cannot load it. */
function Settled({ status, colors, children }: WaterProps) {
  return (
    <>
      <StillWater level={status?.fill ?? 0} colors={colors} />
      {children}
    </>
  );
}

const styles = StyleSheet.create({
  area: { width: 70, height: 111, alignItems: 'center', justifyContent: 'center' },
});
