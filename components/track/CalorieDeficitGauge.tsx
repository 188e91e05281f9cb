/*
 * Turns the day's energy balance into an angle and draws it as a half-dial with a needle, a
 * pulsing mark and the signed number. `CalorieDeficitGauge` computes the angle and the tone once
 * and hands both to `Dial` and `Marker`, so the needle and the mark agree. `Dial` works in dial
 * units that its `viewBox` scales up, while `Marker` lies over it as ordinary views and must
 * multiply by `SCALE` itself. With `unjudged`, the words, the colour scale and the end labels that
 * would rate the day give way to neutral ones.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated from 'react-native-reanimated';
import Svg, { Circle, Defs, LinearGradient, Path, Stop } from 'react-native-svg';

import { AppText } from '@/components/ui/AppText';
import { balanceTone, BURNED, EATEN, UNJUDGED, useInk } from '@/components/ui/balance-tones';
import { Card } from '@/components/ui/Card';
import { Figure } from '@/components/ui/Figure';
import { fmt, type I18nTable } from '@/constants/i18n';
import { fade, Space } from '@/constants/theme';
import { useReduceMotion } from '@/hooks/useReduceMotion';
import { useTexts } from '@/hooks/useTexts';
import { TextLimit } from '@/hooks/useTextScale';
import { useColors } from '@/hooks/useTheme';
import { angleToXY, arcPath, deficitToAngle, DIAL, needlePath, partialArcPath } from '@/lib/track/gauge';
import { groupedNumber, signed } from '@/lib/utils/number-text';
import { round } from '@/lib/utils/round';

interface Props {
  /** Energy spent minus energy eaten, in kcal. */
  deficit: number;
  /**
   * When this and `consumed` are both 0 or missing, the footer is left out.
   */
  tdeeTotal?: number;
  consumed?: number;
  /** Shows the balance without calling it good or bad. */
  unjudged?: boolean;
  /** Whether the user sees the gauge. Its mark pulses only then. */
  inFront: boolean;
}

/** The size of one unit of the dial, in points. */
const SCALE = 1.4;

/** A dial that shows the day's balance between eating too much and too little. */
export function CalorieDeficitGauge(props: Props) {
  const { deficit, tdeeTotal = 0, consumed = 0, unjudged = false, inFront } = props;
  const t = useTexts();
  const { border } = useColors();
  // A tone has a `shape` colour for drawn parts. Text takes its colour from `useInk` instead.
  const tone = unjudged ? UNJUDGED : balanceTone(deficit);
  const ink = useInk(tone);
  // Angles are in radians. `Math.PI` is the left end of the arc, and smaller angles lie further
  // along it to the right.
  const angle = deficitToAngle(deficit);
  // Without a judgement only the unit stands below the number. The spoken label then has to carry
  // the number itself, because "kcal" alone would say nothing.
  const meaning = unjudged ? 'kcal' : standing(deficit, t);
  return (
    <Card style={styles.card}>
      <Figure label={unjudged ? `${signed(deficit)} kcal` : meaning} style={styles.dial}>
        <Dial angle={angle} color={tone.shape} plain={unjudged} />
        <Marker angle={angle} color={tone.shape} inFront={inFront} />
        <View style={styles.words}>
          <TextLimit>
            <AppText size="figure" style={[styles.number, { color: ink }]}>
              {signed(deficit)}
            </AppText>
            <AppText size="caption" tone="muted">
              {meaning}
            </AppText>
          </TextLimit>
        </View>
      </Figure>
      {!unjudged && (
        <View aria-hidden style={styles.ends}>
          <AppText size="caption" tone="muted">
            {t.exceededLabel}
          </AppText>
          <AppText size="caption" tone="muted">
            {t.surplusLabel}
          </AppText>
        </View>
      )}
      {(tdeeTotal > 0 || consumed > 0) && (
        <View style={styles.footer}>
          <Amount color={BURNED.shape} label="TDEE" kcal={tdeeTotal} />
          <View style={[styles.divider, { backgroundColor: border }]} />
          <Amount color={EATEN.shape} label={t.consumed} kcal={consumed} />
        </View>
      )}
    </Card>
  );
}

/**
 * The sign picks the sentence, so the number goes in without it: a deficit of -250 gives the
 * "exceeded" text with 250.
 */
function standing(deficit: number, t: I18nTable): string {
  if (deficit === 0) return t.balanced;
  return fmt(deficit > 0 ? t.canStillEatGauge : t.alreadyExceededGauge, { n: Math.abs(round(deficit)) });
}

/**
 * Runs from the left end of the dial to the right, so red stands for too much eaten and green for
 * energy left. The stops are spread evenly: five colours give offsets 0, 0.25, 0.5, 0.75 and 1.
 * The colours also serve as React keys and must differ from each other.
 */
const COLOURS = ['#ef4444', '#f97316', '#eab308', '#84cc16', '#22c55e'];

/** With `plain`, the dial has one colour, and no good and no bad end. */
function Dial({ angle, color, plain }: { angle: number; color: string; plain: boolean }) {
  const { text } = useColors();
  // In the browser these ids must be unique on the whole page.
  const [whole, reached] = [useId(), useId()];
  const line = { fill: 'none', strokeLinecap: 'round' } as const;
  // Both gradients start at the left end of the arc and differ in where they stop.
  // `userSpaceOnUse` makes the x values dial units, not fractions of the painted shape. With
  // `plain`, every stop gets the same colour.
  const gradient = (id: string, to: number) => (
    <LinearGradient id={id} gradientUnits="userSpaceOnUse" x1={DIAL.x - DIAL.radius} x2={to} y1={0} y2={0}>
      {COLOURS.map((stop, place) => (
        <Stop key={stop} offset={place / (COLOURS.length - 1)} stopColor={plain ? color : stop} />
      ))}
    </LinearGradient>
  );
  // Later shapes cover earlier ones: a faint track, the full scale, the wider reached part, then
  // the needle and its dot. The reached part is skipped at `Math.PI`, where its arc would have no
  // length. Its gradient is kept at least one unit wide, because SVG paints a gradient of zero
  // length in its last colour, here green at the red end.
  return (
    <Svg
      aria-hidden
      width={DIAL.width * SCALE}
      height={DIAL.height * SCALE}
      viewBox={`0 0 ${DIAL.width} ${DIAL.height}`}
    >
      <Defs>
        {gradient(whole, DIAL.x + DIAL.radius)}
        {gradient(reached, Math.max(angleToXY(angle).x, DIAL.x - DIAL.radius + 1))}
      </Defs>
      <Path d={arcPath()} stroke={fade(text, 0.07)} strokeWidth={14} {...line} />
      <Path
        d={arcPath()}
        stroke={`url(#${whole})`}
        strokeWidth={10}
        strokeOpacity={plain ? 0.3 : 1}
        {...line}
      />
      {angle < Math.PI && (
        <Path
          d={partialArcPath(Math.PI, angle)}
          stroke={`url(#${reached})`}
          strokeWidth={12}
          strokeOpacity={0.35}
          {...line}
        />
      )}
      <Path d={needlePath(angle)} fill={color} />
      <Circle cx={angleToXY(angle).x} cy={angleToXY(angle).y} r={6} fill={color} />
    </Svg>
  );
}

/**
 * The radius of the halo at its largest, in points: 14 dial units times 1.4 is 19.6.
 */
const HALO = 14 * SCALE;
/**
 * Scaling by 9/14 shrinks the halo to 9 dial units, or 12.6 points. The first and last frames are
 * equal, so the endless loop has no visible jump.
 */
const PULSE = {
  '0%': { transform: [{ scale: 9 / 14 }], opacity: 0.25 },
  '50%': { transform: [{ scale: 1 }], opacity: 0.08 },
  '100%': { transform: [{ scale: 9 / 14 }], opacity: 0.25 },
};

function Marker({ angle, color, inFront }: { angle: number; color: string; inFront: boolean }) {
  const { card } = useColors();
  // The hook stands before `&&` so that it runs on every render. With the operands swapped, a
  // change of `inFront` would change the order of hooks.
  const pulses = !useReduceMotion() && inFront;
  const { x, y } = angleToXY(angle);
  // Gives the box of a circle centred on the mark. Multiplying by `SCALE` turns dial units into
  // points, and the radius is already in points. At x = 100 and a radius of 3.5, `left` is 140 -
  // 3.5 = 136.5 and the width is 7.
  const at = (radius: number) => ({
    left: x * SCALE - radius,
    top: y * SCALE - radius,
    width: 2 * radius,
    height: 2 * radius,
    borderRadius: radius,
  });
  // The first frame of the pulse is also the resting style, so the halo stays visible at its small
  // size when the animation is off. The small disc in the card's colour comes second, to lie on
  // top like a hole in the mark.
  return (
    <>
      <Animated.View
        style={[
          styles.mark,
          at(HALO),
          { backgroundColor: color, ...PULSE['0%'] },
          pulses && {
            animationName: PULSE,
            animationDuration: 2400,
            animationTimingFunction: 'ease-in-out',
            animationIterationCount: 'infinite',
          },
        ]}
      />
      <View style={[styles.mark, at(2.5 * SCALE), { backgroundColor: card }]} />
    </>
  );
}

/**
 * The label joins name, number and unit for screen readers, since the unit isn't drawn here.
 */
function Amount({ color, label, kcal }: { color: string; label: string; kcal: number }) {
  return (
    <Figure label={`${label}: ${groupedNumber(kcal)} kcal`} style={styles.amount}>
      <View style={[styles.dot, { backgroundColor: color }]} />
      <AppText size="caption" tone="muted">
        {label}
      </AppText>
      <AppText size="small" weight="semiBold">
        {groupedNumber(kcal)}
      </AppText>
    </Figure>
  );
}

/**
 * `words` lies over the dial and lets touches pass through. `ends` has a fixed width so that its
 * two texts sit near the ends of the arc.
 */
const styles = StyleSheet.create({
  card: { alignItems: 'center', gap: 0 },
  dial: { alignItems: 'center' },
  mark: { position: 'absolute' },
  words: { position: 'absolute', left: 0, right: 0, top: 70, alignItems: 'center', pointerEvents: 'none' },
  number: { letterSpacing: -0.5 },
  ends: { width: 236, flexDirection: 'row', justifyContent: 'space-between' },
  footer: { flexDirection: 'row', alignItems: 'center', gap: 20, marginTop: Space.s },
  divider: { width: 1, height: 14 },
  amount: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  dot: { width: 6, height: 6, borderRadius: 3 },
});
