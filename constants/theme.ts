/**
 * The palettes of the light and the dark theme. Views get the current one from `useColors()`. `tint`, `error`,
 * `success` and `warning` are for shapes only. Readable text in these colours needs `accentText`, `errorText`,
 * `successText` and `warningText`, and white text needs `accentFill` or `dangerFill` behind it.
 */
export const Colors = {
  light: {
    text: '#1f2937',
    background: '#ffffff',
    tint: '#667eea',
    icon: '#687076',
    tabIconDefault: '#999999',
    tabIconSelected: '#667eea',
    gradientStart: '#667eea',
    gradientEnd: '#764ba2',
    card: '#ffffff',
    border: '#e5e7eb',
    error: '#ef4444',
    inputBackground: '#f9fafb',
    placeholder: '#9ca3af',
    userBubble: '#667eea',
    aiBubble: '#f3f4f6',
    userBubbleText: '#ffffff',
    aiBubbleText: '#1f2937',
    success: '#22c55e',
    warning: '#f97316',
    onAccent: '#ffffff',
    track: '#f1f3f7',
    page: '#f5f6fa',
    accentText: '#4a5bc9',
    errorText: '#c81e1e',
    successText: '#15803d',
    warningText: '#c2410c',
    accentFill: '#5468d4',
    dangerFill: '#dc2626',
  },
  dark: {
    text: '#ecedee',
    background: '#151718',
    tint: '#818cf8',
    icon: '#9BA1A6',
    tabIconDefault: '#9BA1A6',
    tabIconSelected: '#818cf8',
    gradientStart: '#818cf8',
    gradientEnd: '#c084fc',
    card: '#1e1e1e',
    border: '#333333',
    error: '#ef4444',
    inputBackground: '#1e1e1e',
    placeholder: '#6b7280',
    userBubble: '#818cf8',
    aiBubble: '#2a2a2a',
    userBubbleText: '#ffffff',
    aiBubbleText: '#ecedee',
    success: '#22c55e',
    warning: '#f97316',
    onAccent: '#ffffff',
    track: '#2c2c2e',
    page: '#111214',
    accentText: '#8f99fa',
    errorText: '#f87171',
    successText: '#22c55e',
    warningText: '#f97316',
    accentFill: '#5468d4',
    dangerFill: '#dc2626',
  },
} as const;

export type Palette = Record<keyof (typeof Colors)['light'], string>;

/** The brand's gradient behind white text, in both themes. The gradient of the dark palette is too light for that. */
export const BRAND = [Colors.light.gradientStart, Colors.light.gradientEnd] as const;

/** Accents for views that are dark in both themes, such as the camera and Ravo's page. `lightAccent` is for text. */
export const OnDark = { accent: Colors.dark.tint, lightAccent: '#a5b4fc' } as const;

/** The names under which the root layout loads the DM Sans faces. Styles name a family, not a weight. */
export const AppFonts = {
  regular: 'DMSans_400Regular',
  medium: 'DMSans_500Medium',
  semiBold: 'DMSans_600SemiBold',
  bold: 'DMSans_700Bold',
  xBold: 'DMSans_800ExtraBold',
  italic: 'DMSans_400Regular_Italic',
} as const;

export const Fonts = { sans: 'normal', serif: 'serif', rounded: 'normal', mono: 'monospace' } as const;

/** Colours for the state of a nutrient, a measurement or the result of a step, in both themes. */
export const Status = {
  good: '#22c55e',
  attention: '#f59e0b',
  over: '#f97316',
  bad: '#ef4444',
  none: '#9ca3af',
} as const;

/** Colours of short notices, which are on a light pill in both themes. */
export const Notices = {
  good: { text: '#15803d', background: '#dcfce7' },
  attention: { text: '#b45309', background: '#fef3c7' },
  bad: { text: '#b91c1c', background: '#fee2e2' },
} as const;

/**
 * Corner radii by the kind of view. Boxes within a card use `row`. Round views use half their height instead.
 */
export const Radius = { row: 12, control: 14, card: 16, dialog: 20, sheet: 20, setupCard: 22 } as const;

/** Distances, from the gap between an icon and its word to the one between two sections. */
export const Space = { xs: 4, s: 8, m: 12, l: 16, xl: 24, xxl: 32 } as const;

/** The app's text styles, chosen by the `size` of `AppText`. */
export const TextSizes = {
  caption: { fontSize: 12, lineHeight: 17 },
  small: { fontSize: 13, lineHeight: 19 },
  body: { fontSize: 15, lineHeight: 22 },
  label: { fontSize: 16, lineHeight: 22, fontFamily: AppFonts.semiBold },
  title: { fontSize: 18, lineHeight: 25, fontFamily: AppFonts.bold },
  headline: { fontSize: 22, lineHeight: 30, fontFamily: AppFonts.bold },
  figure: { fontSize: 28, lineHeight: 36, fontFamily: AppFonts.bold },
} as const;

export const CARD_SHADOW = '0 2px 10px rgba(0,0,0,0.06)';
/** Shadow of views that float over the page, such as notices and floating buttons. */
export const FLOATING_SHADOW = '0 4px 12px rgba(0,0,0,0.15)';

/** The colour (#rrggbb) with this opacity, 0 to 1. */
export function fade(color: string, share: number): string {
  const alpha = Math.round(Math.min(1, Math.max(0, share)) * 255);
  return `${color}${alpha.toString(16).padStart(2, '0')}`;
}
