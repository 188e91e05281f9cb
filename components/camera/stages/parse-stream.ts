import type { AppLocale } from '@/constants/i18n';
import { NUTRITION_METRICS, type NutrientKey } from '@/constants/nutrition-metrics';
import { clamp } from '@/lib/utils/clamp';

const ENGLISH: Partial<Record<NutrientKey, string>> = { folic_acid: 'Folate', sugars: 'Total Sugars' };

/** The nutrients in the order in which they are ticked off. */
export const NUTRITION_PARSE_ITEMS: readonly Record<AppLocale, string>[] = NUTRITION_METRICS.map(
  ({ key, label, labelEn }) => ({ zh: label, en: ENGLISH[key] ?? labelEn }),
);

export const FIRST_NAME_MS = 120;

/**
 * The time until the next name. It varies, so that it looks like real work, and is short once the result has arrived.
 * `chance` is a random number from 0 to 1.
 */
export const nextNameMs = (done: boolean, chance: number): number => (done ? 34 : 160 + 170 * chance);

export const ROW_HEIGHT = 21;
const TIP_LINE_HEIGHT = 23;
/** Heights of the panel without its rows and of the tip without its lines. */
const PANEL_FRAME = 50;
const TIP_FRAME = 53;

/** The number of visible rows and of lines in the tip. With 0 lines there is no tip. */
export interface StreamSize {
  rows: number;
  tipLines: number;
}

export const panelHeight = (rows: number): number => PANEL_FRAME + rows * ROW_HEIGHT;

export const streamHeight = ({ rows, tipLines }: StreamSize, gap: number): number =>
  panelHeight(rows) + (tipLines > 0 ? gap + TIP_FRAME + tipLines * TIP_LINE_HEIGHT : 0);

const FEWEST_ROWS = 2;

/** The size that fits into the height. Rows are left out first, down to two, then the whole tip. */
export function fitStream(height: number, { rows, tipLines }: StreamSize, gap: number): StreamSize {
  const beside = Math.floor((height - streamHeight({ rows: 0, tipLines }, gap)) / ROW_HEIGHT);
  if (beside >= FEWEST_ROWS) return { rows: Math.min(rows, beside), tipLines };
  return { rows: clamp(Math.floor((height - PANEL_FRAME) / ROW_HEIGHT), 1, rows), tipLines: 0 };
}

/** The opacity of a row that is `above` places over the newest one. */
export const rowOpacity = (above: number): number => (above <= 0 ? 1 : Math.max(0.13, 0.6 - 0.12 * above));
