/** Texts of the diet card that the string table does not have. */
export const texts = {
  drink: { zh: '饮品', en: 'Drink' },
  favorite: { zh: '最爱', en: 'Favorite' },
};
