import { jsonKeys, knownAmountIn } from '@/lib/nutrition-parser/amount';
import { isWarning } from '@/lib/nutrition-parser/data-rows';
import { type Label, readLabel } from '@/lib/nutrition-parser/labels';
import { foodsIn, isTotal, nameIn, withKnownKeys } from '@/lib/nutrition-parser/meal';
import { foodOfMacros } from '@/lib/nutrition-parser/nutrient-energy';
import { DAY_SO_FAR, PER_100, PORTION, YOURS } from '@/lib/nutrition-parser/portion-eaten';
import { FOR_100, JUST_100 } from '@/lib/nutrition-parser/serving-size';
import type { JsonRecord } from '@/lib/utils/json';
import { cellsOf } from '@/lib/utils/markdown-text';

const isRule = (cells: string[]) => cells.every((cell) => /^:?-+:?$/.test(cell));

/**
 * Cleans a cell of the Chinese table that the app's prompts ask for. Its numbers are in the nutrient's own unit, even
 * if another one is printed after them. Calories and water have no decimals.
 */
function asData(cell: string, [metric]: Label['metrics']): string {
  return metric.key === 'calories' || metric.key === 'water'
    ? cell.replace(/(\d)\.\d{1,2}(?!\d)/g, '$1')
    : cell.replace(/^([约~\s]*[\d.,]+)\s*m?g$/i, '$1');
}

/** Rank of a column: the one for the portion eaten comes first, those for 100 g or the whole day last. */
const order = (heading: string) =>
  DAY_SO_FAR.test(heading) ? 2 : PORTION.test(heading) ? 0 : PER_100.test(heading) ? 2 : 1;

/** Reads a row in which each label is followed by its values. */
function readRow(cells: string[], headings: string[], food: JsonRecord): void {
  for (const [at, cell] of cells.entries()) {
    const label = readLabel(cell);
    if (!label) continue;
    const next = cells.findIndex((other, index) => index > at && readLabel(other));
    const [metric] = label.metrics;
    const key = jsonKeys(metric)[0];
    const value = cells
      .map((text, index) => ({
        text: /\p{Script=Han}/u.test(cell) ? asData(text, label.metrics) : text,
        heading: headings[index] ?? '',
      }))
      .slice(at + 1, next < 0 ? undefined : next)
      .sort((one, other) => order(one.heading) - order(other.heading))
      .find(({ text }) => knownAmountIn({ [key]: text }, metric) !== undefined);
    food[cell] ??= value?.text;
    if (value && metric.key === 'calories') food[FOR_100] = PER_100.test(value.heading);
  }
}

/** Row names that are amounts: "Per serving", "Your portion (320 g)", 您的份量（320克） */
const SIZE =
  /^(?:(?:per |your |one |1 |a )?(?:portion|serving)(?: size)?|(?:[您你]的?|本|每|[整一])?(?:份量?|分量|食用量))\s*(?:[:：(（]|(?=[约~\d][\s\d.,]*(?:g|ml|克|毫升))|$)(?<amount>[^()（）]*)[)）]?$/i;

/**
 * Removes rows that are named after an amount and not a food. The row for the user's portion stays as the total of all
 * others.
 */
function withoutSizes(rows: JsonRecord[]): JsonRecord[] {
  const sizes = rows.filter((row) => SIZE.test(nameIn(row)));
  const foods = rows.filter((row) => !sizes.includes(row) && !JUST_100.test(nameIn(row)));
  const own = sizes.find((row) => YOURS.test(nameIn(row))) ?? (foods.some(isTotal) ? undefined : sizes[0]);
  if (own) {
    const portion = SIZE.exec(nameIn(own))?.groups?.amount.trim();
    return [...foods, { ...own, food_name: 'Total', portion }];
  }
  if (foods.length > 0) return foods;
  const [hundred] = rows;
  return [{ ...hundred, food_name: '', portion: nameIn(hundred), [FOR_100]: true }];
}

/** Number of cells that are read from a row. There is a limit because each cell is compared with all others. */
const MOST_CELLS = 200;

/** Reads the foods from the tables in a text: a single food with a row for each nutrient, or one food in each row. */
export function foodsInTables(text: string): JsonRecord[] {
  const foods: JsonRecord[] = [];
  const single: JsonRecord = {};
  let headings: string[] = [];
  let isList = false;
  for (const line of text.split('\n')) {
    const cells = cellsOf(line).slice(0, MOST_CELLS);
    if (!line.includes('|')) {
      headings = [];
      isList = false;
    } else if (isRule(cells)) continue;
    else if (headings.length === 0 && !(readLabel(cells[0]) && /\d/.test(line))) {
      headings = cells;
      isList = cells.slice(1).some((cell) => readLabel(cell));
    } else if (isList && isWarning(line) && !/\d/.test(line)) continue;
    else if (isList) {
      const named = readLabel(headings[0]) ? {} : { food_name: cells[0] };
      foods.push({ ...Object.fromEntries(headings.map((heading, at) => [heading, cells[at]])), ...named });
    } else readRow(cells, headings, single);
  }
  if (foods.length === 0) return [withKnownKeys(single)];
  const food = foodOfMacros(foods);
  return food ? [food] : foodsIn(withoutSizes(foods));
}
