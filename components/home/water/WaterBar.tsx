import { LinearGradient } from 'expo-linear-gradient';
import { useEffect, useState } from 'react';
import { StyleSheet, View, type LayoutChangeEvent } from 'react-native';

import { CrossFade } from '@/components/home/water/CrossFade';
import { compositionStops } from '@/components/home/water/composition-stops';
import { AppText } from '@/components/ui/AppText';
import { ClippedBarText } from '@/components/ui/ClippedBarText';
import { FitText } from '@/components/ui/FitText';
import type { WaterUnit } from '@/lib/settings/units';
import {
  formatWaterNum,
  type HydrationComposition,
  type HydrationStatus,
  waterUnitLabel,
} from '@/lib/water/hydration';

const TURN_MS = 3600;

interface Props {
  status: HydrationStatus;
  composition: HydrationComposition | null;
  unit: WaterUnit;
  color: string;
  /** The same colour in a shade for text */
  accent: string;
  /** The progress of the day in words */
  statusText: string;
  /** Time and amount of the next drink. Empty if none is due. */
  next: string;
  /** Whether the user sees the bar. Only then do its texts take turns. */
  inFront: boolean;
}

/** The day's water against its target. The text on the bar shows the amounts, the status and the next drink in turn. */
export function WaterBar({ status, composition, unit, color, accent, statusText, next, inFront }: Props) {
  const [width, setWidth] = useState(0);
  const phases = next ? 3 : 2;
  const phase = useTurns(phases, inFront) % phases;

  const measure = ({ nativeEvent }: LayoutChangeEvent) => {
    const measured = nativeEvent.layout.width;
    // Smaller differences come from rounding, and would lay the bar out again and again.
    if (Math.abs(measured - width) > 1) setWidth(measured);
  };
  const stops = composition ? compositionStops(composition, (width * Math.min(100, status.pct)) / 100) : [];

  return (
    <ClippedBarText
      percent={status.pct}
      color={color}
      accent={accent}
      height={26}
      onLayout={measure}
      fill={stops.length > 1 && <Gradient stops={stops} />}
    >
      {/* Destructured, because Reanimated warns about any `.value` in a style. */}
      {({ value, accent: ink, rest }) => (
        <View style={styles.line}>
          <AppText weight="bold" style={[styles.percent, { color: ink }]}>
            {status.pct}%
          </AppText>
          <CrossFade index={phase}>
            <FitText key="amounts" style={[styles.text, { color: rest }]}>
              <AppText weight="bold" style={[styles.amount, { color: value }]}>
                {formatWaterNum(status.current, unit)}
              </AppText>
              {` / ${formatWaterNum(status.target, unit)} ${waterUnitLabel(unit)}`}
            </FitText>
            <FitText key="status" weight="semiBold" style={[styles.text, { color: ink }]}>
              {statusText}
            </FitText>
            <FitText key="next" style={[styles.text, { color: rest }]}>
              {next}
            </FitText>
          </CrossFade>
        </View>
      )}
    </ClippedBarText>
  );
}

function Gradient({ stops }: { stops: { at: number; color: string }[] }) {
  const [first, second, ...others] = stops;
  return (
    <LinearGradient
      colors={[first.color, second.color, ...others.map(({ color }) => color)]}
      locations={[first.at, second.at, ...others.map(({ at }) => at)]}
      start={{ x: 0, y: 0 }}
      end={{ x: 1, y: 0 }}
      style={StyleSheet.absoluteFill}
    />
  );
}

/** Counts up every few seconds while `running`, and begins again at 0. */
function useTurns(count: number, running: boolean): number {
  const [turn, setTurn] = useState(0);
  useEffect(() => {
    if (!running) return;
    const timer = setInterval(() => setTurn((last) => (last + 1) % count), TURN_MS);
    return () => {
      clearInterval(timer);
      setTurn(0);
    };
  }, [running, count]);
  return turn;
}

const styles = StyleSheet.create({
  line: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 8 },
  percent: { fontSize: 13, fontVariant: ['tabular-nums'] },
  text: { fontSize: 12, textAlign: 'right' },
  amount: { fontSize: 15 },
});
