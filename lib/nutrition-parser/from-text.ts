import { amountIn, CALORIES, knownAmountIn, valueIn } from '@/lib/nutrition-parser/amount';
import { extractGIValue } from '@/lib/nutrition-parser/glycemic-index';
import { foodsInText } from '@/lib/nutrition-parser/labelled-text';
import { asOneMeal, nameIn } from '@/lib/nutrition-parser/meal';
import { DAY_SO_FAR, ENERGY } from '@/lib/nutrition-parser/portion-eaten';
import { withoutData } from '@/lib/nutrition-parser/reply-text';
import { asEaten, type CardAmount } from '@/lib/nutrition-parser/serving-size';
import { foodsInTables } from '@/lib/nutrition-parser/table';
import { toFood } from '@/lib/nutrition-parser/to-food';
import type { FoodData } from '@/lib/nutrition/food-record';
import { type JsonRecord, printable } from '@/lib/utils/json';
import { markdownToText } from '@/lib/utils/markdown-text';
import { withoutThoughts } from '@/lib/utils/thoughts';

const WATER = { key: 'water', field: 'water' } as const;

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

function readRecords(text: string, records: JsonRecord[], card?: CardAmount): FoodData | null {
  const told = asOneMeal(records);
  if (!told) return null;
  const hasCalories = knownAmountIn(told, CALORIES) !== undefined;
  const isWaterOnly = !hasCalories && amountIn(told, WATER) > 0;
  const record: JsonRecord = {
    ...told,
    calories: hasCalories ? valueIn(told, CALORIES) : isWaterOnly ? 0 : undefined,
    // If only added sugar is given, it also counts as the sugar.
    sugars: told.sugars ?? told.added_sugars,
    gi: extractGIValue(text) || told.gi,
    food_name: cellText(text, '食品名称') || nameIn(told) || nameInProse(text),
    portion: cellText(text, '食品份量') || told.portion,
  };
  const food = toFood(asEaten(record, card), isWaterOnly);
  console.log('[NutritionParser] 提取结果:', food?.name, food?.calories, food?.isWaterOnly);
  return food;
}

/** Number of characters that are read from a reply. */
const LONGEST = 20_000;

/** A heading such as "Your day so far:" with the paragraph, list or table below it */
const DAY_SECTION = new RegExp(`^.{0,20}(?:${DAY_SO_FAR.source})[:： ]*\\n+(?:.+\\n?)*`, 'gim');

const plain = (reply: string) =>
  withoutData(withoutThoughts(reply).slice(0, LONGEST)).replaceAll('**', '').replace(DAY_SECTION, '');

/** The food of a Markdown table. */
export function foodInTable(reply: string, card?: CardAmount): FoodData | null {
  const text = plain(reply);
  return readRecords(text, foodsInTables(text), card);
}

/** The food that a Markdown table or labelled text describes. */
export function extractFoodDataFromResponse(reply: string, card?: CardAmount): FoodData | null {
  const text = plain(reply);
  const inTables = foodsInTables(text);
  if (inTables.length > 1) return readRecords(text, inTables, card);
  const [told] = inTables;
  if (!told || Object.keys(told).length === 0)
    return readRecords(text, foodsInText(text.replaceAll('|', ',')), card);
  // Without a row for the calories, they may be beside the nutrients: "| Protein | 30 g (120 kcal) |". Only the reader
  // for running text understands that.
  if (
    valueIn(told, CALORIES) === undefined &&
    Object.values(told).some((cell) => ENERGY.test(printable(cell)))
  )
    return readRecords(text, foodsInText(markdownToText(text)), card);
  return readRecords(text, [{ ...foodsInText(text.replace(/^.*\|.*$/gm, ''))[0], ...told }], card);
}
