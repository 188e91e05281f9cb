import { useIsFocused } from 'expo-router';
import { useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ComplementFAB } from '@/components/home/ComplementFAB';
import type { NutrientDetailModalProps } from '@/components/nutrients/NutrientDetailModal';
import { DateNavigator } from '@/components/track/DateNavigator';
import { NO_SAMPLES } from '@/components/track/health-samples';
import type { HealthPageProps } from '@/components/track/HealthPage';
import { NutritionPage } from '@/components/track/NutritionPage';
import { Pager } from '@/components/track/Pager';
import { texts } from '@/components/track/texts';
import { useDayHealth } from '@/components/track/useDayHealth';
import { PAGES, useSections } from '@/components/track/useSections';
import { useTrackData } from '@/components/track/useTrackData';
import { lazyView } from '@/components/ui/lazyView';
import { Screen, ScreenBody } from '@/components/ui/Screen';
import { Segments } from '@/components/ui/Segments';
import { Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useAppActive } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { NutritionMetric } from '@/lib/nutrition/scoring';

const NutrientDetailModal = lazyView<NutrientDetailModalProps>(
  async () => (await import('@/components/nutrients/later')).NutrientDetailModal,
);
const HealthPage = lazyView<HealthPageProps>(
  async () => (await import('@/components/charts/later')).HealthPage,
);

export function TrackScreen() {
  const userId = useAuthContext().user?.id ?? null;
  // Nothing of one user may be left for the next.
  return <Track key={userId} userId={userId} />;
}

interface AllNutrients {
  title: string;
  metrics: NutritionMetric[];
  /** The day for which they are open: midnight closes them. */
  date: string | null;
}

/** One day at a time: what was eaten and spent on one page, what was measured on the other. */
function Track({ userId }: { userId: string | null }) {
  const { profile } = useAuthContext();
  const t = useTexts(texts);
  const { tint } = useColors();
  const { top } = useSafeAreaInsets();
  const focused = useIsFocused();
  const inFront = useAppActive() && focused;

  const day = useTrackData(userId, useLanguage(), focused);
  const { selectedDate: date, isToday, nutrition, meals } = day;
  const consumed = nutrition?.intake_calories_current ?? 0;
  const health = useDayHealth({ userId, profile, date, isToday, consumed, focused });

  const { page, setPage, lists, starts, open, toggle, anchors } = useSections(focused && !day.loading);

  const refresh = async () => {
    const read = await Promise.all([day.refresh(), health.refresh()]);
    return read.every(Boolean);
  };
  const body = (name: typeof page) => ({
    refresh,
    scrollRef: lists[name],
    // Pressing the tab again scrolls the page on show.
    tab: name === page ? ('track' as const) : undefined,
    style: styles.page,
  });

  const start = (name: typeof page) => <View ref={starts[name]} collapsable={false} style={styles.start} />;

  const [all, setAll] = useState<AllNutrients | null>(null);
  return (
    <>
      <Screen scrolls={false}>
        <View style={{ paddingTop: top }}>
          <DateNavigator
            {...day}
            onPrevious={day.goToPreviousAvailable}
            onCalendarSelect={day.goToDate}
            onToday={day.goToToday}
          />
          <View style={styles.pages}>
            <Segments
              label={t.pages}
              items={[
                { key: 'nutrition', label: t.tabNutrition },
                { key: 'health', label: t.tabHealth },
              ]}
              selected={page}
              onSelect={setPage}
            />
          </View>
        </View>
        {day.loading ? (
          <ActivityIndicator size="large" color={tint} style={styles.loading} />
        ) : (
          <Pager page={PAGES.indexOf(page)} onPage={(place) => setPage(PAGES[place])}>
            <ScreenBody {...body('nutrition')}>
              {start('nutrition')}
              <NutritionPage
                day={day}
                health={health}
                samples={NO_SAMPLES}
                profile={profile}
                inFront={inFront && page === 'nutrition'}
                anchors={anchors}
                onShowAll={(title, metrics) => setAll({ title, metrics, date })}
              />
            </ScreenBody>
            <ScreenBody {...body('health')}>
              {start('health')}
              <HealthPage
                userId={userId}
                health={health}
                samples={NO_SAMPLES}
                date={date}
                isToday={isToday}
                height={profile?.height ?? null}
                open={open}
                toggle={toggle}
                anchors={anchors}
              />
            </ScreenBody>
          </Pager>
        )}
      </Screen>
      <ComplementFAB />
      {all && (
        <NutrientDetailModal
          visible={all.date === date}
          title={all.title}
          metrics={all.metrics}
          userId={userId}
          todayData={isToday ? nutrition : null}
          meals={meals}
          isToday={isToday}
          onClose={() => setAll({ ...all, date: null })}
        />
      )}
    </>
  );
}

const styles = StyleSheet.create({
  pages: { paddingHorizontal: Space.l, paddingTop: Space.m, paddingBottom: Space.xs },
  // The floating button must not cover the last card.
  page: { paddingTop: Space.xs, paddingBottom: 96 },
  start: { position: 'absolute', top: 0 },
  loading: { flex: 1 },
});
