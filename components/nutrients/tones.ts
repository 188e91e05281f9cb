import type { Palette } from '@/constants/theme';
import type { MetricStatus } from '@/lib/nutrition/scoring';

/** The palette's text colours for each status: `NUTRIENT_STATUS_COLORS` are too light for text. */
export const STATUS_INK = {
  green: 'successText',
  orange: 'warningText',
  red: 'errorText',
} as const satisfies Record<MetricStatus, keyof Palette>;
