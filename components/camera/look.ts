import { OnDark } from '@/constants/theme';

/** Colours of the food camera, which is dark in both themes. */
export const CameraColors = {
  ...OnDark,
  violet: '#a78bfa',
  text: '#ffffff',
  muted: 'rgba(255,255,255,0.7)',
  success: '#22c55e',
  successDeep: '#16a34a',
  error: '#ef4444',
  errorText: '#fca5a5',
  /** Colour for waiting and for corrections. */
  amber: '#fbbf24',
  amberText: '#fde68a',
  button: 'rgba(0,0,0,0.35)',
  /** Background of texts that lie on a picture. */
  panel: 'rgba(10,10,26,0.5)',
  glass: 'rgba(255,255,255,0.12)',
  glassBorder: 'rgba(255,255,255,0.15)',
} as const;

/**
 * Distances of the round buttons from the top of the safe area and the sides of the window, and their size, in points.
 */
export const TOP_BAR = { top: 4, side: 16, button: 40 } as const;

export const VIEWFINDER_RADIUS = 18;

/** Text style for words on the camera's preview. */
export const OVER_PICTURE = {
  color: CameraColors.text,
  textShadowColor: 'rgba(0,0,0,0.9)',
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 5,
} as const;
