/*
 * Draws the small metric icons from two lookup tables, one with solid or thick-stroked activity
 * shapes and one with thin-lined body shapes. Both components look up `name`, fall back to the
 * `none` entry if the table lacks it, and call the function they find with the colour. The tables
 * stand below the components that read them, which works because the lookup runs at render, when
 * the whole module has loaded.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Line, Path, Rect } from 'react-native-svg';

import { LineDrawing } from '@/components/ui/LineDrawing';

interface Props {
  /** The `icon` of a metric's card; an unknown one draws a plain circle. */
  name: string;
  size?: number;
  color?: string;
}

const SIZE = 18;
const COLOR = '#666';

/** Icon of an activity value: steps, energy or duration. */
export function ActivityIcon({ name, size = SIZE, color = COLOR }: Props) {
  // The view box of 24 units is scaled to `size`: at the default of 18 a unit is 0.75 wide, so a
  // stroke of 2 comes out as 1.5. With the fill off here, the clock and the plain circle stay
  // outlines, while the solid shapes set their own fill.
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" aria-hidden>
      {(ACTIVITIES[name] ?? ACTIVITIES.none)(color)}
    </Svg>
  );
}

const ACTIVITIES: Record<string, (color: string) => ReactNode> = {
  steps: (color) => (
    <>
      <Circle cx={14.2} cy={3.8} r={2.2} fill={color} />
      <Path
        fill={color}
        d="M10.4 7.2 6.9 9.1 6.2 13.2 7.9 13.5 8.5 10.2 9.8 9.6 8.7 15.4 5.2 21.4 7 22.4 10.7 16.1 11.2 14.2 13.6 16.6 15 22.3 17 21.8 15.4 15.5 13 12.9 13.7 9.8 15.1 11.6 18.6 12.7 19.1 11 16.2 10 14.1 7.2C13.2 6.3 11.5 6.3 10.4 7.2Z"
      />
    </>
  ),
  flame: (color) => (
    <Path
      fill={color}
      d="M12.6 1.8C13 5.6 18.8 8.3 18.8 14.6C18.8 19 15.9 22 12 22C8.1 22 5.2 19.1 5.2 15C5.2 11.9 6.9 9.9 8.3 8.2C8.5 9.8 9.2 10.7 10.2 11.2C9.6 7.6 10.6 4 12.6 1.8Z"
    />
  ),
  clock: (color) => (
    <>
      <Circle cx={12} cy={12} r={9} stroke={color} strokeWidth={2} />
      <Path d="M12 6.5V12L15.8 14.2" stroke={color} strokeWidth={2} strokeLinecap="round" />
    </>
  ),
  none: (color) => <Circle cx={12} cy={12} r={10} stroke={color} strokeWidth={2} />,
};

/** Icon of a body value, such as the heart rate. */
export function HealthIcon({ name, size = SIZE, color = COLOR }: Props) {
  // No shape in VITALS sets a stroke colour, so their outlines depend on LineDrawing, which gets
  // the colour and width here.
  return (
    <LineDrawing color={color} size={size} width={1.5}>
      {(VITALS[name] ?? VITALS.none)(color)}
    </LineDrawing>
  );
}

const tint = (color: string) => ({ fill: color, fillOpacity: 0.15 });
const strongTint = (color: string) => ({ fill: color, fillOpacity: 0.3 });

/**
 * Shared by `heart` and `hrv`, so a change here affects both. The outline spans 3 to 21 across,
 * and the pulse lines are fitted to it: the one in `heart` sticks out on both sides, from 1.5 to
 * 22.5, while the one in `hrv` stays inside, from 8 to 16.
 */
const HEART =
  'M12 20.5C6.5 16.4 3 13 3 8.9C3 6 5.2 4 7.7 4C9.5 4 11.1 5 12 6.6C12.9 5 14.5 4 16.3 4C18.8 4 21 6 21 8.9C21 13 17.5 16.4 12 20.5Z';
const MOON = 'M20 14.5A8.5 8.5 0 1 1 9.5 4A6.8 6.8 0 0 0 20 14.5Z';

const heart = (color: string) => (
  <>
    <Path d={HEART} {...tint(color)} />
    <Path d="M1.5 12H8L10 8.5L13 15L15 12H22.5" />
  </>
);
const body = (color: string) => (
  <>
    <Circle cx={12} cy={5} r={2.8} {...tint(color)} />
    <Path d="M12 7.8V14.5M6.5 10.8H17.5M12 14.5L7.5 22M12 14.5L16.5 22" />
  </>
);

const VITALS: Record<string, (color: string) => ReactNode> = {
  blood_glucose: (color) => (
    <>
      <Path
        d="M12 2.5C12 2.5 5.5 9.8 5.5 14.8A6.5 6.5 0 0 0 18.5 14.8C18.5 9.8 12 2.5 12 2.5Z"
        {...tint(color)}
      />
      <Path d="M9 15.5C10 17.5 14 17.5 15 15.5" />
    </>
  ),
  heart_rate: heart,
  resting_heart_rate: heart,
  hrv: (color) => (
    <>
      <Path d={HEART} {...tint(color)} />
      <Path d="M8 11.8H10L11.2 9.6L12.8 13.8L14 11.8H16" />
    </>
  ),
  // The hand starts on the rim: the centre at 13.5 less the radius of 8 gives 5.5. Moving the dial
  // means moving the hand, too.
  blood_pressure: (color) => (
    <>
      <Circle cx={12} cy={13.5} r={8} {...tint(color)} />
      <Path d="M12 5.5V13.5L15.5 16.5" />
      <Line x1={12} y1={1.5} x2={12} y2={3.2} />
    </>
  ),
  blood_oxygen: (color) => (
    <>
      <Circle cx={12} cy={12} r={9.5} {...tint(color)} />
      <Circle cx={8.6} cy={12} r={2.5} />
      <Path d="M13.6 9.8L17.6 14.2M17.6 9.8L13.6 14.2" />
    </>
  ),
  sleep_total: (color) => (
    <>
      <Path d={MOON} {...tint(color)} />
      <Path d="M16 2.8H20.5L16 7.8H20.5" />
    </>
  ),
  sleep_deep: (color) => <Path d={MOON} {...strongTint(color)} />,
  sleep_rem: (color) => (
    <>
      <Path d="M2 12C5 6.8 8.5 5 12 5S19 6.8 22 12C19 17.2 15.5 19 12 19S5 17.2 2 12Z" {...tint(color)} />
      <Circle cx={12} cy={12} r={3.2} {...strongTint(color)} />
    </>
  ),
  // Without a tint, the bare outline tells this moon from the filled one of `sleep_deep`.
  sleep_core: () => <Path d={MOON} />,
  body_weight: (color) => (
    <>
      <Rect x={3} y={3.5} width={18} height={17} rx={4} {...tint(color)} />
      <Circle cx={12} cy={11} r={4.2} />
      <Path d="M12 11L13.8 8.8" strokeWidth={1.2} />
    </>
  ),
  bmi: body,
  body_fat: body,
  body_temperature: (color) => (
    <>
      <Path d="M9 13.6V5A3 3 0 0 1 15 5V13.6A5 5 0 1 1 9 13.6Z" {...tint(color)} />
      <Path d="M12 17.5V8" />
      <Circle cx={12} cy={17.5} r={1.8} fill={color} />
    </>
  ),
  // The two lungs mirror each other around x = 12, so each x on one side is 24 minus its partner,
  // as in 6.5 and 17.5. Edit them together.
  respiratory_rate: (color) => (
    <>
      <Path d="M12 2.5V12" />
      <Path
        d="M10 9.5C6.5 9.8 3 14.5 3 18.5C3 20.6 4.4 21.5 6 21.2L8.6 20.5C9.6 20.2 10 19.5 10 18.5Z"
        {...tint(color)}
      />
      <Path
        d="M14 9.5C17.5 9.8 21 14.5 21 18.5C21 20.6 19.6 21.5 18 21.2L15.4 20.5C14.4 20.2 14 19.5 14 18.5Z"
        {...tint(color)}
      />
    </>
  ),
  none: () => <Circle cx={12} cy={12} r={9} />,
};
