import { besides, plain } from '@/lib/ravo/sentence';
import { readSpoken, SPOKEN_NUMBER } from '@/lib/ravo/spoken-number';
import { round } from '@/lib/utils/round';

const UNITS: [name: string, ml: number][] = [
  ['ml|cc|millilit(?:er|re)s?|毫升', 1],
  ['l|lit(?:er|re)s?|公?升', 1000],
  ['(?:fl\\.? ?|fluid )?(?:oz|ounces?)|盎司', 29.574],
  ['glass(?:es)?|cups?|杯', 250],
  ['bottles?|瓶', 500],
];
/** Nobody drinks more at once: it was a day's sum, or misheard. */
const LARGEST_ML = 3000;
/** A longer text says more than that, and would take long to search. */
const LONGEST = 200;

const AMOUNT = new RegExp(
  // 喝了杯水 leaves the one out.
  `(${SPOKEN_NUMBER}|(?<=了)(?=[杯瓶]))\\s*(${UNITS.map(([name]) => name).join('|')})(?![a-z])(半| and a half)?`,
);

/** All that may stand beside the amount when somebody tells of water. Any other word can turn the meaning round. */
const TELLING = new RegExp(
  [
    "\\b(?:(?:i|i've|i have) (?:just |also )?(?:drank|drunk|had|finished)|drank|had|log|record|add)\\b",
    '\\b(?:of|about|please|and|then|also|so|ok|hey|ravo|today|this morning|just now|thanks)\\b',
    '(?:今天)?(?:今早|早上|上午|中午|下午|晚上)?我?(?:刚[刚才]?|[又还])?(?:喝|饮|补充)[了完]+',
    '[我喝饮刚又还的]|补充|大?约|大概|记录|记一下|帮我|[记请嗯]',
  ].join('|'),
  'g',
);
const WATER = /^(?:(?:plain|cold|warm|hot|tap|mineral)?water|[温热凉冰白]*开?水|凉白开|矿泉水|纯净水)$/;

/** Millilitres of plain water that somebody has just drunk. Null when the sentence leaves any doubt. */
export function waterDrunk(words: string): number | null {
  if (words.length > LONGEST) return null;
  const sentence = plain(words);
  const [amount, number, unit, half] = AMOUNT.exec(sentence) ?? [];
  if (!amount || !WATER.test(besides(TELLING, sentence.replace(amount, ' ')))) return null;
  const [, mlEach] = UNITS.find(([name]) => new RegExp(`^(?:${name})$`).test(unit)) ?? [];
  const ml = round((readSpoken(number) + (half ? 0.5 : 0)) * (mlEach ?? NaN));
  return ml > 0 && ml <= LARGEST_ML ? ml : null;
}
