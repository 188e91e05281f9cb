import { getQuickLocale } from '@/lib/settings/locale';

/** A short message that floats over every screen. Any module can post one, and the root layout draws it. */
export interface NetToastMessage {
  message: string;
  type: 'error' | 'warning' | 'success';
  /** The number of the toast, counted from 1. */
  id: number;
}

const REPEAT_MS = 3_000;
const QUOTA_REPEAT_MS = 10_000;

/**
 * Returns a function that checks whether its key is the same as last time, less than `ms` ago. A repeat does not
 * restart this time.
 */
function createRepeatGuard(ms: number) {
  let last = { key: '', at: -Infinity };
  return (key: string): boolean => {
    const now = Date.now();
    if (key === last.key && now - last.at < ms) return true;
    last = { key, at: now };
    return false;
  };
}

const listeners = new Set<(toast: NetToastMessage) => void>();
const isRepeat = createRepeatGuard(REPEAT_MS);
let shown = 0;

export const NetToast = {
  show(message: string, type: NetToastMessage['type'] = 'error'): void {
    if (isRepeat(`${type}:${message}`)) return;
    const toast = { message, type, id: ++shown };
    for (const listener of [...listeners]) listener(toast);
  },
  error: (message: string): void => NetToast.show(message, 'error'),
  warning: (message: string): void => NetToast.show(message, 'warning'),
  success: (message: string): void => NetToast.show(message, 'success'),

  /** Only the view that draws the toasts may call this. */
  _subscribe(listener: (toast: NetToastMessage) => void): () => void {
    listeners.add(listener);
    return () => void listeners.delete(listener);
  },
};

/** Fields that any reply of the AI functions may have once the day's allowance is used up. */
export interface QuotaExceededReply {
  quota_exceeded: boolean;
  /** The feature whose allowance is used up. */
  endpoint?: string;
  current?: number;
  limit?: number;
  /** Whether to show no toast. */
  silent?: boolean;
  message_zh?: string;
  message_en?: string;
}

const FEATURES: Record<string, { zh: string; en: string }> = {
  daily_evaluation: { zh: 'AI 饮食评价', en: 'Daily Nutrition Evaluation' },
  supplement_rec: { zh: '补充剂推荐', en: 'Supplement Advice' },
  ravo: { zh: 'Ravo 语音 AI', en: 'Ravo Voice AI' },
  ai_memory: { zh: 'AI 记忆提取', en: 'AI Memory Extraction' },
  food_49nutrient_analysis: { zh: '文字食物营养分析', en: 'Text-based Food Nutrition Analysis' },
  food_image_analysis: { zh: '食物图片分析', en: 'Food Image Analysis' },
  food_recognition: { zh: '快速食物识别', en: 'Quick Food Identification' },
  label_scan: { zh: '营养标签扫描', en: 'Nutrition Label Scan' },
  translate: { zh: '文章翻译', en: 'Article Translation' },
};

function featureName(endpoint: string | undefined, locale: 'zh' | 'en'): string {
  if (!endpoint) return locale === 'en' ? 'this feature' : '该功能';
  return Object.hasOwn(FEATURES, endpoint) ? FEATURES[endpoint][locale] : endpoint;
}

const isQuotaRepeat = createRepeatGuard(QUOTA_REPEAT_MS);

/**
 * Shows a toast when a reply says that the day's allowance is used up. Returns whether the reply says so, even if no
 * toast was shown.
 */
export function notifyIfQuotaExceeded(reply: unknown): boolean {
  if (typeof reply !== 'object' || reply === null || !('quota_exceeded' in reply) || !reply.quota_exceeded) {
    return false;
  }
  const { endpoint, current, limit, silent } = reply as QuotaExceededReply;
  const count = `${current ?? '?'}/${limit ?? '?'}`;
  if (silent) {
    console.log(`[quota] silent quota_exceeded for ${endpoint} (${count})`);
    return true;
  }
  if (isQuotaRepeat(`${endpoint ?? ''}:${current ?? ''}/${limit ?? ''}`)) return true;
  const locale = getQuickLocale();
  const name = featureName(endpoint, locale);
  NetToast.warning(
    locale === 'en'
      ? `Daily limit reached for ${name} (${count}). Resets at UTC midnight.`
      : `今日 ${name} 次数已用完（${count}），UTC 0:00 重置`,
  );
  return true;
}
