import { Dimensions } from 'react-native';

import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

/** A square in the window, in points. */
export interface Square {
  x: number;
  y: number;
  size: number;
}

const CENTRE_ABOVE_MIDDLE = 40;
const PHONE_SHAPE = 9 / 16;

/** The measures that all views of the food camera share, for a window of this size. */
export function cameraLayout({ width, height }: { width: number; height: number }) {
  // In a window wider than high, 84 % of the width would be more than its height.
  const phoneWidth = width > height ? height * PHONE_SHAPE : width;
  const smallScreen = height < 750;

  /** A viewfinder with this side length, its centre a little above that of the window. */
  const viewfinder = (size: number): Square => ({
    x: round((width - size) / 2),
    y: round((height - size) / 2 - CENTRE_ABOVE_MIDDLE),
    size,
  });

  /**
   * A viewfinder between two heights of the window. It is moved if it would reach beyond them, and made smaller if that
   * is not enough.
   */
  const viewfinderBetween = (top: number, bottom: number, size: number): Square => {
    const square = viewfinder(Math.floor(Math.min(size, bottom - top)));
    return { ...square, y: Math.floor(clamp(square.y, top, bottom - square.size)) };
  };

  const compactShare = height >= 900 ? 0.58 : height >= 850 ? 0.52 : height >= 750 ? 0.48 : 0.46;
  const compactSize = round(phoneWidth * compactShare);
  const compactTop = smallScreen ? 44 : 52;

  return {
    phoneWidth: round(phoneWidth),
    viewfinder,
    viewfinderBetween,
    viewfinderSize: round(0.84 * phoneWidth),
    expandedSize: round(0.96 * phoneWidth),
    smallScreen,
    /** Where the photo stands while its nutrients are analysed. */
    compactFrame: (topInset: number): Square => ({
      x: round((width - compactSize) / 2),
      y: topInset + compactTop,
      size: compactSize,
    }),
    parseStreamRows: smallScreen ? 4 : 6,
    parseStreamTipLines: smallScreen ? 2 : 3,
  };
}

// The window is measured only once. Rotating the phone or splitting the screen does not change these values.
const layout = cameraLayout(Dimensions.get('window'));

export const { compactFrame, viewfinderBetween } = layout;
/** The usual viewfinder. By default photos are cropped to it. */
export const VIEWFINDER_LAYOUT = layout.viewfinder(layout.viewfinderSize);
/** Width of the camera's views: that of the window, or less if the window is wider than high. */
export const CAMERA_WIDTH = layout.phoneWidth;
export const SMALL_SCREEN = layout.smallScreen;
/** Distance between the small photo and the text below it, in points. */
export const COMPACT_CONTENT_GAP = 20;
export const PARSE_STREAM_ROWS = layout.parseStreamRows;
export const PARSE_STREAM_TIP_LINES = layout.parseStreamTipLines;

/** How long the analysis stays on the screen after its result has arrived, so that its last rows can still be shown. */
export const CONFIRM_HANDOVER_MS = 500;
/** Length of the countdown that is shown while the AI is busy. */
export const RESOURCE_WAIT_SECONDS = 60;
