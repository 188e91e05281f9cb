/*
 * Turns the hydration status into a row of three figures: drunk, goal and remaining. The amounts
 * pass through one helper that hides them until the day's data is there, and the last figure swaps
 * its number for a word once the goal is reached or exceeded too far. The component holds no
 * state: the parent decides whether the goal card is open and is told when the middle figure is
 * pressed.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Figure } from '@/components/ui/Figure';
import { FitText } from '@/components/ui/FitText';
import { Icon } from '@/components/ui/Icon';
import { texts } from '@/components/water/texts';
import { fmt } from '@/constants/i18n';
import { AppFonts, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors, useColorScheme } from '@/hooks/useTheme';
import type { WaterUnit } from '@/lib/settings/units';
import { formatWaterBig, type HydrationStatus, withLightness } from '@/lib/water/hydration';

interface Props {
  status: HydrationStatus;
  /** Whether the day's data has been loaded. */
  known: boolean;
  unit: WaterUnit;
  /**
   * Shown under the remaining amount only while there is still something to drink towards a goal.
   * A limit, a reached goal or too much water hides it.
   */
  remindersLeft: number;
  /**
   * Controls the look of the middle figure: when true, the goal turns blue and the pencil becomes
   * a cross.
   */
  goalOpen: boolean;
  onToggleGoal: () => void;
}

/**
 * Shows the amount drunk, the goal and the rest. Pressing the goal opens the card that raises it, unless the goal is a
 * limit.
 */
export function DayFigures({ status, known, unit, remindersLeft, goalOpen, onToggleGoal }: Props) {
  const t = useTexts(texts);
  const colors = useColors();
  const dark = useColorScheme() === 'dark';
  const { current, target, remaining, isLimit, goalReached, overHydrated } = status;
  // The lightness depends on the scheme: higher on a dark background and lower on a light one, so
  // that the coloured figures stand out from either.
  const blue = withLightness('#3b82f6', dark ? 0.68 : 0.48);
  const amber = withLightness('#f59e0b', dark ? 0.6 : 0.33);
  // Gives a dash until the data is loaded, so that a missing day is not mistaken for a day with 0
  // drunk.
  const amount = (ml: number) => (known ? formatWaterBig(ml, unit) : '–');
  // The order matters, since both flags can be true at once. Too much water must win over a
  // reached goal, or the warning would be hidden behind a success text.
  const [rest, restColor] = overHydrated
    ? [t.waterOverHydStat, colors.errorText]
    : goalReached
      ? [t.waterGoalStatReached, colors.successText]
      : [amount(remaining), amber];
  const goal = amount(target);
  // Either a text or `false`. The label below filters out the `false`, so that no stray comma is
  // read aloud, and the extra line is left out.
  const times = !goalReached && !overHydrated && !isLimit && fmt(t.waterSessionsLeft, { n: remindersLeft });
  // With a limit the same figure gets another name, loses its pencil and cannot be pressed,
  // because a limit is not to be raised.
  const goalName = isLimit ? t.dailyLimit : t.waterDailyGoal;
  return (
    <View style={styles.row}>
      <Figure label={`${t.waterDrankToday}: ${amount(current)}`} style={styles.cell}>
        <FitText style={styles.figure}>{amount(current)}</FitText>
        <AppText size="caption" tone="muted">
          {t.waterDrankToday}
        </AppText>
      </Figure>
      <Pressable
        role="button"
        aria-label={`${goalName}: ${goal}`}
        disabled={isLimit || !known}
        aria-expanded={goalOpen}
        onPress={onToggleGoal}
        style={({ pressed }) => [
          styles.cell,
          styles.middle,
          { borderColor: colors.border },
          pressed && styles.pressed,
        ]}
      >
        <View style={styles.goal}>
          <FitText style={[styles.figure, goalOpen && { color: blue }]}>{goal}</FitText>
          {!isLimit && (
            <Icon name={goalOpen ? 'times' : 'pencil'} size={12} color={goalOpen ? blue : colors.icon} />
          )}
        </View>
        <AppText size="caption" tone="muted">
          {goalName}
        </AppText>
      </Pressable>
      <Figure label={[`${t.waterRemaining}: ${rest}`, times].filter(Boolean).join(', ')} style={styles.cell}>
        <FitText style={[styles.figure, { color: restColor }]}>{rest}</FitText>
        <AppText size="caption" tone="muted">
          {t.waterRemaining}
        </AppText>
        {times && (
          <AppText size="caption" tone="muted">
            {times}
          </AppText>
        )}
      </Figure>
    </View>
  );
}

/**
 * The cells share the width equally, and `minHeight` keeps the pressable one at least 44 points
 * high.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', paddingVertical: Space.m },
  cell: { flex: 1, alignItems: 'center', paddingHorizontal: Space.xs, minHeight: 44 },
  middle: { borderLeftWidth: StyleSheet.hairlineWidth, borderRightWidth: StyleSheet.hairlineWidth },
  goal: { flexDirection: 'row', alignItems: 'center', gap: 5, maxWidth: '100%' },
  figure: { fontSize: 17, lineHeight: 24, fontFamily: AppFonts.bold },
  pressed: { opacity: 0.6 },
});
