/*
 * Draws a nutrient as a line of fixed height, with its name on the left and a bar with the amounts
 * on the right. The status of the row picks the colours: one for icon and bar, and one from the
 * theme for the percentage. ClippedBarText passes text colours back to a function, which hands
 * them to BarText, so BarText itself knows nothing about the status. The fixed measures are
 * exported for code that has to reckon with the size of a row.
 */
import { Pressable, StyleSheet, View } from 'react-native';

import { NutritionIcon } from '@/components/nutrients/NutritionIcon';
import { STATUS_INK } from '@/components/nutrients/tones';
import { AppText } from '@/components/ui/AppText';
import { ClippedBarText } from '@/components/ui/ClippedBarText';
import { Figure } from '@/components/ui/Figure';
import { Icon } from '@/components/ui/Icon';
import { Reach } from '@/components/ui/Reach';
import { texts } from '@/components/ui/texts';
import { fmt } from '@/constants/i18n';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';
import { formatNutrientValue } from '@/lib/nutrition/nutrient-value';
import { NUTRIENT_STATUS_COLORS, type NutritionMetric } from '@/lib/nutrition/scoring';

/**
 * KeyTargets multiplies this by the number of hidden rows to estimate their height, so a row must
 * not grow with its content.
 */
export const NUTRIENT_ROW_H = 32;
export const NUTRIENT_LABEL_COL_W = 100;
export const NUTRIENT_TRACK_H = 22;

/**
 * Generic, so that `onInfo` receives the same type of row that was passed in, with any further
 * fields it has.
 */
interface Props<Row> {
  row: Row;
  /** Explains the nutrient when its name is pressed. */
  onInfo?: (row: Row) => void;
}

/** One nutrient on a line: its name, and a bar with the amounts written across it. */
export function NutrientBarRow<Row extends NutritionMetric>({ row, onInfo }: Props<Row>) {
  const t = useTexts(texts);
  const colors = useColors();
  // Colours both the icon and the bar, so that the two agree.
  const color = NUTRIENT_STATUS_COLORS[row.status];
  // Built once for both cases below, the pressable name and the plain one. The word is shortened
  // just on the screen; the labels for screen readers keep the full name.
  const name = (
    <>
      <View style={styles.icon}>
        <NutritionIcon name={row.key} size={18} color={color} />
      </View>
      <TextLimit>
        <AppText numberOfLines={2} style={styles.label}>
          {row.label.replace('unsaturated', 'unsat.')}
        </AppText>
      </TextLimit>
    </>
  );
  // Without `onInfo` the name is a plain view, so that no button is announced that does nothing.
  // The bar is wrapped in a Figure whose label reads name, amount, target and percentage as one
  // phrase.
  return (
    <View style={styles.row}>
      {onInfo ? (
        <Pressable
          role="button"
          aria-label={fmt(t.about, { what: row.label })}
          hitSlop={REACH}
          onPress={() => onInfo(row)}
          style={({ pressed }) => [styles.name, pressed && styles.pressed]}
        >
          <Reach y={REACH.top} />
          {name}
          <Icon name="info-circle" size={10} color={colors.placeholder} style={styles.info} />
        </Pressable>
      ) : (
        <View style={styles.name}>{name}</View>
      )}
      <Figure
        label={`${row.label}: ${formatNutrientValue(row.current)}${ofTarget(row)}, ${row.percent}%`}
        style={styles.bar}
      >
        <ClippedBarText
          percent={row.percent}
          color={color}
          accent={colors[STATUS_INK[row.status]]}
          height={NUTRIENT_TRACK_H}
        >
          {({ value, rest, accent }) => <BarText row={row} current={value} rest={rest} pct={accent} />}
        </ClippedBarText>
      </Figure>
    </View>
  );
}

/**
 * Only the fields that the text needs, so BarText can be used without a complete metric.
 */
interface BarTextProps {
  row: Pick<NutritionMetric, 'current' | 'target' | 'unit' | 'percent'>;
  /** The colours of the current amount, of the percentage and of the rest. */
  current: string;
  pct: string;
  rest: string;
}

/**
 * Gives "/60 g" for a target of 60 and the unit g. Without a unit the space before it is left out
 * as well. The spoken label and the visible text share this, so they cannot differ.
 */
const ofTarget = ({ target, unit }: BarTextProps['row']) =>
  `/${formatNutrientValue(target)}${unit && ` ${unit}`}`;

/** "45.5/60 g   76%" */
export function BarText({ row, current, rest, pct }: BarTextProps) {
  // The coloured parts are nested in one text so that they flow as a single line and are cut off
  // together. The gap before the percentage is made of no-break spaces.
  return (
    <AppText numberOfLines={1} style={[styles.amounts, { color: rest }]}>
      <AppText weight="semiBold" style={{ color: current }}>
        {formatNutrientValue(row.current)}
      </AppText>
      {`${ofTarget(row)}\u00a0\u00a0\u00a0`}
      <AppText weight="semiBold" style={{ color: pct }}>
        {`${row.percent}%`}
      </AppText>
    </AppText>
  );
}

// Extra touch area around the name. There is none on the right, where the bar begins.
const REACH = { top: 6, bottom: 6, left: 6 };

/**
 * The name column has a fixed width, so the bars of all rows begin at the same place.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 6, height: NUTRIENT_ROW_H },
  name: {
    width: NUTRIENT_LABEL_COL_W,
    height: NUTRIENT_ROW_H,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
  },
  pressed: { opacity: 0.6 },
  icon: { width: 18 },
  // Long names take two lines, and the longest word just fits.
  label: { flexShrink: 1, minWidth: 0, fontSize: 11.5, lineHeight: 14, letterSpacing: -0.25 },
  info: { opacity: 0.5 },
  bar: { flex: 1 },
  amounts: { fontSize: 11, lineHeight: 15, fontVariant: ['tabular-nums'] },
});
