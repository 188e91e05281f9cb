/** What the energy card says that the string table lacks. */
export const texts = {
  notRead: { zh: '今天的记录暂时无法加载', en: 'Today’s log could not be loaded yet' },
  days: { zh: '显示的天数', en: 'Days shown' },
};
