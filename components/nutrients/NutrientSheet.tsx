import { memo, type ReactNode, startTransition, useDeferredValue, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import type { NutrientDetailModalProps } from '@/components/nutrients/NutrientDetailModal';
import { type NutrientDay, NutrientDetails } from '@/components/nutrients/NutrientDetails';
import { useExplanation } from '@/components/nutrients/useExplanation';
import { NutritionMetricItem } from '@/components/nutrients/NutritionMetricItem';
import type { TrendRange } from '@/components/charts/TrendRangePills';
import { texts } from '@/components/nutrients/texts';
import { useGradually } from '@/components/nutrients/useGradually';
import { AppText } from '@/components/ui/AppText';
import type { BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { FitText } from '@/components/ui/FitText';
import { Folding } from '@/components/ui/Folding';
import { IconButton } from '@/components/ui/IconButton';
import { SearchField } from '@/components/ui/SearchField';
import type { NutrientKey } from '@/constants/nutrition-metrics';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { type NutritionMetric, sortByAlert } from '@/lib/nutrition/scoring';
import { restsOffScreen } from '@/lib/platform/off-screen';
import { getRecentNutritionHistory } from '@/lib/records/ledger-history';
import type { DailyInputHistoryRow } from '@/lib/tables/daily-row';
import { type Store, useStore } from '@/lib/utils/store';

/** What the sheet still knows at its next opening. Everything else begins anew. */
export interface Kept {
  search: Store<string>;
  range: Store<TrendRange>;
}

interface Props extends Omit<NutrientDetailModalProps, 'visible'> {
  ScrollView: typeof BottomSheetScrollView;
  kept: Kept;
}

const FADE_MS = 200;

/** The content of the sheet, mounted anew for each opening. */
export function NutrientSheet({ title, onClose, ScrollView, kept, ...day }: Props) {
  const t = useTexts(texts);
  const { border } = useColors();
  const search = useStore(kept.search);
  const [reversed, setReversed] = useState(false);

  const opacity = useSharedValue(1);
  // Many rows change at once here, which takes a moment: the touch itself must not wait for it.
  const turn = () => {
    opacity.set(0);
    opacity.set(withTiming(1, { duration: FADE_MS }));
    startTransition(() => setReversed(!reversed));
  };
  const fade = useAnimatedStyle(() => ({ opacity: opacity.get() }));

  return (
    <>
      <View style={[styles.header, { borderColor: border }]}>
        <IconButton
          icon={reversed ? 'sort-amount-asc' : 'sort-amount-desc'}
          label={reversed ? t.worstLast : t.worstFirst}
          onPress={turn}
          style={styles.sort}
        />
        <FitText role="heading" size="label" minimumFontScale={0.8} style={styles.title}>
          {title}
        </FitText>
        <Button kind="plain" small label={t.done} onPress={onClose} />
      </View>
      <SearchField
        value={search}
        onChangeText={kept.search.set}
        placeholder={t.search}
        style={styles.search}
      />
      <ScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
      >
        <Animated.View style={fade}>
          {/* The field shows each letter at once, the list follows when there is time. */}
          <Rows search={useDeferredValue(search)} reversed={reversed} range={kept.range} {...day} />
        </Animated.View>
      </ScrollView>
    </>
  );
}

interface RowsProps extends Pick<Props, 'metrics' | 'userId' | 'todayData' | 'meals' | 'isToday'> {
  search: string;
  reversed: boolean;
  range: Store<TrendRange>;
}

function Rows({ search, reversed, metrics, userId, range, ...given }: RowsProps) {
  const t = useTexts(texts);
  const [expanded, setExpanded] = useState<NutrientKey | null>(null);
  const { explain, explanation } = useExplanation();
  const { history, onRetry } = useHistory(userId);
  const day = { ...given, history, onRetry, range: useStore(range), onRange: range.set };

  const wanted = search.trim().toLowerCase();
  const sorted = sortByAlert(metrics, reversed);
  const found = sorted.filter(
    ({ key, label }) => key.includes(wanted) || label.toLowerCase().includes(wanted),
  );
  // The others are hidden, not unmounted: to bring them all back at once would take too long.
  const others = sorted.filter((metric) => !found.includes(metric));
  const mounted = [...found, ...others].slice(0, useGradually(sorted.length));

  const toggle = (key: NutrientKey) =>
    startTransition(() => setExpanded((open) => (open === key ? null : key)));
  return (
    <>
      {found.length === 0 && (
        <AppText tone="muted" size="body" style={styles.none}>
          {t.noMatch}
        </AppText>
      )}
      {sorted.map(
        (metric, place) =>
          mounted.includes(metric) && (
            <Row
              key={metric.key}
              metric={metric}
              hidden={others.includes(metric)}
              index={(others.includes(metric) ? place : found.indexOf(metric)) + 1}
              explain={explain}
              open={expanded === metric.key}
              toggle={toggle}
              day={day}
            />
          ),
      )}
      {explanation}
    </>
  );
}

interface RowProps {
  metric: NutritionMetric;
  hidden: boolean;
  index: number;
  explain: (metric: NutritionMetric) => void;
  open: boolean;
  toggle: (key: NutrientKey) => void;
  day: NutrientDay;
}

/** `memo`, since the list is rendered again with each letter and with each row that joins it. */
const Row = memo(function Row({ metric, hidden, index, explain, open, toggle, day }: RowProps) {
  const [opened, setOpened] = useState(open);
  if (open && !opened) setOpened(true);
  return (
    <View style={hidden ? styles.hidden : styles.row}>
      <NutritionMetricItem
        metric={metric}
        index={index}
        onInfoPress={() => explain(metric)}
        onPress={() => toggle(metric.key)}
        expanded={open}
      />
      {opened && (
        <Unfolding open={open}>
          <NutrientDetails metric={metric} {...day} />
        </Unfolding>
      )}
    </View>
  );
});

/** Mounted closed, so that it opens by a movement. */
function Unfolding({ open, children }: { open: boolean; children: ReactNode }) {
  return (
    <Folding open={useDeferredValue(open, false)} height={230}>
      {children}
    </Folding>
  );
}

/** The last weeks, newest first; null until they were read. One request serves all rows and ranges. */
function useHistory(userId: string | null) {
  const [history, setHistory] = useState<readonly DailyInputHistoryRow[] | null>(userId ? null : []);
  const [failed, setFailed] = useState(false);
  useEffect(() => {
    if (!userId || failed) return;
    let left = false;
    void getRecentNutritionHistory(userId, 30).then((result) => {
      if (left) return;
      if (result.success) setHistory(result.data);
      else setFailed(true);
    });
    return () => {
      left = true;
    };
  }, [userId, failed]);
  return { history, onRetry: failed ? () => setFailed(false) : undefined };
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 52,
    paddingHorizontal: Space.m,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  sort: { width: 40, height: 40 },
  title: { flex: 1, textAlign: 'center' },
  search: { marginHorizontal: Space.l, marginVertical: Space.m },
  list: { paddingBottom: Space.xl },
  row: restsOffScreen(97),
  hidden: { display: 'none' },
  none: { textAlign: 'center', paddingVertical: 40 },
});
