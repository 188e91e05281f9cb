/** What the energy card says that the string table lacks. */
export const texts = {
  days: { zh: '显示的天数', en: 'Days shown' },
};
