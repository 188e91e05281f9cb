import { GLASS_ML } from '@/constants/drinks/drink';
import { withoutCircumstances } from '@/lib/ravo/circumstances';
import { besides, plain } from '@/lib/ravo/sentence';
import { readSpoken, SPOKEN_NUMBER } from '@/lib/utils/spoken-number';
import { round } from '@/lib/utils/round';

const UNITS: [name: string, ml: number][] = [
  ['ml|cc|millilit(?:er|re)s?|毫升', 1],
  ['l|lit(?:er|re)s?|公?升', 1000],
  ['(?:fl\\.? ?|fluid )?(?:oz|ounces?)|盎司', 29.574],
  ['glass(?:es)?|cups?|杯', GLASS_ML],
  ['bottles?|瓶', 500],
];
/** A larger amount is the sum of a day, or was misheard. */
const LARGEST_ML = 3000;
/** In characters. A longer text says more than an amount of water, and would take long to search. */
const LONGEST = 200;

const WATER =
  '(?:(?:plain|cold|warm|lukewarm|hot|ice|tap|mineral|bottled|filtered) ?)?water|[温热凉冰白]*开?水|凉白开|矿泉水|纯净水';
const CONTAINER = 'glass(?:es)?|cups?|bottles?|[杯瓶]';
const SIZE = '[大小整满]|(?:big|large|small|tall|full|whole) ';

const AMOUNT = new RegExp(
  [
    // "Two 500 ml bottles", 两瓶500毫升
    `(?:(?<count>${SPOKEN_NUMBER})\\s*(?<before>[杯瓶])?\\s*(?<!\\d)(?=\\d(?![/⁄])))?`,
    // 喝了杯水 ("drank a glass of water") has no number and means one glass.
    `(?<number>${SPOKEN_NUMBER}|(?<=了)(?=(?:${SIZE})?[杯瓶]))[\\s-]*(?:${SIZE})?`,
    // Three digits without a unit are millilitres.
    `(?:(?<unit>${UNITS.map(([name]) => name).join('|')})(?![a-z])|(?<=\\d{3}\\s?)(?=水|water))`,
    `(?<half>半| and a half)?(?<behind>\\s*(?:${CONTAINER})(?![a-z]))?`,
  ].join(''),
);

/** The only words that may surround the amount. Any other word could change the meaning. */
const TELLING = new RegExp(
  [
    "\\b(?:(?:i|i've|i have) )?(?:just |also )?(?:drank|drunk|had|finished|downed)\\b|\\b(?:log|record|add)\\b",
    '\\b(?:of|about|around|like|some|for me|please|and|then|also|so|ok(?:ay)?|hey|ravo|today|this morning|just now|thanks)\\b',
    '(?:今天)?(?:今早|早上|上午|中午|下午|晚上)?我?(?:刚[刚才]?|[又还])?(?:喝|饮|补充)[了完掉]+',
    '[我喝饮刚又还的]|(?<=了)[点些]|补充|大?约|大概|差不多|记录?(?:一下)?|帮我|[请嗯]',
  ].join('|'),
  'g',
);
const ONLY_WATER = new RegExp(`^(?:${WATER.replaceAll(' ?', '')})$`);

/** Millilitres of plain water that the user says they have drunk. Null when the sentence leaves any doubt. */
export function waterDrunk(words: string): number | null {
  if (words.length > LONGEST) return null;
  const { rest: sentence } = withoutCircumstances(plain(words));
  const found = AMOUNT.exec(sentence);
  if (!found?.groups || !ONLY_WATER.test(besides(TELLING, sentence.replace(found[0], ' ')))) return null;
  const { count, before, number, unit, half, behind } = found.groups;
  if (count && readSpoken(count) !== 1 && !before && !behind) return null;
  const [, mlEach] = UNITS.find(([name]) => unit && new RegExp(`^(?:${name})$`).test(unit)) ?? ['', 1];
  const ml = round((count ? readSpoken(count) : 1) * (readSpoken(number) + (half ? 0.5 : 0)) * mlEach);
  return ml > 0 && ml <= LARGEST_ML ? ml : null;
}

/** Whether a sentence about water mentions unusual circumstances, which the AI should answer. */
export const saysMoreThanWater = (words: string): boolean => !withoutCircumstances(plain(words)).isEveryday;
