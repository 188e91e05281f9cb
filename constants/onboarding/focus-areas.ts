/**
 * Offers the focus areas a user can choose. The emoji is part of each name, and `as const` keeps
 * the keys as literal types.
 */
export const FOCUS_AREA_OPTIONS = [
  { key: 'energy', zh: '精力管理 ⚡', en: 'Energy Management ⚡' },
  { key: 'sleep', zh: '睡眠质量 💤', en: 'Sleep Quality 💤' },
  { key: 'skin', zh: '皮肤健康 ✨', en: 'Skin Health ✨' },
  { key: 'glucose', zh: '血糖稳定 📊', en: 'Blood Sugar Stability 📊' },
  { key: 'heart', zh: '心血管健康 ❤️', en: 'Cardiovascular Health ❤️' },
  { key: 'gut', zh: '肠道健康 🌿', en: 'Gut Health 🌿' },
] as const;
