import { round } from '@/lib/utils/round';

/** A bar with round ends, as the attributes of a drawn rectangle. */
interface Bar {
  x: number;
  y: number;
  width: number;
  height: number;
  rx: number;
}

export interface CupGeometry {
  /** Height of the part below the rim line, as a share of the full cup's. */
  k: number;
  height: number;
  viewBox: string;
  bodyPath: string;
  /**
   * The y coordinate of the water's surface in a full cup and in an empty one, where it lies below the glass.
   */
  fillTopY: number;
  fillBotY: number;
  strawBody: Bar;
  /** The light stripe on the straw. */
  strawBodyHl: Bar;
  highlightLeft: string;
  highlightRight: string;
}

/** The rim line. Everything above it looks the same in a lower cup. */
const RIM_Y = 16;

/** The cup with a bent straw, in a box 80 wide. The full one (`k` 1) is 200 high. */
export function makeCupGeometry(k: number): CupGeometry {
  const at = (y: number) => round(RIM_Y + (y - RIM_Y) * k, 6);
  /** Adapts a path that is written for the full cup. Its points must have the form `10,20`. */
  const path = (shape: string) =>
    shape.replace(/([\d.]+),([\d.]+)/g, (_, x, y) => `${x} ${round(at(Number(y)), 1)}`);

  const height = Math.ceil(at(200));
  return {
    k,
    height,
    viewBox: `0 0 80 ${height}`,
    bodyPath: path(
      'M4,16 L76,16 Q75,58 73,100 Q71,144 68,188 Q67.4,197 59,197 L21,197 Q12.6,197 12,188 Q9,144 7,100 Q5,58 4,16 Z',
    ),
    fillTopY: RIM_Y,
    fillBotY: round(at(199), 1),
    strawBody: { x: 56.5, y: 14, width: 3.2, rx: 1.6, height: round(at(199) - 14, 1) },
    strawBodyHl: { x: 57, y: round(at(20), 1), width: 0.8, rx: 0.4, height: round(at(190) - at(20), 1) },
    highlightLeft: path('M8,30 Q9,110 12,180'),
    highlightRight: path('M71,50 Q71.2,115 69,175'),
  };
}

/** The cup of the water page. */
export const CUP = makeCupGeometry(1);
/** The lower cup of the home tab's card. */
export const HOME_CUP = makeCupGeometry(0.62);

export const CUP_VIEWBOX = CUP.viewBox;
export const CUP_BODY_PATH = CUP.bodyPath;
export const CUP_FILL_TOP_Y = CUP.fillTopY;
export const CUP_FILL_BOT_Y = CUP.fillBotY;
export const CUP_STRAW_BODY = CUP.strawBody;
export const CUP_STRAW_BODY_HL = CUP.strawBodyHl;
export const CUP_HIGHLIGHT_LEFT_PATH = CUP.highlightLeft;
export const CUP_HIGHLIGHT_RIGHT_PATH = CUP.highlightRight;

export const CUP_CENTER_X = 40;
export const CUP_RIM = { cx: CUP_CENTER_X, cy: 14, rx: 36, ry: 5.8 };
/** The opening within the rim, seen from above. */
export const CUP_RIM_INNER = { cx: CUP_CENTER_X, cy: 12.5, rx: 28, ry: 2 };

/** The straw's end above the rim, and the light along it. */
export const CUP_STRAW_BEND_PATH =
  'M56.5 14 V5 Q56.5 0.5 61 0.5 H68.5 Q70 0.5 70 2 V3.5 Q70 5 68.5 5 H61.5 Q59.7 5 59.7 6.8 V14 Z';
export const CUP_STRAW_BEND_HL_PATH = 'M57.5 6 Q57.5 1.5 62 1.5 H67';
export const CUP_STRAW_COLOR = '#f87171';
export const CUP_STRAW_EDGE = '#dc2626';

/** The water's colours from its surface down. */
export const CUP_FILL_STOPS = ['#7dd3fc', '#3b82f6', '#1e3a8a'] as const;
