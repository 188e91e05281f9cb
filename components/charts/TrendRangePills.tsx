/*
 * Renders one chip for each allowed range and keeps no state: the parent passes the selected value
 * and learns of a press through `onChange`.
 */
import { StyleSheet, View } from 'react-native';

import { texts } from '@/components/charts/texts';
import { Chip } from '@/components/ui/Chip';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';

/**
 * `as const` keeps the literal numbers, so `TrendRange` is 7 | 14 | 30. A number added here
 * extends both the type and the row.
 */
const TREND_RANGES = [7, 14, 30] as const;
export type TrendRange = (typeof TREND_RANGES)[number];

interface Props {
  value: TrendRange;
  onChange: (range: TrendRange) => void;
}

/** Chips for choosing how many recorded days a trend covers. */
export function TrendRangePills({ value, onChange }: Props) {
  const t = useTexts(texts);
  return (
    <View role="radiogroup" aria-label={t.trendRange} style={styles.row}>
      {TREND_RANGES.map((n) => (
        <Chip key={n} label={fmt(t.nTimes, { n })} selected={n === value} onPress={() => onChange(n)} />
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row', justifyContent: 'center', gap: Space.s } });
