import { NUTRITION_METRICS, type NutrientKey } from '@/constants/nutrition-metrics';
import { round } from '@/lib/utils/round';

const NUMBER = '(?:\\d{1,3}(?:[ ,.]\\d{3})+(?!\\d)(?:[.,]\\d+)?|\\d+(?:[.,]\\d+)?|\\.\\d+)';
const TO = '(?:[-–~至到]|to|(?<=between \\S+ )and)';
/** A number or a range with its unit, which may also stand alone in brackets: "1000-2000 IU", "<1 g", "5 (mg)". */
const AMOUNT = new RegExp(
  `([<≤]\\s*)?([+-]?${NUMBER})(?:\\s*(?<unit>\\p{L}{1,4})?\\s*${TO}\\s*(${NUMBER})(?=\\s*\\k<unit>))?\\s*(?:[(](?=[\\p{L}.]+[)]))?([\\p{L}%.]*)`,
  'gu',
);

const MOST = 1e6;
/** Nobody reads a longer text as one amount. */
const LONGEST = 300;

/** As labels and models write them. "mcg DFE" and the like count as micrograms. */
const UNITS: Readonly<Record<string, readonly string[]>> = {
  g: ['g', 'gram', 'grams', '克'],
  mg: ['mg', 'milligram', 'milligrams', '毫克'],
  μg: ['μg', 'ug', 'mcg', 'microgram', 'micrograms', '微克'],
  IU: ['iu', 'international', '国际单位'],
  kcal: ['kcal', 'cal', 'cals', 'calories', 'kilocalories', '千卡', '大卡', '卡路里', '卡'],
  kJ: ['kj', 'kilojoules', '千焦'],
  ml: ['ml', 'millilitres', 'milliliters', '毫升'],
};

/** All of them, the longest first. The source of a pattern. */
export const UNIT_WORDS = Object.values(UNITS)
  .flat()
  .sort((one, other) => other.length - one.length)
  .join('|');

const MICROGRAMS: Readonly<Record<string, number>> = { g: 1e6, mg: 1e3, μg: 1 };
const KCAL_IN_KJ = 1 / 4.184;

/** An international unit measures an effect, so that it weighs something else for each vitamin. */
const MICROGRAMS_IN_IU: Partial<Record<NutrientKey, number>> = {
  vitamin_a: 0.3,
  vitamin_d2: 0.025,
  vitamin_d3: 0.025,
  vitamin_e: 670,
};

/** The unit that a word is or, in Chinese, begins with: "克左右" is about a gram. */
function unitOf(word: string): string | undefined {
  const name = word.toLowerCase().replaceAll('.', '');
  const isUnit = (known: string) =>
    name.startsWith(known) && /^(?:$|\p{Script=Han})/u.test(name.slice(known.length));
  return Object.keys(UNITS).find((unit) => UNITS[unit].some(isUnit));
}

/** What one unit of the text is in the nutrient's own unit. 0 when nobody can tell. */
function factor(key: NutrientKey, own: string, unit: string | undefined): number {
  // A gram of water is a millilitre.
  if (unit === own || (own === 'ml' && unit === 'g')) return 1;
  if (own === 'kcal') return unit === 'kJ' ? KCAL_IN_KJ : 0;
  const weight = unit === 'IU' ? MICROGRAMS_IN_IU[key] : MICROGRAMS[unit ?? ''];
  return weight && own in MICROGRAMS ? weight / MICROGRAMS[own] : 0;
}

/** 1250, 1,250 and 1 250; also 1.250 where a day's food could have as much as that. */
function readNumber(digits: string, mostPlausible: number): number {
  const plain = Number(digits.replace(',', '.'));
  if (!/^[1-9]/.test(digits)) return plain;
  const grouped = Number(digits.replace(/[ ,.](?=\d{3}(?!\d))/g, '').replace(',', '.'));
  return /^\d+\.\d+$/.test(digits) && grouped > mostPlausible ? plain : grouped;
}

export interface PrintedAmount {
  least: number;
  most: number;
}

/**
 * What a text says of a nutrient, in the nutrient's own unit: "0.4 g" of calcium is 400, and "1,000 IU" of vitamin D
 * is 25. Of "850 kJ (203 kcal)" the own unit counts. Undefined when it tells no such amount.
 */
export function findAmount(key: NutrientKey, text: string): PrintedAmount | undefined {
  const { unit: own, defaultTarget } = NUTRITION_METRICS.find((metric) => metric.key === key)!;
  // NFKC makes the Greek letter of the micro sign, and usual brackets and digits of the wide ones.
  const amounts = [...text.slice(0, LONGEST).normalize('NFKC').matchAll(AMOUNT)].flatMap(
    ([, below, first, , last = first, word]) => {
      const unit = unitOf(word);
      // The glycaemic index has no unit, only a verdict behind it.
      const each = word && own ? factor(key, own, unit) : 1;
      if (!each) return [];
      const read = (digits: string) => round(readNumber(digits, (5 * defaultTarget) / each) * each, 6);
      const [least, most] = below ? [0, 0] : [read(first), read(last)];
      const rank = unit === own ? 2 : word ? 1 : 0;
      return least >= 0 && least <= MOST ? [{ least, most: Math.max(least, most), rank }] : [];
    },
  );
  const best = Math.max(...amounts.map(({ rank }) => rank));
  return amounts.find(({ rank }) => rank === best);
}

/** An amount as a label tells it. Of a range the lower end counts, and what can be no amount counts as 0. */
export function readAmount(key: NutrientKey, value: unknown): number {
  if (typeof value === 'string') return findAmount(key, value)?.least ?? 0;
  return typeof value === 'number' && value >= 0 && value <= MOST ? round(value, 6) : 0;
}
