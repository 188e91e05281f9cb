/** Two palettes with the same keys; screens pick one by `useColorScheme()`. */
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
  },
} as const;

export type Palette = Record<keyof (typeof Colors)['light'], string>;

/** The names under which the root layout loads the DM Sans faces. Styles name a family, not a weight. */
export const AppFonts = {
  regular: 'DMSans_400Regular',
  medium: 'DMSans_500Medium',
  semiBold: 'DMSans_600SemiBold',
  bold: 'DMSans_700Bold',
  xBold: 'DMSans_800ExtraBold',
} as const;

export const Fonts = { sans: 'normal', serif: 'serif', rounded: 'normal', mono: 'monospace' } as const;
