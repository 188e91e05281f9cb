/*
 * Puts the home page together and connects its cards. One hook supplies the day's data, another
 * the list's scrolling, folded cards and anchors, and both are handed down as props, so cards that
 * show the same numbers agree. The first cards render at once, the rest in a deferred pass, and
 * only then is home reported as ready. The floating button, the set-up question and the tour stand
 * beside the scrolling page, not in it.
 */
import { useIsFocused, useRouter } from 'expo-router';
import { type ReactNode, useDeferredValue, useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { CalorieDeficitHero } from '@/components/home/deficit/CalorieDeficitHero';
import { TodayDietCard } from '@/components/home/diet/TodayDietCard';
import { HomeHeader } from '@/components/home/HomeHeader';
import { QuickActions, WATER_ACTION_CENTRE } from '@/components/home/QuickActions';
import { useHomeDay } from '@/components/home/useHomeDay';
import { useHomeList } from '@/components/home/useHomeList';
import { type HomeTourProps, useHomeTour } from '@/components/home/useHomeTour';
import { useInView } from '@/components/home/useInView';
import { TodayWaterCard } from '@/components/home/water/TodayWaterCard';
import { TodayTargetsCard } from '@/components/nutrients/TodayTargetsCard';
import { QuickRecordCard } from '@/components/quick-record/QuickRecordCard';
import { SupplementCheck } from '@/components/supplements/SupplementCheck';
import { ComplementFAB } from '@/components/tabs/ComplementFAB';
import { lazyView } from '@/components/ui/lazyView';
import { Screen } from '@/components/ui/Screen';
import { useSetUp } from '@/components/ui/useSetUp';
import { Radius } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useAppActive } from '@/hooks/useLive';
import { useColors } from '@/hooks/useTheme';
import { setHomeReady } from '@/lib/startup/home-ready';

/**
 * The module is imported only when this function is called. It must resolve to the component
 * itself, hence the named export is picked from the module.
 */
const TodayEvaluation = lazyView(
  async () => (await import('@/components/evaluation/TodayEvaluation')).TodayEvaluation,
);

const TodayHealth = lazyView(async () => (await import('@/components/health/TodayHealth')).TodayHealth);

/**
 * Reads only the user's id, which is null while nobody is signed in, and leaves the rest to the
 * keyed component.
 */
export function HomeScreen() {
  const userId = useAuthContext().user?.id ?? null;
  // The key resets all state for the next user.
  return <Home key={userId} userId={userId} />;
}

/**
 * The day at a glance. `day` holds the data that several cards share. The tour points at a card by its `anchorRef`, and
 * the list uses the same view to scroll to the card.
 */
function Home({ userId }: { userId: string | null }) {
  const { user, profile } = useAuthContext();
  const { page } = useColors();
  const focused = useIsFocused();
  // True only while the app is active and this tab is focused. The hero and water cards narrow it
  // further by whether they are in view.
  const inFront = useAppActive() && focused;
  const list = useHomeList();
  const router = useRouter();
  const day = useHomeDay({ userId, profile, focused, inFront });
  const { person } = day;
  const setUp = useSetUp();

  // The same refs go to the cards, to the checks for visibility and, through `list`, to the tour.
  // A card that does not attach its ref cannot be found by any of them.
  const { anchors } = list;
  const heroInView = useInView(anchors.hero);
  // The water card mounts with the deferred cards, so its anchor has no view yet after the first
  // render.
  const waterInView = useInView(anchors.water);
  // `consumed` is passed only if the day's row exists, so the hero can tell missing data from a
  // day with nothing eaten. A press on the goal calls `ask` if the profile already has a health
  // goal, and `open` otherwise. The cards below the quick actions belong in the deferred wrapper
  // unless they must appear at once.
  return (
    <>
      <Screen
        header={
          <HomeHeader
            profile={profile}
            goal={day.goalInForce}
            email={user?.email}
            onGoal={profile?.health_goal ? setUp.ask : setUp.open}
            goalRef={anchors.goal}
          />
        }
        refresh={day.refresh}
        scrollRef={list.scroller}
        onScroll={list.onScroll}
        style={[styles.cards, { backgroundColor: page }]}
      >
        <QuickRecordCard
          userId={userId}
          collapsed={list.folded.quickRecord}
          onToggleCollapse={() => list.toggle('quickRecord')}
          onSettings={() => router.push('/meal-manager')}
          onOpened={() => list.showWhole('quickRecord')}
          anchorRef={anchors.quickRecord}
        />
        <SupplementCheck
          userId={userId}
          collapsed={list.folded.supplements}
          onToggleCollapse={() => list.toggle('supplements')}
          anchorRef={anchors.supplements}
        />
        <CalorieDeficitHero
          userId={userId}
          profile={profile}
          person={person}
          consumed={day.row && day.consumed}
          target={day.row?.intake_calories_target}
          onRetry={day.retry}
          tdeeBreakdown={day.energy}
          goalGap={day.goalGap}
          inFront={inFront && heroInView}
          anchorRef={anchors.hero}
          historyRef={anchors.history}
          onHistory={() => list.showWhole('history')}
        />
        <QuickActions anchorRef={anchors.quickActions} />
        <BelowFirstScreen>
          <TodayWaterCard
            userId={userId}
            profile={profile}
            nutrition={day.row}
            onRetry={day.retry}
            inFront={inFront && waterInView}
            anchorRef={anchors.water}
            linkAnchorRatio={WATER_ACTION_CENTRE}
          />
          <TodayDietCard userId={userId} anchorRef={anchors.diet} onOpened={() => list.showWhole('diet')} />
          <TodayEvaluation userId={userId} day={day} />
          <TodayTargetsCard
            userId={userId}
            profile={person}
            activeGoal={day.goal}
            nutrition={day.row}
            onRetry={day.retry}
            onSetGoal={setUp.open}
            anchorRef={anchors.targets}
          />
          <TodayHealth profileWeight={profile?.weight ?? null} anchorRef={anchors.vitals} />
        </BelowFirstScreen>
      </Screen>
      <ComplementFAB />
      {setUp.question}
      <HomeTour {...{ userId, profile, focused, list }} />
    </>
  );
}

/** Rendered after the first cards and in small steps, so that the day's numbers appear sooner. */
function BelowFirstScreen({ children }: { children: ReactNode }) {
  // The first render gets false; React then renders again with true at low priority and can
  // interrupt that work for more urgent updates.
  const rendered = useDeferredValue(true, false);
  // Home counts as ready only now: what waits for it may want to scroll to any of the cards.
  useEffect(() => {
    // Reports false after the first pass and true after the second. The cleanup takes the report
    // back on unmounting, also when the key changes for another user, so that nothing relies on
    // cards that are gone.
    setHomeReady(rendered);
    return () => setHomeReady(false);
  }, [rendered]);
  // Until then this is false, which React draws as nothing. The child elements already exist, but
  // their components have not run.
  return rendered && children;
}

/**
 * A component of its own, because the hook renders it whenever a sheet opens or closes. The cards do not render then.
 */
function HomeTour(props: HomeTourProps) {
  // State changes inside the hook render this component alone. Called in `Home`, the hook would
  // render the whole page with each of them.
  useHomeTour(props);
  return null;
}

/**
 * The negative margin pulls the sheet over the header by the radius of its corners, so the
 * header's colour shows behind the rounding. The header adds the same radius to its bottom
 * padding, so both must use one value.
 */
const styles = StyleSheet.create({
  cards: {
    marginTop: -Radius.sheet,
    borderTopLeftRadius: Radius.sheet,
    borderTopRightRadius: Radius.sheet,
    padding: 20,
    // The floating button must not cover the last card.
    paddingBottom: 96,
    gap: 16,
  },
});
