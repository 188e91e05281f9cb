/** Limits of short texts, in widths of a Latin letter; a Chinese character or an emoji takes two. */
export const NAME_MAX_UNITS = 16;
export const SLOGAN_MAX_UNITS = 30;

const segmenter = typeof Intl !== 'undefined' && 'Segmenter' in Intl ? new Intl.Segmenter() : null;

/** Variation selector, joiner, skin tones, combining accents: they belong to the character before them. */
const GLUED = /^[\uFE0F\u200D\u{1F3FB}-\u{1F3FF}\u0300-\u036F]$/u;

/** The characters as a reader counts them: a family of four emoji is one. */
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

/** The longest beginning of whole characters that fits. */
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
