/*
 * Draws two decorations for a header as SVG: white shapes over its whole area and a wave along its
 * lower edge. Both take their colour from the theme, are hidden from screen readers and let
 * touches pass to what lies below. The shapes come from tables of coordinates in a drawing of 360
 * by 200 units, which is scaled to cover the area and cropped where the proportions differ.
 */
import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Defs, LinearGradient, Path, Rect, Stop } from 'react-native-svg';

import { useColors } from '@/hooks/useTheme';

/** Decorates the header's gradient with light, bubbles and sparks. */
export function HeaderArt() {
  // On the web, the ids of gradients are shared by the whole document. An id for each instance
  // keeps two headers from using each other's gradients.
  const id = useId();
  const [sheen, beam] = [`${id}sheen`, `${id}beam`];
  const { onAccent: white } = useColors();
  return (
    <View aria-hidden style={styles.art}>
      <Svg width="100%" height="100%" viewBox="0 0 360 200" preserveAspectRatio="xMidYMin slice">
        <Defs>
          <LinearGradient id={sheen} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={white} stopOpacity={0.16} />
            <Stop offset="1" stopColor={white} stopOpacity={0} />
          </LinearGradient>
          <LinearGradient id={beam} x1="0" y1="0" x2="0" y2="1">
            <Stop offset="0" stopColor={white} stopOpacity={0.14} />
            <Stop offset="1" stopColor={white} stopOpacity={0} />
          </LinearGradient>
        </Defs>
        <Rect width={360} height={80} fill={`url(#${sheen})`} />
        <Path d="M0 0H46L190 200H96Z M360 0H314L170 200H264Z" fill={`url(#${beam})`} />
        {CIRCLES.map(([cx, cy, r]) => (
          <Circle key={cx} cx={cx} cy={cy} r={r} fill={white} opacity={0.07} />
        ))}
        {DIAMONDS.map(([x, y, r]) => (
          <Path
            key={x}
            d={`M${x} ${y - r}L${x + r} ${y}L${x} ${y + r}L${x - r} ${y}Z`}
            fill="none"
            stroke={white}
            opacity={0.35}
          />
        ))}
        {DOTS.map(([cx, cy]) => (
          <Circle key={cx} cx={cx} cy={cy} r={1.6} fill={white} opacity={0.5} />
        ))}
      </Svg>
    </View>
  );
}

/** Centre and radius of each circle, in units of the drawing. */
const CIRCLES = [
  [28, 132, 44],
  [74, 34, 18],
  [196, 8, 34],
  [306, 150, 52],
  [342, 70, 22],
];
/**
 * Centre and half the diagonal of each diamond. The first has its corners at (52, 78), (58, 84),
 * (52, 90) and (46, 84). As in the other tables, x is also the key, so it must differ from row to
 * row.
 */
const DIAMONDS = [
  [52, 84, 6],
  [118, 28, 4],
  [286, 112, 5],
];
/**
 * Centres only, because the dots share one radius.
 */
const DOTS = [
  [36, 46],
  [98, 116],
  [252, 92],
  [330, 128],
];

/** A wave in the page's colour at the lower edge of the header. */
export function HeaderWave() {
  // The drawing is stretched to the full width without keeping its proportions, so the curve meets
  // both edges on any screen. The path closes at y = 25, one unit below the visible area.
  const { page } = useColors();
  return (
    <View aria-hidden style={styles.wave}>
      <Svg width="100%" height="100%" viewBox="0 0 360 24" preserveAspectRatio="none">
        <Path d="M0 12C60 -4 120 0 180 10S300 24 360 8V25H0Z" fill={page} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  art: { ...StyleSheet.absoluteFill, pointerEvents: 'none' },
  // Reaches one point below the header, so that rounding leaves no line in the header's colour.
  wave: { position: 'absolute', left: 0, right: 0, bottom: -1, height: 24, pointerEvents: 'none' },
});
