/** What the shared views say that the string table lacks. */
export const texts = {
  close: { zh: '关闭', en: 'Close' },
  about: { zh: '关于{what}', en: 'About {what}' },
  previousMonth: { zh: '上个月', en: 'Previous month' },
  nextMonth: { zh: '下个月', en: 'Next month' },
};
