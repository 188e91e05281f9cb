/*
 * Draws the icons of the set-up's answers as SVG paths inside `LineDrawing`, which receives the
 * colour and the size. Three tables map an answer's `type` to a function that returns its shapes,
 * and `drawing` turns each table into a component. Icons with few variants choose their shapes
 * directly in their markup. Shapes are painted in the order in which they are written, so tinted
 * areas come before the marks that lie on them.
 */
import type { ReactNode } from 'react';
import { Circle, Path } from 'react-native-svg';

import { LineDrawing } from '@/components/ui/LineDrawing';

interface Drawn {
  color: string;
  size?: number;
}
/**
 * `type` is a plain string, so the compiler does not catch an unknown value. Icons made by
 * `drawing` then show nothing, while `ProtocolIcon` and `VolumeUnitIcon` fall back to their last
 * variant.
 */
type Choice = Drawn & { type: string };

/** A faint fill for a closed shape. The opacity is separate, because `color` can be translucent itself. */
export const tint = (color: string) => ({ fill: color, fillOpacity: 0.08 });

/**
 * Without `stroke="none"`, an inherited outline would make the dot larger than its radius `r`.
 */
const Dot = ({ x, y, r = 0.9, color }: { x: number; y: number; r?: number; color: string }) => (
  <Circle cx={x} cy={y} r={r} fill={color} stroke="none" />
);

/**
 * Shared by two tables: `energy` fills it faintly, `very_active` leaves it as an outline.
 */
export const BOLT = 'M13 2.5L4.5 13.5H11L10 21.5L19.5 10H13L13 2.5Z';

/**
 * Serves both the plant-based diet and the keto protocol, so a change shows in both places.
 */
const Leaf = ({ color }: { color: string }) => (
  <>
    <Path
      d="M20 4C20 13.5 15.5 18.5 9.5 18.5C7 18.5 5.5 16.5 5.5 14.2C5.5 8.2 11.5 4.6 20 4Z"
      {...tint(color)}
    />
    <Path d="M3.8 20.5C6 16.5 9 13 13 10.5" />
  </>
);

/**
 * The entries are functions because faint fills and dots need the colour explicitly. Drawings made
 * of lines alone leave the parameter out.
 */
const FOCUS: Record<string, (color: string) => ReactNode> = {
  energy: (color) => <Path d={BOLT} {...tint(color)} />,
  sleep: (color) => (
    <>
      <Path d="M20 14.2A8.5 8.5 0 1 1 10.2 4A6.8 6.8 0 0 0 20 14.2Z" {...tint(color)} />
      <Dot x={16} y={5} color={color} />
      <Dot x={19.6} y={8.6} color={color} />
    </>
  ),
  skin: (color) => (
    <>
      <Circle cx={12} cy={12} r={4} {...tint(color)} />
      <Path d="M12 2.8V5M12 19V21.2M2.8 12H5M19 12H21.2M5.5 5.5L7 7M17 17L18.5 18.5M18.5 5.5L17 7M7 17L5.5 18.5" />
    </>
  ),
  // Both paths are open, so there is no area to tint. The lower opacity makes the base line recede
  // behind the curve.
  glucose: () => (
    <>
      <Path d="M3 14L7 10L10 12.5L14.5 4.5L17.5 10L21 8" />
      <Path d="M3 19.5H21" opacity={0.4} />
    </>
  ),
  heart: (color) => (
    <>
      <Path
        d="M12 20.5C12 20.5 3 15.2 3 8.9C3 6 5.2 4 7.7 4C9.5 4 11.1 5 12 6.7C12.9 5 14.5 4 16.3 4C18.8 4 21 6 21 8.9C21 15.2 12 20.5 12 20.5Z"
        {...tint(color)}
      />
      <Path d="M7 11.5H9.5L11 9L13 14L14.5 11.5H17" />
    </>
  ),
  // The dots cover the ends of the line. It stops at (13.5, 19.5), which lies inside the dot of
  // radius 1.4 around (13.5, 20).
  gut: (color) => (
    <>
      <Path d="M5 4.5H15.5A3.2 3.2 0 0 1 15.5 10.9H8.5A3 3 0 0 0 8.5 16.9H11.5A2 2 0 0 1 13.5 18.9V19.5" />
      <Dot x={5} y={4.5} r={1.4} color={color} />
      <Dot x={13.5} y={20} r={1.4} color={color} />
    </>
  ),
};

const DIET: Record<string, (color: string) => ReactNode> = {
  plant: (color) => <Leaf color={color} />,
  lifestyle: () => (
    <>
      <Path d="M2.8 11.5H21.2M4 11.5C4 16.5 7.2 20 12 20C16.8 20 20 16.5 20 11.5" />
      <Path
        d="M8 9C7.6 7 8.2 5.3 9.6 4.4M12 9C11.8 6.6 12.6 4.6 14 3.4M16 9C15.9 7.6 16.5 6.4 17.6 5.6"
        opacity={0.7}
      />
    </>
  ),
  medical: (color) => <Path d="M9 3.5H15V9H20.5V15H15V20.5H9V15H3.5V9H9V3.5Z" {...tint(color)} />,
  // The triangle comes first, so that its tint lies beneath the exclamation mark.
  allergy: (color) => (
    <>
      <Path d="M12 3.5L21.5 20H2.5L12 3.5Z" {...tint(color)} />
      <Path d="M12 10V14" />
      <Dot x={12} y={17} r={1.1} color={color} />
    </>
  ),
  religious: (color) => (
    <Path
      d="M12 3L14.7 8.6L20.8 9.4L16.3 13.6L17.5 19.7L12 16.7L6.5 19.7L7.7 13.6L3.2 9.4L9.3 8.6L12 3Z"
      {...tint(color)}
    />
  ),
};

/**
 * None of these drawings is tinted, so none takes the colour.
 */
const ACTIVITY: Record<string, (color: string) => ReactNode> = {
  sedentary: () => (
    <>
      <Path d="M5.5 10V7.5A2.5 2.5 0 0 1 8 5H16A2.5 2.5 0 0 1 18.5 7.5V10" />
      <Path d="M5 10A2 2 0 0 1 7 12V13.5H17V12A2 2 0 0 1 21 12V17.5H3V12A2 2 0 0 1 5 10Z" />
      <Path d="M6 17.5V19.5M18 17.5V19.5" />
    </>
  ),
  light: () => (
    <>
      <Circle cx={12.5} cy={4.2} r={1.9} />
      <Path d="M12.2 8.5L11.5 14L14.5 17L15.5 21M11.5 14L10.5 17.5L8 21M12.2 8.5L8.8 10.8L8.3 13.5M12.2 8.5L14.5 11.5L16.8 12.3" />
    </>
  ),
  moderate: () => (
    <>
      <Circle cx={15} cy={4.2} r={1.9} />
      <Path d="M13 8.5L10.3 13.5L14.3 16L13.5 21M10.3 13.5L8 17H3.5M13 8.5L8.8 8L6 11M13 8.5L15.8 11.5H20" />
    </>
  ),
  active: () => (
    <Path d="M9.5 12H14.5M7.5 6V18M16.5 6V18M4.5 8.5V15.5M19.5 8.5V15.5M2.5 12H4.5M19.5 12H21.5M7.5 12H9.5M14.5 12H16.5" />
  ),
  very_active: () => <Path d={BOLT} />,
};

/** Makes an icon component from a table of drawings. It renders nothing for a `type` that the table does not have. */
const drawing = (drawings: Record<string, (color: string) => ReactNode>, defaultSize: number) =>
  function ChoiceIcon({ type, color, size = defaultSize }: Choice) {
    // A plain lookup would also find inherited names: for "constructor" it would return a function
    // whose result React cannot render.
    if (!Object.hasOwn(drawings, type)) return null;
    return (
      <LineDrawing color={color} size={size}>
        {drawings[type](color)}
      </LineDrawing>
    );
  };

/**
 * Called once, at module level, so that each component keeps its identity. A call during rendering
 * would create a new component type every time, and React would remount the icon.
 */
export const FocusAreaIcon = drawing(FOCUS, 22);
export const DietaryGroupIcon = drawing(DIET, 22);
export const ActivityLevelIcon = drawing(ACTIVITY, 28);

/** Icon of a way to fast: by the clock ("if"), keto, or both together. */
export function ProtocolIcon({ type, color, size = 28 }: Choice) {
  // Only "if" and "keto" are compared. Any other value gets the combined drawing, a faint ring
  // with a bolt inside.
  return (
    <LineDrawing color={color} size={size}>
      {type === 'if' ? (
        <>
          <Circle cx={12} cy={12} r={9} />
          <Path d="M12 6.5V12L15.8 14.2" />
        </>
      ) : type === 'keto' ? (
        <Leaf color={color} />
      ) : (
        <>
          <Circle cx={12} cy={12} r={9.5} opacity={0.4} />
          <Path d="M12.8 6L7.8 12.8H11.5L11 18L16.2 11H12.6L12.8 6Z" {...tint(color)} />
        </>
      )}
    </LineDrawing>
  );
}

/**
 * Shows a drop for "ml" and a glass for every other unit.
 */
export function VolumeUnitIcon({ type, color, size = 28 }: Choice) {
  return (
    <LineDrawing color={color} size={size}>
      {type === 'ml' ? (
        <>
          <Path
            d="M12 2.8C12 2.8 5.2 10 5.2 14.8A6.8 6.8 0 0 0 18.8 14.8C18.8 10 12 2.8 12 2.8Z"
            {...tint(color)}
          />
          <Path d="M8.3 15C8.5 16.7 9.5 17.9 11 18.3" opacity={0.5} />
        </>
      ) : (
        <>
          <Path d="M4.5 4H19.5M5.5 4L7 18.7A2 2 0 0 0 9 20.5H15A2 2 0 0 0 17 18.7L18.5 4" />
          <Path d="M6.4 11.5H17.6" opacity={0.4} />
        </>
      )}
    </LineDrawing>
  );
}

/**
 * The middle candle starts one unit higher than the outer two, at 6.5 instead of 7.5, and its
 * flame rises with it from 5.2 to 4. Moving a candle means moving its dot as well.
 */
export function BirthdayCakeIcon({ color, size = 28 }: Drawn) {
  return (
    <LineDrawing color={color} size={size}>
      <Path d="M8 7.5V10M12 6.5V10M16 7.5V10" />
      <Dot x={8} y={5.2} color={color} />
      <Dot x={12} y={4} color={color} />
      <Dot x={16} y={5.2} color={color} />
      <Path d="M5 15V12A2 2 0 0 1 7 10H17A2 2 0 0 1 19 12V15" {...tint(color)} />
      <Path d="M3.5 15H20.5" />
      <Path d="M5 15V20.5H19V15" />
      <Path
        d="M5 15.2C6.2 17.2 7.4 17.2 8.5 15.8C9.7 17.2 10.9 17.2 12 15.8C13.2 17.2 14.4 17.2 15.5 15.8C16.7 17.2 17.9 17.2 19 15.2"
        opacity={0.5}
      />
    </LineDrawing>
  );
}
