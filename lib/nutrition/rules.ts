import { DEFAULT_NUTRITION_RULES, type NutritionRules } from '@/constants/nutrition-rules';
import { kv } from '@/lib/kv';
import { isRecord, type JsonRecord } from '@/lib/utils/json';

const CACHE_KEY = 'nutrition_rules_cache';

/** Whether the candidate has a number for each number of the template and a text for each text. */
function covers(template: unknown, candidate: unknown): boolean {
  if (typeof template === 'number') return Number.isFinite(candidate);
  if (typeof template === 'string') return typeof candidate === 'string';
  return (
    isRecord(candidate) &&
    Object.entries(template as JsonRecord).every(([key, part]) => covers(part, candidate[key]))
  );
}

/** Whether each named group maps to numbers. The keys are not compared: a newer record may have other nutrients. */
const areNumberMaps = (groups: unknown, names: readonly string[]): boolean =>
  isRecord(groups) &&
  names.every((name) => {
    const map = groups[name];
    return isRecord(map) && Object.values(map).every(Number.isFinite);
  });

/**
 * The published record, or null when a number is missing: every target is computed from it, so one missing group would
 * leave the user without targets. Missing texts come from the built-in record.
 */
function parseRules(value: unknown): NutritionRules | null {
  if (!isRecord(value) || typeof value.version !== 'string' || !value.version) return null;
  const { baseline, goal, conditions, ckd, pregnancy, references, methodology } = DEFAULT_NUTRITION_RULES;
  const { stageDeltas, ...pregnancyNumbers } = pregnancy;
  const complete =
    covers({ goal, conditions, ckd, pregnancy: pregnancyNumbers }, value) &&
    areNumberMaps(value.baseline, Object.keys(baseline)) &&
    areNumberMaps((value.pregnancy as JsonRecord).stageDeltas, Object.keys(stageDeltas));
  if (!complete) return null;
  return {
    ...(value as unknown as NutritionRules),
    ...(!covers(references, value.references) && { references }),
    ...(!covers(methodology, value.methodology) && { methodology }),
  };
}

function cachedRules(): NutritionRules | null {
  const cached = kv.getJson(CACHE_KEY);
  return isRecord(cached) ? parseRules(cached.rules) : null;
}

let inForce = cachedRules() ?? DEFAULT_NUTRITION_RULES;

/** The record from which targets are currently computed. */
export const getNutritionRules = (): NutritionRules => inForce;

/** Puts a published record of another version in force, now and at the next start. */
export function adoptNutritionRules(version: unknown, rules: unknown): void {
  if (typeof version !== 'string' || !version || version === inForce.version) return;
  const complete = parseRules(rules);
  if (!complete) return;
  inForce = complete;
  kv.setJson(CACHE_KEY, { version, rules });
}
