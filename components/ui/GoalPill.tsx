/*
 * Shows the user's goal as a pressable pill, or the `todayTargetsSetGoal` text while there is
 * none. The stored string selects an icon and a text key, which `useTexts` resolves for both the
 * visible and the spoken label.
 */
import type { Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { AppText } from '@/components/ui/AppText';
import { Icon, type IconName } from '@/components/ui/Icon';
import { texts } from '@/components/ui/texts';
import type { I18nTable } from '@/constants/i18n';
import { Colors, fade, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';

/**
 * Admits only keys of `I18nTable` that start with `goalMode`, so a misspelt name in `GOALS` fails
 * type checking.
 */
type GoalName = keyof I18nTable & `goalMode${string}`;

/** Goals that are missing here are shown as cellular repair, even those that an older version has stored. */
const GOALS: Record<string, { icon: IconName; name: GoalName } | undefined> = {
  maintain: { icon: 'balance-scale', name: 'goalModeMaintain' },
  flexible_loss: { icon: 'line-chart', name: 'goalModeFlexibleLoss' },
};
const OTHER = { icon: 'flask', name: 'goalModeCellularRepair' } as const;

interface Props {
  /** Null until the user has chosen a goal. */
  goal: string | null;
  onPress: () => void;
  anchorRef?: Ref<View>;
}

/** The user's goal, as a button in the header. */
export function GoalPill({ goal, onPress, anchorRef }: Props) {
  const t = useTexts(texts);
  const { onAccent } = useColors();
  // A null `goal` also ends at `OTHER`, so the destructuring has an object, but the markup tests
  // `goal` again and shows the flag instead.
  const { icon, name } = (goal && GOALS[goal]) || OTHER;
  // Android may drop a view that only does layout. `collapsable={false}` keeps it, so that
  // `anchorRef` has a native view to point to.
  return (
    <View ref={anchorRef} collapsable={false} style={styles.place}>
      <Pressable
        role="button"
        aria-label={goal ? `${t.goal}: ${t[name]}` : t.todayTargetsSetGoal}
        onPress={onPress}
        hitSlop={6}
        style={({ pressed }) => [styles.pill, !goal && styles.unset, pressed && styles.pressed]}
      >
        {goal && (
          <AppText tone="onAccent" size="caption" style={styles.label}>
            {t.goal}
          </AppText>
        )}
        <View style={styles.line}>
          <Icon name={goal ? icon : 'flag'} size={12} color={onAccent} />
          <AppText tone="onAccent" size="caption" weight="semiBold" style={styles.name}>
            {goal ? t[name] : t.todayTargetsSetGoal}
          </AppText>
        </View>
      </Pressable>
    </View>
  );
}

/**
 * At the minimum height of 36, a radius of 18 makes the ends half circles, and `hitSlop` adds 6
 * above and below for 48 points of touch height.
 */
const styles = StyleSheet.create({
  place: { maxWidth: 116 },
  pill: {
    minHeight: 36,
    justifyContent: 'center',
    paddingHorizontal: Space.m,
    paddingVertical: 6,
    borderRadius: 18,
    backgroundColor: fade(Colors.light.onAccent, 0.2),
  },
  unset: { backgroundColor: fade(Colors.light.tint, 0.75) },
  pressed: { opacity: 0.7 },
  label: { opacity: 0.85 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { flexShrink: 1 },
});
