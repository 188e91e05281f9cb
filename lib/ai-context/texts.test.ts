/*
 * Checks the texts that describe a user to the AI, and the goal display that the user reads. Each
 * test hands a builder small made-up records, many of them cast from partial ones, and compares
 * the whole string or a telling part of it. Where the date matters, the fixed NOW goes in, so ages
 * and months do not shift with the day of the run.
 */
import { describe, expect, it } from 'vitest';

import { buildStaticMemoryContent, buildStaticMemoryDisplay } from '@/lib/ai-context/goal-memory-text';
import { buildMedicalContext } from '@/lib/ai-context/medical-context';
import { formatMemoryContext } from '@/lib/ai-context/memory-context';
import { buildProfileContext } from '@/lib/ai-context/profile-context';
import { timeContext } from '@/lib/ai-context/time-context';
import { formatHealthTrend, formatNutritionTrend } from '@/lib/ai-context/trends';
import type { ActiveGoal } from '@/lib/records/goal';
import type { AIMemory } from '@/lib/records/memories';
import type { DailyOutputRow } from '@/lib/records/activity';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';

/**
 * Without a zone suffix this is local time, so the clock reads 09:05 in whatever time zone the
 * tests run.
 */
const NOW = new Date('2027-03-05T09:05:00');

describe('the memories', () => {
  const memory = (content: string, more: Partial<AIMemory> = {}) => ({
    content,
    source: 'ai' as const,
    confidence: 0.8,
    is_active: true,
    created_at: '2027-01-01T00:00:00Z',
    ...more,
  });
  const long = (name: string, more?: Partial<AIMemory>) => memory(name.padEnd(120, '.'), more);

  it('the weightiest come first, and those that were switched off not at all', () => {
    const memories = [
      memory('old', { created_at: '2026-12-01T00:00:00Z' }),
      memory('off', { is_active: false }),
      memory('new'),
      memory('sure', { confidence: 0.9 }),
      memory('typed', { source: 'manual', confidence: 0.1 }),
      memory('goal', { source: 'goal' }),
    ];
    // The source counts before the confidence, so the typed memory with 0.1 stands above the one
    // with 0.9. Equal confidence leaves it to the date, newest first.
    expect(formatMemoryContext(memories).split('\n')).toEqual([
      '- goal',
      '- typed',
      '- sure',
      '- new',
      '- old',
    ]);
    expect(formatMemoryContext([memory('off', { is_active: false })])).toBe('');
  });

  it('the budget ends the list, but never leaves out the goal', () => {
    const four = ['a', 'b', 'c', 'd'].map((name) => long(name));
    const lines = (...more: ReturnType<typeof memory>[]) =>
      formatMemoryContext([...four, ...more]).split('\n').length;
    // The four long contents take 480 characters and come first with their confidence of 0.8. A
    // last one of 4 characters still fits and one of 5 does not, which fixes the budget to the
    // character.
    expect(lines(memory('1234', { confidence: 0.1 }))).toBe(5);
    expect(lines(memory('12345', { confidence: 0.1 }))).toBe(4);
    expect(lines(memory('x'.repeat(900), { source: 'goal' }))).toBe(5);
    // The first memory is too long, and the list ends there instead of going on to the short one
    // that would fit.
    expect(formatMemoryContext([memory('x'.repeat(501), { confidence: 1 }), memory('short')])).toBe('');
  });
});

it('intake is averaged over all days, measurements over the days that have them', () => {
  const eaten = [2000, 0, 1500, null, 0, 0, 0].map((kcal) => ({
    intake_calories_current: kcal,
    intake_protein_current: 72.5,
  }));
  expect(formatNutritionTrend(eaten as DailyInputRow[])).toBe('calories 500.0kcal/day, protein 72.5g/day');

  // Steps are (9000 + 6000) / 2, without the day of 0. The negative deficits drop out, and so does
  // the systolic pressure, which has no diastolic one beside it.
  const measured = [
    { steps_count: 9000, calorie_deficit: -300, sleep_total_minutes: 450, blood_pressure_systolic: 120 },
    { steps_count: 0, calorie_deficit: -100, body_weight: 70.25 },
    { steps_count: 6000 },
  ];
  expect(formatHealthTrend(measured as Partial<DailyOutputRow>[] as DailyOutputRow[])).toBe(
    'steps 7500/day, weight 70.3kg, sleep 7.5h/day',
  );
  expect(formatNutritionTrend([]) + formatHealthTrend([])).toBe('');
});

// On 5 March 2027 somebody born on 6 March 1993 is one day short of 34. A birthday in the future
// gives no age, and a name is cut after 64 characters.
it.each([
  [null, ''],
  [
    { gender: 'female', height: 165, weight: 58, birthday: '1993-03-06' },
    'User profile: Gender: female. Height: 165 cm. Weight: 58 kg. Age: ~33.',
  ],
  [{ full_name: 'A'.repeat(80), birthday: '2030-01-01' }, `User profile: Name: ${'A'.repeat(64)}.`],
] as const)('tells who the user is: %o', (profile, text) => {
  expect(buildProfileContext(profile, NOW)).toBe(text);
});

it('tells people their target in their unit, and the AI in kilograms', () => {
  const goal = { goal_type: 'flexible_loss', target_weight: 61.9 } as ActiveGoal;
  const shown = (weight_unit: 'kg' | 'lb' | null) =>
    buildStaticMemoryDisplay({ weight_unit }, goal, 'en', NOW);
  // 61.9 kg times 2.2046 is 136.47 lb. A profile without a unit gets kilograms.
  expect([null, 'lb' as const].map((unit) => shown(unit).split('\n')[1])).toEqual([
    'Target weight|61.9 kg',
    'Target weight|136.5 lb',
  ]);
  expect(buildStaticMemoryContent({ weight_unit: 'lb' }, goal, NOW)).toContain('target weight 61.9 kg');
});

it('leaves the gap and its calories out for people who must not eat less', () => {
  const goal = {
    ...{ goal_type: 'flexible_loss', daily_deficit: 275, daily_cal_target: 1554, target_weight: 60 },
  } as ActiveGoal;
  const told = (profile: Partial<ProfileRow>) =>
    buildStaticMemoryContent(profile, goal, NOW) + buildStaticMemoryDisplay(profile, goal, 'en', NOW);
  // The pattern [^]* also crosses line breaks, so the figures must appear in the AI's text and
  // again in the display after it.
  expect(told({})).toMatch(/daily deficit 275 kcal, daily target 1554 kcal[^]*Daily deficit\|275 kcal/);
  const expecting = told({ gender: 'female', reproductive_mode: 'pregnant' });
  expect(expecting).toContain('target weight 60 kg');
  expect(expecting).not.toMatch(/275|1554/);
});

it('tells of no fasting where somebody must not fast any more', () => {
  const goal = {
    ...{ goal_type: 'cellular_repair', fasting_protocol: 'trf_keto_16_8', keto_type: 'standard' },
    ...{ eating_start: '12:00', eating_end: '20:00', fasting_experience: 'regular' },
  } as ActiveGoal;
  // Just the weight differs: at 165 cm, 52 kg is a BMI of 19.1 and 47 kg one of 17.3. In the
  // second case the goal type itself becomes maintain, and the eating window and keto type vanish
  // too.
  const told = (weight: number) => {
    const profile = { birthday: '1990-04-01', height: 165, weight };
    return `${buildStaticMemoryContent(profile, goal, NOW)}\n${buildStaticMemoryDisplay(profile, goal, 'en', NOW)}`;
  };
  expect(told(52)).toMatch(/fasting trf_keto_16_8[^]*Fasting\|trf_keto_16_8/);
  expect(told(47)).toBe('Active goal: type maintain\nGoal|Maintain & Optimize');
});

it('tells the time in the user’s language', () => {
  expect(timeContext(NOW, 'zh')).toEqual({ heading: '[当前时间]', text: '2027年3月5日 周五 09:05' });
  expect(timeContext(NOW, 'en').text).toBe('3/5/2027 Friday 09:05 AM');
  expect(timeContext(new Date('2027-03-05T00:30:00'), 'en').text).toBe('3/5/2027 Friday 12:30 AM');
});

// The first baby is born before NOW, and January to March counts as 2 months. With a birth date
// still ahead the months are left out, but the rest of the status stays.
it.each([
  ['2027-01-20', 'Status: BREASTFEEDING (2 months postpartum), mixed feeding'],
  ['2027-05-20', 'Status: BREASTFEEDING, mixed feeding'],
])('counts no months until a baby is born: %s', (baby_birth_date, status) => {
  const mother = { gender: 'female', reproductive_mode: 'breastfeeding', feeding_type: 'mixed' } as const;
  expect(buildMedicalContext({ ...mother, baby_birth_date }, NOW).split('. ')[0]).toBe(status);
});

// Kidney disease without a known eGFR is treated like a low one. High blood pressure is in the
// profile twice, and both pieces of advice must give way together.
it.each([
  [90, true],
  [22, false],
  [null, false],
])('praises bananas for the blood pressure only where the kidneys allow it: eGFR %s', (ckd_egfr, praised) => {
  const told = buildMedicalContext({
    gender: 'female',
    reproductive_mode: 'pregnant',
    pregnancy_complications: ['hypertension'],
    health_conditions: ['hypertension', 'kidney_disease'],
    ckd_egfr,
  });
  expect(/potassium-rich foods \(bananas/.test(told)).toBe(praised);
  expect(told.includes('increase calcium and potassium')).toBe(praised);
});

// A missing eGFR matters only together with kidney disease: the first row has none and keeps the
// advice.
it.each([
  [['gout', 'kidney_stones'], null, true],
  [['gout', 'kidney_stones', 'kidney_disease'], 50, true],
  [['gout', 'kidney_stones', 'kidney_disease'], 10, false],
] as const)(
  'asks for much water only where the kidneys allow it: %j, eGFR %s',
  (conditions, ckd_egfr, asked) => {
    const told = buildMedicalContext({
      gender: 'female',
      reproductive_mode: 'breastfeeding',
      health_conditions: [...conditions],
      ckd_egfr,
    });
    expect(told.match(/>2L\/day|and fluids/g) ?? []).toHaveLength(asked ? 3 : 0);
    expect(told).toMatch(/purine foods[^]*oxalate-rich foods/);
  },
);
