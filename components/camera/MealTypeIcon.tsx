/*
 * Draws the icon of a meal type in that type's colour, on request inside a round tinted badge. A
 * stored type is first checked against the table of drawings and replaced by "other" if it is not
 * there. The resulting key then selects both colour and drawing, so the two always belong
 * together.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { Circle, G, Path, Rect } from 'react-native-svg';

import { LineDrawing } from '@/components/ui/LineDrawing';
import type { MealType } from '@/constants/meal-types';
import { fade } from '@/constants/theme';

/**
 * The Record type makes the compiler ask for a colour for each meal type, and the drawings below
 * are typed the same way. A new meal type therefore needs an entry in both tables.
 */
export const MEAL_TYPE_COLORS: Record<MealType, string> = {
  breakfast: '#fbbf24',
  brunch: '#fb923c',
  lunch: '#34d399',
  afternoon_tea: '#f472b6',
  dinner: '#818cf8',
  late_night: '#a78bfa',
  snack: '#f59e0b',
  beverage: '#38bdf8',
  supplement: '#2dd4bf',
  other: '#94a3b8',
};

/** Line drawings for a view box of 24 × 24. Filled parts need the colour. */
const GLYPHS: Record<MealType, (color: string) => ReactNode> = {
  // A sunrise.
  breakfast: () => (
    <>
      <Path d="M6.5 16 a5.5 5.5 0 0 1 11 0 M2.5 16 H21.5 M12 4 V7 M4.8 8.2 L6.8 10 M19.2 8.2 L17.2 10" />
      <Path d="M7 19.8 H17" opacity={0.55} />
    </>
  ),
  // A fried egg.
  brunch: (color) => (
    <>
      <Path d="M12 3.2 C15.4 3 16.6 5.6 18.6 7.2 C21 9.2 21.8 12 20.2 14.6 C18.8 17 18 20.4 14.2 20.7 C11.6 20.9 10.6 19.2 8 19 C4.8 18.7 2.4 16.6 3 13.4 C3.4 11.2 5.2 10.4 6 8.2 C6.9 5.6 8.6 3.4 12 3.2 Z" />
      <Circle cx={12} cy={12.8} r={2.8} fill={color} fillOpacity={0.9} stroke="none" />
    </>
  ),
  // A bowl with chopsticks.
  lunch: () => (
    <>
      <Path d="M3 12 H21 M4.2 12 A7.8 7.8 0 0 0 19.8 12 M9 21 H15 M12.2 9.6 L18.6 2.8 M15.4 9.6 L21.2 4" />
      <Path d="M5.6 9.4 A4 4 0 0 1 9.4 6.8" opacity={0.6} />
    </>
  ),
  // A teacup.
  afternoon_tea: () => (
    <>
      <Path d="M4.5 9 H16.5 V12.5 A6 6 0 0 1 4.5 12.5 Z M16.5 10.4 H18 A2.4 2.4 0 0 1 18 15.2 H15.9 M4 21 H17" />
      <Path d="M8.4 6.2 C7.4 5 9.4 4.2 8.4 3 M12.6 6.2 C11.6 5 13.6 4.2 12.6 3" opacity={0.6} />
    </>
  ),
  // A plate between fork and knife.
  dinner: () => (
    <>
      <Circle cx={12} cy={12} r={5.2} />
      <Circle cx={12} cy={12} r={2.6} opacity={0.5} />
      <Path d="M1.6 4.5 V7.6 A1.9 1.9 0 0 0 5.4 7.6 V4.5 M3.5 9.5 V19.5 M21.8 4.5 V19.5 M21.8 4.5 C19.7 5.6 19.3 9.2 19.6 11.2 H21.8" />
    </>
  ),
  // A moon with stars.
  late_night: (color) => (
    <>
      <Path d="M18.8 15.4 A8.2 8.2 0 1 1 9.6 4.2 A6.6 6.6 0 0 0 18.8 15.4 Z" />
      <G fill={color} stroke="none">
        <Path d="M16.6 3.4 L17.4 5.8 L19.8 6.6 L17.4 7.4 L16.6 9.8 L15.8 7.4 L13.4 6.6 L15.8 5.8 Z" />
        <Circle cx={20.6} cy={10.8} r={0.9} />
      </G>
    </>
  ),
  // A bitten cookie.
  snack: (color) => (
    <>
      <Path d="M12.4 3.6 A8.4 8.4 0 1 0 20.4 11.6 A2.6 2.6 0 0 1 16.9 9.9 A2.9 2.9 0 0 1 14.1 7.1 A2.8 2.8 0 0 1 12.4 3.6 Z" />
      <G fill={color} stroke="none">
        <Circle cx={8.6} cy={9.6} r={1.1} />
        <Circle cx={9} cy={15.4} r={1.1} />
        <Circle cx={14.6} cy={15.2} r={0.9} />
        <Circle cx={12.4} cy={11.8} r={0.8} />
      </G>
    </>
  ),
  // A cup with a straw.
  beverage: () => (
    <>
      <Path d="M5 8 H19 L17.6 19 A2.4 2.4 0 0 1 15.2 21 H8.8 A2.4 2.4 0 0 1 6.4 19 Z M12.4 8 L13.6 3 H17" />
      <Path d="M5.8 13 C8 11.6 9.8 14.4 12 13 S16 11.6 18.2 13" opacity={0.6} />
    </>
  ),
  // A capsule.
  supplement: () => (
    <G transform="rotate(-38 12 12)">
      <Rect x={3.2} y={8.4} width={17.6} height={7.2} rx={3.6} />
      <Path d="M12 8.4 V15.6" />
      <Path d="M6.6 10.8 H9.2" opacity={0.5} />
    </G>
  ),
  // Three rounded squares and a circle in a grid of four. The circle fills its cell just as a
  // square would: its centre is 13.7 + 3.25 = 16.95 and its radius is half of 6.5.
  other: () => (
    <>
      <Rect x={3.8} y={3.8} width={6.5} height={6.5} rx={2} />
      <Rect x={13.7} y={3.8} width={6.5} height={6.5} rx={2} />
      <Rect x={3.8} y={13.7} width={6.5} height={6.5} rx={2} />
      <Circle cx={16.95} cy={16.95} r={3.25} />
    </>
  ),
};

interface Props {
  /** The meal type as stored. An unknown one is shown as "other". */
  type: string;
  /**
   * The size of the drawing itself. A badge is larger than this value.
   */
  size?: number;
  /** Whether the icon has a round tinted background. */
  badge?: boolean;
}

/**
 * Checks own keys only. With the `in` operator an inherited name such as "toString" would count as
 * a meal type and select something that is not a drawing.
 */
const isKnown = (type: string): type is MealType => Object.hasOwn(GLYPHS, type);

export function MealTypeIcon({ type, size = 26, badge = false }: Props) {
  // From here on only a valid key is used, so neither table lookup can give undefined.
  const shown = isKnown(type) ? type : 'other';
  const color = MEAL_TYPE_COLORS[shown];
  // The colour goes to LineDrawing for the lines and to the glyph function for its filled parts,
  // such as the yolk of the egg. Glyphs made only of lines ignore the argument.
  const glyph = (
    <LineDrawing color={color} size={size} width={1.9}>
      {GLYPHS[shown](color)}
    </LineDrawing>
  );
  if (!badge) return glyph;
  // The badge grows with the icon. A size of 26 gives 40.3, rounded to a side of 40, which leaves
  // about 7 points around the drawing, border included.
  const side = Math.round(1.55 * size);
  // Background and border are the icon's own colour at two strengths, so a badge needs no colours
  // of its own.
  const ground = {
    width: side,
    height: side,
    backgroundColor: fade(color, 0.2),
    borderColor: fade(color, 0.6),
  };
  return <View style={[styles.badge, ground]}>{glyph}</View>;
}

/**
 * The radius is far larger than half the side of a usual badge, so the square becomes a circle
 * without computing a radius for each size.
 */
const styles = StyleSheet.create({
  badge: { alignItems: 'center', justifyContent: 'center', borderRadius: 999, borderWidth: 1 },
});
