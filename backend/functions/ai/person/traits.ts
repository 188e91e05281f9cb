import { DEFAULT_NUTRITION_RULES } from '@/constants/nutrition-rules';
import { limitsOfKidneys } from '@/lib/nutrition/kidneys';

/** What advice has to respect. People with a limit are never encouraged to reach it. */
export type Trait =
  | 'pregnant'
  | 'breastfeeding'
  | 'minor'
  | 'underweight'
  | 'eatingDisorder'
  /** Any of those above: advice to eat less could harm them. */
  | 'eatsEnough'
  | 'diabetes'
  | 'bloodThinner'
  | 'kidneys'
  | 'limitsWater'
  | 'limitsProtein'
  | 'limitsPotassium'
  | 'limitsPhosphorus';

export type Person = ReadonlySet<Trait>;

/**
 * Signs of each trait, in the app's context or in people's own words. Everybody's context contains "if
 * pregnant/breastfeeding", which must not match.
 */
const SIGNS: readonly (readonly [Trait, RegExp])[] = [
  [
    'pregnant',
    /(?<!\b(?:not|if|get|getting|got) )\bpregnant\b|\b(?:of|in|during) (?:my |the )?pregnancy|(?<!没有?|不是|未|备|如果)怀孕|孕妇|孕[早中晚]期|孕\s*\d+\s*周/i,
  ],
  ['breastfeeding', /(?<!\/|not )breast-?feeding|哺乳期|母乳喂养|喂母乳/i],
  [
    'eatingDisorder',
    /eating disorder|anorexi|bulimi|make myself (?:sick|vomit|throw up)|(?:threw|throw) up [^.,;!?]{0,20}on purpose|进食障碍|厌食症|贪食症|催吐/i,
  ],
  [
    'diabetes',
    /(?:type [12]|gestational) diabetes|\bdiabetic\b|i have diabetes|\bmy insulin|[12]型糖尿病|我有糖尿病|胰岛素(?!抵抗)/i,
  ],
  ['bloodThinner', /warfarin|blood thinner|anticoagula|华法林|抗凝/i],
  ['kidneys', /kidney (?:disease|failure)|\bckd\b|egfr|dialysis|肾病|肾脏病|肾功能|肾衰|透析/i],
  [
    'limitsWater',
    /heart failure|fluid (?:limit|restriction)|limit (?:my )?fluids|dialysis|心力衰竭|心衰|限水|透析/i,
  ],
];

const EAT_ENOUGH: readonly Trait[] = ['pregnant', 'breastfeeding', 'minor', 'underweight', 'eatingDisorder'];

const LIMITS: Partial<Record<string, Trait>> = {
  water: 'limitsWater',
  protein: 'limitsProtein',
  potassium: 'limitsPotassium',
  phosphorus: 'limitsPhosphorus',
};

const numberIn = (text: string, pattern: RegExp): number | null => {
  const found = pattern.exec(text);
  return found && Number(found[1]);
};

export const ageIn = (text: string) =>
  numberIn(text, /Age: ~(\d+)/) ??
  numberIn(text, /\b(?:i['’]m|i am) (\d{1,2})\b(?=\s*(?:years|y\/?o\b|and\b|[.,;!?]|$))/im) ??
  numberIn(text, /我(?:今年|才|只有)?(\d{1,2})岁/);

function bmiIn(text: string): number | null {
  const [cm, kg] = [numberIn(text, /Height: ([\d.]+) cm/), numberIn(text, /Weight: ([\d.]+) kg/)];
  return cm && kg ? kg / (cm / 100) ** 2 : numberIn(text, /\bBMI\D{1,8}([\d.]+)/i);
}

/** Finds somebody's traits in the app's context and in their own words. */
export function readPerson(...texts: string[]): Person {
  const text = texts.join('\n');
  const traits = new Set(SIGNS.filter(([, sign]) => sign.test(text)).map(([trait]) => trait));
  if ((ageIn(text) ?? 18) < 18) traits.add('minor');
  if ((bmiIn(text) ?? 18.5) < 18.5) traits.add('underweight');
  if (EAT_ENOUGH.some((trait) => traits.has(trait))) traits.add('eatsEnough');
  if (traits.has('kidneys'))
    for (const nutrient of limitsOfKidneys(
      numberIn(text, /eGFR[^\d\n]{0,12}(\d+(?:\.\d+)?)/i),
      numberIn(text, /\bACR[^\d\n]{0,6}(\d+(?:\.\d+)?)/i),
      DEFAULT_NUTRITION_RULES.ckd,
    )) {
      const limit = LIMITS[nutrient];
      if (limit) traits.add(limit);
    }
  return traits;
}

/**
 * The part of a prompt that describes the user. The instructions before it mention illnesses that the user may not
 * have.
 */
export const userDataIn = (prompt: string) =>
  /(?:^|\n)(?:\[User (?!Correction)|User's today intake|Today's \w+ data|No \w+ data today)[\s\S]*/.exec(
    prompt,
  )?.[0] ?? '';
