/** What the string table lacks for the water page. */
export const texts = {
  millilitres: { zh: '毫升', en: '' },
  ounces: { zh: '盎司', en: '' },
  basedOn: { zh: '数据依据：{sources}', en: 'Based on: {sources}' },
  understood: { zh: '我知道了', en: 'Got it' },
  /** For those who must not drink more. */
  dailyLimit: { zh: '今日上限', en: 'Daily Limit' },
  missed: { zh: '{time} 未打卡，点击补录', en: '{time}, missed: tap to log it' },
};
