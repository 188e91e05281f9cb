/*
 * Draws today's personal nutrient targets with the amounts reached so far, and links to a sheet
 * with all nutrients. KeyTargets derives the targets from the profile and goal, combines them with
 * the day's totals into rows, and hands these to Groups, which splits them into nutrients to limit
 * and nutrients to reach. Groups owns the expanded state, so one button unfolds both parts. The
 * sheet keeps its own state in AllNutrients. Until goal and totals are both there, a placeholder
 * or a retry message stands in for the rows.
 */
import { startTransition, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { LoadingTargets } from '@/components/nutrients/LoadingTargets';
import { NUTRIENT_ROW_H, NutrientBarRow } from '@/components/nutrients/NutrientBarRow';
import { NutrientDetailModal } from '@/components/nutrients/NutrientDetailModal';
import { sourceNames } from '@/components/nutrients/target-sources';
import { texts } from '@/components/nutrients/texts';
import { useExplanation } from '@/components/nutrients/useExplanation';
import { AnimatedCollapse } from '@/components/ui/AnimatedCollapse';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { CardHeader } from '@/components/ui/Card';
import { Icon } from '@/components/ui/Icon';
import { LoadState } from '@/components/ui/LoadState';
import { Reach } from '@/components/ui/Reach';
import { fmt } from '@/constants/i18n';
import { NUTRITION_METRIC_COUNT } from '@/constants/nutrition-metrics';
import { Space } from '@/constants/theme';
import { useWaterUnit } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { useToday } from '@/hooks/useToday';
import { parseLocalDate } from '@/lib/dates/local-date';
import {
  buildPersonalTargetRows,
  derivePersonalTargets,
  groupPersonalTargetRows,
  type PersonalTargetRow,
  targetDirections,
} from '@/lib/nutrition/personal-targets';
import { buildNutritionMetrics, type NutritionMetric } from '@/lib/nutrition/scoring';
import type { ActiveGoal } from '@/lib/records/goal';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';

export interface KeyTargetsProps {
  userId: string | null;
  profile: ProfileRow;
  /**
   * Undefined means that the goal is not known yet, null that there is none. The difference
   * decides whether the rows can be shown.
   */
  activeGoal: ActiveGoal | null | undefined;
  /**
   * Null until the day's totals are there, also if loading them failed.
   */
  nutrition: DailyInputRow | null;
  /** Reloads the day. Only given if it could not be loaded. */
  onRetry?: () => void;
}

/** Number of rows in each group that are always shown. The others appear when the card is expanded. */
const ALWAYS_SHOWN = 3;

export function KeyTargets({ userId, profile, activeGoal, nutrition, onRetry }: KeyTargetsProps) {
  const t = useTexts(texts);
  const locale = useLanguage();
  // The targets depend on age and trimester, and so on the date.
  const now = parseLocalDate(useToday()) ?? undefined;

  // A goal that is still loading counts as none here. That is enough for the header, while the
  // rows wait for the real goal.
  const targets = derivePersonalTargets(profile, activeGoal ?? null, undefined, now);
  // Without targets the whole card is left out. The hooks are all called above this line, because
  // React needs the same hooks in each render.
  if (!targets) return null;
  // Wait for the plan: it can select other nutrients.
  const ready = activeGoal !== undefined && nutrition;
  const rows = ready ? buildPersonalTargetRows(nutrition, targets, locale) : [];
  // The first name also fills the hint that is shown for fallback targets.
  const names = sourceNames(targets, { profile, locale, t, now });
  // The sources come before the general explanation, set off by a blank line. Without names the
  // explanation stands alone.
  const sources = names.length > 0 ? `${t.todayTargetsSourcesLabel}${names.join(t.separator)}\n\n` : '';
  // Loaded data comes first, then a failure, then loading. The link to all nutrients needs at
  // least one row as well as loaded data.
  return (
    <>
      <View>
        <CardHeader
          title={t.todayTargetsTitle}
          info={{ title: t.todayTargetsInfoTitle, body: sources + t.todayTargetsInfoBody }}
          right={
            ready &&
            rows.length > 0 && <AllNutrients {...{ userId, profile, nutrition, now }} plan={activeGoal} />
          }
        />
        {targets.isFallback && (
          <AppText size="caption" tone="muted" style={styles.hint}>
            {fmt(t.todayTargetsBasicsHint, { goal: names[0] })}
          </AppText>
        )}
      </View>
      {ready ? (
        <Groups rows={rows} />
      ) : onRetry ? (
        <LoadState state="failed" onRetry={onRetry} style={styles.failed} />
      ) : (
        <LoadingTargets />
      )}
    </>
  );
}

/**
 * The touch area extends 14 above and below and 8 to each side. Reach repeats these numbers from
 * hitSlop, so change them together.
 */
function AllLink({ onPress }: { onPress: () => void }) {
  const t = useTexts();
  const { tint } = useColors();
  return (
    <Pressable
      role="button"
      hitSlop={{ top: 14, bottom: 14, left: 8, right: 8 }}
      onPress={onPress}
      style={({ pressed }) => [styles.link, pressed && styles.pressed]}
    >
      <Reach x={8} y={14} />
      <AppText tone="accent" size="small" weight="medium">
        {fmt(t.todayTargetsViewAll, { n: NUTRITION_METRIC_COUNT })}
      </AppText>
      <Icon name="angle-right" size={14} color={tint} />
    </Pressable>
  );
}

/** The nutrients to keep low, and those to get enough of. */
function Groups({ rows }: { rows: readonly PersonalTargetRow[] }) {
  const t = useTexts();
  // Shared by both groups, so that they unfold and fold together.
  const [expanded, setExpanded] = useState(false);
  const { explain, explanation } = useExplanation();
  const { caps, floors } = groupPersonalTargetRows(rows);
  // The longer group decides. With 2 caps and 5 floors the button appears, although the caps are
  // all visible already; with 3 and 3 there are six rows and no button. The label of the button
  // counts all rows, not just the hidden ones.
  const folds = Math.max(caps.length, floors.length) > ALWAYS_SHOWN;
  return (
    <View>
      <Group title={t.todayTargetsKeepUnder} rows={caps} expanded={expanded} onInfo={explain} />
      <Group title={t.todayTargetsReach} rows={floors} expanded={expanded} onInfo={explain} />
      {folds && (
        <Button
          kind="plain"
          small
          label={expanded ? t.collapse : fmt(t.todayTargetsShowAll, { n: rows.length })}
          onPress={() => setExpanded(!expanded)}
          style={styles.toggle}
        />
      )}
      {explanation}
    </View>
  );
}

/**
 * `expanded` affects just the rows beyond the first ALWAYS_SHOWN. `onInfo` gets the row whose name
 * was pressed.
 */
interface GroupProps {
  title: string;
  rows: readonly PersonalTargetRow[];
  expanded: boolean;
  onInfo: (row: NutritionMetric) => void;
}

function Group({ title, rows, expanded, onInfo }: GroupProps) {
  // An empty group would leave a heading with nothing below it.
  if (rows.length === 0) return null;
  const draw = (row: PersonalTargetRow) => <NutrientBarRow key={row.key} row={row} onInfo={onInfo} />;
  // Five rows leave two hidden, for which the estimated height is 2 * 32 + 4 = 68. The estimate
  // relies on each row being exactly NUTRIENT_ROW_H high.
  const hidden = rows.slice(ALWAYS_SHOWN);
  return (
    <View style={styles.group}>
      <AppText role="heading" aria-level={3} tone="muted" weight="bold" style={styles.title}>
        {title}
      </AppText>
      {rows.slice(0, ALWAYS_SHOWN).map(draw)}
      {hidden.length > 0 && (
        <AnimatedCollapse expanded={expanded} estimatedHeight={hidden.length * NUTRIENT_ROW_H + 4}>
          {hidden.map(draw)}
        </AnimatedCollapse>
      )}
    </View>
  );
}

/**
 * Goal and totals have no loading state here, because KeyTargets renders the link only once both
 * are known.
 */
interface AllProps extends Pick<KeyTargetsProps, 'userId' | 'profile'> {
  nutrition: DailyInputRow;
  plan: ActiveGoal | null;
  /**
   * The same date that the card uses, so that the sheet judges age and trimester as of the same
   * day.
   */
  now: Date | undefined;
}

/** The link to the sheet with all nutrients, which are computed only while the sheet is visible. */
function AllNutrients({ userId, profile, nutrition, plan, now }: AllProps) {
  const t = useTexts();
  const locale = useLanguage();
  const waterUnit = useWaterUnit();
  const [visible, setVisible] = useState(false);
  // The directions come from the same profile, goal and date as the card's targets. Before the
  // sheet opens, the empty array spares this work in each render of the card.
  const metrics = visible
    ? buildNutritionMetrics(nutrition, locale, {
        waterUnit,
        directions: targetDirections(profile, plan, undefined, now),
      })
    : [];
  // Opening is a transition, because the render that shows the sheet also computes all its
  // metrics, and the press should not wait for that. A nutrient without a target is dropped from
  // the sheet unless it is a limit, for which a target of 0 is meaningful.
  return (
    <>
      <AllLink onPress={() => startTransition(() => setVisible(true))} />
      <NutrientDetailModal
        visible={visible}
        title={`${t.intakeDetails} (${NUTRITION_METRIC_COUNT})`}
        metrics={metrics.filter(({ target, type }) => target > 0 || type === 'limit')}
        userId={userId}
        todayData={nutrition}
        isToday
        onClose={() => setVisible(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  hint: { marginTop: Space.s },
  failed: { padding: 0 },
  link: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  pressed: { opacity: 0.6 },
  group: { marginBottom: Space.s },
  title: { fontSize: 11, lineHeight: 16, letterSpacing: 1.2, textTransform: 'uppercase' },
  toggle: { alignSelf: 'center' },
});
