/** What the shared views say that the string table lacks. */
export const texts = {
  close: { zh: '关闭', en: 'Close' },
  loading: { zh: '加载中…', en: 'Loading…' },
  loadFailed: { zh: '加载失败', en: 'Could not load this' },
  about: { zh: '关于{what}', en: 'About {what}' },
  previousMonth: { zh: '上个月', en: 'Previous month' },
  nextMonth: { zh: '下个月', en: 'Next month' },
  photo: { zh: '照片', en: 'Photo' },
  clear: { zh: '清除', en: 'Clear' },
  showPassword: { zh: '显示密码', en: 'Show password' },
  hidePassword: { zh: '隐藏密码', en: 'Hide password' },
  hour: { zh: '小时', en: 'Hour' },
  minute: { zh: '分钟', en: 'Minute' },
  year: { zh: '年', en: 'Year' },
  month: { zh: '月', en: 'Month' },
  day: { zh: '日', en: 'Day' },
};
