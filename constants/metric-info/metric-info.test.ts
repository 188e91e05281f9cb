/*
 * Guards the hand-written explanations against the targets that the app calculates. It builds
 * sample days for ordinary and special profiles, collects the distinct targets of each nutrient,
 * and expects the ordinary ones in the source text and the differing ones in the varies text.
 * Nutrients whose target depends on the body are compared with the constants of the rules instead.
 * Both languages go through the same checks and must contain the same numbers. The last test
 * covers how a dialog body is put together.
 */
import { expect, it } from 'vitest';

import { buildMetricBody, METRIC_INFO, metricInfoKey } from '@/constants/metric-info';
import { getDefaultNutritionData, NUTRITION_METRICS, type TargetColumn } from '@/constants/nutrition-metrics';
import { DEFAULT_NUTRITION_RULES } from '@/constants/nutrition-rules';
import { buildTargetsForProfile } from '@/lib/nutrition/daily-targets';
import type { GoalPlan } from '@/lib/nutrition/goal-targets';
import type { ProfileRow } from '@/lib/tables/profile-row';

/**
 * A fixed day, 1 May 2024, since the stage of pregnancy and the age of the baby are counted from
 * it. With the real date the due dates below would drift into other trimesters.
 */
const NOW = new Date(2024, 4, 1);
/**
 * A complete profile, so that a change passed to dayOf differs from the ordinary case in that one
 * respect.
 */
const person: Partial<ProfileRow> = {
  weight: 70,
  height: 175,
  birthday: '1990-01-01',
  gender: 'female',
  activity_level: 'moderate',
  health_goal: 'maintain',
};
/** The day's targets, as the app calculates them for this person. */
const dayOf = (change: Partial<ProfileRow>, plan: GoalPlan | null = null) => ({
  ...getDefaultNutritionData(),
  ...buildTargetsForProfile({ ...person, ...change }, plan, NOW),
});

const pregnant = { reproductive_mode: 'pregnant' } as const;
/**
 * Usual targets: the defaults without a profile, then one day for each gender value. For zinc the
 * source text therefore has to name 10 as well as 11, 8 and 9.5.
 */
const ORDINARY = [
  getDefaultNutritionData(),
  ...['male', 'female', 'other'].map((gender) => dayOf({ gender: gender as ProfileRow['gender'] })),
];
/**
 * One day for each circumstance that can move a target. "diabetesGroup" is a key of the rules and
 * not a condition a profile can have, so type 2 diabetes takes its place. The eGFR values 50, 40,
 * 20 and 10 fall into the kidney stages G3a, G3b, G4 and G5. Seen from NOW, the due dates lie
 * about 31, 19 and 4 weeks ahead, one in each trimester, and the babies are two and nine months
 * old, on either side of the six-month change. A new rule needs a day here, or its target goes
 * unchecked.
 */
const SPECIAL = [
  ...Object.keys(DEFAULT_NUTRITION_RULES.conditions).map((condition) =>
    dayOf({
      health_conditions: [
        condition === 'diabetesGroup' ? 'type2_diabetes' : condition,
      ] as ProfileRow['health_conditions'],
    }),
  ),
  ...[50, 40, 20, 10].map((ckd_egfr) => dayOf({ health_conditions: ['kidney_disease'], ckd_egfr })),
  dayOf({ health_goal: 'flexible_loss' }),
  dayOf({ health_goal: 'cellular_repair' }),
  dayOf({ health_goal: 'cellular_repair' }, { fasting_protocol: 'keto' }),
  ...['2024-12-01', '2024-09-10', '2024-06-01'].map((due_date) => dayOf({ ...pregnant, due_date })),
  ...['gdm', 'hypertension', 'anemia', 'hyperemesis'].map((complication) =>
    dayOf({ ...pregnant, due_date: '2024-09-10', pregnancy_complications: [complication] }),
  ),
  ...['2024-03-01', '2023-08-01'].map((baby_birth_date) =>
    dayOf({ reproductive_mode: 'breastfeeding', baby_birth_date }),
  ),
];

/** These targets depend on the body, so their texts give the numbers of the rule instead of an amount. */
const { goal, ckd, pregnancy } = DEFAULT_NUTRITION_RULES;
/**
 * Keyed by the metric, hence "carbs" although its text is filed under net_carbs. Shares are
 * multiplied by 100 because the texts write them as percentages. The plain numbers are copies of
 * targets and must be updated by hand together with the texts.
 */
const RULES: Partial<Record<string, { source: number[]; varies: number[] }>> = {
  calories: {
    source: [2000],
    varies: [
      goal.flexLossMaxDeficit,
      goal.calorieFloorMale,
      goal.calorieFloorFemale,
      1800,
      2100,
      2250,
      2300,
      2200,
    ],
  },
  protein: {
    source: [goal.maintainProteinPerKg, 60],
    varies: [
      goal.flexLossProteinPerKg,
      goal.ketoProteinPerKg,
      ckd.protein.g3a,
      ckd.protein.g5,
      55,
      70,
      85,
      80,
      75,
    ],
  },
  carbs: {
    source: [250],
    varies: [goal.flexLossCarbPct * 100, goal.cellularNonKetoCarbPct * 100, goal.ketoCarbs, 250, 200],
  },
  fat: { source: [goal.maintainFatPct * 100, 65], varies: [goal.flexLossFatFloor, pregnancy.base.fat] },
  water: {
    source: [goal.defaultWaterPerKg, goal.defaultWaterFloor],
    varies: [
      goal.flexLossWaterPerKg,
      goal.ketoWaterPerKg,
      2500,
      1700,
      1900,
      2300,
      2100,
      ckd.water.g4_cap,
      ckd.water.g5_cap,
    ],
  },
};

/**
 * Distinct values of one target over the given days. A missing target becomes NaN, which no text
 * can contain, so the gap fails the test instead of passing unnoticed.
 */
const targetsIn = (days: readonly Partial<Record<TargetColumn, number>>[], column: TargetColumn) => [
  ...new Set(days.map((day) => day[column] ?? NaN)),
];
/**
 * Reads whole and decimal numbers: "20–35%" gives 20 and 35, "9.5 mg" gives 9.5. A text without
 * digits gives an empty set.
 */
const numbersIn = (text: string) => new Set(text.match(/\d+(\.\d+)?/g)?.map(Number));

it.each(NUTRITION_METRICS.map((metric) => [metric.key, metric] as const))(
  '%s: each text names the targets that the app sets',
  (key, { targetField, unit }) => {
    const info = METRIC_INFO[metricInfoKey(key)]!;
    const usual = RULES[key]?.source ?? targetsIn(ORDINARY, targetField);
    // Values that are also usual are dropped, so the varies text need not repeat them. If no
    // sample day moves a target, as the copper text says of its own, nothing is required here.
    const special =
      RULES[key]?.varies ?? targetsIn(SPECIAL, targetField).filter((value) => !usual.includes(value));
    for (const [source, varies] of [
      [info.sourceEn, info.variesEn],
      [info.sourceZh, info.variesZh],
    ]) {
      // Only the targets are required; the text may hold further numbers, such as the value of
      // another authority. The second argument prints the text when the check fails.
      expect([...numbersIn(source)], source).toEqual(expect.arrayContaining(usual));
      expect([...numbersIn(varies)], varies).toEqual(expect.arrayContaining(special));
      expect(source).toContain(unit);
      // A line break would split the paragraphs that buildMetricBody separates with its own
      // breaks, and "undefined" would betray an inserted upper limit that has no value.
      expect(`${source}${varies}`).not.toMatch(/\n|undefined/);
    }
    // A number that only one language has is a mistake in the other.
    expect(numbersIn(info.sourceZh)).toEqual(numbersIn(info.sourceEn));
    expect(numbersIn(info.variesZh)).toEqual(numbersIn(info.variesEn));
  },
);

it('a dialog tells the source, and then who differs', () => {
  // The dot does not match a line break, so the pattern also proves that the source text is a
  // single paragraph before the heading.
  expect(buildMetricBody('net_carbs', 'en')).toMatch(
    /^Half of your energy.*\n\n⚡ May vary\nFor weight loss/,
  );
  expect(buildMetricBody('avg_gi', 'zh')).toMatch(/^按血糖指数.*\n\n⚡ 因人而异\n减重/);
  // "carbs" has no entry because its text is filed under net_carbs; callers have to translate the
  // key with metricInfoKey first. "toString" exists on every plain object by inheritance, so it
  // gives null only thanks to the Object.hasOwn check.
  expect([buildMetricBody('carbs', 'en'), buildMetricBody('toString', 'en')]).toEqual([null, null]);
});
