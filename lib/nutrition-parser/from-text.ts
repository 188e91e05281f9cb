import { NUTRITION_METRICS, type NutrientField } from '@/constants/nutrition-metrics';
import { extractGIValue } from '@/lib/nutrition-parser/glycemic-index';
import { NUTRIENT_WORDS } from '@/lib/nutrition-parser/vocabulary';
import { type FoodData, isPossible } from '@/lib/nutrition/food-record';
import { PRINTED_DIGITS, readPrinted } from '@/lib/utils/printed-number';

const UNITS: Record<string, string> = { kcal: 'kcal|千卡', μg: 'ug|mcg|μg' };

const ABOUT = '(?:[约~]\\s*)?';

/** For each nutrient its table row, which needs no unit, and its labelled text, which needs its own. */
const PATTERNS = NUTRITION_METRICS.flatMap(({ field, unit }) => {
  if (field === 'gi') return [];
  const { cell, text = cell } = NUTRIENT_WORDS[field];
  const decimals = field === 'calories' || field === 'water' ? '' : '(?:\\.\\d+)?';
  const number = `(${PRINTED_DIGITS}${decimals})`;
  return {
    field,
    unit,
    patterns: [
      new RegExp(`\\|\\s*(?:${cell.join('|')})\\s*\\|\\s*${ABOUT}${number}`, 'i'),
      new RegExp(`(?:${text.join('|')})[：:\\s]*${ABOUT}${number}\\s*(?:${UNITS[unit] ?? unit})`, 'i'),
    ],
  };
});

/** The cell beside a label, or "" without such a row. */
const cellText = (text: string, label: string): string =>
  new RegExp(`\\|\\s*${label}\\s*\\|\\s*([^|\\n]*)`).exec(text)?.[1].trim() ?? '';

const LETTERS = '([\\u4e00-\\u9fa5A-Za-z]{2,15})';
const THIS_IS = new RegExp(`这是[一块份个碗盘]*${LETTERS}`);
const RECOGNISED = /识别[到为：:\s]*(.{2,15}?)[，,。\n]/;
const SHOWS = new RegExp(`[是有]${LETTERS}`);

function nameInProse(text: string): string {
  const named = THIS_IS.exec(text) ?? RECOGNISED.exec(text);
  if (named) return named[1].trim();
  for (const line of text.split('\n')) {
    const photo = /照片[中里]/.exec(line);
    const shown = photo && SHOWS.exec(line.slice(photo.index + photo[0].length));
    if (shown) return shown[1];
  }
  return '';
}

/** The food that a Chinese Markdown table or labelled lines describe. */
export function extractFoodDataFromResponse(reply: string): FoodData | null {
  const text = reply.replaceAll('**', '');

  const found = new Map<NutrientField, number>([['gi', extractGIValue(text)]]);
  for (const { field, unit, patterns } of PATTERNS) {
    const match = patterns[0].exec(text) ?? patterns[1].exec(text);
    const amount = readPrinted(match?.[1]);
    if (isPossible(amount, unit)) found.set(field, amount);
  }

  const calories = found.get('calories');
  const isWaterOnly = calories === undefined && (found.get('water') ?? 0) > 0;
  const name = cellText(text, '食品名称') || nameInProse(text);
  const portion = cellText(text, '食品份量');
  console.log('[NutritionParser] 提取结果:', {
    calories,
    protein: found.get('protein'),
    carbs: found.get('carbs'),
    fat: found.get('fat'),
    name,
    portion,
    isWaterOnly,
  });
  if (calories === undefined && !isWaterOnly) return null;

  const nutrients = Object.fromEntries(
    NUTRITION_METRICS.map(({ field }) => [field, found.get(field) ?? 0]),
  ) as Record<NutrientField, number>;
  return { name: name || (isWaterOnly ? '饮水' : 'AI识别的食物'), portion, ...nutrients, isWaterOnly };
}
