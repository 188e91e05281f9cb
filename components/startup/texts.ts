/**
 * Pairs of Chinese and English wording: a tagline, an energy claim, the message for a page that
 * did not open, and a quick-launch notice.
 */
export const texts = {
  tagline: { zh: '您的专属营养助手', en: 'Your dedicated nutrient helper' },
  ecoLine: {
    zh: '♻️ 环保型 AI 智能体 · 能源消耗低 80%',
    en: '♻️ Eco-friendly AI · 80% less energy',
  },
  pageFailed: { zh: '页面没有打开', en: "This page didn't open" },
  pageFailedHint: {
    zh: '请重试。如果还是不行，请检查网络连接。',
    en: 'Please try again. If that does not help, check your connection.',
  },
  quickLaunching: { zh: '快速启动中…', en: 'Quick Launching…' },
};
