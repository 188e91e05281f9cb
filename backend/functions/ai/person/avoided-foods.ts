import type { Bilingual } from '../locale';
import { findFoods } from '../reading/find-foods';
import { inBothLanguages, singularOf } from '../reading/food-names';
import { ALLERGIC, FORBIDDEN, withoutBrackets } from '../reading/forbidden-foods';

/** Food that somebody is allergic to or avoids. `words` finds it in a text, and dishes that are made of it. */
export interface Avoided {
  name: Bilingual;
  words: { test: (text: string) => boolean };
  allergic: boolean;
}

const GROUPS = {
  nuts: {
    name: ['坚果', 'nuts'],
    words:
      /\b(?:nut|peanut|almond|cashew|walnut|hazelnut|pecan|pistachio|macadamia|marzipan|praline|pesto)s?\b|坚果|花生|杏仁|腰果|核桃|榛子|开心果|巴旦木/i,
  },
  shellfish: {
    name: ['虾蟹贝类', 'shellfish'],
    words:
      /\b(?:shellfish|seafood|shrimp|prawn|crab|lobster|clam|mussel|oyster|scallop|squid)s?\b|海鲜|虾|蟹|贝|蛤|蚝|牡蛎|鱿鱼/i,
  },
  fish: {
    name: ['鱼', 'fish'],
    words: /\b(?:fish|seafood|salmon|cod|tuna|trout|mackerel|sardines?|sushi)\b|海鲜|鱼|寿司/i,
  },
  milk: {
    name: ['牛奶', 'milk'],
    words:
      /(?<!\b(?:soy|oat|rice|almond|coconut) )\bmilk|\b(?:dairy|yogh?urt|cheese\w*|cream|latte|cappuccino|pizza|whey|lactose)\b|(?<!peanut )\bbutter\b|(?<![豆椰麦仁奶])奶(?!奶)|乳|芝士|黄油|拿铁|卡布奇诺|冰淇淋|披萨/i,
  },
  eggs: {
    name: ['鸡蛋', 'eggs'],
    words: /\b(?:eggs?|omelet\w*|mayonnaise|cakes?|pancakes?)\b|蛋(?!白质)/i,
  },
  soy: {
    name: ['大豆', 'soy'],
    words: /\b(?:soy\w*|tofu|edamame|miso|tempeh)\b|豆[腐浆奶干]|大豆|黄豆|毛豆|酱油/i,
  },
  wheat: {
    name: ['小麦', 'wheat'],
    words:
      /\b(?:wheat|gluten|bread|toast|noodles?|pasta|buns?|dumplings?|pizza|burgers?|cakes?|cereals?)\b|小麦|全麦|麸质|面[条包食]|牛肉面|意面|吐司|馒头|包子|饺子|蛋糕|披萨|汉堡/i,
  },
  meat: {
    name: ['肉', 'meat'],
    words:
      /\b(?:meat|beef|chicken|pork|lamb|poultry|ham|bacon|burgers?|dumplings?)\b|肉|禽|鸡胸|牛排|汉堡|饺子/i,
  },
} satisfies Record<string, { name: Bilingual; words: RegExp }>;

type Group = keyof typeof GROUPS;

interface Diet {
  allergic?: readonly Group[];
  leavesOut?: readonly Group[];
}

/** The allergies and diets that users can choose in the set-up, by the keys that the app sends. */
const DIETS: Partial<Record<string, Diet>> = {
  nut_allergy: { allergic: ['nuts'] },
  // The Chinese name of this choice covers all seafood, unlike the English one.
  shellfish_allergy: { allergic: ['shellfish'], leavesOut: ['fish'] },
  soy_allergy: { allergic: ['soy'] },
  egg_allergy: { allergic: ['eggs'] },
  wheat_allergy: { allergic: ['wheat'] },
  celiac: { allergic: ['wheat'] },
  gluten_free: { leavesOut: ['wheat'] },
  lactose_intolerance: { leavesOut: ['milk'] },
  pescatarian: { leavesOut: ['meat'] },
  lacto_ovo_vegetarian: { leavesOut: ['meat', 'fish', 'shellfish'] },
  lacto_vegetarian: { leavesOut: ['meat', 'fish', 'shellfish', 'eggs'] },
  ovo_vegetarian: { leavesOut: ['meat', 'fish', 'shellfish', 'milk'] },
  vegan: { leavesOut: ['meat', 'fish', 'shellfish', 'eggs', 'milk'] },
};

/** Other phrases for an allergy. They need not name a food: "my seasonal allergy". */
const ALSO_ALLERGIC = [/\b([\w-]{2,20}) allergy/gi, /([^，。；！？\s不对吃喝]{1,6})过敏/g];
const INTOLERANT = [/\b(lactose|gluten) intoleran/gi, /(乳糖|麸质)不耐/g];

const namesIn = (known: string, patterns: readonly RegExp[]) =>
  patterns
    .flatMap((told) => [...known.matchAll(told)])
    .flatMap(([, names]) => withoutBrackets(names).split(/ and | or |,|、|和/))
    .filter((name) => name.trim());

const groupsOf = (name: string) =>
  Object.values(GROUPS).filter((group) => group !== GROUPS.meat && group.words.test(name));

/** Food outside the groups, found by its name alone. The user chose the name, so it is not used as a pattern. */
function literally(name: string, allergic: boolean): Avoided {
  const { zh, en } = inBothLanguages(name);
  const words = [zh.toLowerCase(), singularOf(en)].filter(Boolean);
  const test = (text: string) => words.some((word) => text.toLowerCase().includes(word));
  return { name: [zh, en], words: { test }, allergic };
}

/** Matches what is forbidden only in part, such as "rice at night" and "much salt". */
const IN_PART =
  /\b(?:at|in|on|for|after|before|until|when|if|now|today|tonight|much|many|yet)\b|晚上|现在|今天/i;

/**
 * The groups that are forbidden along with a food: no dairy also means no pizza, but no pizza does not mean no milk.
 */
const groupsForbiddenWith = (name: string) =>
  groupsOf(name).filter(
    (group) => !findFoods(name).foods.length || group.name[0] === inBothLanguages(name).zh,
  );

function toldIn(known: string): Avoided[] {
  const read = (patterns: readonly RegExp[], groupsIn: typeof groupsOf, allergic: boolean, isFood: boolean) =>
    namesIn(known, patterns).flatMap((name): Avoided[] => {
      const groups = groupsIn(name);
      return isFood && groups.length === 0
        ? [literally(name, allergic)]
        : groups.map((group) => ({ ...group, allergic }));
    });
  return [
    ...read(ALLERGIC, groupsOf, true, true),
    ...read(ALSO_ALLERGIC, groupsOf, true, false),
    ...read(INTOLERANT, groupsOf, false, false),
    ...read(FORBIDDEN, groupsForbiddenWith, false, true).filter(({ name }) => !IN_PART.test(name.join(' '))),
  ];
}

/** What somebody must not have, according to the app's context and their own words. Allergies come first. */
export function avoidedBy(known: string): Avoided[] {
  const keys = [...known.matchAll(/Dietary restrictions: ([\w, ]+)/g)].flatMap(([, list]) =>
    list.split(', '),
  );
  const chosen = keys.flatMap((key) => {
    const { allergic = [], leavesOut = [] } = DIETS[key] ?? {};
    return [
      ...allergic.map((group) => ({ ...GROUPS[group], allergic: true })),
      ...leavesOut.map((group) => ({ ...GROUPS[group], allergic: false })),
    ];
  });
  return [...chosen, ...toldIn(known)].sort((a, b) => Number(b.allergic) - Number(a.allergic));
}

const without = (patterns: readonly RegExp[], said: string) =>
  patterns.reduce((text, told) => text.replace(told, ''), said);
/** Removes phrases such as "I am allergic to nuts", which name food that is not part of a meal. */
export const withoutAllergies = (said: string) =>
  without([...ALLERGIC, ...INTOLERANT, ...ALSO_ALLERGIC], said);

/** Matches food that is left out, as in "without nuts". */
const NOT_EATEN =
  /\b(?:without|no|instead of|free of) (?:any )?\w+|\b\w+-free\b|(?:不含|没有|不加|不放|代替)[^，。；！？]{1,4}/gi;

/** Removes all phrases that name food which is not eaten, such as "I can't eat nuts" and "without nuts". */
export const withoutRefusedFood = (said: string) =>
  without([...FORBIDDEN, NOT_EATEN], withoutAllergies(said));
