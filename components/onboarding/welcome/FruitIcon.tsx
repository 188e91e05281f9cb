/*
 * Keeps a table of small vector drawings and shows one of them at the requested size. The table is
 * the single source: the type of the kinds and the list of kinds both come from its keys, so a new
 * entry is at once a valid kind and part of any random choice from the list. The drawings are
 * elements created once when the module loads, and all icons share them. They use coordinates in a
 * square of 48 by 48.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Ellipse, Path } from 'react-native-svg';

/**
 * Shared by the apple and the grape only. The other drawings bring their own greens.
 */
const LEAF = '#65a30d';
/**
 * Spread into a path as props. The constant assertion keeps the line cap a literal type, where a
 * plain string would not fit the prop.
 */
const STEM = { stroke: '#3f3022', strokeWidth: 1.5, strokeLinecap: 'round' } as const;

/** Round dots of one colour: x, y and radius of each. */
const dots = (color: string, places: readonly (readonly [x: number, y: number, r: number])[], opacity = 1) =>
  places.map(([x, y, r]) => (
    <Circle key={`${x} ${y}`} cx={x} cy={y} r={r} fill={color} fillOpacity={opacity} />
  ));

/**
 * Later shapes cover earlier ones, so the order within a drawing matters: the body of the apple
 * hides the lower end of its stem, and the highlight has to come last. Dots take their key from
 * their centre, so one call must not place two dots at the same point, though separate calls may.
 * The check at the end of the table accepts any renderable value but keeps the exact keys. A type
 * annotation with string keys would lose them, and a misspelt kind would then compile.
 */
const DRAWINGS = {
  apple: (
    <>
      <Path d="M25 12C26 7 31 5 35 6C34 11 29 13 25 12Z" fill={LEAF} />
      <Path d="M24 15C24 12 23 10 22 8" {...STEM} />
      <Path
        d="M24 15C19 11 9 13 9 25C9 34 15 42 20 42C22 42 23 40.5 24 40.5C25 40.5 26 42 28 42C33 42 39 34 39 25C39 13 29 11 24 15Z"
        fill="#dc2626"
      />
      <Ellipse cx={16} cy={22} rx={2.6} ry={4.6} fill="#fca5a5" fillOpacity={0.55} />
    </>
  ),
  banana: (
    <>
      <Path d="M8 9C8 26 20 39 39 38C41 38 42 35 40 34C27 32 17 23 13 8C12 6 8 6 8 9Z" fill="#fde047" />
      <Path d="M11 12C14 25 25 34 38 36" stroke="#facc15" strokeWidth={1.5} />
      {dots('#854d0e', [
        [10.3, 7.6, 1.9],
        [40, 36, 1.9],
      ])}
    </>
  ),
  grape: (
    <>
      <Path d="M25 9C28 4 34 4 37 7C34 12 28 13 25 9Z" fill={LEAF} />
      <Path d="M24 15C24 11 23 9 22 6" {...STEM} />
      {dots('#7e22ce', [
        [15, 19, 4.2],
        [33, 19, 4.2],
        [19.5, 26.5, 4.1],
        [28.5, 26.5, 4.1],
        [24, 41, 3.5],
      ])}
      {dots('#9333ea', [
        [24, 19, 4.2],
        [24, 34, 4],
      ])}
      {dots(
        '#d8b4fe',
        [
          [22.6, 17.4, 1.1],
          [18, 25, 1],
        ],
        0.85,
      )}
    </>
  ),
  carrot: (
    <>
      <Path d="M24 15C20 12 16 8 17 4C21 5 24 9 24 15Z" fill="#16a34a" />
      <Path d="M24 15C28 12 32 8 31 4C27 5 24 9 24 15Z" fill="#16a34a" />
      <Path d="M24 15C21.5 10 22 6 24 3C26 6 26.5 10 24 15Z" fill="#22c55e" />
      <Path d="M15.5 16C18 13 30 13 32.5 16C34 19 28 38 24 45C20 38 14 19 15.5 16Z" fill="#ea580c" />
      <Path d="M17 21H22M26 26.5H30.5M20 32H24" stroke="#9a3412" strokeWidth={1} strokeLinecap="round" />
    </>
  ),
  tomato: (
    <>
      <Circle cx={24} cy={27} r={14} fill="#ef4444" />
      <Path d="M24 14V40" stroke="#dc2626" strokeOpacity={0.4} />
      <Path
        d="M24 14V8M24 14L17 11M24 14L31 11M24 14L19 18M24 14L29 18"
        stroke="#16a34a"
        strokeWidth={2}
        strokeLinecap="round"
      />
      {dots('#16a34a', [[24, 14, 2]])}
      <Ellipse cx={17} cy={24} rx={2.4} ry={4} fill="#fecaca" fillOpacity={0.55} />
    </>
  ),
  strawberry: (
    <>
      <Path
        d="M24 44C14 38 8 27 10 19C11 13 19 12 24 14C29 12 37 13 38 19C40 27 34 38 24 44Z"
        fill="#ef4444"
      />
      <Path d="M24 15L13 15L18 10L17 5L24 8L31 5L30 10L35 15L24 15Z" fill="#16a34a" />
      {dots(
        '#fef3c7',
        [16, 24, 32].map((x) => [x, 21, 0.9] as const),
      )}
      {dots(
        '#fef3c7',
        [15.5, 21, 27, 32.5].map((x) => [x, 27, 0.9] as const),
      )}
      {dots(
        '#fef3c7',
        [19.5, 24, 28.5].map((x) => [x, 33, 0.9] as const),
      )}
    </>
  ),
  avocado: (
    <>
      <Path d="M24 4C30 4 32 12 35 19C40 31 34 44 24 44C14 44 8 31 13 19C16 12 18 4 24 4Z" fill="#4d7c0f" />
      <Path
        d="M24 8C28 8 29.5 14 32 21C36 31 31.5 41 24 41C16.5 41 12 31 16 21C18.5 14 20 8 24 8Z"
        fill="#a3e635"
      />
      <Circle cx={24} cy={30} r={5.5} fill="#92400e" />
      <Circle cx={22.3} cy={28.2} r={1.6} fill="#d6a06b" fillOpacity={0.6} />
    </>
  ),
  broccoli: (
    <>
      <Path d="M20 26H28L27 42C27 44 21 44 21 42L20 26Z" fill="#86efac" />
      {dots('#15803d', [
        [13, 23, 5.5],
        [35, 23, 5.5],
        [24, 13, 6],
      ])}
      {dots('#16a34a', [
        [17, 16, 6],
        [31, 16, 6],
        [24, 23, 6.5],
      ])}
      {dots(
        '#86efac',
        [
          [15.5, 14, 1.3],
          [25, 10.5, 1.3],
        ],
        0.85,
      )}
    </>
  ),
} satisfies Record<string, ReactNode>;

export type FruitKind = keyof typeof DRAWINGS;
/**
 * Object.keys is typed as plain strings, so the cast restores the kinds. It holds because the
 * table is never changed after it is created. There are eight entries, so an even random pick
 * gives each a chance of one in eight.
 */
export const FRUIT_KINDS = Object.keys(DRAWINGS) as FruitKind[];

/**
 * The view box scales everything, line widths included: at a size of 64 one unit is 64 / 48 =
 * 1.33, and a stem of 1.5 becomes 2 wide. Paths inherit the missing fill, without which open lines
 * such as the marks on the carrot would be filled with black. The drawing is decoration, so screen
 * readers skip it.
 */
export const FruitIcon = ({ type, size }: { type: FruitKind; size: number }) => (
  <Svg width={size} height={size} viewBox="0 0 48 48" fill="none" aria-hidden>
    {DRAWINGS[type]}
  </Svg>
);
