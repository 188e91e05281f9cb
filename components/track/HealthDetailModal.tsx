/*
 * Lists health values in a sheet, where pressing a row unfolds its trend. `HealthDetailModal`
 * stays mounted and holds the chosen range, while `Sheet` lives inside the modal and holds what
 * belongs to one opening. `Sheet` loads the history once and shares it, along with the range,
 * among the trends of all rows. A range picked in one trend therefore applies to the others as
 * well.
 */
import { useState } from 'react';
import { type ScrollView as ScrollViewRef, StyleSheet, View } from 'react-native';

import { HealthMetricItem, spokenMetric } from '@/components/track/HealthMetricItem';
import { HealthTrend } from '@/components/track/HealthTrend';
import { useHealthHistory } from '@/components/track/useHealthHistory';
import { AppText } from '@/components/ui/AppText';
import type { BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { Folding } from '@/components/ui/Folding';
import { Icon } from '@/components/ui/Icon';
import { RowButton } from '@/components/ui/RowButton';
import { SwipeableModal } from '@/components/ui/SwipeableModal';
import { useOpenedInView } from '@/components/ui/useOpenedInView';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { VitalCard, VitalKey } from '@/lib/health/metric-cards';
import type { DailyOutputRow } from '@/lib/records/activity';
import type { TrendRange } from '@/components/charts/TrendRangePills';

export interface HealthDetailModalProps {
  visible: boolean;
  title: string;
  metrics: readonly VitalCard[];
  /** Keys of the values that have no trend. */
  noTrendKeys?: readonly VitalKey[];
  /**
   * Whose history is loaded.
   */
  userId: string | null;
  /** Today's row, which becomes the last point of each trend. Null while another day is shown. */
  todayOutputData: DailyOutputRow | null;
  /** Needed for the BMI only. */
  heightCm?: number | null;
  onClose: () => void;
}

/** A sheet with all values of one kind. Each can be opened to show its trend over the last stored days. */
export function HealthDetailModal({ visible, ...content }: HealthDetailModalProps) {
  // The range is kept for the next opening. Everything else is reset.
  const [range, setRange] = useState<TrendRange>(7);
  // The modal passes its own `ScrollView` to the function, and the list has to use that one to
  // work together with the sheet's gestures.
  return (
    <SwipeableModal visible={visible} onClose={content.onClose} label={content.title}>
      {({ ScrollView }) => <Sheet {...content} ScrollView={ScrollView} range={range} onRange={setRange} />}
    </SwipeableModal>
  );
}

/**
 * `visible` is left out because the modal around the sheet deals with it.
 */
interface SheetProps extends Omit<HealthDetailModalProps, 'visible'> {
  ScrollView: typeof BottomSheetScrollView;
  range: TrendRange;
  onRange: (range: TrendRange) => void;
}

function Sheet({
  title,
  metrics,
  noTrendKeys = [],
  userId,
  todayOutputData: todayRow,
  heightCm,
  onClose,
  ScrollView,
  range,
  onRange,
}: SheetProps) {
  const t = useTexts();
  const { border, icon } = useColors();
  // Holds one key, not a set, so opening a row closes the one that was open. Null means that all
  // are closed.
  const [expanded, setExpanded] = useState<VitalKey | null>(null);
  // `part` marks the opened row and `listProps` goes to the list. The hook needs both ends to
  // bring the row into view.
  const { part, listProps } = useOpenedInView<ScrollViewRef>(expanded);
  // Tells the history hook whether weights are wanted. The BMI counts too, as it follows from the
  // weight.
  const weighs = metrics.some(({ key }) => key === 'body_weight' || key === 'bmi');
  const history = useHealthHistory(userId, weighs);
  return (
    <>
      <View style={[styles.header, { borderColor: border }]}>
        <AppText role="heading" size="label" style={styles.title}>
          {title}
        </AppText>
        <View style={styles.done}>
          <Button kind="plain" small label={t.done} onPress={onClose} />
        </View>
      </View>
      <ScrollView {...listProps} showsVerticalScrollIndicator={false} contentContainerStyle={styles.list}>
        {metrics.map((metric) => {
          // A value without a trend gets no `onPress` and no chevron, so its row can't be opened.
          const trendable = !noTrendKeys.includes(metric.key);
          const open = expanded === metric.key;
          // The ref sits on the open row alone and moves when another one opens.
          // `collapsable={false}` keeps Android from flattening the view away, which would leave
          // the ref without a native view to measure. The chevron's box is rendered even when
          // empty, so the values line up in rows with and without a trend.
          return (
            <View
              key={metric.key}
              ref={open ? part : undefined}
              collapsable={false}
              style={[styles.entry, { borderColor: border }]}
            >
              <RowButton
                label={spokenMetric(metric)}
                expanded={open}
                onPress={trendable ? () => setExpanded(open ? null : metric.key) : undefined}
                style={styles.metric}
              >
                <HealthMetricItem metric={metric}>
                  <View style={styles.chevron}>
                    {trendable && <Icon name={open ? 'chevron-up' : 'chevron-down'} size={11} color={icon} />}
                  </View>
                </HealthMetricItem>
              </RowButton>
              <Folding open={open} height={220}>
                <HealthTrend
                  metric={metric}
                  {...history}
                  todayRow={todayRow}
                  heightCm={heightCm}
                  range={range}
                  onRange={onRange}
                />
              </Folding>
            </View>
          );
        })}
      </ScrollView>
    </>
  );
}

/**
 * The title is centred across the full header, and the button is placed over its right side. The
 * padding of 80 on both sides keeps a long title clear of the button without shifting its centre.
 * The chevron's fixed width reserves the same space in every row.
 */
const styles = StyleSheet.create({
  header: { minHeight: 52, justifyContent: 'center', borderBottomWidth: StyleSheet.hairlineWidth },
  title: { textAlign: 'center', paddingHorizontal: 80 },
  done: { position: 'absolute', right: Space.s },
  list: { paddingBottom: Space.xl },
  entry: { borderBottomWidth: StyleSheet.hairlineWidth },
  metric: { paddingHorizontal: Space.l, paddingVertical: Space.xs },
  chevron: { width: 14, alignItems: 'flex-end' },
});
