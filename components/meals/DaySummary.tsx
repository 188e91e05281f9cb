import { StyleSheet, View } from 'react-native';

import { dayTotals } from '@/components/meals/day-totals';
import { texts } from '@/components/meals/texts';
import { AppText } from '@/components/ui/AppText';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useWaterUnit } from '@/hooks/useLive';
import { useTexts } from '@/hooks/useTexts';
import { asStored, waterText } from '@/lib/meals/amounts';
import type { MealRecordRow } from '@/lib/records/meals';

/** What the day's records add up to, in a line or two. */
export function DaySummary({ meals }: { meals: readonly MealRecordRow[] }) {
  const t = useTexts(texts);
  const unit = useWaterUnit();
  const { foods, calories, quickWater, foodWater } = dayTotals(meals);
  const amount = (ml: number) => waterText(ml, unit, '');
  const water = fmt(quickWater > 0 && foodWater > 0 ? t.waterParts : t.water, {
    total: amount(quickWater + foodWater),
    drunk: amount(quickWater),
    food: amount(foodWater),
  });
  return (
    <View style={styles.lines}>
      {foods > 0 && (
        <AppText size="small" tone="muted" style={styles.line}>
          {`${t.recorded} ${fmt(t.mealsCount, { n: foods, cal: asStored(calories) })}`}
        </AppText>
      )}
      {quickWater + foodWater > 0 && (
        <AppText size="small" tone="muted" balanced style={styles.line}>
          {water}
        </AppText>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  lines: { paddingBottom: Space.m },
  line: { textAlign: 'center' },
});
