import { GI_KEYS, NUTRIENT_WORDS } from '@/lib/nutrition-parser/vocabulary';
import { isRecord, type JsonRecord } from '@/lib/utils/json';
import { round } from '@/lib/utils/round';

const isAmount = (value: unknown): value is number => typeof value === 'number' && Number.isFinite(value);

const textOf = (value: unknown): string => (typeof value === 'string' ? value : '');

/** A photo of several foods: one scene, each item with nutrients of its own, no total at the top. */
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

/** The sums of the amounts under each name, or null when there is no amount at all. */
function sumAmounts(records: JsonRecord[]): Record<string, number> | null {
  const sums = new Map<string, number>();
  for (const record of records) {
    for (const [key, value] of Object.entries(record)) {
      if (isAmount(value)) sums.set(key, (sums.get(key) ?? 0) + value);
    }
  }
  return sums.size > 0 ? Object.fromEntries(sums) : null;
}

/** The items as one dish. Its glycaemic index is their mean, weighted by what each has of carbohydrates. */
function sumNutrients(items: JsonRecord[]): Record<string, number> | null {
  const amountIn = (item: JsonRecord, keys: readonly string[]) =>
    keys.map((key) => item[key]).find(isAmount) ?? 0;
  const rated = items
    .map((item) => ({ gi: amountIn(item, GI_KEYS), carbs: amountIn(item, NUTRIENT_WORDS.carbs.json) }))
    .filter(({ gi }) => gi > 0);
  const carbs = rated.reduce((sum, item) => sum + item.carbs, 0);
  const gi = rated.reduce((sum, item) => sum + item.gi * (carbs ? item.carbs / carbs : 1 / rated.length), 0);
  const sums = sumAmounts(items);
  return sums && { ...sums, gi };
}

function weightOf(reply: JsonRecord, items: JsonRecord[]): number | undefined {
  const scene = isRecord(reply.scene) ? reply.scene : {};
  return (
    [scene.total_weight_g, reply.total_weight_g].find(isAmount) ??
    sumAmounts(items.map(({ weight_g }) => ({ weight_g })))?.weight_g
  );
}

/**
 * The whole scene as one dish in the flat form of a reply. Its weight shows in the portion only:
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
