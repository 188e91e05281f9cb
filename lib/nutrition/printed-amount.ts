import { NUTRITION_METRICS, type NutrientKey } from '@/constants/nutrition-metrics';
import { PRINTED_DIGITS, readPrinted } from '@/lib/utils/printed-number';
import { round } from '@/lib/utils/round';

const NUMBER = `(?:${PRINTED_DIGITS}(?:[.,]\\d+)?|\\.\\d+)`;
/** The first number with its unit, which may also follow a range, or stand alone in brackets: "1000-2000 IU". */
const AMOUNT = new RegExp(
  `([+-]?${NUMBER})(?:\\s*[-–~]\\s*${NUMBER})?\\s*(?:[(（](?=[\\p{L}.]+[)）]))?([\\p{L}%.]*)`,
  'u',
);

const MOST = 1e6;

/** As labels and models write them. "mcg DFE" and the like count as micrograms. */
const UNITS: Readonly<Record<string, readonly string[]>> = {
  g: ['g', 'gram', 'grams', '克'],
  mg: ['mg', 'milligram', 'milligrams', '毫克'],
  μg: ['μg', 'ug', 'mcg', 'microgram', 'micrograms', '微克'],
  IU: ['iu', 'international', '国际单位'],
  kcal: ['kcal', 'cal', 'calories', '千卡', '大卡'],
  ml: ['ml', '毫升'],
};

const MICROGRAMS: Readonly<Record<string, number>> = { g: 1e6, mg: 1e3, μg: 1 };

/** An international unit measures an effect, so that it weighs something else for each vitamin. */
const MICROGRAMS_IN_IU: Partial<Record<NutrientKey, number>> = {
  vitamin_a: 0.3,
  vitamin_d2: 0.025,
  vitamin_d3: 0.025,
  vitamin_e: 670,
};

/** What one unit of the text is in the nutrient's own unit. 0 when nobody can tell. */
function factor(key: NutrientKey, word: string): number {
  const own = NUTRITION_METRICS.find((metric) => metric.key === key)?.unit ?? '';
  // NFKC makes the Greek letter of the micro sign. "左右" after the unit means "about".
  const name = word
    .normalize('NFKC')
    .toLowerCase()
    .replace(/\.|左右/g, '');
  const unit = Object.keys(UNITS).find((known) => UNITS[known].includes(name));
  // The glycaemic index has no unit, only a verdict behind it. A gram of water is a millilitre.
  if (!name || !own || unit === own || (own === 'ml' && unit === 'g')) return 1;
  const weight = unit === 'IU' ? MICROGRAMS_IN_IU[key] : MICROGRAMS[unit ?? ''];
  return weight && own in MICROGRAMS ? weight / MICROGRAMS[own] : 0;
}

/**
 * An amount as the AI writes it, in the nutrient's own unit: "0.4 g" of calcium is 400, and "1,000 IU" of vitamin D
 * is 25. What can be no such amount counts as 0.
 */
export function readAmount(key: NutrientKey, value: unknown): number {
  const [, digits, word = ''] = typeof value === 'string' ? (AMOUNT.exec(value) ?? []) : [];
  const amount = typeof value === 'string' ? readPrinted(digits) * factor(key, word) : value;
  return typeof amount === 'number' && amount >= 0 && amount <= MOST ? round(amount, 6) : 0;
}
