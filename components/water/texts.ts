/** Texts of the water page that the string table lacks. */
export const texts = {
  millilitres: { zh: '毫升', en: '' },
  ounces: { zh: '盎司', en: '' },
  basedOn: { zh: '数据依据：{sources}', en: 'Based on: {sources}' },
  understood: { zh: '我知道了', en: 'Got it' },
  /** Replaces "Daily Goal" for users who must not drink more. */
  dailyLimit: { zh: '今日上限', en: 'Daily Limit' },
  heartLimit: {
    zh: '有心脏病时，一天的目标最多 {maxLabel}。想多喝，请先问医生。',
    en: 'With heart disease the goal is at most {maxLabel} a day. Please ask your doctor before you drink more.',
  },
  missed: { zh: '{time} 未打卡，点击补录', en: '{time}, missed: tap to log it' },
};
