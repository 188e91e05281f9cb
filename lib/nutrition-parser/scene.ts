import { NUTRITION_METRICS } from '@/constants/nutrition-metrics';
import { amountIn, jsonKeys, valueIn } from '@/lib/nutrition-parser/amount';
import { isRecord, type JsonRecord } from '@/lib/utils/json';
import { round } from '@/lib/utils/round';
import { sum } from '@/lib/utils/sum';

const isAmount = (value: unknown): value is number => typeof value === 'number' && Number.isFinite(value);

const GI = { key: 'gi', field: 'gi' } as const;
const CARBS = { key: 'carbs', field: 'carbs' } as const;

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

/** Whether the reply is a scene: a photo of several foods, each with its own nutrients and without a total. */
export function isSceneReply(reply: JsonRecord): boolean {
  const { items } = reply;
  if (!Array.isArray(items) || items.length === 0 || reply.calories !== undefined) return false;
  return Boolean(reply.scene) || items.some((item) => isRecord(item) && Boolean(item.nutrition_49));
}

function nameOf(value: unknown, locale: string): string {
  if (!isRecord(value)) return '';
  const [zh, en] = [textOf(value.name_zh), textOf(value.name_en)];
  return (locale === 'en' ? en || zh : zh || en) || textOf(value.name);
}

/** The mean glycaemic index of the items, weighted by their carbohydrates. */
function meanIndex(items: JsonRecord[]): number {
  const rated = items
    .map((item) => ({ gi: amountIn(item, GI), carbs: amountIn(item, CARBS) }))
    .filter(({ gi }) => gi > 0);
  const carbs = sum(rated.map((item) => item.carbs));
  return sum(rated.map((item) => item.gi * (carbs ? item.carbs / carbs : 1 / rated.length)));
}

/** Adds up the items as one dish. */
export function sumNutrients(items: JsonRecord[]): JsonRecord {
  const sums = NUTRITION_METRICS.filter((metric) =>
    items.some((item) => valueIn(item, metric) !== undefined),
  ).map((metric) => [jsonKeys(metric)[0], sum(items.map((item) => amountIn(item, metric)))]);
  return { ...Object.fromEntries(sums), gi: meanIndex(items) };
}

function weightOf(reply: JsonRecord, items: JsonRecord[]): number | undefined {
  const scene = isRecord(reply.scene) ? reply.scene : {};
  const weights = items.map((item) => item.weight_g).filter(isAmount);
  return (
    [scene.total_weight_g, reply.total_weight_g].find(isAmount) ??
    (weights.length > 0 ? sum(weights) : undefined)
  );
}

/**
 * Converts the whole scene to one dish in the flat form of a reply. Its weight is only part of the portion text:
 * the items have no counts, so they can't be scaled one by one.
 */
export function flattenScene(reply: JsonRecord, locale: string): JsonRecord {
  const entries = Array.isArray(reply.items) ? reply.items : [];
  const items = entries.filter(isRecord);
  const nutrients =
    [reply.nutrition_49, reply.total_nutrition_49].find(isRecord) ??
    sumNutrients(items.map((item) => item.nutrition_49).filter(isRecord));
  const weight = weightOf(reply, items);

  const flat: JsonRecord = {
    ...nutrients,
    food_name: nameOf(reply.scene, locale) || nameOf(entries[0], locale),
    ingredients: items.map((item) => nameOf(item, locale)).filter(Boolean),
  };
  if (weight !== undefined) flat.portion = `${locale === 'en' ? 'Approximate ' : '约 '}${round(weight)}g`;
  if (Array.isArray(reply.alternatives)) {
    flat.alternatives = reply.alternatives.map((entry) =>
      isRecord(entry) ? nameOf(entry, 'zh') : textOf(entry),
    );
  }
  return flat;
}
