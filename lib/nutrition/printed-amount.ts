import { getMetric, type NutrientKey } from '@/constants/nutrition-metrics';
import { round } from '@/lib/utils/round';

const NUMBER = '(?:\\d{1,3}(?:[ ,.]\\d{3})+(?!\\d)(?:[.,]\\d+)?|\\d+(?:[.,]\\d+)?|\\.\\d+)';
const TO = '(?:[-–~至到]|to|(?<=between \\S+ )and)';
/** A number or a range with its unit, which may also stand alone in brackets: "1000-2000 IU", "<1 g", "5 (mg)". */
const AMOUNT = new RegExp(
  `([<≤]\\s*)?([+-]?${NUMBER})(?:\\s*(?<unit>\\p{L}{1,4})?\\s*${TO}\\s*(${NUMBER})(?=\\s*\\k<unit>))?\\s*(?:[(](?=[\\p{L}.]+[)]))?([\\p{L}%.]*)`,
  'gu',
);

const MOST = 1e6;
/** Number of characters of a text that are searched for an amount. */
const LONGEST = 300;

/** Spellings of the units on labels and in AI replies. "mcg DFE" and the like count as micrograms. */
const UNITS: Readonly<Record<string, readonly string[]>> = {
  g: ['g', 'gram', 'grams', '克'],
  mg: ['mg', 'milligram', 'milligrams', '毫克'],
  μg: ['μg', 'ug', 'mcg', 'microgram', 'micrograms', '微克'],
  IU: ['iu', 'international', '国际单位'],
  kcal: ['kcal', 'cal', 'cals', 'calories', 'kilocalories', '千卡', '大卡', '卡路里', '卡'],
  kJ: ['kj', 'kilojoules', '千焦'],
  ml: ['ml', 'millilitres', 'milliliters', '毫升'],
};

/** Pattern source for all spellings. The longest come first, so that "grams" is not found as "g". */
export const UNIT_WORDS = Object.values(UNITS)
  .flat()
  .sort((one, other) => other.length - one.length)
  .join('|');

const MICROGRAMS: Readonly<Record<string, number>> = { g: 1e6, mg: 1e3, μg: 1 };
const KCAL_IN_KJ = 1 / 4.184;

/** An international unit measures the effect, so its weight differs from vitamin to vitamin. */
const MICROGRAMS_IN_IU: Partial<Record<NutrientKey, number>> = {
  vitamin_a: 0.3,
  vitamin_d2: 0.025,
  vitamin_d3: 0.025,
  vitamin_e: 670,
};

/** Recognizes a word as a unit. In Chinese, more may follow the unit: "克左右" means "about a gram". */
function unitOf(word: string): string | undefined {
  const name = word.toLowerCase().replaceAll('.', '');
  const isUnit = (known: string) =>
    name.startsWith(known) && /^(?:$|\p{Script=Han})/u.test(name.slice(known.length));
  return Object.keys(UNITS).find((unit) => UNITS[unit].some(isUnit));
}

/** Factor from the text's unit to the nutrient's own unit, or 0 when it cannot be converted. */
function factor(key: NutrientKey, own: string, unit: string | undefined): number {
  // A gram of water is a millilitre.
  if (unit === own || (own === 'ml' && unit === 'g')) return 1;
  if (own === 'kcal') return unit === 'kJ' ? KCAL_IN_KJ : 0;
  const weight = unit === 'IU' ? MICROGRAMS_IN_IU[key] : MICROGRAMS[unit ?? ''];
  return weight && own in MICROGRAMS ? weight / MICROGRAMS[own] : 0;
}

/** Reads 1250, 1,250 and 1 250 as the same number, and also 1.250 if 1250 is a plausible amount for a day. */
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
 * Finds the amount of a nutrient in a text and converts it to the nutrient's own unit: "0.4 g" of calcium is 400, and
 * "1,000 IU" of vitamin D is 25. An amount in the own unit is preferred, as in "850 kJ (203 kcal)". Undefined when the
 * text has no such amount.
 */
export function findAmount(key: NutrientKey, text: string): PrintedAmount | undefined {
  const { unit: own, defaultTarget } = getMetric(key);
  // NFKC turns the micro sign into the Greek letter, and full-width brackets and digits into ordinary ones.
  const amounts = [...text.slice(0, LONGEST).normalize('NFKC').matchAll(AMOUNT)].flatMap(
    ([, below, first, , last = first, word]) => {
      const unit = unitOf(word);
      // The glycaemic index has no unit. A word after its number is a rating such as "high".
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

/** Reads an amount as printed on a label, and of a range its lower end. An impossible amount counts as 0. */
export function readAmount(key: NutrientKey, value: unknown): number {
  if (typeof value === 'string') return findAmount(key, value)?.least ?? 0;
  return typeof value === 'number' && value >= 0 && value <= MOST ? round(value, 6) : 0;
}
