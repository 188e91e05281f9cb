import { useEffect, useRef, useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Svg, { Circle, Line } from 'react-native-svg';

import { nearestIndex, placeTooltip, type Size } from '@/components/charts/layout';
import { between } from '@/components/charts/scales';
import { texts } from '@/components/charts/texts';
import { useScales } from '@/components/charts/useScales';
import { AppText } from '@/components/ui/AppText';
import { fmt } from '@/constants/i18n';
import { Radius, Space } from '@/constants/theme';
import { useTexts } from '@/hooks/useTexts';
import { useColors } from '@/hooks/useTheme';
import { haptic } from '@/lib/platform/haptics';
import { onTouchOutside } from '@/lib/platform/outside-touch';
import { Stepper } from '@/lib/platform/stepper';

/** A value that the user can read off the chart. */
export interface Reading {
  /** The position, in units of the axes. */
  x: number;
  y: number;
  /** The end on the x axis, for a value that lasts, such as a sleep phase. */
  until?: number;
  /** The day or clock time, such as "3/7" or "7:05". */
  when: string;
  /** The text of the value with its unit, such as "5.6 mmol/L". */
  value: string;
  /** The status in words, such as "High". */
  status?: string;
  /** The colour of the status. By default it is the theme's accent colour. */
  color?: string;
}

interface Props {
  label: string;
  readings: readonly Reading[];
  summary?: string;
  marker?: (index: number) => ReactNode;
  frame: Size;
}

/**
 * Lets the user read single values off a chart with a tap, a drag, a long press, a screen reader or the keyboard. This
 * layer above the chart holds the selection, so that selecting a value does not redraw the chart.
 */
export function Readout({ label, readings, summary, marker, frame }: Props) {
  const t = useTexts(texts);
  const { x } = useScales();
  const area = useRef<View>(null);
  const [chosen, setChosen] = useState<{ index: number; when: string } | null>(null);
  // After new data has arrived, the same index may belong to another day.
  const index = chosen && readings[chosen.index]?.when === chosen.when ? chosen.index : null;
  const shown = index !== null;

  useEffect(() => {
    if (index !== null) haptic('selection');
  }, [index]);

  const show = (next: number) => {
    if (next !== index) setChosen({ index: next, when: readings[next].when });
  };
  const hide = () => setChosen(null);
  useEffect(() => (shown ? onTouchOutside(area, () => setChosen(null)) : undefined), [shown]);

  const under = (finger: { x: number }) =>
    nearestIndex(
      readings.map(({ x: from, until = from }) => ({ from: x(from), to: x(until) })),
      finger.x,
    );
  const read = (finger: { x: number }) => show(under(finger));
  // Vertical drags scroll the page.
  const drag = () => Gesture.Pan().runOnJS(true).failOffsetY([-8, 8]).onStart(read).onUpdate(read);
  const gesture = Gesture.Race(
    drag().activeOffsetX([-8, 8]),
    drag().activateAfterLongPress(250),
    Gesture.Tap()
      .runOnJS(true)
      .onEnd((finger) => (under(finger) === index ? hide() : read(finger))),
  );

  // The first step selects the latest value.
  const last = readings.length - 1;
  const step = (by: number) => show(between((index ?? last + 1) + by, 0, last));

  return (
    <GestureDetector gesture={gesture} touchAction="pan-y">
      <View ref={area} style={StyleSheet.absoluteFill}>
        <Stepper
          slider
          onStep={step}
          onBlur={hide}
          aria-label={label}
          aria-valuemin={0}
          aria-valuemax={last}
          aria-valuenow={index ?? last}
          aria-valuetext={shown ? spoken(readings[index]) : (summary ?? range(readings, t.chartSummary))}
          style={styles.fill}
        >
          {shown && (
            <View aria-hidden style={styles.fill}>
              <Svg width={frame.width} height={frame.height}>
                {marker ? marker(index) : <Marker reading={readings[index]} />}
              </Svg>
              <Tooltip reading={readings[index]} frame={frame} />
            </View>
          )}
        </Stepper>
      </View>
    </GestureDetector>
  );
}

const middleOf = ({ x, until = x }: Reading) => (x + until) / 2;

const spoken = ({ when, value, status }: Reading) => [when, value, status].filter(Boolean).join(', ');

function range(readings: readonly Reading[], template: string): string {
  const last = readings[readings.length - 1];
  if (readings.length === 1) return spoken(last);
  const byHeight = [...readings].sort((a, b) => a.y - b.y);
  return fmt(template, {
    count: readings.length,
    low: byHeight[0].value,
    high: byHeight[byHeight.length - 1].value,
    last: last.value,
  });
}

function Marker({ reading }: { reading: Reading }) {
  const colors = useColors();
  const { x, y, top, bottom } = useScales();
  const [at, color] = [x(middleOf(reading)), reading.color ?? colors.tint];
  return (
    <>
      <Line x1={at} x2={at} y1={top} y2={bottom} stroke={color} strokeOpacity={0.5} />
      <Circle cx={at} cy={y(reading.y)} r={5} fill={color} stroke={colors.card} strokeWidth={2} />
    </>
  );
}

function Tooltip({ reading, frame }: { reading: Reading; frame: Size }) {
  const colors = useColors();
  const { x, y } = useScales();
  const [size, setSize] = useState<Size | null>(null);
  // A bar below zero starts at the zero line, so the tooltip is placed above that.
  const top = Math.min(y(reading.y), y(0));
  const place = size && placeTooltip({ x: x(middleOf(reading)), y: top }, size, frame);
  const ink = { color: colors.background };
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => setSize({ width: layout.width, height: layout.height })}
      style={[
        styles.tooltip,
        { backgroundColor: colors.text },
        // The tooltip is moved by a transform. With `left` it would be squeezed near the right edge.
        place ? { transform: [{ translateX: place.x }, { translateY: place.y }] } : styles.unmeasured,
      ]}
    >
      <AppText size="caption" style={[ink, styles.when]}>
        {reading.when}
      </AppText>
      <AppText size="small" weight="bold" style={ink}>
        {reading.value}
      </AppText>
      {!!reading.status && (
        <View style={styles.status}>
          <View style={[styles.dot, { backgroundColor: reading.color ?? colors.tint }]} />
          <AppText size="caption" style={ink}>
            {reading.status}
          </AppText>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  tooltip: {
    position: 'absolute',
    left: 0,
    top: 0,
    paddingHorizontal: Space.s,
    paddingVertical: Space.xs,
    borderRadius: Radius.row / 2,
  },
  unmeasured: { opacity: 0 },
  when: { opacity: 0.8 },
  status: { flexDirection: 'row', alignItems: 'center', gap: Space.xs },
  dot: { width: 7, height: 7, borderRadius: 4 },
});
