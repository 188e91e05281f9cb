import { useDeferredValue, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut, LinearTransition } from 'react-native-reanimated';

import type { NutrientDetailModalProps } from '@/components/nutrients/NutrientDetailModal';
import { NutrientDetails } from '@/components/nutrients/NutrientDetails';
import { useExplanation } from '@/components/nutrients/useExplanation';
import { NutritionMetricItem } from '@/components/nutrients/NutritionMetricItem';
import type { Range } from '@/components/nutrients/ranges';
import { texts } from '@/components/nutrients/texts';
import { useGradually } from '@/components/nutrients/useGradually';
import { AppText } from '@/components/ui/AppText';
import type { BottomSheetScrollView } from '@/components/ui/BottomSheet';
import { Button } from '@/components/ui/Button';
import { FitText } from '@/components/ui/FitText';
import { IconButton } from '@/components/ui/IconButton';
import { SearchField } from '@/components/ui/SearchField';
import type { NutrientKey } from '@/constants/nutrition-metrics';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { sortByAlert } from '@/lib/nutrition/scoring';
import { getRecentNutritionHistory } from '@/lib/records/ledger-history';
import type { DailyInputHistoryRow } from '@/lib/tables/daily-row';

interface Props extends Omit<NutrientDetailModalProps, 'visible'> {
  ScrollView: typeof BottomSheetScrollView;
  search: string;
  onSearch: (text: string) => void;
  range: Range;
  onRange: (range: Range) => void;
}

const MOVE_MS = 200;
const MOVE = LinearTransition.duration(MOVE_MS);
const APPEAR = FadeIn.duration(MOVE_MS);
const VANISH = FadeOut.duration(MOVE_MS);

/** The content of the sheet, mounted anew for each opening. */
export function NutrientSheet({
  title,
  metrics,
  userId,
  onClose,
  ScrollView,
  search,
  onSearch,
  ...day
}: Props) {
  const t = useTexts(texts);
  const { border } = useColors();
  const history = useHistory(userId);
  const [reversed, setReversed] = useState(false);
  const [expanded, setExpanded] = useState<NutrientKey | null>(null);
  const { explain, explanation } = useExplanation();

  // The field shows each letter at once, the list follows when there is time.
  const wanted = useDeferredValue(search).trim().toLowerCase();
  const found = sortByAlert(metrics, reversed).filter(
    ({ key, label }) => key.includes(wanted) || label.toLowerCase().includes(wanted),
  );
  const ready = useGradually(found.length);

  return (
    <>
      <View style={[styles.header, { borderColor: border }]}>
        <IconButton
          icon={reversed ? 'sort-amount-asc' : 'sort-amount-desc'}
          label={reversed ? t.worstLast : t.worstFirst}
          onPress={() => setReversed(!reversed)}
          style={styles.sort}
        />
        <FitText role="heading" size="label" minimumFontScale={0.8} style={styles.title}>
          {title}
        </FitText>
        <Button kind="plain" small label={t.done} onPress={onClose} />
      </View>
      <SearchField
        value={search}
        onChangeText={onSearch}
        placeholder={t.search}
        style={[styles.search, { borderColor: border }]}
      />
      <ScrollView
        showsVerticalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.list}
      >
        {found.length === 0 && (
          <AppText tone="muted" size="body" style={styles.none}>
            {t.noMatch}
          </AppText>
        )}
        {found.slice(0, ready).flatMap((metric, place) => [
          <Animated.View key={metric.key} layout={MOVE}>
            <NutritionMetricItem
              metric={metric}
              index={place + 1}
              onInfoPress={() => explain(metric)}
              expanded={expanded === metric.key}
              onPress={() => setExpanded(expanded === metric.key ? null : metric.key)}
            />
          </Animated.View>,
          expanded === metric.key && (
            <Animated.View key={`${metric.key} details`} layout={MOVE} entering={APPEAR} exiting={VANISH}>
              <NutrientDetails {...day} metric={metric} history={history} />
            </Animated.View>
          ),
        ])}
      </ScrollView>
      {explanation}
    </>
  );
}

/** The last weeks, newest first; null while they load. One request serves all rows and ranges. */
function useHistory(userId: string | null): readonly DailyInputHistoryRow[] | null {
  const [days, setDays] = useState<readonly DailyInputHistoryRow[] | null>(userId ? null : []);
  useEffect(() => {
    if (!userId) return;
    let left = false;
    void getRecentNutritionHistory(userId, 30).then(({ data }) => {
      if (!left) setDays(data);
    });
    return () => {
      left = true;
    };
  }, [userId]);
  return days;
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
  search: { margin: Space.m },
  list: { paddingBottom: Space.xl },
  none: { textAlign: 'center', paddingVertical: 40 },
});
