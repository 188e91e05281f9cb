/*
 * Holds the day screen together: the date bar, the switch between two pages, the pages and the
 * sheet with all nutrients. The day is read first, its calories go into the health data, and both
 * are passed to the pages as one deferred value. The date bar uses the current day at once, while
 * the pages may lag behind and are hidden until they match. Page choice and open sections are
 * shared through useSections.
 */
import { useDeferredValue, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import type { NutrientDetailModalProps } from '@/components/nutrients/NutrientDetailModal';
import { ComplementFAB } from '@/components/tabs/ComplementFAB';
import { DateNavigator } from '@/components/track/DateNavigator';
import { DayPages, type ListedNutrients } from '@/components/track/DayPages';
import { texts } from '@/components/track/texts';
import { useDayHealth } from '@/components/track/useDayHealth';
import { useSections } from '@/components/track/useSections';
import { useTrackData } from '@/components/track/useTrackData';
import { lazyView } from '@/components/ui/lazyView';
import { Screen } from '@/components/ui/Screen';
import { Segments } from '@/components/ui/Segments';
import { Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useFocused } from '@/hooks/useFocused';
import { useAppActive } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { inertProps } from '@/lib/platform/inert';

const NutrientDetailModal = lazyView<NutrientDetailModalProps>(
  async () => (await import('@/components/nutrients/later')).NutrientDetailModal,
);

export function TrackScreen() {
  // Null without a signed-in user. The screen still renders then, and its hooks receive the null.
  const userId = useAuthContext().user?.id ?? null;
  // The key resets the screen for another user.
  return <Track key={userId} userId={userId} />;
}

/** Shows one day: what was eaten and spent on one page, what was measured on the other. */
function Track({ userId }: { userId: string | null }) {
  const { profile } = useAuthContext();
  const t = useTexts(texts);
  const { tint } = useColors();
  const { top } = useSafeAreaInsets();
  const focused = useFocused();
  // True only if the app is active and this screen has the focus, so work tied to it can rest in
  // either other case.
  const inFront = useAppActive() && focused;

  const day = useTrackData(userId, useLanguage(), focused);
  const { selectedDate: date, isToday, nutrition, meals } = day;
  const consumed = nutrition?.intake_calories_current ?? 0;
  // Must follow useTrackData, since it needs that hook's date and calories. Until a row is there,
  // consumed is 0.
  const health = useDayHealth({ userId, profile, date, isToday, consumed, focused });

  const sections = useSections({ focused, loading: day.loading });
  const { page, setPage } = sections;

  // The pages render a moment later, in small steps that do not block touches.
  const shown = useDeferredValue({ day, health });
  /** While this is true, the pages still show another day and are hidden. */
  const waiting = day.loading || shown.day.loading || shown.day.selectedDate !== date;
  /** True once the first day was read. From then on the pages stay mounted. */
  const [begun, setBegun] = useState(false);
  // Setting state during render makes React repeat the render at once, before anything is drawn.
  // The test for begun stops this after one round.
  if (!shown.day.loading && !begun) setBegun(true);

  // The list remembers the date it was opened for and is visible only on that date, so changing
  // the day hides it. Closing clears just the date: title and metrics stay, and the sheet does not
  // turn empty while it goes away.
  const [all, setAll] = useState<ListedNutrients | null>(null);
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
        <View style={styles.fill}>
          {begun && (
            <View style={[styles.fill, waiting && styles.unseen]} {...(waiting && inertProps)}>
              <DayPages {...shown} {...{ userId, profile, sections }} inFront={inFront} onShowAll={setAll} />
            </View>
          )}
          {waiting && <ActivityIndicator size="large" color={tint} style={StyleSheet.absoluteFill} />}
        </View>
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

/**
 * Hidden pages become transparent instead of being removed, which keeps their state and layout.
 * Opacity alone would leave them open to touches, so the inert props are set along with it.
 */
const styles = StyleSheet.create({
  pages: { paddingHorizontal: Space.l, paddingTop: Space.m, paddingBottom: Space.xs },
  fill: { flex: 1 },
  unseen: { opacity: 0 },
});
