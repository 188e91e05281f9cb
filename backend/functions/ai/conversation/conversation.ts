import { SPOKEN_NUMBER } from '@/lib/utils/spoken-number';
import { figure, pick, sentences, type Bilingual, type Locale } from '../locale';
import { analyseMeal, mealAdvice } from '../meals/analysis';
import { dataBlock, mealFrom, partOf, type Meal } from '../meals/meal';
import { reviewMeal } from '../meals/review';
import { withoutAllergies } from '../person/avoided-foods';
import { cautionFor } from '../person/cautions';
import { emergencyHelp, lastEmergencyHelp } from '../person/emergencies';
import { adaptAdvice, avoidedFoodWarning } from '../person/suitable-advice';
import { todaysCalories } from '../person/todays-intake';
import { readPerson, type Person } from '../person/traits';
import { withoutMealsOfOthers, withoutPlans } from '../reading/clauses';
import { completeLast } from '../reading/corrections';
import { readMessage, withText, type Message } from '../reading/message';
import { ATE_IT } from '../reading/not-eaten';
import { answerDayQuestion } from './day-question';
import { answerAllergy, answerDenial, NOT_YOUR_MEAL } from './denials';
import { notYetRecorded } from './recorded-foods';
import { answerSmallTalk, withoutOpening } from './small-talk';
import { DIETING, topicOf } from './topics';
import { userMessages, type Turn } from './turns';
import { HELP_FIRST, helpIfUnclear, TELL_MORE, unclearClauses } from './unclear';

/** What the reply to the last message depends on. */
interface Situation {
  /** The last message, without an opening such as "Yes," and with the foods that it refers to. */
  last: Message;
  /** The part of the last message that is about the user's own food. */
  own: Message;
  person: Person;
  /** The app's context. */
  context: string;
  /** The app's context and everything that the user has said. */
  known: string;
  /** Where to get help in an emergency, or if a part of the last message is not understood. */
  help: Bilingual | null;
  isUrgent: boolean;
  locale: Locale;
}

/** The advice for people who have to be careful with what they ask about. Null if the usual answer suits them. */
function carefulAnswer({ text }: Message, person: Person): Bilingual | null {
  const instead = topicOf(text).unless?.find(([trait]) => person.has(trait));
  return cautionFor(text, person) ?? (instead ? [instead[1], instead[2]] : null);
}

/** Describes a meal, with its data if the user has eaten it. */
function describeMeal(meal: Meal, isEaten: boolean, situation: Situation): string {
  const { last, own, person, known, help, isUrgent, locale } = situation;
  const { calories, protein } = meal.nutrition;
  const [kcal, grams] = [figure(calories, locale), figure(protein, locale)];
  const figures =
    locale === 'zh'
      ? `${meal.name}，${meal.portion}，大约${kcal}千卡，蛋白质${grams}克。`
      : `${meal.name}, ${meal.portion}: roughly ${kcal} kcal with ${grams} g of protein.`;
  const dieting = person.has('eatsEnough') && DIETING.test(last.text) ? carefulAnswer(last, person) : null;
  const advice = dieting
    ? adaptAdvice({ text: pick(dieting, locale), known }, locale)
    : mealAdvice(meal, locale, known, own.text, help);
  const data = isEaten ? `\n\n${dataBlock(meal)}` : '';
  const adviceFirst = isUrgent || avoidedFoodWarning(own.text, known) !== null;
  return `${sentences(adviceFirst ? [advice, figures] : [figures, advice], locale)}${data}`;
}

/** Reviews a meal that the app has logged already. */
function reviewRecorded({ name, nutrition }: Meal, { known, help, isUrgent, locale }: Situation): string {
  const review = reviewMeal(JSON.stringify({ food_name: name, ...nutrition }), known, locale);
  return sentences([isUrgent ? '' : review, help ? pick(help, locale) : ''], locale);
}

function dayLine(context: string, locale: Locale): string {
  const day = todaysCalories(context);
  if (!day) return '';
  const [had, target] = [figure(day.current, locale), figure(day.target, locale)];
  return locale === 'zh'
    ? `你今天到现在吃了${had}/${target}千卡。`
    : `You are at ${had} of ${target} kcal today.`;
}

/** Answers a message without a meal: with help if it is not understood, else by its topic. */
function answerByTopic({ own, person, context, known, help, locale }: Situation): string {
  if (!own.text && !help) return pick(NOT_YOUR_MEAL, locale);
  const adapted = (text: Bilingual) =>
    adaptAdvice({ text: pick(text, locale), about: own.text, known }, locale);
  // Part of the message is not understood, so a single word in it is not taken for its topic.
  if (help)
    return sentences([pick(HELP_FIRST, locale), adapted(cautionFor(own.text, person) ?? TELL_MORE)], locale);

  const denial = own.notEaten.length > 0 ? answerDenial(own) : null;
  if (denial) return pick(denial, locale);
  const careful = avoidedFoodWarning(own.text, known) ?? carefulAnswer(own, person);
  const day = careful || person.has('eatingDisorder') ? '' : dayLine(context, locale);
  return sentences([day, adapted(careful ?? topicOf(own.text).says)], locale);
}

/** Matches messages that say how much water somebody drank. Most other messages about water are questions. */
const DRANK_WATER = new RegExp(`\\b(?:drank|had) .*${SPOKEN_NUMBER}.*water|喝[了过完].*水(?!.*[吗？?])`, 'i');

/** Matches questions that the app writes on behalf of its user. */
const BY_APP =
  /the above review|^above is my|briefly analyze this meal|以上营养评价|^以上是我|请简短分析这餐/i;

/**
 * The nutritionist's reply. An emergency comes first, then what this person has to be careful with. If the last
 * message names a food, the reply describes it and contains its data; else it answers by topic.
 *
 * An emergency in an earlier message may not be over. It still decides the reply to the next question, and to a message
 * that is not understood, such as "it's getting worse". If the last message names a meal, the reply covers both.
 */
export function converse(turns: Turn[], context: string, locale: Locale): string {
  const messages = userMessages(turns).map(readMessage);
  const said = messages.map(({ text }) => text);
  const latest = messages.at(-1) ?? readMessage('');
  const last = withText(latest, withoutOpening(completeLast(messages)));
  const own = withText(last, withoutAllergies(withoutMealsOfOthers(last.text)));
  const eaten = mealFrom(ATE_IT.test(own.text) ? own : withText(own, withoutPlans(own.text)), locale);
  const person = readPerson(context, ...said);

  const unclear = unclearClauses(last);
  const emergency = lastEmergencyHelp(unclear.length > 0 ? said : said.slice(-2), person);
  const isOnlyEmergency = !eaten || eaten.waterOnly || emergencyHelp(latest.text, person) !== null;
  const first = (isOnlyEmergency && emergency) || answerSmallTalk(last) || answerAllergy(last.text);
  if (first) return pick(first, locale);

  const help = emergency ?? (BY_APP.test(last.text) ? null : helpIfUnclear(unclear));
  const known = [context, ...said].join('\n');
  const isUrgent = emergency !== null || help === HELP_FIRST;
  const situation: Situation = { last, own, person, context, known, help, isUrgent, locale };
  const meal = eaten ?? mealFrom(own, locale);
  if (meal && !meal.waterOnly) {
    const foods = notYetRecorded(meal, turns, latest.text);
    const isRecorded = foods.length === 0 || (!eaten && foods.length < meal.foods.length);
    return isRecorded
      ? reviewRecorded(meal, situation)
      : describeMeal(partOf(meal, foods, locale), eaten !== null, situation);
  }
  // Somebody who has had an eating disorder is better off without counting.
  const figures = person.has('eatingDisorder') ? null : answerDayQuestion(own.text, context, locale);
  if (figures) return figures;
  if (meal && DRANK_WATER.test(own.text)) return analyseMeal(meal, locale, known, own.text, help);
  return answerByTopic(situation);
}
