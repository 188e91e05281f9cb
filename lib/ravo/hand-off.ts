import type { AppLocale } from '@/constants/i18n/locale';
import { kv } from '@/lib/kv';
import { isRecord } from '@/lib/utils/json';

const KEY = 'ravo_review_context';

/** A text that another screen leaves for a conversation with Ravo */
export interface RavoReviewContext {
  text: string;
  /** "supplement_review" for the supplement plan; anything else is the evaluation of the day. */
  status: string;
}

export interface HandOff {
  /** Shown as Ravo's first words */
  message: string;
  /** Sent to the AI as the user's question about the message */
  question: string;
}

const HEADINGS = {
  supplements: { zh: '💊 补充剂方案讨论', en: '💊 Supplement Plan Discussion' },
  day: { zh: '📋 今日 AI 营养评价', en: '📋 AI Nutrition Review' },
};

const ABOUT_SUPPLEMENTS: Record<AppLocale, string> = {
  zh: [
    '以上是我目前的补充剂方案和 AI 的优化建议。请帮我分析：',
    '1. 这个方案有没有需要注意的药物相互作用？',
    '2. 服用时间安排是否合理？',
    '3. 有没有更好的替代品牌或剂型推荐？',
    '4. 基于我的身体数据，剂量是否需要调整？',
    '简洁对话风格。',
  ].join('\n'),
  en: [
    'Above is my current supplement plan and AI optimization advice. Help me analyze:',
    '1. Any drug interactions to watch for?',
    '2. Is the timing schedule optimal?',
    '3. Any better brands or forms to recommend?',
    '4. Should dosages be adjusted based on my health data?',
    'Keep it conversational.',
  ].join('\n'),
};

const ABOUT_DAY: Record<AppLocale, (time: string) => string> = {
  zh: (time) =>
    `现在是${time}，基于以上营养评价和我的身体数据，请给我具体建议：下一步应该吃什么、应该避免什么、运动建议、以及你觉得重要的营养调整。简洁对话风格，不要太正式。`,
  en: (time) =>
    `It's ${time}. Based on the above review and my health data, give me specific advice: what to eat next, what to avoid, activity tips, and any key nutrition adjustments. Keep it conversational.`,
};

/** Returns and removes the text that another screen has left for Ravo. A second call returns null. */
export function takeHandOff(locale: AppLocale, now = new Date()): HandOff | null {
  const left = kv.getJson(KEY);
  kv.remove(KEY);
  if (!isRecord(left)) return null;
  const text = typeof left.text === 'string' ? left.text : '';
  const supplements = left.status === 'supplement_review';
  const heading = HEADINGS[supplements ? 'supplements' : 'day'][locale];
  const time = `${now.getHours()}:${String(now.getMinutes()).padStart(2, '0')}`;
  return {
    message: `${heading}\n\n${text}`,
    question: supplements ? ABOUT_SUPPLEMENTS[locale] : ABOUT_DAY[locale](time),
  };
}
