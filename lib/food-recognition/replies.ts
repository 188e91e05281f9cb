import type { AppLocale, I18nTable } from '@/constants/i18n';
import { getI18n } from '@/constants/i18n';
import type { ChatReply } from '@/lib/ai-service';
import { extractAdvice } from '@/lib/food-recognition/advice';
import { withoutChatter } from '@/lib/food-recognition/chatter';
import type { Inference } from '@/lib/food-recognition/types';
import { extractFoodData, withoutData, withoutDataRows } from '@/lib/nutrition-parser';
import type { FoodData } from '@/lib/nutrition/food-record';
import { isRecord } from '@/lib/utils/json';
import { markdownToText } from '@/lib/utils/markdown-text';

/** Why there is no analysis, in the user's language. */
export function failureText(reply: ChatReply, locale: AppLocale, fallback: string): string {
  if (reply.timed_out || reply.model_busy) return getI18n(locale).inferenceBusyTimeout;
  const allowanceUsed = locale === 'en' ? reply.message_en : reply.message_zh;
  if (reply.quota_exceeded && allowanceUsed) return allowanceUsed;
  // Only where the call itself failed does the reply have `timed_out`. Its error is for the log then: "HTTP 500".
  return (reply.timed_out === undefined && reply.error) || fallback;
}

const textOf = (value: unknown) => (typeof value === 'string' ? value : '');

export function inferenceOf({ inference }: ChatReply): Inference | null {
  if (!isRecord(inference)) return null;
  return {
    vendor: textOf(inference.vendor),
    model: textOf(inference.model),
    kb: inference.kb === true,
  };
}

/** What the parser calls a food without a name, in every language. */
const STAND_INS = ['', getI18n('zh').defaultFoodName, getI18n('en').defaultFoodName, getI18n('zh').waterName];

export const isNameless = ({ name }: FoodData): boolean => STAND_INS.includes(name.trim());

/** Gives a nameless food another name, or at least one in the user's language. */
export function withName(food: FoodData, otherName: string, t: I18nTable): FoodData {
  if (!isNameless(food)) return food;
  return { ...food, name: otherName || (food.isWaterOnly ? t.waterName : t.defaultFoodName) };
}

/** The meal that an analysis tells of, however it was asked for. Null when there is none. */
export function mealIn(analysis: string, locale: AppLocale) {
  const food = extractFoodData(analysis, locale);
  if (!food || (isNameless(food) && food.calories === 0 && food.water === 0)) return null;
  return {
    food,
    analysis,
    advice: extractAdvice(analysis, food),
    // What the data say of the meal, in a table, too, can wait for the review.
    answer: markdownToText(withoutChatter(withoutDataRows(withoutData(analysis)), food)),
  };
}
