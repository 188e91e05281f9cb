/*
 * Draws the white line icons of the drink tiles and decides which icon a record gets. A record's
 * source becomes a kind, and the kind selects paths from a table or, for a supplement, the
 * capsule. All shapes share one 28 by 28 grid and inherit their stroke from the surrounding Svg.
 */
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import type { MealRecordSource } from '@/lib/records/meals';

export type DrinkKind = 'coffee' | 'juice' | 'drink' | 'water' | 'supplement';

/**
 * Never returns 'water': 'quick_water' would fall through to 'drink', so a caller has to choose
 * the water icon itself.
 */
export function drinkKindOf(source: MealRecordSource): DrinkKind {
  switch (source) {
    case 'quick_coffee':
      return 'coffee';
    case 'quick_juice':
      return 'juice';
    case 'quick_supplement':
      return 'supplement';
    default:
      return 'drink';
  }
}

/** The outline of each drink, and its finer lines with their opacity. */
const LINES: Record<Exclude<DrinkKind, 'supplement'>, { outline: string; fine: string; opacity: number }> = {
  coffee: {
    outline: 'M6 12 H19 V19 Q19 24 14 24 H11 Q6 24 6 19 Z M19 14 H21 Q24 14 24 17 Q24 20 21 20 H19',
    fine: 'M10 9 Q8.5 7.5 10 6 Q11.5 4.5 10 3 M15 9 Q13.5 7.5 15 6 Q16.5 4.5 15 3',
    opacity: 0.8,
  },
  juice: {
    outline: 'M6 9 H20 L18 25 H8 Z M13.5 9 L17 3.6',
    fine: 'M6.7 14 H19.3',
    opacity: 0.7,
  },
  drink: {
    outline: 'M5 9 H21 M6.5 9 L8.5 25 H17.5 L19.5 9 M13.5 9 L16 3 H19',
    fine: '',
    opacity: 0.75,
  },
  water: {
    outline: 'M14 3 Q22 12 22 17.5 A8 8 0 0 1 6 17.5 Q6 12 14 3 Z',
    fine: 'M10 17.5 Q10.3 21 13.5 22',
    opacity: 0.8,
  },
};

/**
 * The cy values serve as React keys, so they must differ.
 */
const BUBBLES = [
  { cx: 11, cy: 14.5, r: 1 },
  { cx: 15.5, cy: 17, r: 1.2 },
  { cx: 12.5, cy: 20.5, r: 0.9 },
];

/**
 * The grid scales with the size, strokes included: at 26, a stroke of 1.9 is drawn about 1.76
 * wide. The icon is hidden from screen readers, so the parent must name the drink.
 */
export function DrinkIcon({ kind, size = 26 }: { kind: DrinkKind; size?: number }) {
  return (
    <Svg
      width={size}
      height={size}
      viewBox="0 0 28 28"
      fill="none"
      stroke="#ffffff"
      strokeWidth={1.9}
      strokeLinecap="round"
      strokeLinejoin="round"
      opacity={0.92}
      aria-hidden
    >
      {kind === 'supplement' ? <Capsule /> : <Drink kind={kind} />}
    </Svg>
  );
}

function Drink({ kind }: { kind: keyof typeof LINES }) {
  // This opacity multiplies with the 0.92 of the whole icon: the steam of the coffee ends at about
  // 0.74.
  const { outline, fine, opacity } = LINES[kind];
  return (
    <>
      <Path d={outline} />
      {fine && <Path d={fine} strokeWidth={1.4} opacity={opacity} />}
      {kind === 'juice' && <Circle cx={18} cy={2.6} r={1.2} strokeWidth={1.4} />}
      {kind === 'drink' &&
        BUBBLES.map((bubble) => <Circle key={bubble.cy} {...bubble} strokeWidth={1.4} opacity={opacity} />)}
    </>
  );
}

/**
 * The rectangle's centre is at 5.5 + 17 / 2 = 14 and 10.25 + 7.5 / 2 = 14, the point around which
 * both shapes turn. The dividing line therefore needs the same rotation to stay across the middle.
 * The radius is half the height, which makes the ends round.
 */
const Capsule = () => (
  <>
    <Rect x={5.5} y={10.25} width={17} height={7.5} rx={3.75} transform="rotate(-32 14 14)" />
    <Path d="M14 10.25 V17.75" strokeWidth={1.5} transform="rotate(-32 14 14)" />
  </>
);
