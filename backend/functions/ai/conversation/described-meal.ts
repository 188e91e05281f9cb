import { pick, type Bilingual, type Locale } from '../locale';
import { analyseForCard } from '../meals/analysis';
import { describedMeal } from '../meals/meal';
import { emergencyHelp } from '../person/emergencies';
import { readPerson } from '../person/traits';
import { ALLERGY_SIGNS, withoutMealsOfOthers } from '../reading/clauses';
import { readMessage, withText, type Message } from '../reading/message';
import { answerDenial, NOT_YOUR_MEAL } from './denials';
import { HELP_FIRST, unclearClauses } from './unclear';

interface Description {
  /** The description without what others ate. */
  own: Message;
  /** The reason for not logging a description in which the user has not eaten anything. Null if it can be logged. */
  refusal: Bilingual | null;
}

function refusalOf(description: Message, own: Message): Bilingual | null {
  if (!description.text) return null;
  if (own.text && emergencyHelp(own.text, readPerson(own.text))) return null;
  const refusal = own.text ? answerDenial(own) : NOT_YOUR_MEAL;
  return refusal && unclearClauses(description).length > 0 ? HELP_FIRST : refusal;
}

/** Reads the description of a meal that the user wants to log. */
export function readDescription(text: string): Description {
  const description = readMessage(text);
  const own = withText(description, withoutMealsOfOthers(text));
  return { own, refusal: refusalOf(description, own) };
}

/** Analyses a meal that the user has described. If they also mention an emergency, the reply is only the help for it. */
export function analyseDescription(own: Message, context: string, locale: Locale): string {
  const { text } = own;
  const help =
    emergencyHelp(text, readPerson(context, text)) ?? (ALLERGY_SIGNS.test(text) ? HELP_FIRST : null);
  return help ? pick(help, locale) : analyseForCard(describedMeal(own, locale), locale, context, text);
}
