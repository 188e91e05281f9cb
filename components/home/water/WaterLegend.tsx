/*
 * Lists each source that gave water today with its colour and amount, or shows one sentence if
 * `active` is 0. Amounts come ready from the composition and are only formatted here.
 */
import { StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Notices, Space, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import type { WaterUnit } from '@/lib/settings/units';
import {
  formatWaterNum,
  HYDRATION_COLORS,
  HYDRATION_KINDS,
  type HydrationComposition,
  waterUnitLabel,
} from '@/lib/water/hydration';

/**
 * Maps each kind to the key of its text. `as const` keeps the keys as literal types, so
 * `t[LABELS[kind]]` is checked by the compiler.
 */
const LABELS = {
  plain: 'waterCompPlain',
  coffee: 'waterCompCoffee',
  drinks: 'waterCompDrinks',
  food: 'waterCompFood',
} as const;

/** Where the day's water came from. */
export function WaterLegend({ composition, unit }: { composition: HydrationComposition; unit: WaterUnit }) {
  const t = useTexts();
  const dark = useColorScheme() === 'dark';
  // Expects a composition with some water in it: one that is empty also has `active` 0, and would
  // get this sentence too. `TodayWaterCard` passes none in that case.
  if (composition.active === 0) {
    return (
      <AppText size="caption" style={{ color: dark ? Status.attention : Notices.attention.text }}>
        {t.waterCompAllFood}
      </AppText>
    );
  }
  // Kinds without water are left out, and the others keep the order of `HYDRATION_KINDS`.
  return (
    <View style={styles.legend}>
      {HYDRATION_KINDS.filter((kind) => composition[kind] > 0).map((kind) => (
        <View key={kind} style={styles.entry}>
          <View style={[styles.dot, { backgroundColor: HYDRATION_COLORS[kind] }]} />
          <AppText size="caption" tone="muted" numberOfLines={1}>
            {t[LABELS[kind]]}{' '}
            <AppText tone="text" weight="semiBold">
              {formatWaterNum(composition[kind], unit)}
            </AppText>{' '}
            {waterUnitLabel(unit)}
          </AppText>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  legend: { flexDirection: 'row', flexWrap: 'wrap', columnGap: Space.m, rowGap: 2 },
  entry: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
