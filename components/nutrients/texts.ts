/** Texts of the nutrient views that the string table does not have. */
export const texts = {
  search: { zh: '搜索营养指标…', en: 'Search nutrients…' },
  noMatch: { zh: '无匹配指标', en: 'No matching nutrients' },
  worstFirst: { zh: '需关注的在前', en: 'Needs attention first' },
  worstLast: { zh: '需关注的在后', en: 'Needs attention last' },
  contributions: { zh: '今日各餐贡献', en: "Today's contributions" },
  contributionsGi: { zh: '今日各餐 GI', en: "Today's meals · GI" },
  noContributions: { zh: '今日无相关餐次', en: 'No meal contains this nutrient today.' },
  separator: { zh: '、', en: ', ' },
};

/** The sheet's own names for the types of meals. A type that is missing here is shown as it is stored. */
export const mealNames: Readonly<Record<string, { zh: string; en: string }>> = {
  breakfast: { zh: '早餐', en: 'Breakfast' },
  lunch: { zh: '午餐', en: 'Lunch' },
  dinner: { zh: '晚餐', en: 'Dinner' },
  snack: { zh: '加餐', en: 'Snack' },
  afternoon_tea: { zh: '下午茶', en: 'Tea' },
  supper: { zh: '夜宵', en: 'Supper' },
  beverage: { zh: '饮品', en: 'Beverage' },
};

/** Names for records without a meal type, by their source. */
export const sourceNames: Readonly<Record<string, { zh: string; en: string }>> = {
  quick_water: { zh: '加水', en: 'Water' },
  quick_juice: { zh: '果汁', en: 'Juice' },
  quick_coffee: { zh: '咖啡', en: 'Coffee' },
  quick_beverage: { zh: '饮料', en: 'Drink' },
  quick_supplement: { zh: '补充剂', en: 'Supp' },
};
