import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { CALORIES, jsonKeys, knownAmountIn, valueIn } from '@/lib/nutrition-parser/amount';
import { readLabel } from '@/lib/nutrition-parser/labels';
import { PER_100 } from '@/lib/nutrition-parser/portion-eaten';
import { findAmount } from '@/lib/nutrition/printed-amount';
import { isRecord, type JsonRecord, printable } from '@/lib/utils/json';

/** Marks a record whose figures are for 100 g or 100 ml. */
export const FOR_100 = 'is_for_100';

const WEIGHT =
  /^(?:total|portion|serving|estimated|食品|食用|[ _])*(?:weight|portion|serving|size|amount|份量|重量)/i;
const IN_GRAMS = /(?:weight|重量|[ _](?:g|grams|ml))$/i;
const WITH_UNIT = /\d\s*(?:g|grams?|ml|克|毫升)(?![a-z])/i;
const JUST_100 = /^(?:per|each|每|约|about|[~/\s])*100\s*(?:g|grams?|ml|克|毫升)$/i;

/** The grams or millilitres that a text names, the middle of a range. */
export function gramsIn(text: string): number | undefined {
  const amount = WITH_UNIT.test(text) ? findAmount('water', text) : undefined;
  return amount && (amount.least + amount.most) / 2;
}

const gramsOf = (record: JsonRecord): number | undefined =>
  Object.entries(record)
    .filter(([key]) => WEIGHT.test(key))
    .sort(([one], [other]) => Number(IN_GRAMS.test(other)) - Number(IN_GRAMS.test(one)))
    .map(([key, value]) => gramsIn(IN_GRAMS.test(key) ? `${printable(value)} g` : printable(value)))
    .find(Boolean);

/** "116 kcal/100 g", without another amount beside it */
const isEnergyFor100 = (energy: string) =>
  PER_100.test(energy) && energy.replace(PER_100, '').match(/\d[\d.,]*/g)?.length === 1;

/** The food in another amount, each nutrient under the first of its names. */
export function times(record: JsonRecord, factor = 1): JsonRecord {
  const amounts = NUTRITION_METRICS.filter(({ key }) => key !== 'gi').flatMap((metric) => {
    const amount = knownAmountIn(record, metric);
    return amount === undefined ? [] : [[jsonKeys(metric)[0], amount * factor]];
  });
  return { ...record, ...Object.fromEntries(amounts) };
}

/**
 * Figures for 100 g as those of what was eaten, where its weight is known. `grams` is what somebody has of the food
 * whose label was read: the label itself only tells how much is in the package.
 */
export function asEaten(record: JsonRecord, grams?: number): JsonRecord {
  const isFor100 =
    record[FOR_100] ||
    isEnergyFor100(printable(valueIn(record, CALORIES))) ||
    (grams && JUST_100.test(printable(record.portion || record.serving_size)));
  const eaten = isFor100 && (grams ?? gramsOf(record));
  if (!eaten) return record;
  const food = times(record, eaten / 100);
  return grams ? { ...food, portion: '', serving_size: '', total_weight_g: grams } : food;
}

const SERVINGS = /^(?:servings?|portions?)[ _](?:eaten|consumed|had)$|^(?:食用|吃的?|吃了)份数$/i;

/** The figures of one serving as those of all that were eaten. */
export function ofAllServings(serving: JsonRecord, around: JsonRecord): JsonRecord {
  const key = Object.keys(around).find((name) => SERVINGS.test(name));
  const count = key ? Number(around[key]) : NaN;
  return count > 0 ? times(serving, count) : serving;
}

const LONGEST_KEY = 50;
const PER = /^(.+?)[\s_(（]*((?:per[ _]|每|\/\s*100).+?)[)）]?$/i;

/** `{"calories_per_100g": 89}` as `{"per_100g": {"calories": 89}}` */
export function byServing(record: JsonRecord): JsonRecord {
  const groups: JsonRecord = {};
  const rest = Object.entries(record).filter(([key, value]) => {
    const [, name, per] = (key.length <= LONGEST_KEY && PER.exec(key)) || [];
    if (!name || !readLabel(name)) return true;
    const group = groups[per];
    groups[per] = { ...(isRecord(group) ? group : {}), [name]: value };
    return false;
  });
  return { ...Object.fromEntries(rest), ...groups };
}
