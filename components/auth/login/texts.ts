/**
 * Sign-in wording in Chinese and English, where the non-breaking space in the Chinese `eco` keeps
 * "80%" beside its preceding word.
 */
export const texts = {
  passwordRule: { zh: '密码至少 6 位', en: 'At least 6 characters' },
  choosePassword: {
    zh: '邮箱已验证，请设置密码',
    en: 'Your email is confirmed. Please choose a password.',
  },
  eco: {
    zh: '♻️ Zuruvuz 是一款环保型 AI 智能体，能源消耗比传统 AI 低\u00a080%',
    en: '♻️ Zuruvuz is an environmentally friendly AI agent, producing 80% less energy consumption than traditional AI agents',
  },
};
