/*
 * Lists the components of the energy burned so far, one row each, and closes with their total
 * under a thin line. The figures arrive finished in `energy`; nothing is added up here. One flag
 * decides whether the middle row shows `neat` or `exercise`, and in the second case
 * `exerciseDetail` may add a line on what the exercise value consists of.
 */
import { StyleSheet, View } from 'react-native';

import { PanelRow } from '@/components/home/deficit/PanelRow';
import { AppText } from '@/components/ui/AppText';
import { BURNED, useInk } from '@/components/ui/balance-tones';
import { fmt, type I18nTable } from '@/constants/i18n';
import { Space, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { kcalText } from '@/lib/meals/amounts';
import type { TDEEBreakdown } from '@/lib/nutrition/energy';
import { round } from '@/lib/utils/round';

/** The parts of today's burned energy. */
export function BurnedPanel({ energy }: { energy: TDEEBreakdown }) {
  const t = useTexts();
  const { border } = useColors();
  // The same tone as the burned column of `Equation`, so that the total is recognisable as the
  // number that was tapped.
  const color = useInk(BURNED);
  return (
    <>
      <PanelRow label={t.bmrLabel} value={kcalText(energy.bmrElapsed)} color={Status.good} />
      {energy.useNeatFallback ? (
        <PanelRow label={t.neatLabel} value={kcalText(energy.neat)} color={Status.attention} />
      ) : (
        <PanelRow
          label={t.exerciseBurn}
          value={kcalText(energy.exercise)}
          detail={exerciseDetail(energy, t)}
          color={Status.bad}
        />
      )}
      <PanelRow label={t.tefLabel} value={kcalText(energy.tef)} color="#a855f7" />
      <View style={[styles.total, { borderColor: border }]}>
        <AppText size="small" weight="bold">
          {t.totalLabel}
        </AppText>
        <AppText size="small" weight="bold" style={{ color }}>
          {kcalText(energy.total)}
        </AppText>
      </View>
    </>
  );
}

/**
 * Only called for the exercise row, not when `useNeatFallback` replaces it with the `neat` row.
 * Null means that there is nothing to explain.
 */
function exerciseDetail({ useAEB, exercise, workout, neat }: TDEEBreakdown, t: I18nTable): string | null {
  // This flag takes precedence: `workout` and `neat` are then ignored, and `n` is the whole
  // exercise value, whereas in the next case `n` is `neat` alone.
  if (useAEB) return fmt(t.aebSub, { n: round(exercise) });
  // Both parts must be above zero, since a sum with one empty part would explain nothing.
  if (workout > 0 && neat > 0) return fmt(t.workoutPlusWalk, { w: round(workout), n: round(neat) });
  return null;
}

const styles = StyleSheet.create({
  total: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    paddingTop: Space.s,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
});
