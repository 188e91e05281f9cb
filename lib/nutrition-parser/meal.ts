import { CALORIES, jsonKeys, sodiumInSalt, valueIn } from '@/lib/nutrition-parser/amount';
import { readLabel } from '@/lib/nutrition-parser/labels';
import { sumNutrients } from '@/lib/nutrition-parser/scene';
import { type CardAmount, FOR_100, gramsIn, times } from '@/lib/nutrition-parser/serving-size';
import type { FoodData } from '@/lib/nutrition/food-record';
import { isRecord, type JsonRecord, printable } from '@/lib/utils/json';
import { sum } from '@/lib/utils/sum';

const TOTAL = /^(?:(?:grand|meal)[ _])?totals?(?![a-z])|^sum$|^(?:[合总]计|[一总]共|全部)/i;
/** Keys of JSON members with the values for the portion eaten */
const EATEN = /portion|serving|eaten|consumed|your|份|[你您]吃/i;
const NAME = /^(?:食物|食品|菜品)?(?:名称|名字)$|^(?:food|dish|item)(?:[ _]?name)?$/i;
/** Keys of JSON members that hold some of the nutrients */
const GROUP = /macro|micro|nutri|vitamin|mineral/i;
const HUNDRED = /(?:per|每).?100|100.?(?:g|ml|克|毫升)/i;
/** Keys of JSON members with food that was not eaten yet */
const PLANNED = /planned|plan$|计划/i;
/** Keys of JSON members about the user's day, or about what they could do or eat instead */
const NOT_EATEN =
  /today|daily|day_total|goal|target|remain|suggest|recommend|alternative|exercise|今[日天]|每[日天]|目标|剩余|建议|推荐|替代|运动/i;

const DEEPEST = 6;

export const nameIn = (record: JsonRecord): string => printable(record.food_name) || printable(record.name);

export const isTotal = (record: JsonRecord): boolean => TOTAL.test(nameIn(record));

const withUnit = (value: unknown, unit: string) => (unit ? `${printable(value)} ${unit}` : value);

const isKilojoules = ([label]: [string, unknown]) => Number(readLabel(label)?.unit.toLowerCase() === 'kj');

/** Adds a unit that has a key of its own, as in "energy": 1500, "energy_unit": "kJ". Calories need none. */
function withUnitBeside(record: JsonRecord, key: string, value: unknown): unknown {
  if (typeof value !== 'number') return value;
  const unit = printable(record[`${key}_unit`] ?? record[`${key}Unit`]);
  const isEnergy = jsonKeys(CALORIES).includes(key);
  if (isEnergy)
    return [unit, printable(record.unit)].some((name) => /^kj|^kilojoule/i.test(name))
      ? `${value} kJ`
      : value;
  return withUnit(value, unit);
}

/** Copies values under keys such as `total_fat` or "Energy (kJ)" to the keys that the app knows. */
export function withKnownKeys(record: JsonRecord): JsonRecord {
  const known = Object.fromEntries(
    Object.entries(record).map(([key, value]) => [key, withUnitBeside(record, key, value)]),
  );
  const members = Object.entries(record).sort((one, other) => isKilojoules(one) - isKilojoules(other));
  for (const [text, value] of members) {
    if (NAME.test(text)) known.food_name ??= printable(value) || undefined;
    const label = readLabel(text);
    for (const metric of label?.metrics ?? []) {
      if (valueIn(known, metric) !== undefined) continue;
      const amount = /^[\d.,]+$/.test(printable(value)) ? withUnit(value, label!.unit) : value;
      known[jsonKeys(metric)[0]] = label!.isSalt ? sodiumInSalt(amount) : amount;
    }
  }
  return known;
}

/**
 * Converts a list of nutrients such as [{"name": "Protein", "amount": "5 g"}] to the record of one food. Null for a
 * list of foods, even if water or salt is among them.
 */
function asNutrients(list: unknown[]): JsonRecord | null {
  if (list.some((entry) => isRecord(entry) && valueIn(entry, CALORIES) !== undefined)) return null;
  const pairs = list.filter(isRecord).map((entry) => {
    const { name, nutrient, value, amount = value, unit = '' } = entry;
    return [printable(name) || printable(nutrient), `${printable(amount)} ${printable(unit)}`.trim()];
  });
  return pairs.some(([name, amount]) => amount && readLabel(name)) ? Object.fromEntries(pairs) : null;
}

/** Finds the foods with calories in nested data. */
export function foodsIn(data: unknown, depth = 0): JsonRecord[] {
  if (depth > DEEPEST) return [];
  if (Array.isArray(data)) {
    const nutrients = asNutrients(data);
    return nutrients ? foodsIn(nutrients, depth + 1) : data.flatMap((entry) => foodsIn(entry, depth + 1));
  }
  if (!isRecord(data)) return [];
  const record = withKnownKeys(data);
  const calories = valueIn(record, CALORIES);
  if (record.calories === null || (calories !== undefined && !Array.isArray(calories))) {
    const groups = Object.keys(data).filter((key) => GROUP.test(key) && !HUNDRED.test(key));
    const more = groups.map((key) => data[key]).filter(isRecord);
    return [Object.assign({}, ...more.map(withKnownKeys), record)];
  }

  const members = Object.entries(data)
    .filter(([key]) => !NOT_EATEN.test(key))
    .map(([key, member]) => ({ key, foods: foodsIn(member, depth + 1) }))
    .filter(({ foods }) => foods.length > 0);
  const others = members.filter(({ key }) => !HUNDRED.test(key) && !PLANNED.test(key));
  const eaten = others.filter(({ key }) => EATEN.test(key));
  const found = [eaten, others, members].find((some) => some.length > 0) ?? [];
  const [only] = found;
  // The members around a single food belong to it, such as its name and portion.
  if (found.length === 1 && only.foods.length === 1) {
    const food = { ...record, ...only.foods[0] };
    if (HUNDRED.test(only.key)) return [{ ...food, [FOR_100]: true }];
    const servings = /serving/i.test(only.key) && Number(printable(data.servings_eaten));
    return [servings ? times(food, servings) : food];
  }
  return found.flatMap(({ key, foods }) =>
    TOTAL.test(key) ? foods.map((food) => ({ ...food, food_name: 'Total' })) : foods,
  );
}

/** Joins the names or the portions of several foods. */
const join = (texts: string[]) => texts.join(/\p{Script=Han}/u.test(texts.join('')) ? '、' : ', ');

/** Combines the foods of a meal into one record, with the total given in the reply or else their sum. */
export function asOneMeal(records: JsonRecord[]): JsonRecord | undefined {
  const foods = records.filter((food) => !isTotal(food));
  const total = records.findLast(isTotal);
  if (foods.length === 1 && !total) return foods[0];
  if (foods.length === 0) return total && { ...total, food_name: undefined, name: undefined };
  const portions = foods.map(({ portion, serving_size }) => printable(portion) || printable(serving_size));
  const names = foods.map(nameIn).filter(Boolean);
  return {
    ...sumNutrients(foods),
    ...total,
    food_name: join(names),
    portion: portions.every(Boolean) ? join(portions) : '',
    ingredients: names,
  };
}

/** The amount of food on a card. `grams` is unknown if one of several foods has no weight. */
export function amountOnCard({
  name,
  portion,
  ingredients = [],
  totalWeightG,
  calories,
}: FoodData): CardAmount {
  const isMeal = ingredients.length > 1 && name === join(ingredients);
  const weights = (isMeal ? portion.split(/, |、/) : [portion]).map(gramsIn);
  const grams = weights.every((weight) => weight !== undefined) ? sum(weights) : undefined;
  return { grams: totalWeightG ?? grams, calories };
}
