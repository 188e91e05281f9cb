/*
 * Shows the health store's values for one day, or the reason why there are none. HealthPage goes
 * through the states in order: still checking, no access, failed read, no cards, and finally the
 * cards themselves. Vitals then sorts the cards into four sections, and each VitalsCard hides
 * itself when its section is empty. The main values and charts sit in a collapsible card, and the
 * complete list opens in a sheet. Which sections are open, and the views to scroll to, come from
 * the caller through SectionState.
 */
import { type ReactNode, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { BodyTrendChart } from '@/components/track/BodyTrendChart';
import { BloodGlucoseChart } from '@/components/track/day-charts/BloodGlucoseChart';
import { BloodPressureChart } from '@/components/track/day-charts/BloodPressureChart';
import { HeartRateChart } from '@/components/track/day-charts/HeartRateChart';
import { SleepTimelineChart } from '@/components/track/day-charts/SleepTimelineChart';
import type { HealthDaySamples } from '@/components/track/health-samples';
import { HealthDetailModal } from '@/components/track/HealthDetailModal';
import { HealthMetricItem } from '@/components/track/HealthMetricItem';
import { useBodyWeightSeries } from '@/components/track/useBodyWeightSeries';
import type { DayHealth } from '@/components/track/useDayHealth';
import type { SectionState } from '@/components/track/useSections';
import { AppText } from '@/components/ui/AppText';
import { Button } from '@/components/ui/Button';
import { CollapsibleCard } from '@/components/ui/Card';
import type { Info } from '@/components/ui/Explanation';
import { Icon } from '@/components/ui/Icon';
import { LoadState } from '@/components/ui/LoadState';
import { fade, Space } from '@/constants/theme';
import { useHealthAvailability } from '@/hooks/useHealthAvailability';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { openAndroidHealthSettings } from '@/lib/health/health-connect';
import type { VitalCard, VitalKey, VitalSection } from '@/lib/health/metric-cards';
import type { DailyOutputRow } from '@/lib/records/activity';
import { pressureCard } from '@/lib/track/pressure';

/**
 * The inherited section state is passed through untouched to the four cards, so their open state
 * is held by the caller and outlives this page's own renders.
 */
export interface HealthPageProps extends SectionState {
  userId: string | null;
  health: DayHealth;
  samples: HealthDaySamples;
  date: string;
  isToday: boolean;
  /** In cm. */
  height: number | null;
}

/** The day's values from the phone's health store. */
export function HealthPage({ health, ...day }: HealthPageProps) {
  // All hooks run before the first return below. A hook placed after one of those returns would be
  // skipped in some renders, which React does not allow.
  const t = useTexts();
  const { tint } = useColors();
  const { status, checked, waiting, cards } = health;
  const missing = useHealthAvailability(status) === 'needs_install';
  // Waiting counts only with access. Without it the page goes on to the hint below, where a
  // spinner could turn for a read that has no permission. Before the check is done, the status is
  // not used to choose a message.
  if (!checked || (status === 'authorized' && waiting))
    return <ActivityIndicator size="large" color={tint} style={styles.waiting} />;
  // Without access there are two cases: if the health app has to be installed first, a button
  // leads to its settings, otherwise a hint explains how to give access.
  if (status !== 'authorized')
    return missing ? (
      <Nothing title={t.hcMissingTitle} text={t.hcMissingDesc}>
        <Button label={t.hcInstallBtn} onPress={() => void openAndroidHealthSettings()} />
      </Nothing>
    ) : (
      <Nothing title={t.healthNoData} text={t.authorizeHealthHintAndroid} />
    );
  // This comes after the access test, so a retry is offered only where a read was allowed. It also
  // comes before the test for no cards, as a failed read would otherwise look like a day without
  // data.
  if (health.failed) return <LoadState state="failed" text="" onRetry={health.retry} />;
  return (
    <>
      {cards.length === 0 ? (
        <Nothing title={t.healthNoData} text={t.healthNoDataHintAndroid} />
      ) : (
        <Vitals health={health} {...day} />
      )}
      <AppText size="caption" tone="muted" italic style={styles.disclaimer}>
        {t.healthDataDisclaimerAndroid}
      </AppText>
    </>
  );
}

/**
 * A centred message with an optional action below it, used for missing access, a missing health
 * app and a day without values.
 */
function Nothing({ title, text, children }: { title: string; text: string; children?: ReactNode }) {
  const { tint } = useColors();
  return (
    <View style={styles.nothing}>
      <View style={[styles.badge, { backgroundColor: fade(tint, 0.1) }]}>
        <Icon name="heartbeat" size={30} color={tint} />
      </View>
      <AppText role="heading" aria-level={2} size="label" balanced style={styles.centred}>
        {title}
      </AppText>
      <AppText size="small" tone="muted" style={styles.centred}>
        {text}
      </AppText>
      {children}
    </View>
  );
}

/**
 * Splits the day's cards into sections. Charts draw from the samples and headline rows from the
 * cards, so a section needs at least one card to appear, even if it has samples.
 */
function Vitals({ userId, health, samples, date, isToday, height, ...state }: HealthPageProps) {
  const t = useTexts();
  const { cards, output } = health;
  // The sheets get the row only for the current day. For an earlier day, output holds that day's
  // values, and passing it on would present them as today's.
  const today = isToday ? output : null;
  const of = (section: VitalSection) => cards.filter((card) => card.section === section);
  const find = (key: VitalKey) => cards.find((card) => card.key === key);
  // The props that all four cards share. The rest object state holds just the section state here,
  // because every other prop was taken out by name above.
  const frame = (section: VitalSection) => ({ section, metrics: of(section), userId, today, ...state });

  // Prefers the latest reading, then the average, then the first card of the section. With none of
  // them it stays undefined and Headline draws nothing.
  const heart = find('heart_rate_latest') ?? find('heart_rate_avg') ?? of('cardiovascular')[0];
  // Blood pressure is put together from the cards into one metric and one text, which is why its
  // row replaces both label and value.
  const pressure = pressureCard(cards, t);
  return (
    <>
      <VitalsCard
        {...frame('glucose')}
        title={t.glucoseSection}
        info={{ title: t.glucoseInfoTitle, body: t.glucoseInfoBody }}
        sheetTitle={t.glucoseMetrics}
        noTrendKeys={['blood_glucose_latest']}
      >
        <BloodGlucoseChart samples={samples.bloodGlucose} dateStr={date} />
        <Headline metric={find('blood_glucose_latest')} />
      </VitalsCard>
      <VitalsCard
        {...frame('cardiovascular')}
        title={t.cardiovascularSection}
        sheetTitle={t.cardiovascularMetrics}
        noTrendKeys={['heart_rate_latest']}
      >
        <HeartRateChart samples={samples.heartRate} dateStr={date} />
        <Headline metric={heart} />
        <BloodPressureChart readings={samples.bloodPressure} dateStr={date} />
        {pressure && <HealthMetricItem metric={pressure.metric} label={t.latestBP} value={pressure.value} />}
      </VitalsCard>
      <VitalsCard
        {...frame('sleep')}
        title={t.sleepSection}
        info={{ title: t.sleepCriteriaTitle, body: t.sleepCriteriaBody }}
        sheetTitle={t.sleepMetrics}
      >
        <SleepTimelineChart segments={samples.sleepSegments} />
        <Headline metric={find('sleep_total') ?? of('sleep')[0]} />
      </VitalsCard>
      <VitalsCard {...frame('body')} title={t.bodySection} sheetTitle={t.bodySection} height={height}>
        <Body
          userId={userId}
          open={state.open.body}
          refreshKey={`${date}|${output?.body_weight ?? ''}`}
          weight={find('body_weight')}
          bmi={find('bmi')}
          height={height}
        />
      </VitalsCard>
    </>
  );
}

/**
 * What VitalsCard needs besides the open state: the cards of its section, the texts, and the
 * values that it only hands on to the sheet.
 */
interface CardProps extends SectionState {
  section: VitalSection;
  /** The card is hidden when there are none. */
  metrics: readonly VitalCard[];
  userId: string | null;
  /** Today's row. Null while another day is shown. */
  today: DailyOutputRow | null;
  title: string;
  info?: Info;
  sheetTitle: string;
  /**
   * Handed on to the sheet for its list, like height. The card itself does not use them.
   */
  noTrendKeys?: readonly VitalKey[];
  height?: number | null;
  children: ReactNode;
}

/** A card with the main values of one kind. A button opens a sheet with all of them. */
function VitalsCard({
  section,
  open,
  toggle,
  anchors,
  metrics,
  userId,
  today,
  title,
  info,
  sheetTitle,
  noTrendKeys,
  height,
  children,
}: CardProps) {
  const t = useTexts();
  // The sheet is not mounted before its first opening. Afterwards it goes between open and closed
  // but stays mounted, so it can finish closing and keeps its own state.
  const [sheet, setSheet] = useState<'never' | 'open' | 'closed'>('never');
  // This has to follow the hooks. It also keeps the children from mounting, so in an empty body
  // section the weight series is not requested.
  if (metrics.length === 0) return null;
  return (
    <View ref={anchors[section]} collapsable={false}>
      <CollapsibleCard title={title} info={info} expanded={open[section]} onToggle={() => toggle(section)}>
        {children}
        <Button kind="plain" small label={t.showAll} onPress={() => setSheet('open')} style={styles.all} />
      </CollapsibleCard>
      {sheet !== 'never' && (
        <HealthDetailModal
          visible={sheet === 'open'}
          title={sheetTitle}
          metrics={metrics}
          noTrendKeys={noTrendKeys}
          userId={userId}
          todayOutputData={today}
          heightCm={height}
          onClose={() => setSheet('closed')}
        />
      )}
    </View>
  );
}

/**
 * Accepts undefined, so callers can pass the result of a find without testing it first.
 */
const Headline = ({ metric }: { metric: VitalCard | undefined }) =>
  metric && <HealthMetricItem metric={metric} />;

interface BodyProps {
  userId: string | null;
  open: boolean;
  /**
   * Changes with the day and with its recorded weight. A weight going from 72 to 71.5 turns the
   * end of the key from |72 into |71.5, and with no weight nothing follows the bar.
   */
  refreshKey: string;
  weight: VitalCard | undefined;
  bmi: VitalCard | undefined;
  height: number | null;
}

/**
 * This is a component of its own so that its hook runs only while the body card is drawn.
 */
function Body({ userId, open, refreshKey, weight, bmi, height }: BodyProps) {
  // One series feeds both charts. The BMI chart also gets the height, since BMI cannot be worked
  // out from weight alone.
  const weights = useBodyWeightSeries(userId, open, refreshKey);
  return (
    <>
      {weight && <BodyTrendChart kind="weight" {...weights} color={weight.color} />}
      <Headline metric={weight} />
      {bmi && <BodyTrendChart kind="bmi" {...weights} heightCm={height} color={bmi.color} />}
      <Headline metric={bmi} />
    </>
  );
}

const styles = StyleSheet.create({
  waiting: { flex: 1, minHeight: 200 },
  nothing: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: Space.m, padding: Space.l },
  badge: { width: 72, height: 72, borderRadius: 36, alignItems: 'center', justifyContent: 'center' },
  centred: { textAlign: 'center' },
  disclaimer: { textAlign: 'center' },
  all: { alignSelf: 'center' },
});
