import type { AppLocale } from '@/constants/i18n/locale';

/** Words that the speech recogniser should expect: foods, nutrients, units, our own names and short answers */
export const PHRASES: Record<AppLocale, readonly string[]> = {
  en: [
    ...['brisket', 'sirloin', 'ribeye', 'tenderloin', 'flank steak', 'chuck', 'chicken breast'],
    ...['chicken thigh', 'drumstick', 'wings', 'pork belly', 'bacon', 'sausage', 'ham', 'turkey breast'],
    ...['salmon', 'tuna', 'cod', 'shrimp', 'lobster', 'crab', 'scallops', 'mackerel', 'sardines'],
    ...['oatmeal', 'quinoa', 'brown rice', 'whole wheat', 'sourdough', 'tortilla', 'kale', 'arugula'],
    ...['spinach', 'broccoli', 'cauliflower', 'asparagus', 'avocado', 'blueberry', 'raspberry'],
    ...['pomegranate', 'kiwi', 'mango', 'papaya', 'protein', 'carbs', 'carbohydrates', 'fiber', 'omega-3'],
    ...['saturated fat', 'unsaturated fat', 'vitamin D', 'vitamin B12', 'calcium', 'magnesium', 'potassium'],
    ...['grams', 'ounces', 'calories', 'kilocalories', 'milligrams', 'Zuruvuz', 'Ravo', 'mhm', 'mm-hmm'],
    ...['uh-huh', 'yeah', 'yep', 'nope', 'um', 'uh', 'hmm', 'oh', 'wow', 'ah', 'ha', 'huh', 'nah', 'yup'],
    ...['numm', 'mmm'],
  ],
  zh: [
    ...['鸡胸肉', '牛胸肉', '牛腩', '牛排', '猪肉', '里脊', '牛腱', '羊排', '三文鱼', '金枪鱼', '鳕鱼'],
    ...['虾仁', '螃蟹', '扇贝', '鳕鱼', '羽衣甘蓝', '西兰花', '菠菜', '芦笋', '甜椒', '番茄', '牛油果'],
    ...['蓝莓', '草莓', '猕猴桃', '石榴', '芒果', '燕麦', '糙米', '藜麦', '荞麦', '全麦面包', '蛋白质'],
    ...['碳水', '净碳水', '膳食纤维', '不饱和脂肪', '维生素D', '维生素B12', '叶酸', '钙', '镁', '钾', '锌'],
    ...['克', '毫升', '千卡', '卡路里', '毫克', 'Zuruvuz', '快速识别', '嗯', '嗯嗯', '啊', '哦', '哎', '哇'],
    ...['嗯哼', '咦', '呃', '哈', '好', '好的', '行', '可以', '对', '对的', '不', '没', '是'],
  ],
};
