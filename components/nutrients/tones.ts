import type { Palette } from '@/constants/theme';
import type { MetricStatus } from '@/lib/nutrition/scoring';

/** Where the palette has the colour of a status for words: `NUTRIENT_STATUS_COLORS` are too light for them. */
export const STATUS_INK = {
  green: 'successText',
  orange: 'warningText',
  red: 'errorText',
} as const satisfies Record<MetricStatus, keyof Palette>;
