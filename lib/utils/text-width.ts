/** Limits for short texts. A Latin letter counts as 1, a Chinese character or an emoji as 2. */
export const NAME_MAX_UNITS = 16;
export const SLOGAN_MAX_UNITS = 30;

const segmenter = typeof Intl !== 'undefined' && 'Segmenter' in Intl ? new Intl.Segmenter() : null;

/** Variation selector, joiner, skin tones, combining accents: they belong to the character before them. */
const GLUED = /^[\uFE0F\u200D\u{1F3FB}-\u{1F3FF}\u0300-\u036F]$/u;

/** Splits a text into the characters that a reader sees: a family emoji of four people is one. */
export function graphemes(text: string): string[] {
  if (segmenter) return Array.from(segmenter.segment(text), ({ segment }) => segment);
  const clusters: string[] = [];
  for (const char of text) {
    const last = clusters.length - 1;
    if (last >= 0 && (GLUED.test(char) || clusters[last].endsWith('\u200D'))) clusters[last] += char;
    else clusters.push(char);
  }
  return clusters;
}

const WIDE_START =
  /^[\u1100-\u115F\u2600-\u27BF\u2B00-\u2BFF\u2E80-\uA4CF\uAC00-\uD7A3\uF900-\uFAFF\uFE30-\uFE4F\uFF00-\uFF60\uFFE0-\uFFE6\u{1F000}-\u{10FFFF}]/u;

const widthOf = (cluster: string): number => (cluster.includes('\uFE0F') || WIDE_START.test(cluster) ? 2 : 1);

export const unitLength = (text: string): number =>
  graphemes(text).reduce((width, cluster) => width + widthOf(cluster), 0);

/** Returns the longest start of the text that fits without cutting a character. */
export function clampUnits(text: string, limit: number): string {
  let width = 0;
  let kept = '';
  for (const cluster of graphemes(text)) {
    width += widthOf(cluster);
    if (width > limit) break;
    kept += cluster;
  }
  return kept;
}
