import type { AppLocale } from '@/constants/i18n/locale';
import { waterText } from '@/lib/meals/amounts';
import type { FoodData } from '@/lib/nutrition/food-record';
import { getWaterUnit } from '@/lib/settings/units';

/** What Ravo says without the AI, and what the app tells the AI about the conversation */
interface TurnTexts {
  /** Appended to the system prompt of every turn */
  voiceMode: string;
  water: (ml: number) => string;
  waterName: string;
  goodbye: string;
  cannotDelete: string;
  /** The question for a food of today, and for one of another day */
  askToRecord: readonly [today: string, forToday: string];
  offer: (food: FoodData, question: string) => string;
  /** The offer in words that continue the AI's reply, when both are read aloud in one go */
  offerAfterReply: (food: FoodData, question: string) => string;
  /** Repeats an offer after the conversation was about something else */
  backTo: (food: string, offer: string) => string;
  askMeal: (meal: string) => string;
  /** A line for the AI only, while the food is being stored */
  recording: (food: string) => string;
  recorded: (food: string, kcal: number, meal: string) => string;
  skippedByVoice: string;
  skippedByButton: string;
  /** The user's refusal in words, which only the AI gets */
  refusal: string;
}

const ofWater = {
  zh: (ml: number) => `${waterText(ml, getWaterUnit(), '')} 饮水`,
  en: (ml: number) => `${waterText(ml, getWaterUnit(), '')} of water`,
};
const amount = {
  zh: ({ isWaterOnly, water, calories }: FoodData) => (isWaterOnly ? ofWater.zh(water) : `${calories} 千卡`),
  en: ({ isWaterOnly, water, calories }: FoodData) => (isWaterOnly ? ofWater.en(water) : `${calories} kcal`),
};

export const turnTexts: Record<AppLocale, TurnTexts> = {
  zh: {
    voiceMode:
      '\n\n你正在语音对话模式（Ravo）中。请保持语音回复简洁（2-3句话）。如果用户描述了吃的食物，按照上述要求输出 JSON 营养数据块，并在 JSON 块之前简要描述食物及其营养。重要：不要说"已记录"或"已帮你记录"——记录由APP在你回复后单独处理。你只需描述食物和营养数据。如果对话历史中已有"已记录："或"[已记录]"的食物，不要再为同一食物输出 JSON 数据块，直接对话回复并按用户要求简短分析。如果用户要求删除或撤销记录，不要说"已删除"——你无法删除记录，删除由APP单独处理。非食物话题不要使用 markdown 或表格。',
    water: (ml) => `已记录 ${ofWater.zh(ml)}。`,
    waterName: '饮水',
    goodbye: '再见！注意身体，保持健康，下次见！',
    cannotDelete: '抱歉，语音暂时无法删除记录。请回到首页的「今日饮食管理」中删除。',
    askToRecord: ['需要记录吗？', '需要记到今天吗？'],
    offer: (food, question) => `约 ${amount.zh(food)}。${question}`,
    offerAfterReply: (food, question) => `，约 ${amount.zh(food)}。${question}`,
    backTo: (food, offer) => `${food}呢？${offer}`,
    askMeal: (meal) => `好的，记录为${meal}？或者说其他餐型。`,
    recording: (food) => `正在记录：${food}。`,
    recorded: (food, kcal, meal) => `已记录：${food}，${kcal} 千卡，${meal}。`,
    skippedByVoice: '好的，已跳过。',
    skippedByButton: '已跳过。',
    refusal: '不用记录这个食物。',
  },
  en: {
    voiceMode:
      '\n\nYou are in voice conversation mode (Ravo). Keep spoken responses concise (2-3 sentences). If the user describes food they ate, include the JSON nutrition block as specified above, and provide a brief spoken description of the food before the JSON block. IMPORTANT: Do NOT say you have recorded or logged the food — the app handles recording separately after your response. Just describe the food and its nutrition. If a food has already been recorded (you see "Recorded:" or "[已记录]" in history), do NOT output a new JSON block for it — just respond conversationally and provide a brief dietary analysis if asked. If the user asks to delete or remove a meal record, do NOT say you have deleted it — you cannot delete records. The app handles deletion separately. For non-food topics, do not use markdown or tables.',
    water: (ml) => `Recorded ${ofWater.en(ml)}.`,
    waterName: 'Water',
    goodbye: 'Goodbye! Take care and stay healthy. See you next time!',
    cannotDelete:
      'Sorry, I can\'t delete meal records by voice. Please go to "Meal Manager" on the home page to manage your records.',
    askToRecord: ['Would you like to record it?', 'Would you like to record it for today?'],
    offer: (food, question) => `About ${amount.en(food)}. ${question}`,
    offerAfterReply: (food, question) => ` That's about ${amount.en(food)}. ${question}`,
    backTo: (food, offer) => `Back to ${food}. ${offer}`,
    askMeal: (meal) => `Got it. Record as ${meal}? Or say a different meal type.`,
    recording: (food) => `Being recorded now: ${food}.`,
    recorded: (food, kcal, meal) => `Recorded: ${food}, ${kcal} kcal as ${meal}.`,
    skippedByVoice: 'Okay, skipped.',
    skippedByButton: 'Skipped.',
    refusal: 'No, skip this food.',
  },
};

/** The same text in both languages */
export const ANSWER_FAILED = 'AI response failed';
export const MICROPHONE_REFUSED = { zh: '没有麦克风权限', en: 'Microphone permission denied' };
export const RECOGNITION_FAILED = { zh: '语音识别出错', en: 'Recognition error' };
