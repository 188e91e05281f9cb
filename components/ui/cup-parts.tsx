import { createContext, useContext, useId, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import Svg, {
  ClipPath,
  Defs,
  Ellipse,
  G,
  LinearGradient,
  Path,
  RadialGradient,
  Rect,
  Stop,
  type SvgProps,
} from 'react-native-svg';

import { useColorScheme } from '@/hooks/useTheme';
import {
  CUP_CENTER_X,
  CUP_FILL_STOPS,
  CUP_RIM,
  CUP_RIM_INNER,
  CUP_STRAW_BEND_HL_PATH,
  CUP_STRAW_BEND_PATH,
  CUP_STRAW_COLOR,
  CUP_STRAW_EDGE,
  type CupGeometry,
  HOME_CUP,
} from '@/lib/water/cup-geometry';
import type { HydrationStatus } from '@/lib/water/hydration';

/** Size of the drawing, with room for a shadow below the cup. */
const BOX = { width: 80, height: HOME_CUP.height + 16 };
const WIDTH = 56;
export const CUP_SIZE = { width: WIDTH, height: Math.round((WIDTH * BOX.height) / BOX.width) };

/** The cup that the parts in this file draw, and its size. Without a provider it is the cup on the home screen. */
export interface CupPlace {
  cup: CupGeometry;
  size: { width: number; height: number };
  viewBox: string;
}
const Place = createContext<CupPlace>({
  cup: HOME_CUP,
  size: CUP_SIZE,
  viewBox: `0 0 ${BOX.width} ${BOX.height}`,
});
export const CupPlaceProvider = Place.Provider;

const WHITE = '#ffffff';

/** Colour and opacities of the glass. */
interface GlassLook {
  edge: string;
  /** Opacities of the white parts */
  rim: number;
  opening: number;
  lights: readonly [left: number, right: number];
}
export const GLASS = {
  light: { edge: '#94a3b8', rim: 0.6, opening: 0.9, lights: [0.7, 0.45] },
  dark: { edge: '#475569', rim: 0.12, opening: 0.3, lights: [0.35, 0.15] },
  /** Glass in front of a blue background, in both themes */
  blue: { edge: 'rgba(255,255,255,0.45)', rim: 0.2, opening: 0.35, lights: [0.35, 0.15] },
} satisfies Record<string, GlassLook>;

/** The water's colours from its surface down. */
export type WaterColors = readonly [top: string, middle: string, bottom: string];

export function waterColors(status: HydrationStatus | null): WaterColors {
  if (status?.overHydrated) return ['#fdba74', '#ef4444', '#991b1b'];
  if (status?.goalReached) return ['#86efac', '#22c55e', '#15803d'];
  return CUP_FILL_STOPS;
}

/** One layer of the cup. With separate layers, a moving wave does not redraw the whole cup. */
export function CupLayer({ children, ...props }: SvgProps & { children: ReactNode }) {
  const { size, viewBox } = useContext(Place);
  return (
    <Svg {...size} viewBox={viewBox} aria-hidden style={StyleSheet.absoluteFill} {...props}>
      {children}
    </Svg>
  );
}

/**
 * Returns a function that makes ids unique. In the browser, ids are shared by the whole page, and two cups would take
 * each other's colours.
 */
export function useDrawingId(): (name: string) => string {
  const id = useId();
  return (name) => `${name}${id}`;
}

/** The shadow and the glass, behind the water. */
export function CupBack({ colors: [, middle] }: { colors: WaterColors }) {
  const dark = useColorScheme() === 'dark';
  const id = useDrawingId();
  const shine = dark ? [0.16, 0.04, 0] : [0.9, 0.3, 0];
  return (
    <CupLayer>
      <Defs>
        <RadialGradient id={id('shadow')} cx="50%" cy="50%" r="50%">
          <Stop offset={0} stopColor={middle} stopOpacity={0.32} />
          <Stop offset={0.55} stopColor={middle} stopOpacity={0.12} />
          <Stop offset={1} stopColor={middle} stopOpacity={0} />
        </RadialGradient>
        <LinearGradient id={id('shine')} x1={0} y1={0} x2={1} y2={0}>
          <Stop offset={0} stopColor={WHITE} stopOpacity={shine[0]} />
          <Stop offset={0.4} stopColor={WHITE} stopOpacity={shine[1]} />
          <Stop offset={1} stopColor={WHITE} stopOpacity={shine[2]} />
        </LinearGradient>
      </Defs>
      <Ellipse cx={CUP_CENTER_X} cy={HOME_CUP.height + 5} rx={32} ry={7} fill={`url(#${id('shadow')})`} />
      <Ellipse
        cx={CUP_CENTER_X}
        cy={HOME_CUP.height + 2.5}
        rx={19}
        ry={2.6}
        fill={middle}
        opacity={dark ? 0.22 : 0.16}
      />
      <Path d={HOME_CUP.bodyPath} fill={dark ? '#16243a' : '#e0f2fe'} />
      <Path d={HOME_CUP.bodyPath} fill={`url(#${id('shine')})`} />
    </CupLayer>
  );
}

/** What is visible through the glass: the straw, and the water, which `children` draws with the given fill. */
export function InGlass({
  colors: [top, middle, bottom],
  children,
}: {
  colors: WaterColors;
  children: (fill: string) => ReactNode;
}) {
  const id = useDrawingId();
  const { cup } = useContext(Place);
  return (
    <CupLayer>
      <Defs>
        <ClipPath id={id('glass')}>
          <Path d={cup.bodyPath} />
        </ClipPath>
        <LinearGradient id={id('water')} x1={0} y1={0} x2={0} y2={1}>
          <Stop offset={0} stopColor={top} stopOpacity={0.95} />
          <Stop offset={0.4} stopColor={middle} stopOpacity={0.95} />
          <Stop offset={1} stopColor={bottom} stopOpacity={0.98} />
        </LinearGradient>
      </Defs>
      <G clipPath={`url(#${id('glass')})`}>
        {children(`url(#${id('water')})`)}
        <Rect {...cup.strawBody} fill={CUP_STRAW_COLOR} />
        <Rect {...cup.strawBodyHl} fill={WHITE} opacity={0.4} />
      </G>
    </CupLayer>
  );
}

/** The rim, the straw's end and the light on the glass, in front of the water. */
export function CupFront({ look }: { look?: GlassLook }) {
  const scheme = useColorScheme() === 'dark' ? 'dark' : 'light';
  const { edge, rim, opening, lights } = look ?? GLASS[scheme];
  const { cup } = useContext(Place);
  const glint = { fill: 'none', stroke: WHITE, strokeLinecap: 'round' } as const;
  return (
    <CupLayer>
      <Path d={cup.bodyPath} fill="none" stroke={edge} strokeWidth={1.5} />
      <Ellipse {...CUP_RIM} fill={WHITE} fillOpacity={rim} stroke={edge} strokeWidth={1.4} />
      <Ellipse {...CUP_RIM_INNER} fill={WHITE} opacity={opening} />
      <Path
        d={CUP_STRAW_BEND_PATH}
        fill={CUP_STRAW_COLOR}
        stroke={CUP_STRAW_EDGE}
        strokeWidth={0.4}
        strokeLinejoin="round"
      />
      <Path d={CUP_STRAW_BEND_HL_PATH} {...glint} strokeWidth={0.9} opacity={0.5} />
      <Path d={cup.highlightLeft} {...glint} strokeWidth={3} opacity={lights[0]} />
      <Path d={cup.highlightRight} {...glint} strokeWidth={1.4} opacity={lights[1]} />
    </CupLayer>
  );
}
