import { TOP_BAR } from '@/components/camera/look';
import { cameraLayout } from '@/constants/camera-layout';
import { clamp } from '@/lib/utils/clamp';

/** Heights of the parts below the viewfinder, from top to bottom, in points. */
const TIP = 58;
const SHUTTER = 48;
const WORDS = 44;
const NOTE = 30;
/** The gap below each of these parts. */
const GAPS = { tip: 20, shutter: 20, words: 14, bottom: 24 };
const LEAST_TIGHTNESS = 0.5;

/** The least distance between the viewfinder and the parts above and below it. */
const APART = 8;
/** The viewfinder shrinks down to this share of its size. If that is not enough, the tip is left out. */
const LEAST_SHARE = 0.85;
/** Height of the explanation why the camera shows nothing, on the narrowest phone. */
const CAMERA_OFF = 330;
/** Height of the label photos and the button that sends them. */
const LABEL_PHOTOS = 72 + 12 + SHUTTER;

/**
 * Divides the window between the parts of the photo camera. When space gets tight, the viewfinder moves off its usual
 * place first, then the gaps shrink, then the viewfinder, and at last the tip is left out.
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
    /** The layout with the enlarged viewfinder. */
    large,
    /** Whether the tip fits while the camera is off. An explanation then takes the place of viewfinder and shutter. */
    tipWithoutCamera: withTip + SHUTTER + GAPS.shutter * tightness >= CAMERA_OFF,
    gaps: {
      tip: GAPS.tip * tightness,
      shutter: GAPS.shutter * tightness,
      words: GAPS.words * tightness,
      bottom: GAPS.bottom * tightness,
    },
    /**
     * Whether the buttons at the right must stand side by side, because the viewfinder leaves no room for a second one
     * below the first.
     */
    buttonsInRow: Math.min(normal.frame.y, large.frame.y) < top + TOP_BAR.button + APART,
    labelGuide: {
      ...guide,
      top: Math.min((window.height - guide.height) / 2, labelPhotos - APART - guide.height),
    },
  };
}

/** The distance between the square and the tip below it when a photo is cropped. */
export const CROP_TIP_GAP = 18;

/** The layout for cropping a photo from the library. Below the square are a tip, a note and the confirm button. */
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
