/** Each line lists the names under which people ask for one supplement. */
const GROUPS = [
  ['维生素D', '维D', 'Vitamin D', 'Vit D'],
  ['维生素C', '维C', 'Vitamin C', 'Vit C'],
  ['维生素B12', 'B12', 'Vitamin B12'],
  ['维生素B族', 'B族维生素', '复合维生素B', 'Vitamin B Complex', 'B Complex'],
  ['维生素A', 'Vitamin A'],
  ['维生素E', 'Vitamin E'],
  ['维生素K', 'Vitamin K'],
  ['复合维生素', '多种维生素', 'Multivitamin'],
  ['孕期维生素', '孕妇维生素', 'Prenatal', 'Prenatal Vitamin'],
  ['鱼油', '欧米伽3', 'Fish Oil', 'Omega-3', 'Omega 3'],
  ['镁', '镁片', 'Magnesium'],
  ['钙', '钙片', 'Calcium'],
  ['锌', '锌片', 'Zinc'],
  ['铁', '铁剂', 'Iron'],
  ['叶酸', 'Folic Acid', 'Folate'],
  ['生物素', 'Biotin'],
  ['益生菌', 'Probiotic', 'Probiotics'],
  ['辅酶Q10', 'CoQ10', 'Coenzyme Q10'],
  ['褪黑素', 'Melatonin'],
  ['胶原蛋白', 'Collagen'],
  ['南非醉茄', 'Ashwagandha'],
  ['苹果醋', 'Apple Cider Vinegar', 'ACV'],
  ['叶黄素', 'Lutein'],
  ['姜黄', 'Turmeric', 'Curcumin'],
  ['肌酸', 'Creatine'],
  ['蛋白粉', 'Protein Powder', 'Whey Protein'],
  ['电解质', 'Electrolytes'],
  ['DHA'],
];

const MAX_ALIASES = 8;
/**
 * Longer aliases are dropped, not shortened.
 */
const MAX_LENGTH = 24;

const BRACKETED = /[（(【[][^）)】\]]*[）)】\]]/g;
/**
 * The lookahead keeps "5 grams" from losing "5 g". It works for capitals too, because the pattern
 * ignores case.
 */
const DOSE = /\d[\d,.]*\s*(?:mg|mcg|µg|μg|ug|iu|g|ml|毫克|微克|国际单位|克|毫升|粒|片|颗|袋|滴)(?![a-z])/gi;
const FORM_EN =
  /\b(?:liquid\s+)?(?:liquid|soft\s?gels?|capsules?|caps|tablets?|tabs|chewables?|gumm(?:ies|y)|powder|drops|(?:ultra|extra) strength|advanced|formula|forte|supplement|plus)\b/gi;
const FORM_ZH = /软胶囊|胶囊|咀嚼片|片剂|泡腾片|软糖|粉剂|滴剂|口服液/g;

const isChinese = (text: string) => /[\u4E00-\u9FFF]/.test(text);
/**
 * Makes "Omega-3" and "Omega 3" equal, so that only the first of them becomes an alias.
 */
const normalise = (text: string) => text.toLowerCase().replace(/[\s\-·•_]/g, '');

/**
 * Each match becomes a space, so that the words around it do not grow together: "Calcium + Vitamin
 * D3 (Extra Strength)" ends as "Calcium Vitamin D3". The result is empty if the label holds
 * nothing else.
 */
const productName = (label: string) =>
  [BRACKETED, DOSE, FORM_EN, FORM_ZH, /[+&,，、/]+/g]
    .reduce((text, noise) => text.replace(noise, ' '), label)
    .replace(/\s{2,}/g, ' ')
    .trim();

/**
 * Returns a function that checks whether the name contains a term. "omega3" and "Omega - 3" contain "Omega-3", but
 * "environ" does not contain "iron".
 */
function createMatcher(name: string): (term: string) => boolean {
  const text = name
    .toLowerCase()
    .replace(/(vitamin|vit|维生素)\s*d\s*[23]/g, '$1 d')
    .replace(/(vitamin|vit|维生素)\s*k\s*[12]/g, '$1 k');
  const packed = normalise(text);
  // Chinese is written without spaces, so a term may stand anywhere in the packed name. Other
  // terms need an edge on both sides. They go into the pattern unescaped, so a term in `GROUPS`
  // must not contain characters that are special in a regular expression.
  return (term) =>
    isChinese(term)
      ? packed.includes(normalise(term))
      : new RegExp(`(?<![a-z0-9])${term.toLowerCase().replace(/[\s-]+/g, '[\\s-]*')}(?![a-z0-9])`).test(text);
}

export function supplementAliases(name: string): string[] {
  const matches = createMatcher(name);
  // One matching term brings in its whole group.
  const related = GROUPS.filter((terms) => terms.some(matches)).flat();
  // Starts with the full name, so "Vit C" is not listed as an alias of itself.
  const seen = new Set([normalise(name)]);
  const aliases = [productName(name), ...related].filter((alias) => {
    // A single Chinese character such as "锌" is a full name, but a single Latin letter is not.
    // This also drops an empty product name.
    const fits = alias.length >= (isChinese(alias) ? 1 : 2) && alias.length <= MAX_LENGTH;
    if (!fits || seen.has(normalise(alias))) return false;
    seen.add(normalise(alias));
    return true;
  });
  // Cut only after the filter, so that dropped names take up none of the places.
  return aliases.slice(0, MAX_ALIASES);
}

/** The drink's name without its details: "Latte" for "Latte · Oat milk". */
export function coffeeAliases(name: string): string[] {
  const alias = name.split(/[·•|]/)[0].replace(BRACKETED, '').trim();
  // "Espresso" has no details to remove, so its alias would equal the name and the list stays
  // empty.
  return alias && normalise(alias) !== normalise(name) ? [alias] : [];
}
