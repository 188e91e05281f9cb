import { type MetricEntry, NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { NUTRIENT_WORDS } from '@/lib/nutrition-parser/vocabulary';

const UNIT_AT_END = /[\s_(/,，]+(kcal|kj|mg|mcg|μg|ug|g|grams?|ml|iu|千卡|大卡|千焦|毫克|微克|克|毫升)\)?$/i;
const BEFORE_NAME = /^(?:ofwhich|total|estimated|其中)/;

const GI_WORDS = { json: ['gi', 'glycemic_index'], cell: ['GI', 'GI值', '升糖指数'] };
export const wordsFor = ({ field }: Pick<MetricEntry, 'field'>) =>
  field === 'gi' ? { ...GI_WORDS, text: undefined, also: undefined } : NUTRIENT_WORDS[field];

/** "Total Fat (g)", `totalFat` and `total_fat_g` name the same thing. */
function split(label: string): { name: string; unit: string } {
  const words = label
    .normalize('NFKC')
    .replace(/([a-z\d])([A-Z][a-z])/g, '$1 $2')
    .trim();
  const unit = UNIT_AT_END.exec(words)?.[1] ?? '';
  const name = (unit ? words.replace(UNIT_AT_END, '') : words).toLowerCase();
  return { name: name.replace(/[^\p{L}\p{N}]/gu, ''), unit };
}

const METRICS = new Map<string, MetricEntry[]>();
for (const metric of NUTRITION_METRICS) {
  const { json, cell, also = [] } = wordsFor(metric);
  for (const { name } of [...json, ...cell, ...also].map(split)) {
    const others = METRICS.get(name) ?? [];
    if (!others.includes(metric)) METRICS.set(name, [...others, metric]);
  }
}

export interface Label {
  /** More than one where a table has a single row for them, as for both vitamins K */
  metrics: readonly MetricEntry[];
  /** That stands with the label, perhaps "" */
  unit: string;
  /** The amount is one of salt, not of the sodium in it. */
  isSalt: boolean;
}

const SALT = /^(?:salt|食?盐)$/;
const SODIUM = NUTRITION_METRICS.filter(({ key }) => key === 'sodium');

/** "蛋白质 Protein" says it twice, too. Both words must mean the same: 酒 Wine is no alcohol. */
function inTwoLanguages(text: string): MetricEntry[] | undefined {
  for (const { index } of text.matchAll(/(?<=\p{Script=Han})\s*(?=[a-z])|\s+/giu)) {
    const [one, other] = [text.slice(0, index), text.slice(index)].map((part) =>
      METRICS.get(split(part).name),
    );
    const both = one?.filter((metric) => other?.includes(metric));
    if (both?.length) return both;
  }
  return undefined;
}

const LONGEST = 50;

/** The nutrient that a column, a row or a member of data is about; undefined for anything else. */
export function readLabel(text: string): Label | undefined {
  if (text.length > LONGEST) return undefined;
  const { name, unit } = split(text);
  // "热量 (Calories)" says it twice.
  const names = [
    name,
    name.replace(BEFORE_NAME, ''),
    ...text.split(/[(（/]/).map((part) => split(part).name),
  ];
  const metrics = names.map((one) => METRICS.get(one)).find(Boolean) ?? inTwoLanguages(text);
  if (metrics) return { metrics, unit, isSalt: false };
  return names.some((one) => SALT.test(one)) ? { metrics: SODIUM, unit, isSalt: true } : undefined;
}

/** Not the iron of a latte (拿铁) or of a hot plate (铁板) */
const IRON = '(?<!拿)铁(?!板)';

/** All labels of running text, the longest first, so that "saturated fat" is no "fat". The source of a pattern. */
export const LABELS_IN_TEXT = NUTRITION_METRICS.filter(({ key }) => key !== 'gi')
  .flatMap((metric) => {
    const { json, cell, text = cell, also = [] } = wordsFor(metric);
    return [
      ...json.map((key) => key.replaceAll('_', ' ')),
      ...text,
      ...also.filter((word) => word !== 'kcal'),
    ];
  })
  .sort((one, other) => other.length - one.length)
  .map((word) => (/^[\w ]+$/.test(word) ? `(?<![a-z])${word}(?![a-z])` : word === '铁' ? IRON : word))
  .join('|');
