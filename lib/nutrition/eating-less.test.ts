/*
 * Checks who may be encouraged to eat less, and which concerns forbid it. The table goes through
 * `mayEatLess` with a stored profile, and the last test asks `concernsAbout` directly for the
 * reasons and their order. Missing data raises no concern.
 */
import { expect, it } from 'vitest';

import { concernsAbout, mayEatLess } from '@/lib/nutrition/eating-less';
import type { ProfileRow } from '@/lib/tables/profile-row';

/**
 * A fixed time keeps the cases around the 18th birthday stable.
 */
const NOW = new Date('2026-03-09T09:30');
const adult = { birthday: '1990-04-01', height: 170, weight: 65, reproductive_mode: 'none' } as const;

// At 170 cm, 53.2 kg gives 18.4 and 53.5 kg gives 18.5. Only an index strictly below the limit
// counts as underweight.
it.each<[string, Partial<ProfileRow> | null, boolean]>([
  ['a healthy adult', adult, true],
  ['an adult with other illnesses', { ...adult, health_conditions: ['gout', 'type2_diabetes'] }, true],
  ['pregnant', { ...adult, reproductive_mode: 'pregnant' }, false],
  ['breast-feeding', { ...adult, reproductive_mode: 'breastfeeding' }, false],
  ['on the eve of the 18th birthday', { ...adult, birthday: '2008-03-10' }, false],
  ['on the 18th birthday', { ...adult, birthday: '2008-03-09' }, true],
  ['a BMI of 18.4', { ...adult, weight: 53.2 }, false],
  ['a BMI of 18.5', { ...adult, weight: 53.5 }, true],
  ['a low weight before a pregnancy that is over', { ...adult, pre_pregnancy_weight: 45 }, true],
  ['after an eating disorder', { ...adult, health_conditions: ['eating_disorder_history'] }, false],
  ['nothing known but the weight', { weight: 45 }, true],
  ['no profile yet', null, true],
])('%s: may be encouraged to eat less: %s', (_, profile, allowed) =>
  expect(mayEatLess(profile, NOW)).toBe(allowed),
);

// Both people have an index of 17, but at 14 only the age is reported.
it('names each reason, and calls no child underweight by the limit of adults', () => {
  const thin = { height: 170, weight: 49 };
  expect(concernsAbout({ ...thin, age: 14, reproductiveMode: 'pregnant' })).toEqual(['with_child', 'minor']);
  expect(concernsAbout({ ...thin, age: 30, conditions: ['eating_disorder_history'] })).toEqual([
    'underweight',
    'eating_disorder_history',
  ]);
});
