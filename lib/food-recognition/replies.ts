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

/** Returns the reason why there is no analysis, in the user's language. */
export function failureText(reply: ChatReply, locale: AppLocale, fallback: string): string {
  if (reply.timed_out || reply.model_busy) return getI18n(locale).inferenceBusyTimeout;
  const allowanceUsed = locale === 'en' ? reply.message_en : reply.message_zh;
  if (reply.quota_exceeded && allowanceUsed) return allowanceUsed;
  // Replies only have `timed_out` when the call itself failed. Their error, such as "HTTP 500", is only for the log.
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

/** The names that the parser gives to a food without a name, in every language. */
const STAND_INS = ['', getI18n('zh').defaultFoodName, getI18n('en').defaultFoodName, getI18n('zh').waterName];

export const isNameless = ({ name }: FoodData): boolean => STAND_INS.includes(name.trim());

/** Gives a nameless food another name. Without one it gets the default name in the user's language. */
export function withName(food: FoodData, otherName: string, t: I18nTable): FoodData {
  if (!isNameless(food)) return food;
  return { ...food, name: otherName || (food.isWaterOnly ? t.waterName : t.defaultFoodName) };
}

/** Reads the meal from an analysis of a photo or a description. Null when there is none. */
export function mealIn(analysis: string, locale: AppLocale) {
  const food = extractFoodData(analysis, locale);
  if (!food || (isNameless(food) && food.calories === 0 && food.water === 0)) return null;
  return {
    food,
    analysis,
    advice: extractAdvice(analysis, food),
    // Comments inside the data or a table are left out here, because they can wait for the review.
    answer: markdownToText(withoutChatter(withoutDataRows(withoutData(analysis)), food)),
  };
}
