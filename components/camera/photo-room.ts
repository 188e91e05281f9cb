import { TOP_BAR } from '@/components/camera/look';
import { cameraLayout } from '@/constants/camera-layout';
import { clamp } from '@/lib/utils/clamp';

/** Heights of what stands below the viewfinder, from the top down. */
const TIP = 58;
const SHUTTER = 48;
const WORDS = 44;
const NOTE = 30;
/** The gap below each of them. */
const GAPS = { tip: 20, shutter: 20, words: 14, bottom: 24 };
const LEAST_TIGHTNESS = 0.5;

/** The least distance between the viewfinder and what stands above and below it. */
const APART = 8;
/** If it had to shrink further, the viewfinder takes the tip's place. */
const LEAST_SHARE = 0.85;
/** What tells why the camera shows nothing, on the narrowest phone. */
const CAMERA_OFF = 330;
/** Two photos of a label, and the button that sends them. */
const LABEL_PHOTOS = 72 + 12 + SHUTTER;

/**
 * Shares out the room that the system's bars leave of the window. Where it gets tight, the viewfinder leaves its
 * place first, then the gaps shrink, then the viewfinder does, and last the tip goes.
 */
export function photoRoom(
  window: { width: number; height: number },
  covered: { top: number; bottom: number },
) {
  const { phoneWidth, viewfinderBetween, viewfinderSize, expandedSize } = cameraLayout(window);
  const top = covered.top + TOP_BAR.top + TOP_BAR.button + APART;
  const free = window.height - covered.bottom - top - APART - SHUTTER - WORDS - NOTE;
  const gapsBelow = GAPS.shutter + GAPS.words + GAPS.bottom;

  const tightness = clamp(
    Math.min((free - TIP - viewfinderSize) / (GAPS.tip + gapsBelow), (free - expandedSize) / gapsBelow),
    LEAST_TIGHTNESS,
    1,
  );
  const withoutTip = free - gapsBelow * tightness;
  const withTip = withoutTip - TIP - GAPS.tip * tightness;

  const place = (wanted: number, least: number) => {
    const tip = withTip >= least;
    return { tip, frame: viewfinderBetween(top, top + (tip ? withTip : withoutTip), wanted) };
  };
  const normal = place(viewfinderSize, LEAST_SHARE * viewfinderSize);
  const large = place(expandedSize, expandedSize);

  const guide = { width: Math.round(0.85 * phoneWidth), height: Math.round(0.6 * phoneWidth) };
  const labelPhotos = window.height - covered.bottom - GAPS.bottom - LABEL_PHOTOS;
  return {
    normal,
    /** After somebody has enlarged the viewfinder. */
    large,
    /** Without the camera there is no shutter, but a reason to read. */
    tipWithoutCamera: withTip + SHUTTER + GAPS.shutter * tightness >= CAMERA_OFF,
    gaps: {
      tip: GAPS.tip * tightness,
      shutter: GAPS.shutter * tightness,
      words: GAPS.words * tightness,
      bottom: GAPS.bottom * tightness,
    },
    /** The viewfinder reaches up to the place of a second button below the title's row. */
    buttonsInRow: Math.min(normal.frame.y, large.frame.y) < top + TOP_BAR.button + APART,
    labelGuide: {
      ...guide,
      top: Math.min((window.height - guide.height) / 2, labelPhotos - APART - guide.height),
    },
  };
}

/** Between the square of a photo from the library and the tip below it. */
export const CROP_TIP_GAP = 18;

/** The same for a photo from the library. Below the square stand a tip, a note and the button that confirms. */
export function cropRoom(
  window: { width: number; height: number },
  covered: { top: number; bottom: number },
) {
  const { viewfinderBetween, viewfinderSize, expandedSize } = cameraLayout(window);
  const top = covered.top + TOP_BAR.top + TOP_BAR.button + APART;
  const bottom = window.height - covered.bottom - GAPS.bottom - SHUTTER - NOTE;
  const place = (size: number) => {
    const frame = viewfinderBetween(top, bottom - APART, size);
    return { frame, tip: frame.y + frame.size + CROP_TIP_GAP + TIP <= bottom };
  };
  return { normal: place(viewfinderSize), large: place(expandedSize) };
}
