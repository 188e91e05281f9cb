import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { GoalBar } from '@/components/home/deficit/GoalBar';
import { texts } from '@/components/home/deficit/texts';
import { AppText } from '@/components/ui/AppText';
import { InfoButton } from '@/components/ui/IconButton';
import { InfoModal } from '@/components/ui/InfoModal';
import { Reach } from '@/components/ui/Reach';
import { fmt, type I18nTable } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { getGoalAdvice } from '@/lib/home/goal-advice';
import { isUnjudged, type Manner } from '@/lib/home/manner';
import { round } from '@/lib/utils/round';

/** A smaller amount in kcal does not count as the first meal. */
const FIRST_MEAL = 10;

export interface GoalGapProps {
  /** The deficit to reach today, in kcal */
  goalGap: number;
  deficit: number;
  eaten: number;
  manner: Manner;
  remainingBMR: number;
  inFront: boolean;
}

/** Shows how much of the day's goal is reached, with advice for the rest. */
export function GoalGap({ goalGap, deficit, eaten, manner, remainingBMR, inFront }: GoalGapProps) {
  const t = useTexts(texts);
  const [asking, setAsking] = useState(false);
  const begun = eaten >= FIRST_MEAL;
  const reached = begun ? Math.max(0, round(deficit)) : 0;
  const amounts = `${t.gapGoalLabel} · ${reached}/${goalGap} kcal`;
  const unjudged = isUnjudged(manner, deficit);
  const unfed = manner === 'unfed';
  // The second line cheers the user on, which would be wrong after a day with hardly any food.
  const lines = begun && !unjudged ? statusLines(deficit, goalGap, t).slice(0, unfed ? 1 : 2) : [];
  const ask = () => setAsking(true);
  // Null for an unjudged deficit, because an excess would fill the bar in red.
  const percent = begun && !unjudged ? (deficit / goalGap) * 100 : null;
  const bar = <GoalBar percent={percent} lines={lines} inFront={inFront} />;
  const advice = () =>
    getGoalAdvice(deficit, goalGap, remainingBMR, t, { exercise: !unjudged }) ?? t.usualActivity;
  return (
    <View style={styles.goal}>
      <View style={styles.title}>
        <AppText size="small" weight="medium">
          {amounts}
        </AppText>
        <InfoButton about={t.gapProgressInfoTitle} onPress={ask} />
      </View>
      {begun ? (
        <Pressable role="button" aria-label={lines[0] ?? amounts} hitSlop={12} onPress={ask}>
          <Reach y={7} />
          {bar}
        </Pressable>
      ) : (
        bar
      )}
      {!(begun && unfed) && (
        <AppText size="small" tone="muted" balanced italic={!begun} style={styles.words}>
          {begun ? advice() : t.budgetEmptyHint}
        </AppText>
      )}
      {asking && (
        <InfoModal
          visible
          title={t.gapProgressInfoTitle}
          body={t.gapProgressInfoBody}
          sub={t.gapProgressInfoSub}
          ctaLabel={t.gapProgressInfoCta}
          onClose={() => setAsking(false)}
        />
      )}
    </View>
  );
}

/** Two texts about the progress towards the goal. */
function statusLines(deficit: number, goalGap: number, t: I18nTable): string[] {
  if (deficit < 0) return [fmt(t.barPhase0OverBudget, { n: round(-deficit) }), t.barPhase1OverBudget];
  return [
    fmt(t.barPhase0, { pct: round((deficit / goalGap) * 100) }),
    deficit >= goalGap ? t.barPhase1Achieved : fmt(t.barPhase1InProgress, { n: round(goalGap - deficit) }),
  ];
}

const styles = StyleSheet.create({
  goal: { gap: Space.s },
  title: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: Space.s },
  words: { textAlign: 'center' },
});
