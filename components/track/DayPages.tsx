import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { NO_SAMPLES } from '@/components/track/health-samples';
import type { HealthPageProps } from '@/components/track/HealthPage';
import { NutritionPage } from '@/components/track/NutritionPage';
import { Pager } from '@/components/track/Pager';
import type { DayHealth } from '@/components/track/useDayHealth';
import { PAGES, type Sections, type TrackPage } from '@/components/track/useSections';
import type { TrackData } from '@/components/track/useTrackData';
import { lazyView } from '@/components/ui/lazyView';
import { ScreenBody } from '@/components/ui/Screen';
import { Space } from '@/constants/theme';
import type { NutritionMetric } from '@/lib/nutrition/scoring';
import type { ProfileRow } from '@/lib/tables/profile-row';

const HealthPage = lazyView<HealthPageProps>(
  async () => (await import('@/components/charts/later')).HealthPage,
);

export interface ListedNutrients {
  title: string;
  metrics: NutritionMetric[];
  /**
   * The day for which the list is open, or null once it was closed. The list also closes when another day is
   * shown, as at midnight.
   */
  date: string | null;
}

interface Props {
  userId: string | null;
  profile: ProfileRow | null;
  day: TrackData;
  health: DayHealth;
  sections: Sections;
  /** Whether the user sees the pages. */
  inFront: boolean;
  onShowAll: (all: ListedNutrients) => void;
}

/**
 * Two pages: what was eaten and spent, and what was measured. Rendering them takes long, so they keep the
 * previous day while another one loads, and the parent hides them.
 */
export const DayPages = memo(Pages, (_shown, { day }) => day.loading);

function Pages({ userId, profile, day, health, sections, inFront, onShowAll }: Props) {
  const { page, setPage, lists, starts, open, toggle, anchors } = sections;
  const { selectedDate: date, isToday } = day;

  const refresh = async () => {
    const read = await Promise.all([day.refresh(), health.refresh()]);
    return read.every(Boolean);
  };
  const body = (name: TrackPage) => ({
    refresh,
    scrollRef: lists[name],
    // Pressing the tab again scrolls only the page that is shown.
    tab: name === page ? ('track' as const) : undefined,
    style: styles.page,
  });
  const start = (name: TrackPage) => <View ref={starts[name]} collapsable={false} style={styles.start} />;

  return (
    <Pager page={PAGES.indexOf(page)} onPage={(place) => setPage(PAGES[place])}>
      <ScreenBody {...body('nutrition')}>
        {start('nutrition')}
        <NutritionPage
          userId={userId}
          day={day}
          health={health}
          samples={NO_SAMPLES}
          profile={profile}
          inFront={inFront && page === 'nutrition'}
          anchors={anchors}
          onShowAll={(title, metrics) => onShowAll({ title, metrics, date })}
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
  );
}

const styles = StyleSheet.create({
  // The floating button must not cover the last card.
  page: { paddingTop: Space.xs, paddingBottom: 96 },
  start: { position: 'absolute', top: 0 },
});
