/** What the diet card says that the string table lacks. */
export const texts = {
  drink: { zh: '饮品', en: 'Drink' },
  favorite: { zh: '最爱', en: 'Favorite' },
  notRead: { zh: '今天的记录暂时无法加载', en: 'Today’s log could not be loaded yet' },
};
