import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { round } from '@/lib/utils/round';
import { figure, ounces, readsOunces, type Locale } from '../locale';
import { intakeLines, type IntakeLine } from '../person/todays-intake';

const ASKS_AMOUNT = /\bhow (?:much|many|have i|did i)\b|\benough\b|多少|[几多]杯|够|超|怎么样/i;
const OF_TODAY =
  /\b(?:have i|did i|i['’]ve|i have|am i at|do i have|can i still|left|remain\w*|today|so far|am i getting)\b|今天|到现在|够[不了]|还|剩|[喝吃]了|摄入/i;

/** Other words that people use for a nutrient. */
const ALSO: Partial<Record<string, RegExp>> = {
  Calories: /\b(?:calories?|kcal|eaten|eat)\b|热量|卡|吃(?!药)/i,
  Water: /\b(?:drunk|drink)\b|水|喝/i,
  'Net carbs': /\bcarb/i,
  'Total sugars': /\bsugar|糖/i,
  Sodium: /\bsalt|盐/i,
};
const chineseName = (label: string) => {
  const key =
    { 'Net carbs': 'carbs', 'Total sugars': 'sugars' }[label] ?? label.toLowerCase().replace(/ /g, '_');
  return NUTRITION_METRICS.find((metric) => metric.key === key)?.label ?? label;
};

/** The line of the nutrient that a question asks for. Its own name goes before other words for it. */
function lineAsked(question: string, lines: readonly IntakeLine[]): IntakeLine | undefined {
  const asked = question.toLowerCase();
  const named = lines.filter(
    ({ label }) =>
      asked.includes(label.toLowerCase().replace(/s$/, '')) ||
      asked.includes(chineseName(label).toLowerCase()),
  );
  // The longest name goes first, since "added sugars" also contains "sugars".
  const [longest] = named.sort((a, b) => b.label.length - a.label.length);
  return longest ?? [...lines].reverse().find(({ label }) => ALSO[label]?.test(question));
}

/** Writes a label as inside a sentence: "vitamin C", but "DHA". */
const withSmallStart = (label: string) =>
  label.replace(/^[A-Z](?=[a-z]+\b)/, (letter) => letter.toLowerCase());

/** Answers questions such as "How much water have I had?" with the figures in `context`. Null for other questions. */
export function answerDayQuestion(question: string, context: string, locale: Locale): string | null {
  if (!ASKS_AMOUNT.test(question) || !OF_TODAY.test(question)) return null;
  const line = lineAsked(question, intakeLines(context));
  if (!line) return null;
  const inOunces = line.label === 'Water' && readsOunces(context);
  const [current, target] = [line.current, line.target].map((value) =>
    inOunces ? ounces(value) : round(value),
  );
  const unit = inOunces ? 'oz' : line.unit;
  const left = target - current;
  // Alcohol has no target.
  const had = figure(current, locale);
  if (locale === 'zh')
    return `今天到现在${chineseName(line.label)}是${had}${target ? `/${figure(target, locale)}` : ''}${unit}${left > 0 ? `，还剩${figure(left, locale)}${unit}` : ''}。`;
  const what = line.label === 'Calories' ? unit : `${unit} of ${withSmallStart(line.label)}`;
  return `You have had ${had}${target ? ` of ${figure(target, locale)}` : ''} ${what} today${left > 0 ? `, which leaves ${figure(left, locale)} ${unit}` : ''}.`;
}
