/*
 * Turns a day's meals and supplement doses into at most three centred lines: recorded food,
 * supplement energy and water. Meals are totalled by `dayTotals` and doses here. Energy stays
 * separate for the two, while their water is merged into one figure.
 */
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
import type { TakenDose } from '@/lib/records/taken-doses';
import { sum } from '@/lib/utils/sum';

interface Props {
  meals: readonly MealRecordRow[];
  doses: readonly TakenDose[];
}

/** The day's energy and water totals, in a few lines. */
export function DaySummary({ meals, doses }: Props) {
  const t = useTexts(texts);
  const unit = useWaterUnit();
  // The meals' own `foodWater` stays inside `food`, so that the name is free for the sum that
  // includes the doses.
  const { foods, calories, quickWater, ...food } = dayTotals(meals);
  // A dose without a value for the key counts as zero.
  const total = (key: 'calories' | 'water') => sum(doses.map((dose) => dose[key] ?? 0));
  const energyOfDoses = total('calories');
  // The water in supplements counts as food water: it was not drunk as water either.
  const foodWater = food.foodWater + total('water');
  const amount = (ml: number) => waterText(ml, unit, '');
  // The split into drunk and food water is shown only if both exist. With 500 ml drunk, 200 ml in
  // food and 50 ml in doses, the total is 750, of which 250 is food water.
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
      {energyOfDoses > 0 && (
        <AppText size="small" tone="muted" style={styles.line}>
          {fmt(t.supplementEnergy, { cal: asStored(energyOfDoses) })}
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
