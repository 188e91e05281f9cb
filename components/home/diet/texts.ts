/** What the diet card says that the string table lacks. */
export const texts = {
  drink: { zh: '饮品', en: 'Drink' },
  favorite: { zh: '最爱', en: 'Favorite' },
};
