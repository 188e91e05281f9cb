import { CALORIES, jsonKeys, sodiumInSalt, valueIn } from '@/lib/nutrition-parser/amount';
import { withoutBeside } from '@/lib/nutrition-parser/beside';
import { readLabel } from '@/lib/nutrition-parser/labels';
import { sumNutrients } from '@/lib/nutrition-parser/scene';
import { asEaten, byServing, FOR_100, ofAllServings, times } from '@/lib/nutrition-parser/serving-size';
import { isRecord, type JsonRecord, printable } from '@/lib/utils/json';

const TOTAL = /^(?:grand |meal )?totals?\b|^sum$|^(?:合计|总计|总共|全部)/i;
/** Members of data that hold the same food once more, for another amount */
const EATEN = /eaten|consumed|your|你吃/i;
const TOTAL_MEMBER = /^(?!.*(?:pack|container|recipe)).*total|^sum$|[合总]计|总共|全部/i;
const SERVING = /portion|serving|份/i;
const ONE_SERVING = new RegExp(`${SERVING.source}|^per[ _]|^每`, 'i');
const HUNDRED = /(?:per|每)[ _]?100|100[ _]?(?:g|ml|克|毫升)/i;
const NAME = /^(?:食物|食品|菜品)?(?:名称|名字)$|^(?:food|dish|item)(?:[ _]?name)?$/i;
/** Members that hold a part of the nutrients */
const GROUP = /macro|micro|nutri|vitamin|mineral/i;
/** Members about the person's day, or about what they could do or eat instead */
const NOT_EATEN =
  /today|daily|day_total|goal|target|remain|suggest|recommend|alternative|exercise|今[日天]|每[日天]|目标|剩余|建议|推荐|替代|运动/i;

const DEEPEST = 6;

export const nameIn = (record: JsonRecord): string => printable(record.food_name) || printable(record.name);

const withUnit = (value: unknown, unit: string) => (unit ? `${printable(value)} ${unit}` : value);

const isKilojoules = ([label]: [string, unknown]) => Number(readLabel(label)?.unit.toLowerCase() === 'kj');

/** As in "energy": 1500, "energy_unit": "kJ". Calories need none. */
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

/** The record with what it calls `total_fat` or "Energy (kJ)" under the keys that the app knows, too. */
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
      known[jsonKeys(metric)[0]] = label!.isSalt
        ? sodiumInSalt(value, label!.unit)
        : /^[\d.,]+$/.test(printable(value))
          ? withUnit(value, label!.unit)
          : value;
    }
  }
  return known;
}

/** [{"name": "Protein", "amount": "5 g"}] is one food, not a list of foods, among which may be salt. */
function asNutrients(list: unknown[]): JsonRecord | null {
  if (list.filter(isRecord).some((entry) => valueIn(withKnownKeys(entry), CALORIES) !== undefined))
    return null;
  const pairs = list.filter(isRecord).map((entry) => {
    const { name, nutrient, value, amount = value, unit = '' } = entry;
    return [printable(name) || printable(nutrient), `${printable(amount)} ${printable(unit)}`.trim()];
  });
  return pairs.some(([name, amount]) => amount && readLabel(name)) ? Object.fromEntries(pairs) : null;
}

interface Member {
  key: string;
  foods: JsonRecord[];
}

/** Of members that tell of the same food in several amounts, those for the amount eaten. */
function eatenMembers(members: Member[]): Member[] {
  const others = members.filter(({ key }) => !HUNDRED.test(key));
  const hasTotal = others.some(({ key }) => TOTAL_MEMBER.test(key));
  const ranks = [
    others.filter(({ key }) => EATEN.test(key)),
    others.filter(({ key }) => hasTotal && (TOTAL_MEMBER.test(key) || !ONE_SERVING.test(key))),
    others.filter(({ key }) => SERVING.test(key)),
    others,
    members,
  ];
  return ranks.find((some) => some.length > 0) ?? [];
}

/** The foods with calories that data describes, however deep they lie in it. */
export function foodsIn(data: unknown, depth = 0): JsonRecord[] {
  if (depth > DEEPEST) return [];
  if (Array.isArray(data)) {
    const nutrients = asNutrients(data);
    return nutrients ? foodsIn(nutrients, depth + 1) : data.flatMap((entry) => foodsIn(entry, depth + 1));
  }
  if (!isRecord(data)) return [];
  const parts = byServing(data);
  const record = withKnownKeys(parts);
  const calories = valueIn(record, CALORIES);
  if (record.calories === null || (calories !== undefined && !Array.isArray(calories))) {
    const groups = Object.keys(parts).filter((key) => GROUP.test(key) && !HUNDRED.test(key));
    const more = groups.map((key) => parts[key]).filter(isRecord);
    return [Object.assign({}, ...more.map(withKnownKeys), record)];
  }

  const members = Object.entries(parts)
    .filter(([key]) => !NOT_EATEN.test(key))
    .map(([key, member]) => ({ key, foods: foodsIn(member, depth + 1) }))
    .filter(({ foods }) => foods.length > 0);
  const found = eatenMembers(withoutBeside(members, ({ key }) => key));
  const [only] = found;
  // What stands around a single food belongs to it: its name, its portion.
  if (found.length === 1 && only.foods.length === 1) {
    const [food] = only.foods;
    if (HUNDRED.test(only.key)) return [{ ...record, ...food, [FOR_100]: true }];
    return [{ ...record, ...(SERVING.test(only.key) ? ofAllServings(food, record) : food) }];
  }
  return found.flatMap(({ key, foods }) =>
    TOTAL_MEMBER.test(key) ? foods.map((food) => ({ ...food, food_name: 'Total' })) : foods,
  );
}

const join = (texts: string[]) => texts.join(/\p{Script=Han}/u.test(texts.join('')) ? '、' : ', ');

/**
 * One record for all foods of a meal: the total that the reply tells, or else their sum. `grams` is what somebody has of
 * a food whose label was read.
 */
export function asOneMeal(records: JsonRecord[], grams?: number): JsonRecord | undefined {
  const told = records.map((food) => asEaten(food, grams));
  const eaten = withoutBeside(told, (food) => `${printable(food.status)} ${nameIn(food)}`);
  const foods = eaten.filter((food) => !TOTAL.test(nameIn(food)));
  // The total may count what was only planned.
  const isAll = eaten.length === told.length || foods.length === 0;
  const total = isAll ? eaten.findLast((food) => TOTAL.test(nameIn(food))) : undefined;
  if (foods.length === 1 && !total) return foods[0];
  if (foods.length === 0) return total && { ...total, food_name: undefined, name: undefined };
  const portions = foods.map(({ portion, serving_size }) => printable(portion) || printable(serving_size));
  const names = foods.map(nameIn).filter(Boolean);
  return {
    ...sumNutrients(foods),
    ...(total && times(total)),
    food_name: join(names),
    portion: portions.every(Boolean) ? join(portions) : '',
    ingredients: names,
  };
}
