/*
 * Draws the panel that unfolds below a nutrient in the sheet. For today it lists the meals and
 * doses that contained the nutrient, and below that it charts the recorded days. The panel loads
 * no records itself: history, range and entries come from the sheet as a NutrientDay, and each
 * part derives what it needs for its own metric. A change of range goes back up through onRange,
 * so it applies to the other open panels too.
 */
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import type { NutrientTrendChartProps } from '@/components/charts/NutrientTrendChart';
import { TrendRangePills, type TrendRange } from '@/components/charts/TrendRangePills';
import { contributionsOf, trendOf } from '@/components/nutrients/day-details';
import { mealNames, sourceNames, texts } from '@/components/nutrients/texts';
import { AppText } from '@/components/ui/AppText';
import { lazyView } from '@/components/ui/lazyView';
import { LoadFailedLine } from '@/components/ui/LoadState';
import { Radius, Space } from '@/constants/theme';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import { formatNutrientValue } from '@/lib/nutrition/nutrient-value';
import { getPointStatusColor, type NutritionMetric, type NutritionRow } from '@/lib/nutrition/scoring';
import type { DayEntry } from '@/lib/records/taken-doses';
import type { DailyInputHistoryRow } from '@/lib/tables/daily-row';

const CHART_HEIGHT = 130;
/**
 * The chart's code is imported on demand, so opening the sheet does not have to wait for it.
 */
const NutrientTrendChart = lazyView<NutrientTrendChartProps>(
  async () => (await import('@/components/charts/later')).NutrientTrendChart,
  () => <View style={{ height: CHART_HEIGHT }} />,
);

/** The data that all nutrients of the sheet share */
export interface NutrientDay {
  /** Null while it loads */
  history: readonly DailyInputHistoryRow[] | null;
  /** Reloads the history. Only given if it could not be loaded. */
  onRetry?: () => void;
  /**
   * The selected range belongs to the sheet, which keeps it in a store. The pills here merely show
   * and change it.
   */
  range: TrendRange;
  onRange: (range: TrendRange) => void;
  /**
   * Today's totals for the chart. They are used only together with `isToday`.
   */
  todayData?: NutritionRow | null;
  /** Today's meals and doses, to list how much of a nutrient each contained */
  entries?: readonly DayEntry[];
  isToday: boolean;
}

/**
 * The shared data plus the one nutrient that this panel is about.
 */
type Props = NutrientDay & { metric: NutritionMetric };

/** Explains a nutrient's amount: today's meals that contained it, and a chart of the last recorded days. */
export function NutrientDetails({ metric, entries, isToday, ...trend }: Props) {
  // Contributions needs both today and known entries, while the trend is drawn for other days as
  // well. What is not named in the parameters, such as history and range, goes on to Trend
  // unchanged.
  const { card, border } = useColors();
  return (
    <View style={[styles.panel, { backgroundColor: card, borderColor: border }]}>
      {isToday && entries && <Contributions metric={metric} entries={entries} />}
      <Trend metric={metric} isToday={isToday} {...trend} />
    </View>
  );
}

/**
 * Lists what added to today's amount, one line per meal or dose.
 */
function Contributions({ metric, entries }: { metric: NutritionMetric; entries: readonly DayEntry[] }) {
  const t = useTexts(texts);
  const locale = useLanguage();
  const { border } = useColors();
  const contributions = contributionsOf(metric, entries);
  // Null and empty differ. Null leaves out the section, heading included; an empty list keeps the
  // heading and says that nothing contained the nutrient.
  if (!contributions) return null;
  // An entry with a meal type shows the name of that meal, or the raw type if no name is known. An
  // entry without one is named after its source.
  const tagOf = ({ meal_type: type, source }: DayEntry) =>
    type ? (mealNames[type]?.[locale] ?? type) : sourceNames[source]?.[locale];
  // The key joins source and id, because ids from different sources might be equal.
  return (
    <View style={[styles.contributions, { borderColor: border }]}>
      <AppText role="heading" aria-level={3} tone="accent" weight="bold" style={styles.heading}>
        {metric.key === 'gi' ? t.contributionsGi : t.contributions}
      </AppText>
      {contributions.length === 0 && (
        <AppText size="small" tone="muted" italic style={styles.none}>
          {t.noContributions}
        </AppText>
      )}
      {contributions.map(({ id, time, entry, amount }) => (
        <View key={`${entry.source} ${id}`} style={styles.meal}>
          <AppText size="caption" tone="muted" style={styles.time}>
            {time}
          </AppText>
          <AppText size="caption" tone="accent" style={styles.tag}>
            {tagOf(entry)}
          </AppText>
          <AppText size="small" numberOfLines={1} style={styles.food}>
            {entry.food_name}
          </AppText>
          <AppText size="small" weight="semiBold" style={styles.digits}>
            {formatNutrientValue(amount)}
            <AppText size="caption" tone="muted" weight="regular">{` ${metric.unit}`}</AppText>
          </AppText>
        </View>
      ))}
    </View>
  );
}

/**
 * Draws the chart or whatever has to stand in for it. The pills stay above it in each state, so
 * the range can be changed even while there is nothing to draw.
 */
function Trend({ metric, history, onRetry, range, onRange, todayData, isToday }: Omit<Props, 'entries'>) {
  const t = useTexts();
  const today = useToday();
  const { tint } = useColors();
  // Stays null while the history is null, which the spinner below relies on. Today's totals are
  // passed separately, under today's date, and only if the sheet shows today.
  const data =
    history &&
    trendOf(metric, {
      history,
      range,
      today: isToday && todayData ? { date: today, row: todayData } : undefined,
    });
  // The failure is checked before the missing data, because the history can still be null after a
  // failed load and the spinner would then hide the retry. A chart needs at least two points; with
  // none or one, a line of text appears instead. The colour of a point compares its value with the
  // target of that same day, which is why `day` indexes `data`.
  return (
    <>
      <TrendRangePills value={range} onChange={onRange} />
      {onRetry ? (
        <LoadFailedLine onRetry={onRetry} />
      ) : !data ? (
        <ActivityIndicator color={tint} style={styles.loading} />
      ) : data.length > 1 ? (
        <NutrientTrendChart
          label={metric.label}
          data={data}
          unit={metric.unit}
          getPointColor={(value, day) =>
            getPointStatusColor(metric.key, value, data[day].target, metric.type)
          }
        />
      ) : (
        <View style={styles.empty}>
          <AppText size="small" tone="muted">
            {t.noHistoryData}
          </AppText>
        </View>
      )}
    </>
  );
}

/**
 * Times and amounts use digits of equal width, so they line up from one line to the next.
 */
const styles = StyleSheet.create({
  panel: {
    marginHorizontal: Space.l,
    marginBottom: Space.m,
    padding: Space.m,
    gap: Space.m,
    borderRadius: Radius.row,
    borderWidth: StyleSheet.hairlineWidth,
  },
  contributions: { gap: Space.xs, paddingBottom: Space.m, borderBottomWidth: StyleSheet.hairlineWidth },
  heading: { fontSize: 11, lineHeight: 16, letterSpacing: 0.8, textTransform: 'uppercase' },
  none: { textAlign: 'center', paddingVertical: Space.s },
  meal: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  time: { width: 44, fontVariant: ['tabular-nums'] },
  tag: { minWidth: 32 },
  food: { flex: 1 },
  digits: { fontVariant: ['tabular-nums'] },
  loading: { height: CHART_HEIGHT },
  empty: { height: 60, alignItems: 'center', justifyContent: 'center' },
});
