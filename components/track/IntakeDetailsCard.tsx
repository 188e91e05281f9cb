/*
 * Lists the day's nutrients by their share of the target, the highest first and the lowest below.
 * rankIntake makes the selection, and the button leads to the complete list, sorted by
 * sortByAlert. Depending on the caller, that list opens elsewhere or replaces the two short lists
 * inside the card.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { NutrientBarRow } from '@/components/nutrients/NutrientBarRow';
import { useExplanation } from '@/components/nutrients/useExplanation';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { Card } from '@/components/ui/Card';
import { fmt } from '@/constants/i18n';
import { Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { type NutritionMetric, sortByAlert } from '@/lib/nutrition/scoring';
import { rankIntake, TOP } from '@/lib/track/intake-ranks';

export interface IntakeDetailsCardProps {
  /** The day's nutrients in their usual order. */
  metrics: readonly NutritionMetric[];
  /**
   * Called with the nutrients that count, those that need attention first. Without it, the card itself shows
   * them all.
   */
  onShowAll?: (title: string, metrics: NutritionMetric[]) => void;
}

/** The nutrients with the highest and the lowest shares of their targets. */
export function IntakeDetailsCard({ metrics, onShowAll }: IntakeDetailsCardProps) {
  const t = useTexts();
  const { border, errorText, warningText } = useColors();
  // One explanation serves all rows: a row calls explain, and the resulting element is drawn once
  // at the end of the card.
  const { explain, explanation } = useExplanation();
  // Stays false when onShowAll is given, so the card then never grows.
  const [expanded, setExpanded] = useState(false);
  // The hooks above must run even for an empty list, so this return cannot move up.
  if (metrics.length === 0) return null;
  const { counted, top, lowest } = rankIntake(metrics);
  // Keys need to be unique only within one call, so the upper and the lower list do not disturb
  // each other.
  const rows = (list: readonly NutritionMetric[]) =>
    list.map((metric) => <NutrientBarRow key={metric.key} row={metric} onInfo={explain} />);
  // The heading text has a placeholder n, filled with the same TOP that the ranking module
  // exports, so the two change together.
  const title = (text: string, color: string) => (
    <AppText role="heading" aria-level={3} weight="bold" style={[styles.title, { color }]}>
      {fmt(text, { n: TOP })}
    </AppText>
  );
  // Handles only the way to the full list. Collapsing is done by the button itself.
  const showAll = () => {
    if (onShowAll) onShowAll(`${t.intakeDetails} (${metrics.length})`, sortByAlert(counted));
    else setExpanded(true);
  };
  return (
    <Card style={styles.card}>
      {expanded ? (
        rows(sortByAlert(counted))
      ) : (
        <>
          {title(t.topExceeded, errorText)}
          {rows(top)}
          <View style={[styles.line, { borderColor: border }]} />
          {title(t.lowestDeficient, warningText)}
          {rows(lowest)}
        </>
      )}
      <Button
        kind="plain"
        small
        label={expanded ? t.collapse : fmt(t.showAllCount, { n: metrics.length })}
        onPress={expanded ? () => setExpanded(false) : showAll}
        style={styles.all}
      />
      {explanation}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 0, paddingVertical: Space.m },
  title: { fontSize: 12, lineHeight: 17, letterSpacing: 0.5, marginBottom: 2 },
  line: { borderTopWidth: StyleSheet.hairlineWidth, marginVertical: Space.s },
  all: { alignSelf: 'center', marginTop: Space.xs },
});
