// @vitest-environment jsdom

import { beforeEach, expect, it, vi } from 'vitest';

import { DEFAULT_NUTRITION_RULES } from '@/constants/nutrition-rules';
import { kv } from '@/lib/kv';

const KEY = 'nutrition_rules_cache';
const BUILT_IN = DEFAULT_NUTRITION_RULES.version;
/** Version of a record that was published after this build. */
const NEWER = `${BUILT_IN}.1`;
type Fields = Record<string, unknown>;

/** Creates a newer published record with one more change, `value` at `path`. */
function published(path = 'version', value: unknown = NEWER) {
  // A deep copy, since the changes below reach into nested groups and would otherwise alter the
  // built-in record that the tests compare with.
  const rules = structuredClone(DEFAULT_NUTRITION_RULES);
  rules.version = NEWER;
  rules.goal.maintainGi = 50;
  const names = path.split('.');
  const last = names.pop()!;
  // For 'conditions.gout.intake_water_target' the parent is `rules.conditions.gout`. For a path of
  // one name nothing is left to walk, and the parent is the record itself.
  const parent = names.reduce((fields, name) => fields[name] as Fields, rules as unknown as Fields);
  parent[last] = value;
  return rules;
}

/** Loads the rules as after a restart of the app. */
async function start() {
  // The record in force is chosen while the module loads, so only a fresh module reads the cache
  // again.
  vi.resetModules();
  return import('@/lib/nutrition/rules');
}

// The cache outlives `resetModules`, so a record stored by one test would be in force in the next.
beforeEach(() => void kv.remove(KEY));

it('starts with the built-in record where the cache holds nothing sound', async () => {
  // The third text fails for its record's missing version, the fourth for its missing numbers.
  for (const text of [null, 'no json', '{"version":"2","rules":{"goal":{}}}', '{"rules":{"version":"2"}}']) {
    if (text) kv.set(KEY, text);
    expect((await start()).getNutritionRules().version).toBe(BUILT_IN);
  }
});

it('puts a published record in force at once and at the next start', async () => {
  const rules = await start();
  rules.adoptNutritionRules(NEWER, published());
  expect(rules.getNutritionRules()).toEqual(published());
  expect((await start()).getNutritionRules().goal.maintainGi).toBe(50);
});

it('keeps the record in force when the version is the same', async () => {
  const rules = await start();
  // The record itself is complete and different, so only the equal version keeps it out.
  rules.adoptNutritionRules(BUILT_IN, published());
  expect(rules.getNutritionRules()).toEqual(DEFAULT_NUTRITION_RULES);
  expect(kv.get(KEY)).toBeNull();
});

// Each record arrives under a newer version, so the refusal is due to its content. '7700' fails
// because `Number.isFinite` converts nothing.
it.each<[string, unknown]>([
  ['text', 'rules'],
  ['nothing', null],
  ['a record without its version', published('version', null)],
  ['a missing group', published('ckd', null)],
  ['a missing number', published('conditions.gout.intake_water_target', null)],
  ['a number as text', published('goal.kcalPerKg', '7700')],
  ['a missing stage', published('pregnancy.stageDeltas.t3', null)],
  ['a baseline that is no number', published('baseline.female.intake_iron_target', null)],
])('refuses %s', async (_, record) => {
  const rules = await start();
  rules.adoptNutritionRules(NEWER, record);
  expect(rules.getNutritionRules()).toEqual(DEFAULT_NUTRITION_RULES);
  expect(kv.get(KEY)).toBeNull();
});

it('shows the built-in sources for a record without any', async () => {
  const rules = await start();
  // No target is computed from the sources, so their absence does not make the record incomplete.
  rules.adoptNutritionRules(NEWER, published('references', null));
  expect(rules.getNutritionRules()).toMatchObject({
    goal: { maintainGi: 50 },
    references: DEFAULT_NUTRITION_RULES.references,
  });
});
