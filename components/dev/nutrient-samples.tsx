/*
 * Renders the nutrient views from made-up data, without an account: icons, intake rows, target
 * cards and the detail sheet. All but the icons draw on DAY, one invented day whose values are
 * fixed shares of the default targets. Rows and sheet pass it through buildNutritionMetrics with
 * the current language, while the target cards take it as it is. User ids are null throughout.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { NutrientDetailModal } from '@/components/nutrients/NutrientDetailModal';
import { NutritionIcon } from '@/components/nutrients/NutritionIcon';
import { NutritionMetricItem } from '@/components/nutrients/NutritionMetricItem';
import { TodayTargetsCard } from '@/components/nutrients/TodayTargetsCard';
import { IntakeDetailsCard } from '@/components/track/IntakeDetailsCard';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { getDefaultNutritionData, NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { Space, Status } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { buildNutritionMetrics, type NutritionRow } from '@/lib/nutrition/scoring';
import type { MealRecordRow } from '@/lib/records/meals';
import { APP_EVENT_FOCUS_KEY_TARGETS, emitAppEvent } from '@/lib/tab-events';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';

const texts = {
  pointAt: { zh: '指向今日关键目标', en: 'Point at the key targets' },
  open: { zh: '全部营养指标', en: 'All nutrients' },
  porridge: { zh: '燕麦粥配蓝莓', en: 'Porridge with blueberries' },
  latte: { zh: '拿铁', en: 'Latte' },
};

/**
 * Used in turn by index, so the fifth icon (index 4) gets Status.over. The rendering code writes
 * the length as a literal 3, which has to change along with this list.
 */
const COLORS = [Status.good, Status.over, Status.bad];

/** The nutrient icons in their usual size and colours. */
export function NutrientIconSamples() {
  const { nutrientLabels } = useTexts();
  const { card } = useColors();
  return (
    <View style={[styles.icons, { backgroundColor: card }]}>
      {NUTRITION_METRICS.map(({ key }, index) => (
        <View key={key} style={styles.icon}>
          <NutritionIcon name={key} size={18} color={COLORS[index % 3]} />
          <AppText size="caption" tone="muted" numberOfLines={1} style={styles.name}>
            {nutrientLabels[key]}
          </AppText>
        </View>
      ))}
    </View>
  );
}

/** Eaten shares of the targets, used in turn: nothing yet, some, enough, too much. */
const SHARES = [0, 0.45, 0.76, 0.95, 1.04, 2.4];
/**
 * The defaults come first and the computed amounts overwrite them, so a field outside
 * NUTRITION_METRICS keeps its default. The shares repeat every six metrics: at index 2 a target of
 * 50 gives 50 × 0.76 = 38, and index 6 starts again with 0.
 */
const DAY: NutritionRow = {
  ...getDefaultNutritionData(),
  ...Object.fromEntries(
    NUTRITION_METRICS.map(({ currentField, defaultTarget }, index) => [
      currentField,
      defaultTarget * SHARES[index % SHARES.length],
    ]),
  ),
};

export function NutrientRowSamples() {
  // The card below shows the whole list. The separate rows take only the fourth to sixth metrics
  // and number them 1 to 3.
  const metrics = buildNutritionMetrics(DAY, useLanguage(), { waterUnit: 'ml' });
  return (
    <>
      <IntakeDetailsCard metrics={metrics} />
      <View style={styles.items}>
        {metrics.slice(3, 6).map((metric, index) => (
          <NutritionMetricItem key={metric.key} metric={metric} index={index + 1} onInfoPress={() => {}} />
        ))}
      </View>
    </>
  );
}

/**
 * Only these two fields exist, and the cast by way of unknown hides that from the type checker.
 * Any other profile field reads as undefined.
 */
const PERSON = { health_goal: 'maintain', health_conditions: ['heart_disease'] } as unknown as ProfileRow;

export function TargetsCardSamples() {
  const t = useTexts(texts);
  // Props shared by both cards, so that they differ in the profile alone: one has the goal
  // 'maintain', the other null. The heart condition stays in both.
  const card = {
    userId: null,
    activeGoal: null,
    nutrition: DAY as DailyInputRow,
    onSetGoal: () => {},
    anchorRef: null,
  };
  // The button reaches its listeners through an app event without a payload, not through props of
  // the cards.
  return (
    <>
      <TodayTargetsCard {...card} profile={PERSON} />
      <TodayTargetsCard {...card} profile={{ ...PERSON, health_goal: null }} />
      <Button kind="outline" label={t.pointAt} onPress={() => emitAppEvent(APP_EVENT_FOCUS_KEY_TARGETS)} />
    </>
  );
}

/**
 * The hour is the id plus 6 behind a fixed zero: id 1 gives 07:05 and id 2 gives 08:05. Ids must
 * therefore stay at 3 or below, as 4 would give the hour 010. `more` is spread last and can
 * replace the time. Fields left out are undefined despite the cast.
 */
const meal = (id: number, more: Partial<MealRecordRow>) =>
  ({ id, created_at: `2026-03-05T0${id + 6}:05:00`, ...more }) as MealRecordRow;

/**
 * The two meals are written out by hand and nothing makes them add up to DAY, so the totals and
 * the meals in the sheet are independent.
 */
export function NutrientSheetSamples() {
  const t = useTexts(texts);
  const locale = useLanguage();
  const [open, setOpen] = useState(false);
  return (
    <>
      <Button kind="outline" label={t.open} onPress={() => setOpen(true)} />
      <NutrientDetailModal
        visible={open}
        title={t.open}
        metrics={buildNutritionMetrics(DAY, locale, { waterUnit: 'ml' })}
        userId={null}
        todayData={DAY}
        meals={[
          meal(1, { meal_type: 'breakfast', food_name: t.porridge, protein: 12.46, fiber: 8, gi: 55 }),
          meal(2, { source: 'quick_coffee', food_name: t.latte, protein: 6, calcium: 240, water: 250 }),
        ]}
        isToday
        onClose={() => setOpen(false)}
      />
    </>
  );
}

/**
 * Three icons of 33.3% fill 99.9% of a row, so the fourth wraps. The negative margin lets the
 * metric rows reach beyond their parent by Space.l on each side.
 */
const styles = StyleSheet.create({
  icons: { flexDirection: 'row', flexWrap: 'wrap', rowGap: Space.s },
  icon: { width: '33.3%', flexDirection: 'row', alignItems: 'center', gap: Space.xs },
  name: { flex: 1 },
  items: { marginHorizontal: -Space.l },
});
