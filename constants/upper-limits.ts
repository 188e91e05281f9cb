import type { NutrientKey } from '@/constants/nutrition-metrics';

/** The age from which each column holds, in years */
const FROM_AGE = [1, 4, 9, 14, 19];

/**
 * The largest daily amounts that do no harm in the long run, in the app's units: the US upper limits. For vitamin A
 * they count retinol only. For magnesium, niacin, folic acid and vitamin E they count supplements only. Vitamin D2
 * counts as D3.
 */
const LIMITS = {
  vitamin_a: [600, 900, 1700, 2800, 3000],
  vitamin_b3: [10, 15, 20, 30, 35],
  vitamin_b6: [30, 40, 60, 80, 100],
  vitamin_c: [400, 650, 1200, 1800, 2000],
  vitamin_d3: [63, 75, 100, 100, 100],
  vitamin_e: [200, 300, 600, 800, 1000],
  folic_acid: [300, 400, 600, 800, 1000],
  iron: [40, 40, 40, 45, 45],
  magnesium: [65, 110, 350, 350, 350],
  zinc: [7, 12, 23, 34, 40],
  selenium: [90, 150, 280, 400, 400],
  copper: [1000, 3000, 5000, 8000, 10000],
  iodine: [200, 300, 600, 900, 1100],
  manganese: [2, 3, 6, 9, 11],
  molybdenum: [300, 600, 1100, 1700, 2000],
  /** The values for children are EFSA's 3 mg per kg, at the weight of a light child. */
  caffeine: [30, 45, 75, 120, 400],
} satisfies Partial<Record<NutrientKey, readonly number[]>>;

export type LimitedNutrient = keyof typeof LIMITS;
export const LIMITED_NUTRIENTS = Object.keys(LIMITS) as LimitedNutrient[];

/** The limit at an age in years. Without an age it is that of an adult. */
export const upperLimit = (nutrient: LimitedNutrient, age = Infinity): number =>
  LIMITS[nutrient][
    Math.max(
      0,
      FROM_AGE.findLastIndex((from) => age >= from),
    )
  ];
