/*
 * Draws one health card as a row: icon, label, value with unit, and a coloured status dot. The
 * card supplies everything, while optional props can replace its label and value or add content at
 * the end. The same formatting helpers build the spoken form, so a change in them reaches both the
 * row and screen readers.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { HealthIcon } from '@/components/health/icons';
import { AppText } from '@/components/ui/AppText';
import { Space, Status } from '@/constants/theme';
import type { VitalCard } from '@/lib/health/metric-cards';
import { formatValue, unitOf } from '@/lib/track/vital-value';

/**
 * The row looks up its dot's colour here by the card's status, so a new status needs a key of its
 * own.
 */
export const HEALTH_STATUS_COLORS = {
  green: Status.good,
  orange: Status.attention,
  red: Status.bad,
  neutral: Status.none,
} as const;

interface Props {
  /** `label` and `value` replace the card's own. */
  metric: VitalCard;
  label?: string;
  /**
   * The card's unit is still added after a replacement, so pass the value without a unit and in
   * the unit that unitOf gives.
   */
  value?: string;
  /** Shown at the right end of the row. */
  children?: ReactNode;
}

/** A row with one measured value and its status. */
export function HealthMetricItem({ metric, label, value, children }: Props) {
  const { status, statusText, icon, color } = metric;
  return (
    <View style={styles.row}>
      <View style={styles.icon}>
        <HealthIcon name={icon} color={color} />
      </View>
      <AppText style={styles.label}>{label ?? metric.label}</AppText>
      <View style={styles.values}>
        <AppText size="label" weight="bold">
          {value ?? formatValue(metric)}
          {unitOf(metric) !== '' && (
            <AppText size="caption" tone="muted" weight="regular">{` ${unitOf(metric)}`}</AppText>
          )}
        </AppText>
        {statusText !== '' && (
          <View style={styles.status}>
            <View style={[styles.dot, { backgroundColor: HEALTH_STATUS_COLORS[status] }]} />
            <AppText size="caption" tone="muted">
              {statusText}
            </AppText>
          </View>
        )}
      </View>
      {children}
    </View>
  );
}

/** The text of the row for screen readers. */
export const spokenMetric = (metric: VitalCard): string =>
  [metric.label, `${formatValue(metric)} ${unitOf(metric)}`.trim(), metric.statusText]
    .filter(Boolean)
    .join(', ');

/**
 * The label takes the free width, which pushes the values and any children to the right edge.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: Space.s, minHeight: 48 },
  icon: { width: 22, alignItems: 'center' },
  label: { flex: 1, fontSize: 14, lineHeight: 20 },
  values: { alignItems: 'flex-end' },
  status: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
