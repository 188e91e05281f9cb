/*
 * Fills the nutrient sheet with a header, a search field and a sorted list whose rows unfold into
 * details. NutrientSheet owns the search text and the direction of sorting; Rows turns them into
 * the visible list, knows which row is open, and gathers the data that the unfolded panels share.
 * Slow updates run as transitions or deferred values, so that touches and typing are answered
 * first. The list asks a height table for the position of each row, and the rows report their real
 * heights back to it.
 */
import { memo, type ReactNode, type Ref, startTransition, useDeferredValue, useState } from 'react';
import { type FlatList, StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

import type { NutrientDetailModalProps } from '@/components/nutrients/NutrientDetailModal';
import { type NutrientDay, NutrientDetails } from '@/components/nutrients/NutrientDetails';
import { useExplanation } from '@/components/nutrients/useExplanation';
import { NutritionMetricItem } from '@/components/nutrients/NutritionMetricItem';
import type { TrendRange } from '@/components/charts/TrendRangePills';
import { createRowHeights } from '@/components/nutrients/row-heights';
import { texts } from '@/components/nutrients/texts';
import { AppText } from '@/components/ui/AppText';
import { BottomSheetFlatList } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { FitText } from '@/components/ui/FitText';
import { Folding } from '@/components/ui/Folding';
import { IconButton } from '@/components/ui/IconButton';
import { SearchField } from '@/components/ui/SearchField';
import { useOpenedInView } from '@/components/ui/useOpenedInView';
import type { NutrientKey } from '@/constants/nutrition-metrics';
import { Space } from '@/constants/theme';
import { useLoad } from '@/hooks/useLoad';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useTodayDoses } from '@/hooks/useTodayDoses';
import { type NutritionMetric, sortByAlert } from '@/lib/nutrition/scoring';
import { restsOffScreen, rowsAround } from '@/lib/platform/off-screen';
import { getRecentNutritionHistory } from '@/lib/records/ledger-history';
import type { DailyInputHistoryRow } from '@/lib/tables/daily-row';
import { type Store, useStore } from '@/lib/utils/store';

/** The state that the sheet keeps between two openings. Everything else is reset. */
export interface Kept {
  /**
   * A store rather than state, because the sheet's content is unmounted between openings and the
   * text would be lost with it.
   */
  search: Store<string>;
  range: Store<TrendRange>;
}

/**
 * `visible` is left out because the content exists only while the sheet does.
 */
interface Props extends Omit<NutrientDetailModalProps, 'visible'> {
  kept: Kept;
}

const FADE_MS = 200;
/**
 * The starting height for the height table and the row style. The table gets the real height once
 * a row has been laid out.
 */
const ROW_HEIGHT = 97;

/** The content of the sheet, mounted anew for each opening. */
export function NutrientSheet({ title, onClose, kept, ...day }: Props) {
  const t = useTexts(texts);
  const { border } = useColors();
  const search = useStore(kept.search);
  // Plain state, so a new opening starts again with the worst first.
  const [reversed, setReversed] = useState(false);

  const opacity = useSharedValue(1);
  // Sorting changes many rows, which takes a moment. As a transition, it does not delay the response to the touch.
  const turn = () => {
    // Jumping to 0 first gives the animation something to do. Without it, the opacity would run
    // from 1 to 1 and the change of order would not be covered. Pressing again during the fade
    // starts it afresh.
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
      <Animated.View style={[styles.fill, fade]}>
        {/* The field shows each letter at once; the list follows when there is time. */}
        <Rows search={useDeferredValue(search)} reversed={reversed} range={kept.range} {...day} />
      </Animated.View>
    </>
  );
}

/**
 * The part of the sheet's input that the list needs. The search text arrives deferred, so it can
 * be a few letters behind the field.
 */
interface RowsProps extends Pick<Props, 'metrics' | 'userId' | 'todayData' | 'meals' | 'isToday'> {
  search: string;
  reversed: boolean;
  /**
   * The store itself, not its value. Rows subscribes to it, so a new range does not render the
   * header and the search field again.
   */
  range: Store<TrendRange>;
}

function Rows({ search, reversed, metrics, userId, range, meals, ...given }: RowsProps) {
  const t = useTexts(texts);
  // One key for the whole list, so opening a row closes the one that was open.
  const [expanded, setExpanded] = useState<NutrientKey | null>(null);
  // Created once per mount, because the measured heights must survive the renders of the list.
  const [heights] = useState(() => createRowHeights(ROW_HEIGHT));
  // `part` goes to the open row alone, so the hook can tell which view it is about.
  const { part, listProps } = useOpenedInView<FlatList<NutritionMetric>>(expanded);
  const { explain, explanation } = useExplanation();
  const { history, onRetry } = useHistory(userId);
  // Doses are requested only for today and only if meals were given. Otherwise the null user id
  // means that there is nobody to load them for.
  const { doses } = useTodayDoses(given.isToday && meals ? userId : null);
  // Stays undefined without meals, and the panels then leave out the list of contributions. Until
  // the doses are loaded, the meals stand alone.
  const entries = meals && [...meals, ...(doses ?? [])];
  // What all panels share, gathered once here so that opening another row needs no further request
  // for the history.
  const day = { ...given, entries, history, onRetry, range: useStore(range), onRange: range.set };

  // " Iron " becomes "iron". An empty search matches all metrics, because every string includes
  // the empty string.
  const wanted = search.trim().toLowerCase();
  // The search looks at the key as well as the label, so an English key can be found while the
  // labels are in another language. Filtering keeps the sorted order, and the numbers in front of
  // the rows count the matches.
  const found = sortByAlert(metrics, reversed).filter(
    ({ key, label }) => key.includes(wanted) || label.toLowerCase().includes(wanted),
  );

  // The updater reads the latest state, so quick presses in a row are handled in order. Pressing
  // the open row gives null and closes it.
  const toggle = (key: NutrientKey) =>
    startTransition(() => setExpanded((open) => (open === key ? null : key)));
  return (
    <>
      <BottomSheetFlatList
        {...listProps}
        data={found}
        keyExtractor={({ key }) => key}
        getItemLayout={heights.placeOf}
        renderItem={({ item, index }) => (
          <Row
            ref={expanded === item.key ? part : undefined}
            metric={item}
            index={index + 1}
            explain={explain}
            open={expanded === item.key}
            toggle={toggle}
            onHeight={heights.measured}
            day={day}
          />
        )}
        ListEmptyComponent={
          <AppText tone="muted" size="body" style={styles.none}>
            {t.noMatch}
          </AppText>
        }
        {...rowsAround}
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
      />
      {explanation}
    </>
  );
}

/**
 * `index` counts from 1, as it is shown. `ref` is set for the open row only.
 */
interface RowProps {
  ref?: Ref<View>;
  metric: NutritionMetric;
  index: number;
  explain: (metric: NutritionMetric) => void;
  open: boolean;
  toggle: (key: NutrientKey) => void;
  /**
   * Called after each layout, so also while a row unfolds, which keeps the positions of the rows
   * below correct.
   */
  onHeight: (key: NutrientKey, height: number) => void;
  day: NutrientDay;
}

/** Memoized, because the list renders again with each typed letter and each row that is mounted. */
const Row = memo(function Row({ ref, metric, index, explain, open, toggle, onHeight, day }: RowProps) {
  // Whether this open row was mounted again because it scrolled back into view.
  const [returns] = useState(open);
  // Whether the details have been needed since the row was mounted. It stays true after closing,
  // so the panel is still there to fold up and need not be built again.
  const [opened, setOpened] = useState(open);
  // Setting state during the render makes React repeat it at once, before anything is drawn. The
  // check for `opened` keeps this from looping.
  if (open && !opened) setOpened(true);
  return (
    <View
      ref={ref}
      style={styles.row}
      onLayout={({ nativeEvent }) => onHeight(metric.key, nativeEvent.layout.height)}
    >
      <NutritionMetricItem
        metric={metric}
        index={index}
        onInfoPress={() => explain(metric)}
        onPress={() => toggle(metric.key)}
        expanded={open}
      />
      {opened && (
        <Unfolding open={open} returns={returns}>
          <NutrientDetails metric={metric} {...day} />
        </Unfolding>
      )}
    </View>
  );
});

/** Starts closed, so that the opening is animated. A row that only returns into view is open from the start. */
function Unfolding({ open, returns, children }: { open: boolean; returns: boolean; children: ReactNode }) {
  // The second argument is the value for the first render. For a row just pressed it is false, and
  // the change to true that follows sets off the animation. For a row that was mounted open it is
  // true from the start, so nothing moves.
  return (
    <Folding open={useDeferredValue(open, returns)} height={returns ? 2000 : 230}>
      {children}
    </Folding>
  );
}

/** The last 30 recorded days, newest first. Null until they are loaded. One request serves all rows and ranges. */
function useHistory(userId: string | null) {
  // Without a user there is nothing to wait for, so the history starts empty rather than null and
  // no spinner is shown.
  const [history, setHistory] = useState<readonly DailyInputHistoryRow[] | null>(userId ? null : []);
  const { failed, retry } = useLoad(
    userId,
    userId ? () => getRecentNutritionHistory(userId, 30) : null,
    setHistory,
  );
  // The presence of `onRetry` is what tells the panels that loading failed, so it must stay
  // undefined in all other cases.
  return { history, onRetry: failed ? retry : undefined };
}

/**
 * The list fills the space below the search field through `fill`, which sits on the animated view
 * around it.
 */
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
  fill: { flex: 1 },
  search: { marginHorizontal: Space.l, marginVertical: Space.m },
  list: { paddingBottom: Space.xl },
  row: restsOffScreen(ROW_HEIGHT),
  none: { textAlign: 'center', paddingVertical: 40 },
});
