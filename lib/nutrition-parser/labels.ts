import { type MetricEntry, NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { NUTRIENT_WORDS } from '@/lib/nutrition-parser/vocabulary';

const UNIT_AT_END = /[\s_(/,，]+(kcal|kj|mg|mcg|μg|ug|g|grams?|ml|iu|千卡|大卡|千焦|毫克|微克|克|毫升)\)?$/i;
const BEFORE_NAME = /^(?:ofwhich|total|estimated|其中)/;

const GI_WORDS = { json: ['gi', 'glycemic_index'], cell: ['GI', 'GI值', '升糖指数'] };
export const wordsFor = ({ field }: Pick<MetricEntry, 'field'>) =>
  field === 'gi' ? { ...GI_WORDS, text: undefined, also: undefined } : NUTRIENT_WORDS[field];

/** Splits a label into name and unit. "Total Fat (g)", `totalFat` and `total_fat_g` all get the same name. */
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
  /** Several nutrients if tables have a single row for them, as for the vitamins K1 and K2 */
  metrics: readonly MetricEntry[];
  /** The unit in the label, or "" */
  unit: string;
  /** Whether the amount is that of salt, not of the sodium in it */
  isSalt: boolean;
}

const SALT = /^(?:salt|食?盐)$/;
const SODIUM = NUTRITION_METRICS.filter(({ key }) => key === 'sodium');

/** Reads labels such as "蛋白质 Protein". Both words must mean the same nutrient: "酒 Wine" is a drink, not alcohol. */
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

/** Reads the nutrient from the label of a column, a row or a JSON member. Undefined for all other labels. */
export function readLabel(text: string): Label | undefined {
  if (text.length > LONGEST) return undefined;
  const { name, unit } = split(text);
  // A label may have the name in two languages: "热量 (Calories)".
  const names = [
    name,
    name.replace(BEFORE_NAME, ''),
    ...text.split(/[(（/]/).map((part) => split(part).name),
  ];
  const metrics = names.map((one) => METRICS.get(one)).find(Boolean) ?? inTwoLanguages(text);
  if (metrics) return { metrics, unit, isSalt: false };
  return names.some((one) => SALT.test(one)) ? { metrics: SODIUM, unit, isSalt: true } : undefined;
}

/** The word for iron, but not as a part of 拿铁 (latte) or 铁板 (hot plate) */
const IRON = '(?<!拿)铁(?!板)';

/** Pattern source for all labels in running text. The longest come first, so that "saturated fat" is not just "fat". */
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
