/** Texts of the meal views that the string table does not have. */
export const texts = {
  addFavorite: { zh: '加入最爱', en: 'Add to favorites' },
  removeFavorite: { zh: '取消最爱', en: 'Remove from favorites' },
  water: { zh: '饮水 {total}', en: 'Water {total}' },
  waterParts: {
    zh: '总水量 {total}（补水 {drunk} + 食品含水 {food}）',
    en: 'Water {total} (intake {drunk} + food {food})',
  },
  supplements: { zh: '补充剂', en: 'Supplements' },
  supplementEnergy: { zh: '补充剂 {cal} kcal', en: 'Supplements {cal} kcal' },
  openPhoto: { zh: '查看照片', en: 'Open photo' },
};
