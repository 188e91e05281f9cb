/*
 * Turns the reason why listening ended into a sentence in the user's language. Reasons with a
 * known remedy have their own text, and all others share one that asks to try again.
 */
import type { AppLocale } from '@/constants/i18n/locale';
import type { SpeechEnd } from '@/lib/platform/speech-recognizer';

const PROBLEMS: Partial<Record<SpeechEnd, Record<AppLocale, string>>> = {
  denied: {
    zh: '没有麦克风权限。请在系统设置中允许，或改用文字输入。',
    en: 'The microphone is off. Allow it in the system settings, or type instead.',
  },
  network: {
    zh: '语音识别需要网络，请改用文字输入。',
    en: 'Speech recognition needs a connection. You can type instead.',
  },
  unavailable: {
    zh: '此设备暂时无法识别语音，请改用文字输入。',
    en: 'Speech recognition is not available on this device. You can type instead.',
  },
};
/**
 * Also returned for a reason that is no failure, so the caller decides whether to show a message.
 */
const STOPPED = { zh: '语音识别中断了，请再试一次。', en: 'Speech recognition stopped. Please try again.' };

/** A message for the user about why the app cannot listen, and what helps */
export const listeningProblem = (reason: SpeechEnd, locale: AppLocale): string =>
  (PROBLEMS[reason] ?? STOPPED)[locale];
