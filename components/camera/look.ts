import { OnDark } from '@/constants/theme';

/** The food camera is dark by day and by night, so its colours are its own. */
export const CameraColors = {
  ...OnDark,
  violet: '#a78bfa',
  text: '#ffffff',
  muted: 'rgba(255,255,255,0.7)',
  success: '#22c55e',
  successDeep: '#16a34a',
  error: '#ef4444',
  errorText: '#fca5a5',
  /** Waiting, and what was corrected. */
  amber: '#fbbf24',
  amberText: '#fde68a',
  button: 'rgba(0,0,0,0.35)',
  /** Of texts over a picture. */
  panel: 'rgba(10,10,26,0.5)',
  glass: 'rgba(255,255,255,0.12)',
  glassBorder: 'rgba(255,255,255,0.15)',
} as const;

/** A round button's distance from the safe area's top and from the window's sides. */
export const TOP_BAR = { top: 4, side: 16, button: 40 } as const;

export const VIEWFINDER_RADIUS = 18;

/** For words over the camera's picture. */
export const OVER_PICTURE = {
  color: CameraColors.text,
  textShadowColor: 'rgba(0,0,0,0.9)',
  textShadowOffset: { width: 0, height: 1 },
  textShadowRadius: 5,
} as const;
