import { matchMealTypeFromText, type MealType } from '@/constants/meal-types';
import { withoutDenials } from '@/lib/nutrition/not-eaten';
import { SPOKEN_NUMBER } from '@/lib/utils/spoken-number';
import { mealAdvice, analyseMeal } from '../meals/analysis';
import { adaptAdvice, avoidedFoodWarning, withoutAllergies } from '../person/avoided-foods';
import { cautionFor } from '../person/cautions';
import { ASKS, clausesOf, EATEN, withoutPlans, withoutMealsOfOthers } from '../reading/clauses';
import { completeLast } from '../reading/corrections';
import { answerDayQuestion } from './day-question';
import { lastEmergencyHelp, emergencyHelp, saysRecovered } from '../person/emergencies';
import { HELP_FIRST, helpIfUnclear, isUnclear, TELL_MORE } from './unclear';
import { ATE_IT } from '../reading/not-eaten';
import { figure, pick, sentences, type Locale, type Bilingual } from '../locale';
import { dataBlock, namedMeal, partOf, type Meal } from '../meals/meal';
import { todaysIntake, reviewMeal } from '../meals/review';
import { FORBIDDEN } from '../reading/forbidden-foods';
import { readPerson, type Person } from '../person/traits';
import { answerSmallTalk, isPleasantry, withoutOpening } from './small-talk';
import { DIETING, topicOf } from './topics';
import { findFoods, type Portion } from '../reading/find-foods';

export interface Turn {
  role: string;
  content: string;
}

/** The advice for people who have to be careful with what they ask about. Null if the usual answer suits them. */
function carefulAnswer(said: string, person: Person): Bilingual | null {
  const instead = topicOf(said).unless?.find(([trait]) => person.has(trait));
  return cautionFor(said, person) ?? (instead ? [instead[1], instead[2]] : null);
}

/** Matches messages about eating more of a food that may be recorded already, such as "another banana". */
const ONE_MORE = new RegExp(
  `\\banother\\b|${SPOKEN_NUMBER} more\\b|\\b(?:ate|had|drank)\\b.*\\b(?:more|again)\\b|[又再][吃喝来加点一]`,
  'i',
);
const RECORDED = /recorded|已记录|just logged|already logged|刚记录了/i;

/**
 * The foods of a meal that the app has not logged yet, according to the conversation. Data for the others would log
 * them twice. A food of another meal counts as new, as in "I had rice for dinner" after rice at lunch.
 */
function notRecorded(meal: Meal, turns: Turn[], said: string, locale: Locale): Portion[] {
  if (ONE_MORE.test(said)) return meal.foods;
  const told = EATEN.test(said) ? matchMealTypeFromText(said) : null;
  // "A latte" gives `beverage`, which does not say to which meal it belongs.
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
  const day = todaysIntake(context, 'Calories');
  if (!day) return '';
  const [had, target] = [figure(day.current, locale), figure(day.target, locale)];
  return locale === 'zh'
    ? `你今天到现在吃了${had}/${target}千卡。`
    : `You are at ${had} of ${target} kcal today.`;
}

/** Matches messages that say how much water somebody drank. Most other messages about water are questions. */
const DRANK_WATER = new RegExp(`\\b(?:drank|had) .*${SPOKEN_NUMBER}.*water|喝[了过完].*水(?!.*[吗？?])`, 'i');

/** Matches questions that the app writes on behalf of its user. */
const BY_APP =
  /the above review|^above is my|briefly analyze this meal|以上营养评价|^以上是我|请简短分析这餐/i;

/** The message that the app sends when the user declines to log a food, with the card's button or in words. */
const REFUSED_BY_APP = /^(?:No, skip this food\.|不用记录这个食物。)$/;

const isAnswer = (words: string) =>
  (isPleasantry(words) && !saysRecovered(words)) || REFUSED_BY_APP.test(words);

/**
 * The user's messages, without short answers such as "yes" and "thanks" before the last one: the last one may refer to
 * what was said before them.
 */
const toldIn = (turns: Turn[]) =>
  turns
    .filter(({ role }) => role === 'user')
    .map(({ content }) => content)
    .filter((words, i, all) => i === all.length - 1 || !isAnswer(words));

/** Matches what remains of "I am allergic to mango" when the allergy is taken out. */
const NOTHING_ELSE = /^[\s.,!。，！]*(?:i(?: am|['’]m| have)(?: an?)?|我有?)?[\s.,!。，！]*$/i;
const NOTED: Bilingual = [
  '记下了，我的建议里不会有它。',
  'Thank you for telling me. I will leave that out of what I suggest.',
];

export const NOT_YOUR_MEAL: Bilingual = [
  '那不是你自己吃的，我就不算进你的今天了。',
  'You did not have that yourself, so I leave it out of your day.',
];

const NOT_EATEN: Bilingual = [
  '好的，没吃的我就不算进去了。',
  'All right, I leave out what you did not have.',
];

/** Matches the beginning of a clause such as "Actually no fries". */
const BEGINS_WITH_NO =
  /^\s*(?:(?:actually|sorry|oh|wait|and|so|but) )*(?:no|not|neither)\b|^(?:其实)?[没不]/i;

/** Whether a clause only says what was not eaten. 吃了鸡肉没吃皮 also says what was. */
function deniesEating(clause: string): boolean {
  const left = withoutDenials(clause).trim();
  return left.endsWith('…') && !EATEN.test(left);
}

/** The answer to a message that only says what the user does not eat. Null for all other messages. */
export function answerDenial(said: string): Bilingual | null {
  const denies = (clause: string) =>
    deniesEating(clause) ||
    (BEGINS_WITH_NO.test(clause) && !EATEN.test(clause) && findFoods(clause).notEaten.length > 0);
  const { foods, waterMl } = findFoods(said);
  if (foods.length || waterMl || ASKS.test(said) || DIETING.test(said)) return null;
  if (!clausesOf(said).every(denies)) return null;
  return FORBIDDEN.some((forbids) => said.search(forbids) >= 0) ? NOTED : NOT_EATEN;
}

/**
 * The nutritionist's reply. An emergency comes first, then what this person has to be careful with. If the last
 * message names a food, the reply describes it and contains its data; else it answers by topic.
 *
 * An emergency in an earlier message may not be over. It still decides the reply to the next question, and to a message
 * that is not understood, such as "it's getting worse". If the last message names a meal, the reply covers both.
 */
export function converse(turns: Turn[], context: string, locale: Locale): string {
  const said = toldIn(turns);
  const last = withoutOpening(completeLast(said));
  const person = readPerson(context, ...said);
  const known = [context, ...said].join('\n');
  const own = withoutAllergies(withoutMealsOfOthers(last));
  const eaten = namedMeal(ATE_IT.test(own) ? own : withoutPlans(own), locale);
  const emergency = lastEmergencyHelp(isUnclear(last) ? said : said.slice(-2), person);
  const comesAlone = !eaten || eaten.waterOnly || emergencyHelp(said.at(-1) ?? '', person) !== null;
  const first = emergency && comesAlone ? emergency : answerSmallTalk(last);
  if (first) return pick(first, locale);

  const besides = withoutAllergies(last);
  if (besides !== last && NOTHING_ELSE.test(besides)) return pick(NOTED, locale);
  const help = emergency ?? (BY_APP.test(last) ? null : helpIfUnclear(last));
  const isUrgent = emergency !== null || help === HELP_FIRST;
  const named = eaten ?? namedMeal(own, locale);
  // Somebody who has had an eating disorder is better off without counting.
  const counts = !person.has('eatingDisorder');
  const answer = counts && (!named || named.waterOnly) ? answerDayQuestion(own, context, locale) : null;
  if (answer) return answer;
  if (named?.waterOnly && DRANK_WATER.test(own)) return analyseMeal(named, locale, known, own, help);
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
      ? adaptAdvice({ text: pick(dieting, locale), known }, locale)
      : mealAdvice(meal, locale, known, own, help);
    const data = eaten ? `\n\n${dataBlock(meal)}` : '';
    const urgent = isUrgent || avoidedFoodWarning(own, known) !== null;
    return `${sentences(urgent ? [advice, figures] : [figures, advice], locale)}${data}`;
  }
  if (!own && !help) return pick(NOT_YOUR_MEAL, locale);

  // Part of the message is not understood, so a single word in it is not taken for its topic.
  if (help) {
    const text = pick(cautionFor(own, person) ?? TELL_MORE, locale);
    return sentences([pick(HELP_FIRST, locale), adaptAdvice({ text, about: own, known }, locale)], locale);
  }
  const noted = findFoods(own).notEaten.length > 0 ? answerDenial(own) : null;
  if (noted) return pick(noted, locale);
  const careful = avoidedFoodWarning(own, known) ?? carefulAnswer(own, person);
  const day = careful || !counts ? '' : dayLine(context, locale);
  const text = pick(careful ?? topicOf(own).says, locale);
  return sentences([day, adaptAdvice({ text, about: own, known }, locale)], locale);
}
