export const texts = {
  tagline: { zh: '您的专属营养助手', en: 'Your dedicated nutrient helper' },
  ecoLine: {
    zh: '♻️ 环保型 AI 智能体 · 能源消耗低 80%',
    en: '♻️ Eco-friendly AI · 80% less energy',
  },
  quickLaunching: { zh: '快速启动中…', en: 'Quick Launching…' },
};
