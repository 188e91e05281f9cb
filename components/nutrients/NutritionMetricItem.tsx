/*
 * Renders one nutrient of a day as a card that can also work as a button. The status picks the
 * colours, and red additionally gives the remaining text the error tone and lets the bar pulse.
 * The card keeps no state of its own: whether the details are open comes from the parent, as do
 * the handlers for both presses.
 */
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';

import { NutritionIcon } from '@/components/nutrients/NutritionIcon';
import { STATUS_INK } from '@/components/nutrients/tones';
import { AppText } from '@/components/ui/AppText';
import { IconButton } from '@/components/ui/IconButton';
import { RowButton, RowName } from '@/components/ui/RowButton';
import { texts } from '@/components/ui/texts';
import { fmt } from '@/constants/i18n';
import { Radius, Space } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { formatNutrientValue } from '@/lib/nutrition/nutrient-value';
import { NUTRIENT_STATUS_COLORS, type NutritionMetric } from '@/lib/nutrition/scoring';

interface Props {
  metric: NutritionMetric;
  /** Position in the list, from 1 */
  index?: number;
  /**
   * Besides adding the info button, its presence sets divided on the row.
   */
  onInfoPress?: () => void;
  /** Opens and closes the details below the card. */
  onPress?: () => void;
  expanded?: boolean;
}

/** One nutrient of a day as a card: the amount, how much is left, and a bar. */
export function NutritionMetricItem({ metric, index, onInfoPress, onPress, expanded }: Props) {
  const colors = useColors();
  const t = useTexts(texts);
  const { key, label, unit, percent, status, remaining } = metric;
  // Colours the icon and the bar. The percentage text takes its colour from the theme instead, by
  // way of STATUS_INK.
  const color = NUTRIENT_STATUS_COLORS[status];
  // The formatted numbers serve both the label and the visible text, so the two agree. Note that
  // map also passes the position: a second parameter of the formatter would receive 0 or 1.
  const [current, target] = [metric.current, metric.target].map(formatNutrientValue);
  // With onPress the label of the button already tells the amounts and what remains, so those
  // parts are hidden from screen readers to avoid hearing them twice. Without onPress they stay
  // readable.
  const button = onPress !== undefined;
  return (
    <RowButton
      label={`${label}, ${current} / ${target} ${unit}, ${remaining}`}
      onPress={onPress}
      expanded={expanded}
      divided={onInfoPress !== undefined}
      style={[styles.card, { backgroundColor: colors.card, borderColor: colors.border }]}
    >
      <View style={styles.line}>
        <RowName style={styles.name}>
          {index !== undefined && (
            <AppText size="caption" tone="muted" style={styles.index}>
              {String(index).padStart(2, '0')}
            </AppText>
          )}
          <NutritionIcon name={key} size={18} color={color} />
          <AppText size="body" numberOfLines={1} style={styles.label}>
            {label}
          </AppText>
        </RowName>
        {onInfoPress && (
          <IconButton
            icon="info-circle"
            size={14}
            color={colors.placeholder}
            label={fmt(t.about, { what: label })}
            onPress={onInfoPress}
          />
        )}
        <View aria-hidden={button} style={styles.amounts}>
          <AppText size="small" tone="muted" style={styles.digits}>
            <AppText weight="semiBold" tone="text">
              {current}
            </AppText>
            {` / ${target} ${unit}`}
          </AppText>
        </View>
      </View>
      <View style={[styles.track, { backgroundColor: colors.track }]}>
        <Fill percent={percent} color={color} urgent={status === 'red'} />
      </View>
      <View aria-hidden={button} style={styles.line}>
        <AppText size="caption" tone={status === 'red' ? 'error' : 'muted'} style={styles.label}>
          {remaining}
        </AppText>
        <AppText
          size="caption"
          weight="semiBold"
          style={[styles.digits, { color: colors[STATUS_INK[status]] }]}
        >
          {`${percent}%`}
        </AppText>
      </View>
    </RowButton>
  );
}

/** The filled part of the bar. It pulses if the nutrient is urgent. */
function Fill({ percent, color, urgent }: { percent: number; color: string; urgent: boolean }) {
  const still = useReduceMotion();
  // A nutrient at 130 percent fills the bar to 100% while the text still says 130%. The const
  // assertion keeps the width typed as a percentage; a plain string would not fit the style type.
  const fill = [styles.fill, { width: `${Math.min(100, percent)}%`, backgroundColor: color } as const];
  return urgent && !still ? <Animated.View style={[fill, PULSE]} /> : <View style={fill} />;
}

/**
 * One pass fades to 0.6 in 800 ms, and alternate plays the next one backwards, so a full pulse
 * takes 1.6 seconds and has no jump.
 */
const PULSE = {
  animationName: { from: { opacity: 1 }, to: { opacity: 0.6 } },
  animationDuration: 800,
  animationTimingFunction: 'ease-in-out',
  animationIterationCount: 'infinite',
  animationDirection: 'alternate',
} as const;

const styles = StyleSheet.create({
  card: {
    marginHorizontal: Space.l,
    marginBottom: Space.s,
    padding: Space.m,
    gap: Space.s,
    borderRadius: Radius.row,
    borderWidth: StyleSheet.hairlineWidth,
    overflow: 'hidden',
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: Space.s },
  name: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: Space.s },
  index: { minWidth: 20, fontVariant: ['tabular-nums'] },
  label: { flex: 1 },
  amounts: { flexDirection: 'row' },
  digits: { fontVariant: ['tabular-nums'] },
  track: { height: 8, borderRadius: 4, overflow: 'hidden' },
  fill: { height: 8, borderRadius: 4 },
});
