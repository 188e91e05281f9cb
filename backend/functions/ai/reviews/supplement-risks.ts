import { getI18n } from '@/constants/i18n';
import type { NutrientKey } from '@/constants/nutrition-metrics';
import { LIMITED_NUTRIENTS, upperLimit, type LimitedNutrient } from '@/constants/upper-limits';
import { PLAN_NUTRIENTS } from '@/lib/supplements/plan-text';
import { figure, listOf, pick, type Bilingual, type Locale } from '../locale';
import { RETINOL, RETINOL_LIMIT } from '../person/cautions';
import type { Person, Trait } from '../person/traits';

/** The amounts of all nutrients that one product provides in a day. */
export type DayDose = Partial<Record<NutrientKey, number>>;

export interface Risk {
  action: 'adjust' | 'remove';
  reason: string;
}

interface Caution {
  nutrients: readonly NutrientKey[];
  who: Trait;
  /** The day's amount in all products together from which the caution applies. Without it any amount counts. */
  from?: number;
  action: Risk['action'];
  says: Bilingual;
}

/** Only the first caution that applies to a product is given. */
const CAUTIONS: readonly Caution[] = [
  { nutrients: ['vitamin_a'], who: 'pregnant', from: RETINOL_LIMIT / 2, action: 'remove', says: RETINOL },
  {
    nutrients: ['potassium', 'magnesium', 'phosphorus', 'vitamin_a'],
    who: 'kidneys',
    action: 'adjust',
    says: [
      '肾不好时它会在体内积聚，下次吃之前先问肾内科医生。',
      'With weak kidneys, it builds up in the body: ask your kidney doctor before the next dose.',
    ],
  },
  {
    nutrients: ['vitamin_k1', 'vitamin_k2', 'dha', 'vitamin_e'],
    who: 'bloodThinner',
    action: 'adjust',
    says: [
      '它会改变抗凝药的效果；先问医生，也不要自己突然停掉。',
      'It changes how your blood thinner works: ask your doctor, and don’t suddenly stop taking it on your own either.',
    ],
  },
];

/** Adds up a day's doses. `perDose` lists the nutrients of one, such as "D3 25μg, Zn 10mg". */
export function dayDoseOf(perDose: string, doses: number): DayDose {
  const day: DayDose = {};
  for (const item of perDose.split(', ')) {
    const [label, amount] = item.split(' ');
    const nutrient = PLAN_NUTRIENTS.find((known) => known.label === label);
    if (nutrient) day[nutrient.key] = parseFloat(amount) * doses;
  }
  return day;
}

/** Vitamin D2 counts as D3, since both share one limit. */
const amountOf = (day: DayDose, nutrient: NutrientKey) =>
  (day[nutrient] ?? 0) + (nutrient === 'vitamin_d3' ? (day.vitamin_d2 ?? 0) : 0);

const totalOf = (days: readonly DayDose[], nutrient: NutrientKey) =>
  days.reduce((total, day) => total + amountOf(day, nutrient), 0);

/** The fewest products that together reach an amount, the largest first. Smaller ones beside them are not the cause. */
function reaching(days: readonly DayDose[], nutrient: NutrientKey, amount: number): readonly DayDose[] {
  if (totalOf(days, nutrient) < amount) return [];
  const largestFirst = days.toSorted((a, b) => amountOf(b, nutrient) - amountOf(a, nutrient));
  return largestFirst.filter((_, i) => totalOf(largestFirst.slice(0, i), nutrient) < amount);
}

function tooMuch(
  days: readonly DayDose[],
  nutrients: readonly LimitedNutrient[],
  age: number | undefined,
  locale: Locale,
): string {
  const { nutrientLabels } = getI18n(locale);
  const told = nutrients.map((nutrient) => {
    const { unit } = PLAN_NUTRIENTS.find(({ key }) => key === nutrient) ?? {};
    const [total, limit] = [totalOf(days, nutrient), upperLimit(nutrient, age)].map(
      (amount) => `${figure(amount, locale)} ${unit}`,
    );
    return `${nutrientLabels[nutrient]} ${total}${locale === 'zh' ? `（上限 ${limit}）` : ` (limit ${limit})`}`;
  });
  const list = listOf(told, locale);
  const lower = nutrients.some((nutrient) => upperLimit(nutrient, age) < upperLimit(nutrient));
  return locale === 'zh'
    ? `补充剂一天的总量达到或超过了${lower ? '这个年龄' : '成人'}的上限：${list}。除非是医生开的，请先减量并问医生。`
    : `Your supplements reach a day’s upper limit for ${lower ? 'this age' : 'adults'}: ${list}. Unless a doctor prescribed it, take less and ask your doctor about it.`;
}

/** What is wrong with each product, by itself or together with the others. */
export function risksOf(
  days: readonly DayDose[],
  person: Person,
  age: number | undefined,
  locale: Locale,
): (Risk | undefined)[] {
  const cautions = CAUTIONS.filter(({ who }) => person.has(who));
  return days.map((day) => {
    const caution = cautions.find(({ nutrients, from }) =>
      nutrients.some((nutrient) =>
        from ? reaching(days, nutrient, from).includes(day) : amountOf(day, nutrient) > 0,
      ),
    );
    if (caution) return { action: caution.action, reason: pick(caution.says, locale) };
    const over = LIMITED_NUTRIENTS.filter((nutrient) =>
      reaching(days, nutrient, upperLimit(nutrient, age)).includes(day),
    );
    return over.length ? { action: 'adjust', reason: tooMuch(days, over, age, locale) } : undefined;
  });
}
