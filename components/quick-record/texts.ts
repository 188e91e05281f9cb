/** Texts of the quick record card that are not in the string table. */
export const texts = {
  manageMeals: { zh: '管理餐食', en: 'Manage meals' },
  roughly: { zh: '约 {kcal} kcal', en: '≈ {kcal} kcal' },
};
