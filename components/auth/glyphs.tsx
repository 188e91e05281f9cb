/*
 * Draws five icons as vector shapes. The globe, lock and translation icons hand their lines to
 * `LineDrawing`, while the two brand marks are filled paths in an `Svg` of their own. Those two
 * set `aria-hidden` themselves.
 */
import Svg, { Circle, Path, Rect } from 'react-native-svg';

import { LineDrawing } from '@/components/ui/LineDrawing';

/** Small drawings that the icon font lacks or only has in a filled style. Screen readers skip them. */
interface Tinted {
  color: string;
}

/**
 * Both curves run from (12, 3) to (12, 21), the top and bottom of the circle, so they have to
 * change along with its centre or radius.
 */
export const GlobeGlyph = ({ color }: Tinted) => (
  <LineDrawing width={2} size={20} color={color}>
    <Circle cx={12} cy={12} r={9} />
    <Path d="M12 3c-5 5-5 13 0 18M12 3c5 5 5 13 0 18M4.2 8.5h15.6M4.2 15.5h15.6" />
  </LineDrawing>
);

/**
 * The shackle starts and ends at y = 11, the upper edge of the body, so the two parts join without
 * a gap.
 */
export const LockGlyph = ({ color }: Tinted) => (
  <LineDrawing width={2} size={13} color={color}>
    <Rect x={5} y={11} width={14} height={10} rx={2} />
    <Path d="M8 11V7a4 4 0 0 1 8 0v4" />
  </LineDrawing>
);

/**
 * The last two strokes form a capital A: its legs meet at (16.5, 10), and the bar crosses them at
 * y = 17.5.
 */
export const TranslateGlyph = ({ color }: Tinted) => (
  <LineDrawing width={2} size={17} color={color}>
    <Path d="M3 5h10M8 3v2M11 5c-.8 4-4 7.5-8 9M5 8c1.2 2.8 3.6 5 6.5 6M12 21l4.5-11L21 21M13.6 17.5h5.8" />
  </LineDrawing>
);

/**
 * The view box equals the width and height, so one path unit is one layout unit. Change them in
 * proportion to avoid empty margins.
 */
export const AppleGlyph = ({ color = '#ffffff' }: Partial<Tinted>) => (
  <Svg width={17} height={20} viewBox="0 0 17 20" fill={color} aria-hidden>
    <Path d="M11.8 0c.1 1.2-.4 2.3-1.1 3.1-.8.9-1.9 1.5-3 1.4-.1-1.1.4-2.3 1.1-3C9.5.7 10.8.1 11.8 0zM15.6 6.8c-1.3.8-2 2-2 3.5 0 1.7 1 3.1 2.6 3.7-.3 1-.8 2-1.5 3-.9 1.4-1.9 2.7-3.4 2.7s-1.9-.9-3.6-.9-2.3.9-3.6.9c-1.5 0-2.6-1.4-3.5-2.7C-1 14.1-1.2 9.7.9 7.2c1-1.3 2.5-2.1 4-2.1 1.5 0 2.5.9 3.7.9s2-.9 3.9-.9c1.2 0 2.4.6 3.1 1.7z" />
  </Svg>
);

/**
 * Takes no colour, because each of the four paths has its own fixed fill.
 */
export const GoogleGlyph = () => (
  <Svg width={18} height={18} viewBox="0 0 18 18" aria-hidden>
    <Path
      fill="#4285F4"
      d="M17.64 9.205c0-.638-.057-1.252-.164-1.841H9v3.481h4.844a4.14 4.14 0 0 1-1.796 2.716v2.259h2.908c1.702-1.567 2.684-3.875 2.684-6.615z"
    />
    <Path
      fill="#34A853"
      d="M9 18c2.43 0 4.467-.806 5.956-2.18l-2.908-2.259c-.806.54-1.837.86-3.048.86-2.344 0-4.328-1.584-5.036-3.711H.957v2.332A8.997 8.997 0 0 0 9 18z"
    />
    <Path
      fill="#FBBC05"
      d="M3.964 10.71A5.41 5.41 0 0 1 3.682 9c0-.593.102-1.17.282-1.71V4.958H.957A8.996 8.996 0 0 0 0 9c0 1.452.348 2.827.957 4.042l3.007-2.332z"
    />
    <Path
      fill="#EA4335"
      d="M9 3.58c1.321 0 2.508.454 3.44 1.345l2.582-2.58C13.463.891 11.426 0 9 0A8.997 8.997 0 0 0 .957 4.958L3.964 7.29C4.672 5.163 6.656 3.58 9 3.58z"
    />
  </Svg>
);
