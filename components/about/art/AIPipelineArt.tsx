/*
 * Draws a fixed scene in a 300 by 170 view box: a card with a plate on the left, a chip in the
 * middle and a card with four bars on the right, joined by two rows of dots. The component takes
 * theme colours from paletteOf, declares its gradients under ids starting with aip_, and then
 * paints from back to front. That order matters: the dots come first, so the chip's glow and the
 * right-hand card lie over their ends. The size sets the width, and the height follows as size *
 * 170 / 300, about 164 for the default 290.
 */
import Svg, { Circle, Defs, Ellipse, G, Line, Path, Rect } from 'react-native-svg';

import { AMBER, Diagonal, Glow, GREEN, paletteOf, PINK, Sideways, SKY } from '@/components/about/art/palette';

/**
 * Widths are in view box units on a grey track 40 wide, so 38 nearly fills it and a value above 40
 * would stick out. The array is mapped twice, once for the gradients and once for the rows, and
 * the index links the two: row 2 fills with aip_bar3. Colours also serve as React keys, so they
 * must differ. Rows are 11 apart from y 72, so a fifth would end at 122, below the card's edge at
 * 118.
 */
const BARS = [
  { color: GREEN, width: 33 },
  { color: SKY, width: 24 },
  { color: AMBER, width: 38 },
  { color: PINK, width: 17 },
];
/**
 * Each entry is x1, y1, x2, y2, measured from the chip's centre because the surrounding group is
 * moved to (150, 85). The chip reaches 27 from that centre, so the pins start just outside it. The
 * outer end carries the round tip and forms the React key, so no two pins may share it.
 */
const PINS = [
  [0, -36, 0, -42],
  [0, 36, 0, 42],
  [-32, -12, -40, -19],
  [-32, 12, -40, 19],
  [32, -12, 40, -19],
  [32, 12, 40, 19],
];
/**
 * Offsets from the chip's centre, like the pins. Each node lies about 11.4 away, which keeps it
 * just inside the dashed ring of radius 12.5.
 */
const NODES = [
  [-9, -7],
  [9, -7],
  [-9, 7],
  [9, 7],
];

/** A drawing of how a photo passes through the AI and becomes a result. */
export function AIPipelineArt({ size = 290, dark = false }: { size?: number; dark?: boolean }) {
  const { start, end, line, faint, surface } = paletteOf(dark);
  // The border of the two cards only; it is fainter than the palette's line colour, which draws
  // the pins and the details of the left card.
  const outline = dark ? 'rgba(255,255,255,0.16)' : 'rgba(20,22,30,0.10)';
  return (
    <Svg aria-hidden width={size} height={(size * 170) / 300} viewBox="0 0 300 170">
      <Defs>
        <Diagonal
          id="aip_chip"
          colors={[
            [0, start],
            [1, end],
          ]}
        />
        <Glow
          id="aip_glow"
          colors={[
            [0, end, dark ? 0.5 : 0.32],
            [1, end, 0],
          ]}
        />
        {BARS.map(({ color }, index) => (
          <Sideways
            key={color}
            id={`aip_bar${index + 1}`}
            colors={[
              [0, color, 0.85],
              [1, color],
            ]}
          />
        ))}
      </Defs>

      {/* SVG draws no gradient on a horizontal line, so each row of dots has a single colour. */}
      <Dots from={70} to={118} large={[84, 100]} color={start} />
      <Dots from={182} to={228} large={[198, 214]} color={end} />

      <Rect x={25} y={46} width={40} height={78} rx={9} fill={surface} stroke={outline} strokeWidth={1.5} />
      <Rect x={40} y={50.5} width={10} height={1.8} rx={0.9} fill={line} />
      <Rect x={37} y={117} width={16} height={2} rx={1} fill={line} />
      <Rect x={29.5} y={57} width={31} height={55} rx={5} fill={dark ? '#2c3038' : '#f1f3f8'} />
      <Circle cx={45} cy={84.5} r={13} fill={dark ? '#33373f' : '#ffffff'} stroke={line} strokeWidth={1} />
      <Circle cx={45} cy={84.5} r={9.2} fill="none" stroke={line} strokeWidth={0.7} />
      <Ellipse cx={41.5} cy={82} rx={4} ry={2.8} fill={GREEN} />
      <Circle cx={48.6} cy={82.4} r={2.9} fill={AMBER} />
      <Ellipse cx={45.4} cy={89} rx={3.6} ry={2.3} fill={PINK} />
      <Path
        d="M32 66v-4h4M54 62h4v4M58 103v4h-4M36 107h-4v-4"
        fill="none"
        stroke={SKY}
        strokeWidth={1.4}
        strokeLinecap="round"
      />

      <Circle cx={150} cy={85} r={46} fill="url(#aip_glow)" />
      <G x={150} y={85}>
        {PINS.map(([x1, y1, x2, y2]) => (
          <G key={`${x2} ${y2}`}>
            <Line {...{ x1, y1, x2, y2 }} stroke={line} strokeWidth={1.2} strokeLinecap="round" />
            <Circle cx={x2} cy={y2} r={2} fill={line} />
          </G>
        ))}
        <Rect
          x={-27}
          y={-27}
          width={54}
          height={54}
          rx={14}
          fill="url(#aip_chip)"
          stroke="#ffffff"
          strokeOpacity={dark ? 0.25 : 0.5}
        />
        <Circle r={18} fill="none" stroke="#ffffff" strokeOpacity={0.22} />
        <Circle r={12.5} fill="none" stroke="#ffffff" strokeOpacity={0.3} strokeDasharray="3 4" />
        {NODES.map(([x, y]) => (
          <G key={`${x} ${y}`}>
            <Line x1={0} y1={0} x2={x} y2={y} stroke="#ffffff" strokeOpacity={0.5} />
            <Circle cx={x} cy={y} r={2.2} fill="#ffffff" fillOpacity={0.92} />
          </G>
        ))}
        <Circle r={3.4} fill="#ffffff" />
      </G>

      <Rect x={228} y={52} width={56} height={66} rx={11} fill={surface} stroke={outline} strokeWidth={1.5} />
      <Circle cx={239} cy={61.5} r={2} fill={dark ? 'rgba(255,255,255,0.55)' : 'rgba(20,22,30,0.4)'} />
      <Rect x={244} y={60} width={20} height={3} rx={1.5} fill={faint} />
      {BARS.map(({ color, width }, row) => (
        <G key={color}>
          <Rect x={237} y={72 + 11 * row} width={40} height={6} rx={3} fill={faint} />
          <Rect x={237} y={72 + 11 * row} width={width} height={6} rx={3} fill={`url(#aip_bar${row + 1})`} />
        </G>
      ))}
    </Svg>
  );
}

/**
 * All positions are x values in the view box. The entries of large place the bigger dots and are
 * used as React keys, so they must be distinct.
 */
interface DotsProps {
  from: number;
  to: number;
  large: number[];
  color: string;
}

/**
 * Both rows sit at y 85, half the view box height and level with the chip's centre. The small dots
 * are really a dashed line: dashes of 1 with gaps of 6 and round caps look like beads, one every 7
 * units, so the row from 70 to 118 shows seven.
 */
function Dots({ from, to, large, color }: DotsProps) {
  return (
    <>
      <Line
        x1={from}
        y1={85}
        x2={to}
        y2={85}
        stroke={color}
        strokeOpacity={0.65}
        strokeWidth={2}
        strokeLinecap="round"
        strokeDasharray="1 6"
      />
      {large.map((x) => (
        <Circle key={x} cx={x} cy={85} r={2.6} fill={color} />
      ))}
    </>
  );
}
