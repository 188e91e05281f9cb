/** What the quick record card says that the string table lacks. */
export const texts = {
  manageMeals: { zh: '管理餐食', en: 'Manage meals' },
  roughly: { zh: '约 {kcal} kcal', en: '≈ {kcal} kcal' },
};
