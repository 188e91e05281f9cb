/** Texts of the energy card that the string table does not have. */
export const texts = {
  days: { zh: '显示的天数', en: 'Days shown' },
  gentle: { zh: '好好吃饭，照顾好自己', en: 'Eat well and take good care of yourself' },
  withinTarget: { zh: '今天的摄入在目标之内', en: "You are within today's calorie target" },
  usualActivity: {
    zh: '目标已算入你平时的活动，按计划吃就好。',
    en: 'Your target already counts your usual activity. Just eat as planned.',
  },
  weekInPounds: {
    zh: '保持每日 {d} kcal 缺口，一周约减 {lb} lb',
    en: 'At {d} kcal/day gap, ~{lb} lb/week',
  },
  aboutGap: {
    zh: '净缺口是今天到现在的消耗减去摄入。',
    en: 'The gap is what you have burned so far today minus what you have eaten.',
  },
};
