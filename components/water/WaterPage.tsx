/*
 * Puts the water page together: the hero and the figures on top, then the warning, the goal card
 * and the timeline, with the panel for drinking as the footer. Data and actions come from
 * `useWaterPage`, and the page itself only remembers what is open and where to scroll. Open parts
 * are stored with their date and compared with today's, so they close by themselves when the day
 * changes. The component is keyed by the user, so another account starts with fresh state.
 */
import { useRef, useState } from 'react';
import { Pressable, type ScrollView, StyleSheet, View } from 'react-native';

import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { Card } from '@/components/ui/Card';
import { Icon } from '@/components/ui/Icon';
import { Live } from '@/components/ui/Live';
import { LoadFailedLine } from '@/components/ui/LoadState';
import { Reach } from '@/components/ui/Reach';
import { Screen } from '@/components/ui/Screen';
import { useOpened } from '@/components/ui/useOpened';
import { AmountPanel } from '@/components/water/AmountPanel';
import { BackfillSheet } from '@/components/water/BackfillSheet';
import { DayFigures } from '@/components/water/DayFigures';
import { GoalCard } from '@/components/water/GoalCard';
import { HydrationHero } from '@/components/water/HydrationHero';
import { texts } from '@/components/water/texts';
import { useWaterPage } from '@/components/water/useWaterPage';
import { WaterTimeline } from '@/components/water/WaterTimeline';
import { fade, Notices, Radius, Space } from '@/constants/theme';
import { useAuthContext } from '@/hooks/useAuth';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import type { WaterUnit } from '@/lib/settings/units';
import type { WaterTimelineSlot } from '@/lib/water/timeline';

/** The page that logs plain water and shows how much of the day's goal is reached. */
export const WaterPage = () => <Page key={useAuthContext().user?.id} />;

/**
 * Everything held here is lost when the user changes, because the `key` set above mounts a new
 * instance.
 */
function Page() {
  const t = useTexts(texts);
  const page = useWaterPage();
  const { unit, status, today } = page;
  // False both while loading and after a failure. The hero shows a dash in either case, and a
  // failure also replaces the figures with a line to retry.
  const known = page.state === 'read';
  /** The date on which the goal card was opened. The card closes after midnight, as does the sheet for `missed`. */
  const [goalOpenOn, setGoalOpenOn] = useState<string | null>(null);
  // Keeps the slot together with the day it belongs to. Without the date, a sheet left open
  // overnight could log yesterday's reminder on the new day.
  const [missed, setMissed] = useState<{ slot: WaterTimelineSlot; date: string } | null>(null);
  // Derived rather than stored. A card opened on Monday compares unequal on Tuesday and closes
  // without any timer or effect.
  const goalOpen = goalOpenOn === today;
  // Used for cancelling and also handed to `page.raiseGoal` along with the new amount.
  const closeGoal = () => setGoalOpenOn(null);

  const scroller = useRef<ScrollView>(null);
  // A ref, since the heights are needed only at the moment of scrolling and measuring them should
  // not cause a render. The `onLayout` handlers below keep them up to date.
  const heights = useRef({ day: 0, warning: 0 });
  const still = useReduceMotion();
  // On a small phone the warning and the goal card open below the screen's edge.
  const scrollTo = (y: number) => scroller.current?.scrollTo({ y, animated: !still });
  // The warning comes directly after the day's card, so the height of that card is where it
  // starts.
  useOpened(status.overHydrated, () => scrollTo(heights.current.day));
  // The goal card comes after both. With a day card of 420 and an open warning of 140 the page
  // scrolls to 560. With the warning closed, its measured height adds nothing.
  useOpened(goalOpen, () => scrollTo(heights.current.day + heights.current.warning));

  return (
    <Screen
      title={t.waterPageTitle}
      actions={<UnitPill unit={unit} onPress={page.toggleUnit} />}
      footer={
        <AmountPanel
          key={today}
          unit={unit}
          recommended={page.recommended}
          onDrink={(ml) => page.drink(ml)}
        />
      }
      scrollRef={scroller}
      style={styles.content}
    >
      <View onLayout={({ nativeEvent }) => (heights.current.day = nativeEvent.layout.height)}>
        <Card flush>
          <HydrationHero status={status} known={known} running={page.inFront} />
          {page.state === 'failed' ? (
            <LoadFailedLine onRetry={page.retry} />
          ) : (
            <DayFigures
              status={status}
              known={known}
              unit={unit}
              remindersLeft={page.remindersLeft}
              goalOpen={goalOpen}
              onToggleGoal={() => setGoalOpenOn(goalOpen ? null : today)}
            />
          )}
        </Card>
      </View>
      <View onLayout={({ nativeEvent }) => (heights.current.warning = nativeEvent.layout.height)}>
        <Live urgent>
          <AnimatedCollapse expanded={status.overHydrated} estimatedHeight={140}>
            <View style={styles.warning}>
              <Icon name="exclamation-triangle" size={18} color={Notices.bad.text} />
              <View style={styles.words}>
                <AppText weight="bold" style={styles.warningText}>
                  {t.waterOverHydTitle}
                </AppText>
                <AppText size="small" style={styles.warningText}>
                  {t.waterOverHydBody}
                </AppText>
              </View>
            </View>
          </AnimatedCollapse>
        </Live>
      </View>
      <AnimatedCollapse expanded={goalOpen} estimatedHeight={240}>
        <View style={styles.below}>
          <GoalCard
            key={`${status.target} ${status.current}`}
            goal={status.target}
            drunk={status.current}
            range={page.goal}
            unit={unit}
            busy={page.goalBusy}
            onSave={(ml) => void page.raiseGoal(ml, closeGoal)}
            onClose={closeGoal}
          />
        </View>
      </AnimatedCollapse>
      <WaterTimeline
        slots={page.slots}
        unit={unit}
        remindersOff={page.remindersOff}
        onSlotPress={(slot) => setMissed({ slot, date: today })}
      />
      {missed?.date === today && (
        <BackfillSheet
          slot={missed.slot}
          unit={unit}
          onConfirm={(ml) => page.backfill(missed.slot, ml)}
          onClose={() => setMissed(null)}
        />
      )}
    </Screen>
  );
}

/**
 * Shows the current unit and switches to the other one when pressed. It holds no state: the new
 * unit arrives through the props.
 */
function UnitPill({ unit, onPress }: { unit: WaterUnit; onPress: () => void }) {
  const t = useTexts(texts);
  const { text } = useColors();
  // An empty name is allowed and drops the brackets, leaving just "OZ" or "ML".
  const name = unit === 'oz' ? t.ounces : t.millilitres;
  return (
    <Pressable
      role="button"
      aria-label={`${t.waterUnit}: ${unit.toUpperCase()}`}
      onPress={onPress}
      hitSlop={7}
      style={({ pressed }) => [styles.pill, { backgroundColor: fade(text, 0.06) }, pressed && styles.pressed]}
    >
      <Reach x={4} y={7} />
      <AppText size="small" weight="semiBold">
        {unit.toUpperCase()}
        {name && ` (${name})`}
      </AppText>
    </Pressable>
  );
}

/**
 * The pill is 30 points high, and its `hitSlop` of 7 extends the touch area to 44.
 */
const styles = StyleSheet.create({
  // Parts that open and close have a margin of their own, so that a closed part leaves no gap.
  content: { gap: 0, padding: Space.m },
  below: { paddingTop: Space.m },
  warning: {
    flexDirection: 'row',
    gap: Space.m,
    marginTop: Space.m,
    padding: Space.m,
    borderRadius: Radius.card,
    backgroundColor: Notices.bad.background,
  },
  words: { flex: 1, gap: 2 },
  warningText: { color: Notices.bad.text },
  pill: { height: 30, paddingHorizontal: Space.m, borderRadius: 15, justifyContent: 'center' },
  pressed: { opacity: 0.6 },
});
