/*
 * Checks the rules that decide whether the set-up may go on with a goal or a way of fasting, and
 * that the option lists they rest on are consistent. The rules are tried on tables of cases, the
 * lists on their real contents, so a new option with a repeated key or a differing heading fails
 * here.
 */
import { expect, it } from 'vitest';

import { DIETARY_GROUPS, DIETARY_OPTIONS } from '@/constants/onboarding/diets';
import { IF_PROTOCOLS } from '@/constants/onboarding/fasting';
import { HEALTH_CONDITION_OPTIONS } from '@/constants/onboarding/health-conditions';
import { canChooseGoal, canChooseProtocol, getHardStops, getSoftWarnings } from '@/lib/onboarding/choices';
import { calcEatingEnd } from '@/lib/nutrition/goal-targets';

it('finds what rules fasting out and what needs a warning, in the order of the answers', () => {
  // "hypertension" and "from_elsewhere" are in neither result: conditions outside the two lists
  // are dropped without an error.
  const conditions = ['gout', 'hypertension', 'eating_disorder_history', 'type1_diabetes', 'from_elsewhere'];
  expect(getHardStops(conditions)).toEqual(['eating_disorder_history']);
  expect(getSoftWarnings(conditions)).toEqual(['gout', 'type1_diabetes']);
  expect(getHardStops([])).toEqual([]);
});

it.each([
  [null, 'none', false],
  ['cellular_repair', 'none', true],
  // The goal was chosen before the user stated the pregnancy.
  ['cellular_repair', 'pregnant', false],
  ['cellular_repair', 'breastfeeding', false],
  ['flexible_loss', 'pregnant', true],
] as const)('the goal %s in the state "%s" may be chosen: %s', (mode, state, allowed) =>
  expect(canChooseGoal(mode, state)).toBe(allowed),
);

// "keto" passes without a protocol, because that follows from the keto type. The other two ways
// need one from their own list.
it.each([
  [null, '16:8', false],
  ['keto', null, true],
  ['if', null, false],
  ['if', '5:2', true],
  ['if', 'trf_keto_16_8', false],
  ['trf_keto', 'trf_keto_18_6', true],
  // This protocol was chosen for intermittent fasting, and the plan would be stored as such.
  ['trf_keto', '16:8', false],
] as const)('fasting by %s with the protocol %s may go on: %s', (subMode, protocol, allowed) =>
  expect(canChooseProtocol(subMode, protocol)).toBe(allowed),
);

it('each option is listed once, and groups have one heading in both languages', () => {
  const distinct = (values: string[]) => new Set(values).size;
  // Counts pairs of headings. If one `groupZh` had two spellings of `groupEn`, there would be two
  // pairs but one `groupZh`, and the next check would fail.
  const groups = distinct(HEALTH_CONDITION_OPTIONS.map(({ groupZh, groupEn }) => `${groupZh} ${groupEn}`));
  expect(distinct(HEALTH_CONDITION_OPTIONS.map(({ groupZh }) => groupZh))).toBe(groups);
  expect(distinct(HEALTH_CONDITION_OPTIONS.map(({ groupEn }) => groupEn))).toBe(groups);
  expect(distinct(HEALTH_CONDITION_OPTIONS.map(({ key }) => key))).toBe(HEALTH_CONDITION_OPTIONS.length);
  expect(distinct(DIETARY_OPTIONS.map(({ key }) => key))).toBe(DIETARY_OPTIONS.length);
  // A set keeps the order of first appearance, so the options must introduce their groups in the
  // order of `DIETARY_GROUPS`, and no group may be without options.
  expect([...new Set(DIETARY_OPTIONS.map(({ group }) => group))]).toEqual(
    DIETARY_GROUPS.map(({ key }) => key),
  );
});

it('the stated eating windows are those that are counted with', () => {
  // With a `windowH` of 8, a start at 06:00 has to end at 14:00.
  for (const { key, windowH } of IF_PROTOCOLS)
    expect(calcEatingEnd('06:00', key)).toBe(`${String(6 + windowH).padStart(2, '0')}:00`);
});
