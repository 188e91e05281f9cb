import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import type { DayPanelsProps } from '@/components/home/deficit/DayPanels';
import { Equation } from '@/components/home/deficit/Equation';
import type { GoalGapProps } from '@/components/home/deficit/GoalGap';
import type { HistoryPanelProps } from '@/components/home/deficit/HistoryPanel';
import { LoadingBalance } from '@/components/home/deficit/LoadingBalance';
import { Projection } from '@/components/home/deficit/Projection';
import { texts } from '@/components/home/deficit/texts';
import type { InsightsProps } from '@/components/home/deficit/turning-texts';
import { usePanels } from '@/components/home/deficit/usePanels';
import { AppText } from '@/components/ui/AppText';
import { balanceTone, EATEN, UNJUDGED, useInk } from '@/components/ui/balance-tones';
import { Card } from '@/components/ui/Card';
import { lazyView } from '@/components/ui/lazyView';
import { Space } from '@/constants/theme';
import { useLive } from '@/hooks/useLive';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { getStatusText } from '@/lib/home/deficit-insights';
import { isUnjudged, mannerOf, spokenDeficit } from '@/lib/home/manner';
import type { TDEEBreakdown } from '@/lib/nutrition/energy';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

const later = () => import('@/components/home/deficit/later');
const DayPanels = lazyView<DayPanelsProps>(async () => (await later()).DayPanels);
const HistoryPanel = lazyView<HistoryPanelProps>(async () => (await later()).HistoryPanel);
const GoalGap = lazyView<GoalGapProps>(async () => (await later()).GoalGap, GoalPlace);
const Insights = lazyView<InsightsProps>(
  async () => (await later()).Insights,
  () => <AppText size="small"> </AppText>,
);

interface Props {
  userId: string | null;
  /** Null while it loads. */
  profile: ProfileRow | null;
  /** The profile with the values on which today's targets are based */
  person: ProfileRow | null;
  /** kcal eaten today; null while the day loads. */
  consumed: number | null;
  /** Calorie target of the day */
  target: number | null | undefined;
  /** Reloads the day. Only given if it could not be loaded. */
  onRetry?: () => void;
  /** Energy burned up to now. Null without a complete profile. */
  tdeeBreakdown: TDEEBreakdown | null;
  /** The deficit that a weight-loss plan asks of the day, in kcal; undefined while the goal loads. */
  goalGap: number | null | undefined;
  /** Whether the user sees the card. */
  inFront: boolean;
  anchorRef: Ref<View>;
  /** Refers to the part of the card that contains the history. */
  historyRef: Ref<View>;
  /** Called when the history has opened and the card has grown. */
  onHistory: () => void;
}

/** The day's energy: what was burned, what was eaten, what that means and how the day will end. */
export function CalorieDeficitHero({
  userId,
  anchorRef,
  profile,
  person,
  consumed,
  onRetry,
  tdeeBreakdown,
  ...day
}: Props) {
  if (!userId) return null;
  // An invalid birthday can make `bmr` NaN, and with it all numbers based on it.
  const energy = tdeeBreakdown && tdeeBreakdown.bmr > 0 ? tdeeBreakdown : null;
  return (
    <Card ref={anchorRef}>
      {!profile || !person || consumed === null ? (
        <LoadingBalance profile={person} onRetry={onRetry} />
      ) : energy ? (
        <Balance {...day} {...{ userId, profile, person, energy }} eaten={consumed} />
      ) : (
        <IntakeOnly eaten={consumed} />
      )}
    </Card>
  );
}

interface BalanceProps extends Pick<Props, 'target' | 'goalGap' | 'inFront' | 'historyRef' | 'onHistory'> {
  userId: string;
  profile: ProfileRow;
  person: ProfileRow;
  energy: TDEEBreakdown;
  eaten: number;
}

function Balance(props: BalanceProps) {
  const { userId, profile, person, energy, eaten, target, inFront, historyRef, onHistory } = props;
  const t = useTexts(texts);
  const { border } = useColors();
  const { open, toggle } = usePanels();
  const burned = energy.total;
  const deficit = burned - eaten;
  const manner = useLive(() => mannerOf({ profile: person, eaten, target, now: new Date() }), inFront);
  const spoken = spokenDeficit(manner, deficit);
  const gentle = manner === 'gentle';
  const calm = gentle || manner === 'unfed';
  // No deficit goal is shown to people who must not eat less, even if their stored plan has one.
  const goalGap = gentle ? null : props.goalGap;
  const unjudged = isUnjudged(manner, deficit);
  const tone = unjudged ? UNJUDGED : balanceTone(deficit);
  const color = useInk(tone);
  const projectedDeficit = round(energy.totalFull - eaten);
  const remainingBMR = Math.max(0, round(energy.bmr - energy.bmrElapsed));
  const hasGoal = goalGap === undefined ? person.health_goal === 'flexible_loss' : (goalGap ?? 0) > 0;
  const divider = <View style={[styles.divider, { backgroundColor: border }]} />;
  return (
    <>
      <View>
        <Equation {...{ burned, eaten, deficit, tone, open }} onToggle={toggle} />
        <DayPanels {...{ open, userId, energy }} unjudged={calm || unjudged} deficit={spoken} />
      </View>
      {divider}
      <View style={styles.status}>
        {calm || unjudged ? (
          <AppText size="body" weight="bold" balanced style={styles.centred}>
            {calm ? t.gentle : t.withinTarget}
          </AppText>
        ) : (
          <>
            <AppText size="body" weight="bold" balanced style={[styles.centred, { color }]}>
              {getStatusText(spoken, t)}
            </AppText>
            <Insights {...{ eaten, burned, inFront }} deficit={spoken} />
          </>
        )}
      </View>
      <View ref={historyRef} collapsable={false}>
        <Projection
          {...{ projectedDeficit, remainingBMR, inFront }}
          unjudged={isUnjudged(manner, projectedDeficit)}
          expanded={open === 'history'}
          onPress={() => toggle('history')}
        />
        <HistoryPanel
          {...{ userId, profile, goalGap, tone }}
          unjudged={gentle}
          open={open === 'history'}
          onOpened={onHistory}
        />
      </View>
      {hasGoal ? (
        <>
          {divider}
          {goalGap ? (
            <GoalGap {...{ goalGap, eaten, manner, remainingBMR, inFront }} deficit={spoken} />
          ) : (
            <GoalPlace manner={manner} deficit={spoken} />
          )}
        </>
      ) : (
        !calm && <Encouragement projectedDeficit={projectedDeficit} />
      )}
    </>
  );
}

const GOAL_HEIGHTS = { gentle: 0, unfed: 57, within_target: 130, free: 130 };

/** Keeps the space of `GoalGap` free while it loads, so that the cards below do not jump. */
function GoalPlace({ manner, deficit }: Pick<GoalGapProps, 'manner' | 'deficit'>) {
  const short = manner === 'within_target' && isUnjudged(manner, deficit);
  return <View style={{ height: short ? 103 : GOAL_HEIGHTS[manner] }} />;
}

function Encouragement({ projectedDeficit }: { projectedDeficit: number }) {
  const t = useTexts();
  const color = useInk(balanceTone(projectedDeficit));
  return projectedDeficit > 0 ? (
    <AppText size="small" weight="bold" style={[styles.centred, { color }]}>
      {projectedDeficit > 200 ? t.projectedEncourage1 : t.projectedEncourage2}
    </AppText>
  ) : (
    <AppText size="small" tone="muted" style={styles.centred}>
      {t.projectedHint}
    </AppText>
  );
}

/** Shown without a complete profile, when the burned energy is unknown. */
function IntakeOnly({ eaten }: { eaten: number }) {
  const t = useTexts();
  const color = useInk(EATEN);
  return (
    <View style={styles.intake}>
      <AppText weight="bold" style={[styles.large, { color }]}>
        {round(eaten)}
      </AppText>
      <AppText size="small">{t.kcalIntakeToday}</AppText>
      <AppText size="small" tone="muted" balanced italic style={styles.centred}>
        {t.completeProfileForAnalysis}
      </AppText>
    </View>
  );
}

const styles = StyleSheet.create({
  divider: { height: StyleSheet.hairlineWidth },
  status: { alignItems: 'center', gap: 2 },
  centred: { textAlign: 'center' },
  intake: { alignItems: 'center', gap: Space.xs },
  large: { fontSize: 36, lineHeight: 44 },
});
