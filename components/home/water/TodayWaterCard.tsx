/*
 * Joins the day's row, the profile and today's meals into one card with a cup, a bar and a legend.
 * The row gives a hydration status, and from it come the state, the colours and the texts that the
 * bar shows and a screen reader speaks. The meals only add where the water came from, so the card
 * works before they are loaded. A failed load replaces the cup and the bar, and a missing row
 * shows grey blocks in place of the bar.
 */
import { useRouter } from 'expo-router';
import type { Ref } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { TodayWaterCup } from '@/components/home/water/TodayWaterCup';
import { WaterBar } from '@/components/home/water/WaterBar';
import { WaterLegend } from '@/components/home/water/WaterLegend';
import { AppText } from '@/components/ui/AppText';
import { Reach } from '@/components/ui/Reach';
import { Card } from '@/components/ui/Card';
import { Explanation } from '@/components/ui/Explanation';
import { FitText } from '@/components/ui/FitText';
import { Icon } from '@/components/ui/Icon';
import { LoadState } from '@/components/ui/LoadState';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { fmt } from '@/constants/i18n';
import { fade, Space, Status } from '@/constants/theme';
import { useLive, useWaterUnit } from '@/hooks/useLive';
import { useNotificationPermission } from '@/hooks/useNotificationPermission';
import { useTexts } from '@/hooks/useTexts';
import { useTextScale } from '@/hooks/useTextScale';
import { useColors, useColorScheme } from '@/hooks/useTheme';
import { limitsWater } from '@/lib/nutrition/conditions';
import { formatClock } from '@/lib/settings/units';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { useTodayMeals } from '@/lib/today/today-meals';
import { round } from '@/lib/utils/round';
import {
  formatWater,
  formatWaterNum,
  getHydrationStatus,
  getNextWaterReminderTime,
  HYDRATION_COLORS,
  hydrationComposition,
  recommendedWaterMl,
  WATER_DEFAULT_TARGET_ML,
  withLightness,
} from '@/lib/water/hydration';

interface Props {
  userId: string | null;
  profile: ProfileRow | null;
  /** Null while the day loads. */
  nutrition: DailyInputRow | null;
  /** Reloads the day. Only given if it could not be loaded. */
  onRetry?: () => void;
  /** Whether the user sees the card. */
  inFront: boolean;
  /**
   * Sits on the outermost view, so a measurement covers the whole card.
   */
  anchorRef: Ref<View>;
  /** Position of the pointer above the card, as a share of the card's width */
  linkAnchorRatio: number;
}

/** The day's water. A tap opens the water page. */
export function TodayWaterCard({
  userId,
  profile,
  nutrition,
  onRetry,
  inFront,
  anchorRef,
  linkAnchorRatio,
}: Props) {
  const t = useTexts();
  const colors = useColors();
  const dark = useColorScheme() === 'dark';
  const textScale = useTextScale();
  const router = useRouter();
  const unit = useWaterUnit();
  const meals = useTodayMeals(userId);

  // Both are undefined while the day loads, and the status is then 0 of the default target. It is
  // still computed, because the hooks below need `remaining`, but the cup gets null and no amounts
  // are shown. A target that rounds to 0 also falls back to the default.
  const { intake_water_current: drunk, intake_water_target: target } = nutrition ?? {};
  // The water in food has decimals, which are not shown.
  const status = getHydrationStatus(
    round(drunk ?? 0),
    round(target ?? 0) || WATER_DEFAULT_TARGET_ML,
    limitsWater(profile),
  );
  const { remaining, isLimit, goalReached, overHydrated } = status;
  const { allowed } = useNotificationPermission();
  const nextTime = useLive(() => formatClock(getNextWaterReminderTime()), inFront);
  const suggested = useLive(() => recommendedWaterMl(remaining), inFront);
  // This return must stay below all hooks: React needs the same hooks in the same order when
  // `userId` changes from null to a user.
  if (!userId) return null;

  // After midnight, `meals` has yesterday's meals until today's are loaded.
  const today = meals?.filter(({ date }) => date === nutrition?.date);
  // Null means that the meals are not known yet. An empty list still gives a composition.
  const composition = today ? hydrationComposition(today) : null;
  // A total of 0 counts as no composition: the bar keeps its plain colour and the legend is left
  // out.
  const filled = composition && composition.total > 0 ? composition : null;

  // Too much water is checked first, so it wins if the goal is reached as well. The colour, the
  // accent and the text are all looked up by this one state, so they cannot contradict each other.
  const state = overHydrated ? 'over' : goalReached ? 'reached' : 'open';
  const color = { over: Status.bad, reached: Status.good, open: HYDRATION_COLORS.plain }[state];
  // The accent is for text. In the open state it is the water colour made lighter on a dark
  // background (0.6) and darker on a light one (0.33).
  const accent = {
    over: colors.errorText,
    reached: colors.successText,
    open: withLightness(color, dark ? 0.6 : 0.33),
  }[state];
  // While the goal is open, people who must limit their water read what is left of their quota,
  // and others read what remains to drink.
  const statusText = {
    over: t.waterOverHydStat,
    reached: t.waterGoalReached,
    open: isLimit
      ? fmt(t.remainingQuota, { n: formatWaterNum(remaining, unit), unit })
      : fmt(t.todayWaterRemaining, { amount: formatWater(remaining, unit) }),
  }[state];
  // Needs permission for notifications, a reminder time and water left to drink, and is never
  // shown to people with a limit, who should not be urged to drink. The empty text has an effect
  // elsewhere: `WaterBar` then takes turns between two texts instead of three, and
  // `filter(Boolean)` below drops it from the spoken label.
  const next =
    allowed && nextTime && remaining > 0 && !isLimit
      ? `${fmt(t.todayWaterNext, { time: nextTime })} · ${fmt(t.waterRecommendBadge, { amount: formatWater(suggested, unit) })}`
      : '';
  const amounts = `${formatWater(status.current, unit)} / ${formatWater(status.target, unit)}`;
  // The cup and the bar are hidden from screen readers, so this label is where their content is
  // spoken. While the day loads it holds just the title, because the amounts would be those of the
  // fallback status.
  const spoken = [t.todayWaterTitle, ...(nutrition ? [amounts, statusText, next] : [])];

  // `collapsable={false}` keeps Android from removing this view as a mere wrapper, which would
  // leave the ref nothing to measure. The pointer comes before the card, so the card is drawn over
  // its lower half and just the tip sticks out. `onRetry` is tested before `nutrition`, so a
  // failure never looks like loading.
  return (
    <View ref={anchorRef} collapsable={false}>
      <View style={[styles.pointer, { left: `${linkAnchorRatio * 100}%`, backgroundColor: colors.card }]} />
      <Card flush>
        <RowButton
          divided
          label={spoken.filter(Boolean).join(', ')}
          onPress={() => router.push('/water')}
          style={styles.card}
        >
          <View style={styles.header}>
            <View role="heading" aria-level={2} style={styles.title}>
              <RowName>
                <FitText size="label" numberOfLines={textScale > 1 ? 2 : 1}>
                  {t.todayWaterTitle}
                </FitText>
              </RowName>
            </View>
            <Explanation
              about={t.todayWaterTitle}
              info={{ title: t.todayWaterInfoTitle, body: t.todayWaterInfoBody }}
            />
            <Pressable
              role="link"
              hitSlop={{ top: 14, bottom: 14 }}
              onPress={() => router.push('/reminder-settings?highlight=water')}
              style={({ pressed }) => [styles.link, pressed && styles.pressed]}
            >
              <Reach y={14} />
              <AppText tone="accent" size="caption" weight="medium">
                {t.waterReminderLink}
              </AppText>
              <Icon name="angle-right" size={14} color={colors.tint} />
            </Pressable>
          </View>
          {onRetry ? (
            <LoadState state="failed" onRetry={onRetry} style={styles.failed} />
          ) : (
            <View aria-hidden style={styles.body}>
              <TodayWaterCup status={nutrition && status} inFront={inFront} />
              {nutrition ? (
                <View style={styles.info}>
                  <WaterBar
                    {...{ status, unit, color, accent, statusText, next, inFront }}
                    composition={filled}
                  />
                  {/* On a day without drinks, the legend says that no water was logged yet. People who must limit
                      their water should not read that. */}
                  {filled && (filled.active > 0 || !isLimit) && (
                    <WaterLegend composition={filled} unit={unit} />
                  )}
                </View>
              ) : (
                <View testID="loading" style={styles.info}>
                  <View style={[styles.block, { backgroundColor: fade(colors.placeholder, 0.25) }]} />
                  <View
                    style={[styles.block, styles.second, { backgroundColor: fade(colors.placeholder, 0.25) }]}
                  />
                </View>
              )}
            </View>
          )}
        </RowButton>
      </Card>
    </View>
  );
}

/**
 * Side of the square that is turned by 45 degrees. The offsets of -10 put its centre on the card's
 * top edge, at the given share of the width: a ratio of 0.25 points at a quarter of the card.
 */
const POINTER = 20;

const styles = StyleSheet.create({
  pointer: {
    position: 'absolute',
    top: -POINTER / 2,
    marginLeft: -POINTER / 2,
    width: POINTER,
    height: POINTER,
    borderRadius: 5,
    transform: [{ rotate: '45deg' }],
    pointerEvents: 'none',
  },
  card: { padding: Space.l, gap: Space.m },
  header: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  title: { flexShrink: 1 },
  link: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: Space.xs,
    marginLeft: 'auto',
  },
  pressed: { opacity: 0.6 },
  failed: { padding: 0 },
  body: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  info: { flex: 1, gap: 10 },
  block: { width: 96, height: 22, borderRadius: 11 },
  second: { width: 140, height: 12, borderRadius: 6 },
});
