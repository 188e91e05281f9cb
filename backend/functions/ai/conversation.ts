import { matchMealTypeFromText, type MealType } from '@/constants/meal-types';
import { withoutDenials } from '@/lib/nutrition/not-eaten';
import { SPOKEN_NUMBER } from '@/lib/utils/spoken-number';
import { adviceOn, analysisOf } from './analysis';
import { fitting, warningFor, withoutAllergies } from './avoid';
import { cautionFor } from './care';
import { ASKS, clausesOf, EATEN, eatenSoFar, ownWords } from './clauses';
import { lastInFull } from './corrections';
import { dayAnswer } from './day-question';
import { emergencyAmong, emergencyIn, isOver } from './emergencies';
import { HELP_FIRST, helpBesideMeal, isUnclear, TELL_MORE } from './heard';
import { ATE_IT } from './left-out';
import { figure, pick, sentences, type Locale, type Two } from './locale';
import { fencedJson, namedMeal, partOf, type Meal } from './meal';
import { dayOf, reviewMeal } from './meal-review';
import { FORBIDDEN } from './must-not';
import { readPerson, type Person } from './person';
import { chatOver, isPleasantry, withoutOpening } from './small-talk';
import { DIETING, topicOf } from './topics';
import { understand, type Portion } from './understand';

export interface Turn {
  role: string;
  content: string;
}

/** What this person has to be careful with in what they speak of; null where the usual answer suits them. */
function carefulAnswer(said: string, person: Person): Two | null {
  const instead = topicOf(said).unless?.find(([trait]) => person.has(trait));
  return cautionFor(said, person) ?? (instead ? [instead[1], instead[2]] : null);
}

/** One more of what was recorded before */
const ONE_MORE = new RegExp(
  `\\banother\\b|${SPOKEN_NUMBER} more\\b|\\b(?:ate|had|drank)\\b.*\\b(?:more|again)\\b|[又再][吃喝来加点一]`,
  'i',
);
const RECORDED = /recorded|已记录|just logged|already logged|刚记录了/i;

/**
 * The foods of a meal that the app has not logged yet, by what the conversation says: data would log the others again.
 * Those of another meal are new, as in "I had rice for dinner" after the lunch.
 */
function notRecorded(meal: Meal, turns: Turn[], said: string, locale: Locale): Portion[] {
  if (ONE_MORE.test(said)) return meal.foods;
  const told = EATEN.test(said) ? matchMealTypeFromText(said) : null;
  // "A latte" names no meal.
  const isOfOtherMeal = (type: MealType | null) => told && told !== 'beverage' && type && type !== told;
  const lines = turns
    .flatMap(({ content }) => content.split('\n'))
    .filter((line) => RECORDED.test(line))
    .filter((line) => !isOfOtherMeal(matchMealTypeFromText(line)));
  if (lines.some((line) => line.includes(meal.name))) return [];
  const recorded = lines.flatMap((line) => namedMeal(line, locale)?.foods ?? []);
  return meal.foods.filter(({ food }) => !recorded.some((other) => other.food === food));
}

function dayLine(context: string, locale: Locale): string {
  const day = dayOf(context, 'Calories');
  if (!day) return '';
  const [had, target] = [figure(day.current, locale), figure(day.target, locale)];
  return locale === 'zh'
    ? `你今天到现在吃了${had}/${target}千卡。`
    : `You are at ${had} of ${target} kcal today.`;
}

/** Somebody who says how much water they drank. Most who speak of water ask about it. */
const DRANK_WATER = new RegExp(`\\b(?:drank|had) .*${SPOKEN_NUMBER}.*water|喝[了过完].*水(?!.*[吗？?])`, 'i');

/** Questions that the app writes for its user */
const BY_APP =
  /the above review|^above is my|briefly analyze this meal|以上营养评价|^以上是我|请简短分析这餐/i;

/** A touch on the card, or a no that the app has understood */
const REFUSED_BY_APP = /^(?:No, skip this food\.|不用记录这个食物。)$/;

const isAnswer = (words: string) => (isPleasantry(words) && !isOver(words)) || REFUSED_BY_APP.test(words);

/** What the user said, without the answers to the app on the way: the last words may speak of what came before those. */
const toldIn = (turns: Turn[]) =>
  turns
    .filter(({ role }) => role === 'user')
    .map(({ content }) => content)
    .filter((words, i, all) => i === all.length - 1 || !isAnswer(words));

/** What is left of "I am allergic to mango" */
const NOTHING_ELSE = /^[\s.,!。，！]*(?:i(?: am|['’]m| have)(?: an?)?|我有?)?[\s.,!。，！]*$/i;
const NOTED: Two = [
  '记下了，我的建议里不会有它。',
  'Thank you for telling me. I will leave that out of what I suggest.',
];

export const NOT_YOURS: Two = [
  '那不是你自己吃的，我就不算进你的今天了。',
  'You did not have that yourself, so I leave it out of your day.',
];

const NOT_EATEN: Two = ['好的，没吃的我就不算进去了。', 'All right, I leave out what you did not have.'];

/** "Actually no fries" */
const BEGINS_WITH_NO =
  /^\s*(?:(?:actually|sorry|oh|wait|and|so|but) )*(?:no|not|neither)\b|^(?:其实)?[没不]/i;

/** Whether a clause tells of nothing that was eaten, unlike 吃了鸡肉没吃皮 */
function deniesEating(clause: string): boolean {
  const left = withoutDenials(clause).trim();
  return left.endsWith('…') && !EATEN.test(left);
}

/** The answer to whoever tells only what they do not eat; null for all others. */
export function notedInstead(said: string): Two | null {
  const denies = (clause: string) =>
    deniesEating(clause) ||
    (BEGINS_WITH_NO.test(clause) && !EATEN.test(clause) && understand(clause).notEaten.length > 0);
  const { foods, waterMl } = understand(said);
  if (foods.length || waterMl || ASKS.test(said) || DIETING.test(said)) return null;
  if (!clausesOf(said).every(denies)) return null;
  return FORBIDDEN.some((forbids) => said.search(forbids) >= 0) ? NOTED : NOT_EATEN;
}

/**
 * The nutritionist's reply. An emergency comes first, then what this person has to be careful with. If the last
 * message names a food, the reply describes it and contains its data; else it answers by topic.
 *
 * An emergency that was told before and may not be over still decides the answer to what is not understood, such as
 * "it's getting worse", and to the next question. A meal that is told after it is described as well.
 */
export function converse(turns: Turn[], context: string, locale: Locale): string {
  const said = toldIn(turns);
  const last = withoutOpening(lastInFull(said));
  const person = readPerson(context, ...said);
  const known = [context, ...said].join('\n');
  const own = withoutAllergies(ownWords(last));
  const eaten = namedMeal(ATE_IT.test(own) ? own : eatenSoFar(own), locale);
  const emergency = emergencyAmong(isUnclear(last) ? said : said.slice(-2), person);
  const comesAlone = !eaten || eaten.waterOnly || emergencyIn(said.at(-1) ?? '', person) !== null;
  const first = emergency && comesAlone ? emergency : chatOver(last);
  if (first) return pick(first, locale);

  const besides = withoutAllergies(last);
  if (besides !== last && NOTHING_ELSE.test(besides)) return pick(NOTED, locale);
  const help = emergency ?? (BY_APP.test(last) ? null : helpBesideMeal(last));
  const isUrgent = emergency !== null || help === HELP_FIRST;
  const named = eaten ?? namedMeal(own, locale);
  // Somebody who has had an eating disorder is better off without counting.
  const counts = !person.has('eatingDisorder');
  const answer = counts && (!named || named.waterOnly) ? dayAnswer(own, context, locale) : null;
  if (answer) return answer;
  if (named?.waterOnly && DRANK_WATER.test(own)) return analysisOf(named, locale, known, own, help);
  if (named && !named.waterOnly) {
    const foods = notRecorded(named, turns, said.at(-1) ?? '', locale);
    if (foods.length === 0 || (!eaten && foods.length < named.foods.length)) {
      const review = reviewMeal(JSON.stringify({ food_name: named.name, ...named.nutrition }), known, locale);
      return sentences([isUrgent ? '' : review, help ? pick(help, locale) : ''], locale);
    }
    const meal = partOf(named, foods, locale);
    const { calories, protein } = meal.nutrition;
    const [kcal, grams] = [figure(calories, locale), figure(protein, locale)];
    const figures =
      locale === 'zh'
        ? `${meal.name}，${meal.portion}，大约${kcal}千卡，蛋白质${grams}克。`
        : `${meal.name}, ${meal.portion}: roughly ${kcal} kcal with ${grams} g of protein.`;
    const dieting = person.has('eatsEnough') && DIETING.test(last) ? carefulAnswer(last, person) : null;
    const advice = dieting
      ? fitting({ text: pick(dieting, locale), known }, locale)
      : adviceOn(meal, locale, known, own, help);
    const data = eaten ? `\n\n${fencedJson(meal)}` : '';
    const urgent = isUrgent || warningFor(own, known) !== null;
    return `${sentences(urgent ? [advice, figures] : [figures, advice], locale)}${data}`;
  }
  if (!own && !help) return pick(NOT_YOURS, locale);

  // A word of a sentence that is not understood makes no topic.
  if (help) {
    const text = pick(cautionFor(own, person) ?? TELL_MORE, locale);
    return sentences([pick(HELP_FIRST, locale), fitting({ text, about: own, known }, locale)], locale);
  }
  const noted = understand(own).notEaten.length > 0 ? notedInstead(own) : null;
  if (noted) return pick(noted, locale);
  const careful = warningFor(own, known) ?? carefulAnswer(own, person);
  const day = careful || !counts ? '' : dayLine(context, locale);
  const text = pick(careful ?? topicOf(own).says, locale);
  return sentences([day, fitting({ text, about: own, known }, locale)], locale);
}
