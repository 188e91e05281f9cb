/*
 * Shows what was eaten on the day and compares it with the energy spent. NutritionPage turns the
 * day's row into metrics once and shares them between the rings and the details card. Energy then
 * takes the eaten calories, the profile and the health data to work out the balance. The sections
 * appear in steps, so the rings are there before the heavier parts. Failed nutrition data replaces
 * the whole page, while failed health data affects only the energy section.
 */
import { type ReactNode, useDeferredValue } from 'react';
import { ActivityIndicator, StyleSheet } from 'react-native';

import { SourcesNote } from '@/components/evaluation/SourcesNote';
import { CalorieDeficitGauge } from '@/components/track/CalorieDeficitGauge';
import type { StepsBarChartProps } from '@/components/track/day-charts/StepsBarChart';
import type { HealthDaySamples } from '@/components/track/health-samples';
import type { IntakeDetailsCardProps } from '@/components/track/IntakeDetailsCard';
import { NutritionSummary } from '@/components/track/NutritionSummary';
import { Section, type SectionProps } from '@/components/track/Section';
import { TDEESummary } from '@/components/track/TDEESummary';
import type { DayHealth } from '@/components/track/useDayHealth';
import type { TrackData } from '@/components/track/useTrackData';
import type { SectionState } from '@/components/track/useSections';
import { AppText } from '@/components/ui/AppText';
import { Card } from '@/components/ui/Card';
import { lazyView } from '@/components/ui/lazyView';
import { LoadState } from '@/components/ui/LoadState';
import { getDefaultNutritionData } from '@/constants/nutrition-metrics';
import { useActiveGoal } from '@/hooks/useActiveGoal';
import { useMinute, useWaterUnit } from '@/hooks/useLive';
import { useLanguage, useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { parseLocalDate } from '@/lib/dates/local-date';
import { mayEatLess } from '@/lib/nutrition/eating-less';
import { targetDirections } from '@/lib/nutrition/personal-targets';
import { buildNutritionMetrics, getMacroSummary, type NutritionMetric } from '@/lib/nutrition/scoring';
import { profileOfTargets } from '@/lib/nutrition/target-person';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { dayEnergyBalance, explainGap, explainTDEE } from '@/lib/track/energy-balance';
import { round } from '@/lib/utils/round';

/**
 * The module loads through a dynamic import when the view is needed. The import at the top of the
 * file takes just the types, which are gone at run time, so it does not load the card early.
 */
const IntakeDetailsCard = lazyView<IntakeDetailsCardProps>(
  async () => (await import('@/components/nutrients/later')).IntakeDetailsCard,
);

const StepsBarChart = lazyView<StepsBarChartProps>(
  async () => (await import('@/components/charts/later')).StepsBarChart,
);

interface Props {
  userId: string | null;
  day: TrackData;
  health: DayHealth;
  samples: HealthDaySamples;
  profile: ProfileRow | null;
  /** Whether the user sees this page. */
  inFront: boolean;
  /**
   * Only the tdee anchor is used on this page. It marks the energy section.
   */
  anchors: SectionState['anchors'];
  onShowAll: (title: string, metrics: NutritionMetric[]) => void;
}

/** The day's nutrients and its energy balance. */
export function NutritionPage({ userId, day, profile, onShowAll, ...energy }: Props) {
  const t = useTexts();
  const locale = useLanguage();
  const waterUnit = useWaterUnit();
  // The third argument tells whether the day's row has been read. A goal that is still undefined
  // is treated as no goal.
  const plan = useActiveGoal(userId, profile, day.nutrition !== null) ?? null;
  // The cards below the first screenful render a moment later, in pieces that do not block touches.
  const details = useDeferredValue(true, false);
  // Deferred from details, not from true, which makes a chain: first both are false, then details
  // is true, then both are. Energy therefore starts only after the details card has had its own
  // render.
  const rest = useDeferredValue(details, false);
  if (day.failed) {
    // The spent energy depends on what was eaten, so both are read again.
    const retry = () => {
      // Neither call waits for the other, so both reads start with one press.
      void day.refresh();
      energy.health.retry();
    };
    return <LoadState state="failed" text="" onRetry={retry} />;
  }

  // Stays null without a profile. The row's targets_for is undefined on a day that has no row.
  const person = profile && profileOfTargets(profile, day.nutrition?.targets_for);
  // A day without a row uses the default data, so the rings are still drawn. The directions depend
  // on the selected day and not on the current one, which matters when looking back.
  const metrics = buildNutritionMetrics(day.nutrition ?? getDefaultNutritionData(), locale, {
    waterUnit,
    directions: targetDirections(person, plan, undefined, parseLocalDate(day.selectedDate) ?? undefined),
  });
  // Used for the total in the header and, through Energy, for the balance and the gauge, so all of
  // them work with the same rounded number. Without a row it is 0.
  const consumed = round(day.nutrition?.intake_calories_current ?? 0, 1);
  return (
    <>
      <Section
        title={t.intakeCalories}
        info={{ title: t.intakeInfoTitle, body: t.intakeInfoBody }}
        right={<Total>{consumed}</Total>}
      >
        <NutritionSummary metrics={getMacroSummary(metrics)} />
      </Section>
      {details && (
        <Section
          title={t.intakeDetails}
          info={{ title: t.intakeDetailsInfoTitle, body: t.intakeDetailsInfoBody }}
        >
          <IntakeDetailsCard metrics={metrics} onShowAll={onShowAll} />
        </Section>
      )}
      {rest && (
        <>
          <Energy day={day} profile={profile} consumed={consumed} {...energy} />
          <SourcesNote />
        </>
      )}
    </>
  );
}

const Total = ({ children }: { children: number }) => (
  <AppText size="label" weight="bold">
    {`${children} kcal`}
  </AppText>
);

/**
 * The page's props without the two that Energy has no use for, plus the rounded calories that the
 * page has already worked out.
 */
type EnergyProps = Omit<Props, 'userId' | 'onShowAll'> & { consumed: number };

/** The energy spent on the day, and its difference from the energy eaten. */
function Energy({ day, health, samples, profile, inFront, consumed, anchors }: EnergyProps) {
  const t = useTexts();
  const locale = useLanguage();
  const { tint } = useColors();
  // The time enters both the balance and the question whether the person may eat less. The hook is
  // told if the page is in front, as nobody sees the minutes pass on a hidden page.
  const now = useMinute(inFront);
  const { output, workouts } = health;
  const { selectedDate: date, isToday } = day;
  // Every state of this part goes through here, so the title and the anchor stay in place while
  // the content changes from spinner to error, hint or rings.
  const section = (content: ReactNode, head?: Pick<SectionProps, 'info' | 'right'>) => (
    <Section title={t.tdeeOutput} anchorRef={anchors.tdee} {...head}>
      {content}
    </Section>
  );

  // The balance waits for the day's movement, because it would be wrong without it.
  if (health.waiting) return section(<ActivityIndicator color={tint} style={styles.waiting} />);
  // Offers a retry of the health data alone, because the nutrients above were read successfully.
  if (health.failed) return section(<LoadState state="failed" text="" onRetry={health.retry} />);
  const balance = dayEnergyBalance({ profile, output, date, isToday, consumed, workouts, now, locale });
  if (!balance) {
    // Tests for truthy values, so a height or weight of 0 counts as missing just like null. If the
    // profile is complete and there is still no balance, only the section's header remains.
    const complete = profile?.gender && profile.height && profile.weight && profile.birthday;
    return section(
      !complete && (
        <Card>
          <AppText size="small" tone="muted">
            {t.profileCompleteHint}
          </AppText>
        </Card>
      ),
    );
  }
  // The total is shown only above 0. The comparison gives false and not the number 0, which React
  // Native would try to draw as text outside a text element.
  const { metrics, total, deficit } = balance;
  return (
    <>
      {section(
        <>
          <TDEESummary metrics={metrics} />
          {samples.stepsHourly.length > 0 && (
            <StepsBarChart hourlyData={samples.stepsHourly} dateStr={date} totalSteps={output?.steps_count} />
          )}
        </>,
        {
          info: explainTDEE(balance, workouts, locale),
          right: total > 0 && <Total>{total}</Total>,
        },
      )}
      <Section title={t.calorieDeficitLabel} info={explainGap(balance, { consumed, workouts }, locale)}>
        <CalorieDeficitGauge
          deficit={deficit}
          tdeeTotal={total}
          consumed={consumed}
          unjudged={!mayEatLess(profile, now)}
          inFront={inFront}
        />
      </Section>
    </>
  );
}

const styles = StyleSheet.create({ waiting: { height: 120 } });
