import { fmt, type I18nTable } from '@/constants/i18n';
import { clamp } from '@/lib/utils/clamp';
import { round } from '@/lib/utils/round';

const WALK_KCAL_PER_MIN = 3.5;
const JOG_KCAL_PER_MIN = 6;
const CYCLE_KCAL_PER_MIN = 7.5;

/** All values are in kcal. */
interface Day {
  deficit: number;
  /** What the deficit still lacks to the goal. Negative once the goal is exceeded. */
  missing: number;
  /** Basal energy still to be burned until midnight. At about 1440 kcal a day, it equals the minutes left. */
  left: number;
}

interface Advice {
  key: keyof I18nTable & `advice${string}`;
  /** The first entry that fits the day is used. */
  fits: (day: Day) => boolean;
  /** Energy burned by the suggested exercise, by default a brisk walk. */
  kcalPerMin?: number;
  longest?: number;
  /** Whether the text suggests no exercise. */
  rests?: true;
}

const ADVICE: readonly Advice[] = [
  { key: 'adviceOverBudget', fits: ({ deficit }) => deficit < -50, longest: 90 },
  { key: 'adviceGoalExceededLarge', fits: ({ missing }) => missing < -200, rests: true },
  { key: 'adviceGoalExceeded', fits: ({ missing }) => missing <= 0, rests: true },
  { key: 'adviceLateDay', fits: ({ left }) => left < 150, rests: true },
  { key: 'adviceGoalNearlyHit', fits: ({ missing }) => missing <= 50 },
  { key: 'adviceCloseWalk', fits: ({ missing, left }) => missing <= 150 && left > 250 },
  { key: 'adviceSmallGapEvening', fits: ({ missing }) => missing <= 150 },
  { key: 'adviceMediumGapMorning', fits: ({ missing, left }) => missing <= 350 && left > 600 },
  {
    key: 'adviceMediumGapAfternoon',
    fits: ({ missing, left }) => missing <= 350 && left > 400,
    kcalPerMin: JOG_KCAL_PER_MIN,
    longest: 45,
  },
  {
    key: 'adviceSlowJog',
    fits: ({ missing, left }) => missing <= 350 && left > 250,
    kcalPerMin: JOG_KCAL_PER_MIN,
    longest: 45,
  },
  { key: 'adviceMediumGapLate', fits: ({ missing }) => missing <= 350, rests: true },
  { key: 'adviceLargeGapEvening', fits: ({ left }) => left <= 250 },
  {
    key: 'adviceLargeGapDay',
    fits: ({ missing }) => missing <= 600,
    kcalPerMin: JOG_KCAL_PER_MIN,
    longest: 60,
  },
  { key: 'adviceVeryLargeGap', fits: () => true },
];

/**
 * Advice on how to reach the day's goal, a deficit of `goalGap` kcal. Null without a goal, and null if exercise would
 * be suggested although `exercise` is false.
 */
export function getGoalAdvice(
  deficit: number,
  goalGap: number | null | undefined,
  remainingBMR: number,
  texts: I18nTable,
  { exercise = true } = {},
): string | null {
  if (!goalGap || goalGap < 0) return null;
  const missing = round(goalGap - deficit);
  const day = { deficit, missing, left: remainingBMR };
  const advice = ADVICE.find(({ fits }) => fits(day));
  if (!advice || !(exercise || advice.rests)) return null;

  const { key, kcalPerMin = WALK_KCAL_PER_MIN, longest = Infinity } = advice;
  const toBurn = key === 'adviceOverBudget' ? -deficit : missing;
  const min = Math.min(longest, Math.ceil(toBurn / kcalPerMin));
  return fmt(texts[key], {
    n: missing,
    surplus: -missing,
    over: Math.abs(round(deficit)),
    pct: round(clamp((deficit / goalGap) * 100, 0, 100)),
    min,
    jogMin: min,
    burn: round(min * kcalPerMin),
    walkMin: Math.ceil(missing / WALK_KCAL_PER_MIN),
    walkBurn: 30 * WALK_KCAL_PER_MIN,
    cycleMin: Math.ceil(missing / CYCLE_KCAL_PER_MIN),
  });
}
