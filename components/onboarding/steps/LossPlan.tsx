/*
 * Calculates a plan from the answers and lists its weekly pace, calories and daily difference as
 * rows. Beneath them it shows at most one notice: either that the target cannot work, or that the
 * pace was capped. Nothing is rendered without a valid day or a plan. The sign of the daily
 * deficit selects the wording for losing or gaining, and the amounts are then printed without a
 * sign.
 */
import { StyleSheet, View } from 'react-native';

import { useTokens } from '@/components/onboarding/kit';
import { Caution } from '@/components/onboarding/steps/Caution';
import type { FlexibleLossProps } from '@/components/onboarding/steps/GoalDetailsFlexibleLoss';
import { lossTexts } from '@/components/onboarding/steps/texts';
import { AppText } from '@/components/ui/AppText';
import { Icon } from '@/components/ui/Icon';
import { fmt } from '@/constants/i18n';
import { AppFonts, fade, Notices, Radius, Status } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColorScheme } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import { parseLocalDate } from '@/lib/dates/local-date';
import { DEFAULT_ANSWERS } from '@/lib/onboarding/answers';
import { isWithChild } from '@/lib/onboarding/choices';
import { lossIn } from '@/lib/onboarding/flex-loss';
import { aimOf, calculatePlan } from '@/lib/onboarding/goal-plan';

/** Shows what the target means for each day and week: pace, calories and deficit. */
export function LossPlan(props: FlexibleLossProps) {
  const { weight, weightUnit: unit, reproductiveMode } = props;
  const t = useTexts(lossTexts);
  const c = useTokens();
  // The scheme may be missing, but it indexes the warning colours below, so it needs a definite
  // value.
  const scheme = useColorScheme() ?? 'light';
  const today = parseLocalDate(useToday());
  // The defaults supply the answers that these props lack. They are spread first so that real
  // answers override them, and the goal mode comes last so that nothing can replace it.
  const plan =
    today && calculatePlan({ ...DEFAULT_ANSWERS, ...props, goalMode: 'flexible_loss' }, null, today);
  if (!plan) return null;

  // Without a target the current weight stands in, which makes the comparison below false.
  const { targetWeight = weight } = aimOf(props, today);
  // True if even the lowest intake that the app permits is as much as the body burns, or more.
  const cannotWork = targetWeight < weight && plan.dailyDeficit <= 0;
  // A deficit of -200 is a surplus: the row then takes the surplus label and reads "200 kcal".
  const gains = plan.dailyDeficit < 0;
  const kg = Math.abs(plan.weeklyLossKg);
  const weekly = unit === 'lb' ? `${lossIn(unit, kg).toFixed(2)} lb` : `${kg} kg`;
  // The colour judges the pace that was asked for, not the weekly figure beside it, which comes
  // from a different field of the plan. The bounds are exclusive: 4 is still good, 5 and 8 are
  // over, and 8.5 is bad.
  const monthly = plan.requestedMonthlyLossKg;
  const pace = monthly > 8 ? Status.bad : monthly > 4 ? Status.over : Status.good;
  // The pace row is dropped when the target cannot work. With a weight of 70, a target of 65 and a
  // deficit of -50, only the calories and a surplus of 50 kcal remain. The labels also serve as
  // React keys, so they must differ.
  const rows = [
    ...(cannotWork ? [] : [[gains ? t.weeklyGain : t.weekly, weekly, pace]]),
    [t.calories, `${plan.calories} kcal`, c.text],
    [gains ? t.surplus : t.gap, `${Math.abs(plan.dailyDeficit)} kcal`, c.text],
  ];
  // Chooses the text, icon and colour of the notice for a capped plan, but has no part in whether
  // it appears.
  const withChild = isWithChild(reproductiveMode);
  const tone = WARNING[withChild ? 'gentle' : 'tooFast'][scheme];
  return (
    <View style={[styles.card, c.cardShadow, { backgroundColor: c.surface }]}>
      {rows.map(([label, value, color]) => (
        <View key={label} style={styles.row}>
          <AppText style={{ color: c.sub }}>{label}</AppText>
          <AppText weight="bold" style={{ color }}>
            {value}
          </AppText>
        </View>
      ))}
      {cannotWork && <Caution>{fmt(t.cannotWork, { calories: plan.calories })}</Caution>}
      {plan.isCapped && !cannotWork && (
        <View style={[styles.warning, { backgroundColor: fade(tone, 0.08) }]}>
          <Icon name={withChild ? 'heart' : 'exclamation-triangle'} size={14} color={tone} />
          <AppText style={[styles.warningText, { color: tone }]}>
            {fmt(withChild ? t.gentle : t.tooFast, { weekly })}
          </AppText>
        </View>
      )}
    </View>
  );
}

/** Text colours that are readable on a faint tint of themselves. */
const WARNING = {
  gentle: { light: '#0369a1', dark: '#38bdf8' },
  tooFast: { light: Notices.bad.text, dark: '#f87171' },
};

/**
 * The notice's text takes the remaining width and wraps beside the icon instead of running past
 * the card.
 */
const styles = StyleSheet.create({
  card: { marginTop: 14, padding: 16, gap: 12, borderRadius: Radius.setupCard },
  row: { flexDirection: 'row', justifyContent: 'space-between', gap: 12 },
  warning: { flexDirection: 'row', gap: 10, padding: 12, borderRadius: Radius.row },
  warningText: { flex: 1, fontSize: 12.5, lineHeight: 19, fontFamily: AppFonts.medium },
});
