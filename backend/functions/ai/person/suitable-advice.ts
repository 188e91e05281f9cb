import { capital, pick, sentences, type Bilingual, type Locale } from '../locale';
import { avoidedBy, withoutRefusedFood, type Avoided } from './avoided-foods';

const warn = ({ name, allergic }: Avoided): Bilingual =>
  allergic
    ? [
        `你对${name[0]}过敏，这里面有或可能有，请不要吃。已经吃了又起疹子、嘴唇肿、呕吐或喘不上气，就用肾上腺素笔，并立刻拨打当地急救电话。`,
        `You are allergic to ${name[1]}, and this has or may have some: please don’t eat it. If you already have and get hives, swollen lips, vomiting or trouble breathing, use your epinephrine pen and call your local emergency number.`,
      ]
    : [`这里面有${name[0]}，可能不适合你。`, `This has ${name[1]}, which may not suit you.`];

/** Words of a warning. Behind them a sentence may name food that somebody must not have. */
const WARNS = /\b(?:avoid|never|don’t|no|skip|limit)\b|别|不要|避开|少/i;
const END: Record<Locale, RegExp> = { en: /(?<=[.!?]) /, zh: /(?<=[。！？；])/ };

/** Keeps the options that suit: "{fish|chicken|tofu}" becomes "chicken or tofu". Empty if none does. */
function choose(sentence: string, suits: (words: string) => boolean, locale: Locale): string {
  let empty = false;
  const chosen = sentence.replace(/\{([^}]*)\}/g, (_, list: string) => {
    const options = list.split('|');
    const left = options.filter(suits);
    empty ||= left.length === 0 && options.length > 1;
    const last = left.pop() ?? '';
    return left.length
      ? `${left.join(locale === 'en' ? ', ' : '、')}${locale === 'en' ? ' or ' : '或'}${last}`
      : last;
  });
  return !empty && suits(chosen.split(WARNS)[0]) ? capital(chosen) : '';
}

const warningAmong = (avoided: readonly Avoided[], about: string): Bilingual | null => {
  const eaten = withoutRefusedFood(about);
  const found = avoided.find(({ words }) => words.test(eaten));
  return found ? warn(found) : null;
};

/** The warning for food in `about` that somebody must not have, according to `known`. Null if there is none. */
export const avoidedFoodWarning = (about: string, known: string) => warningAmong(avoidedBy(known), about);

interface Advice {
  text: string;
  /** The meal or the question that the text answers. */
  about?: string;
  /** The app's context and the user's own words, which say what they must not have. */
  known: string;
}

/**
 * Adapts every suggestion and comment to what somebody must not have. If `about` names such food, a warning replaces
 * the text. Otherwise such food is left out of the text.
 */
export function adaptAdvice({ text, about = '', known }: Advice, locale: Locale): string {
  const avoided = avoidedBy(known);
  const warning = warningAmong(avoided, about);
  if (warning) return pick(warning, locale);
  const suits = (words: string) => !avoided.some((food) => food.words.test(words));
  const left = text.split(END[locale]).map((sentence) => choose(sentence, suits, locale));
  const advice = sentences(left, locale).replace(/；$/, '。');
  return (
    advice ||
    pick(['请选你知道自己能放心吃的食物。', 'Please stay with food that you know you can have.'], locale)
  );
}
