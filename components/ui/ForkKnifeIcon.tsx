/*
 * Draws a fork and a knife side by side from strokes in `onAccent`. Both use the same stem, and
 * `Line` adds the path that differs.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { useColors } from '@/hooks/useTheme';

const STEM = 'M8 2 V26';
const FORK = 'M4 2 V10 Q4 14 8 14 Q12 14 12 10 V2';
const KNIFE = 'M8 2 Q12 5 12 12 L8 14';

export function ForkKnifeIcon() {
  return (
    <View style={styles.row}>
      <Line d={FORK} />
      <View style={styles.second}>
        <Line d={KNIFE} />
      </View>
    </View>
  );
}

function Line({ d }: { d: string }) {
  const { onAccent } = useColors();
  // The 16 by 28 canvas is scaled by 24/28, so the stem's 2.5 becomes about 2.1 points.
  return (
    <Svg width={14} height={24} viewBox="0 0 16 28" aria-hidden>
      <Path d={STEM} stroke={onAccent} strokeWidth={2.5} strokeLinecap="round" />
      <Path d={d} stroke={onAccent} strokeWidth={1.8} fill="none" />
    </Svg>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' }, second: { marginLeft: -2 } });
