/*
 * Pulls allergies, foods to avoid and habits out of a prompt by pattern matching. The prompt is
 * cut down to the user's own lines, and clauses about other people are dropped from each line.
 * Every pattern then runs over what is left. The captured words go through `tell`, whose English
 * sentence serves as both text and key, so a repeated fact is kept once.
 */
import { capital } from '../locale';
import { withoutOtherPeople } from '../reading/clauses';
import { inBothLanguages } from '../reading/food-names';
import { ALLERGIC, FORBIDDEN } from '../reading/forbidden-foods';

interface Memory {
  content: string;
  content_display: string;
  category: 'health_condition' | 'dietary' | 'lifestyle';
  confidence: number;
}

/**
 * `says` needs the `g` flag, or `matchAll` throws, and its first group must capture the words
 * passed to `tell`.
 */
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

/**
 * Finds lasting facts in the user's lines of a conversation, which the prompt contains. `content` is English
 * where the words are known; `content_display` has the language that the prompt asks for.
 */
export function extractMemories(prompt: string): Memory[] {
  const conversation = prompt.split('Conversation to analyze:').pop() ?? '';
  const [talk, instructions = ''] = conversation.split('Return ONLY a valid JSON array');
  // Only the instructions behind the conversation decide the display language, so Chinese words
  // from the user don't switch it.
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
  // A Map keeps insertion order, so the facts from the earliest lines survive the cut.
  return [...found.values()].slice(0, MOST);
}
