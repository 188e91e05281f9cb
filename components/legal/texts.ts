/*
 * Holds the wording of the terms and consent screens as pairs of Chinese and English. Components
 * pass the whole object to `useTexts` and read the entries of the result by name, as `TermsText`
 * does with `document`.
 */
import { MODAL_TERMS_EN, MODAL_TERMS_ZH } from '@/constants/terms-text';

/**
 * Each entry needs both `zh` and `en`, and renaming a key means changing the components that read
 * it.
 */
export const texts = {
  title: { zh: '服务条款与隐私政策', en: 'Terms & Privacy Policy' },
  intro: {
    zh: '我们建议您认真阅读以下条款，充分了解您的权益，让 Zuruvuz 更出色地为您服务。',
    en: 'We encourage you to read the terms carefully — understanding your rights helps Zuruvuz serve you better.',
  },
  changes: { zh: '本次更新', en: "What's New" },
  /** Shown if the server has not published a text. */
  document: { zh: MODAL_TERMS_ZH, en: MODAL_TERMS_EN },
  agreeToTerms: { zh: '我已阅读并同意《使用条款》', en: 'I have read and agree to the Terms of Use' },
  agreeToPrivacy: { zh: '我已阅读并同意《隐私政策》', en: 'I have read and agree to the Privacy Policy' },
  accept: { zh: '同意并继续', en: 'Agree & Continue' },
  exit: { zh: '不同意并退出', en: 'Disagree & Exit' },
  later: { zh: '稍后再说', en: 'Not now' },
  thanks: {
    zh: '条款保护您的数据与权益，感谢您的信任 🙏',
    en: 'These terms protect your data and rights — thank you for your trust 🙏',
  },
  checkConnection: {
    zh: '请检查网络后重试',
    en: 'Please check your connection and try again',
  },
  reminder: {
    zh: '⚠️ 您尚未同意最新版《条款与隐私政策》',
    en: "⚠️ You haven't accepted the latest Terms & Privacy",
  },
  review: { zh: '查看', en: 'Review' },
};
