import { withoutOtherPeople } from '../reading/clauses';
import { FOODS } from '../foods/foods';
import { capital, type Bilingual } from '../locale';
import { ALLERGIC, FORBIDDEN, withoutBrackets } from '../reading/forbidden-foods';

interface Memory {
  content: string;
  content_display: string;
  category: 'health_condition' | 'dietary' | 'lifestyle';
  confidence: number;
}

/** Foods that people avoid, in both languages, since each memory is stored in both. */
const FOOD_WORDS: readonly Bilingual[] = [
  ['花生', 'peanuts'],
  ['坚果', 'nuts'],
  ['海鲜', 'seafood'],
  ['贝类', 'shellfish'],
  ['虾', 'shrimp'],
  ['螃蟹', 'crab'],
  ['鱼', 'fish'],
  ['牛奶', 'milk'],
  ['乳制品', 'dairy'],
  ['乳糖', 'lactose'],
  ['鸡蛋', 'eggs'],
  ['小麦', 'wheat'],
  ['麸质', 'gluten'],
  ['大豆', 'soy'],
  ['芝麻', 'sesame'],
  ['芒果', 'mango'],
  ['猪肉', 'pork'],
  ['牛肉', 'beef'],
  ['羊肉', 'lamb'],
  ['鸡肉', 'chicken'],
  ['红肉', 'red meat'],
  ['肉', 'meat'],
  ['内脏', 'offal'],
  ['香菜', 'coriander'],
  ['辣', 'spicy food'],
  ['甜食', 'sweets'],
  ['早餐', 'breakfast'],
  ['晚餐', 'dinner'],
  ['米饭', 'rice'],
  ['面包', 'bread'],
  ...FOODS.flatMap(({ names }) => names),
];

interface Pattern {
  says: RegExp;
  category: Memory['category'];
  confidence: number;
  tell: (what: string) => { zh: string; en: string };
}

const END = '(?=[.,;!?。，；！？\\n]| but | and i |$)';
const PATTERNS: readonly Pattern[] = [
  ...ALLERGIC.map((says): Pattern => ({
    says,
    category: 'health_condition',
    confidence: 0.9,
    tell: (what) => ({ zh: `对${what}过敏`, en: `Allergic to ${what}` }),
  })),
  ...FORBIDDEN.map((says): Pattern => ({
    says,
    category: 'dietary',
    confidence: 0.85,
    tell: (what) => ({ zh: `要避开${what}`, en: `Must avoid ${what}` }),
  })),
  {
    says: new RegExp(`\\bi (?:don['’]t|do not|never) eat ([^.,;!?\\n]{2,60}?)${END}`, 'gi'),
    category: 'dietary',
    confidence: 0.85,
    tell: (what) => ({ zh: `不吃${what}`, en: `Does not eat ${what}` }),
  },
  {
    says: /我(?:一直|从来|平时|基本|都)?(?:不|从不)吃([^，。；！？\s了的吗]{1,12})/g,
    category: 'dietary',
    confidence: 0.85,
    tell: (what) => ({ zh: `不吃${what}`, en: `Does not eat ${what}` }),
  },
  {
    says: new RegExp(`\\bi usually ([^.,;!?\\n]{4,80}?)${END}`, 'gi'),
    category: 'lifestyle',
    confidence: 0.75,
    tell: (what) => ({ zh: `平时的习惯：${what}`, en: `Usual habit: ${what}` }),
  },
  {
    says: /我?平时(?!不吃)(?:都|会|一般)?([^，。；！？\s]{3,40})/g,
    category: 'lifestyle',
    confidence: 0.75,
    tell: (what) => ({ zh: `平时${what}`, en: `Usual habit: ${what}` }),
  },
];

const MOST = 5;

/** Removes the ending of a plural, so that "tomatoes" are found in "a tomato". */
export const singularOf = (name: string) => name.toLowerCase().replace(/(?:(?<=o)e)?s$/, '');

/** A food's name in both languages. An unknown one stays as the user wrote it. */
export function inBothLanguages(what: string): { zh: string; en: string } {
  const text = withoutBrackets(what).replace(/\s+(?:any ?more|at all)$/i, '');
  const known = FOOD_WORDS.find(([zh, en]) => zh === text || singularOf(en) === singularOf(text));
  if (!known) return { zh: text, en: text };
  return { zh: known[0], en: known[0] === text ? known[1] : text.toLowerCase() };
}

/**
 * Finds lasting facts in the user's lines of a conversation, which the prompt contains. `content` is English
 * where the words are known; `content_display` has the language that the prompt asks for.
 */
export function extractMemories(prompt: string): Memory[] {
  const conversation = prompt.split('Conversation to analyze:').pop() ?? '';
  const [talk, instructions = ''] = conversation.split('Return ONLY a valid JSON array');
  const chinese = instructions.includes('中文');
  const spoken = talk
    .split('\n')
    .filter((line) => line.startsWith('User: '))
    .map((line) => line.slice(6));

  const found = new Map<string, Memory>();
  for (const line of spoken)
    for (const { says, category, confidence, tell } of PATTERNS)
      for (const [, what] of withoutOtherPeople(line).matchAll(says)) {
        const words = inBothLanguages(what);
        const content = capital(tell(words.en).en);
        if (!found.has(content))
          found.set(content, {
            content,
            content_display: chinese ? tell(words.zh).zh : content,
            category,
            confidence,
          });
      }
  return [...found.values()].slice(0, MOST);
}
