/*
 * Estimates the amounts that a food's portion does not list by mixing typical values for groups of
 * foods. The makeup weights the rows of the group table, the food's own figures then replace the
 * mixed ones, and the result is scaled from 100 g to the weight asked for. Fat takes another path:
 * the caller passes it already scaled, and it is split by the shares of the first group alone.
 * `nutritionOf` is the caller here, and it fills keys that are still absent with 0.
 */
import type { NutrientKey } from '@/constants/nutrition-metrics';

/**
 * An absent key means that nothing is stated, which differs from 0: a 0 in a food's own amounts
 * replaces the group's value, while an absent key lets that value stand.
 */
export type Amounts = Partial<Record<NutrientKey, number>>;

/** Nutrients in 100 g of each group of foods, without energy and macronutrients, in the app's units. */
// prettier-ignore
const PER_100_G = {
  grain: {
    vitamin_b1: 0.08, vitamin_b2: 0.03, vitamin_b6: 0.06, calcium: 12, folic_acid: 12, purine: 12, iron: 0.6,
    magnesium: 14, zinc: 0.55, potassium: 45, selenium: 8, phosphorus: 50, copper: 75, iodine: 1, manganese: 0.45,
    chromium: 1, molybdenum: 10, vitamin_e: 0.1, vitamin_k1: 0.3, vitamin_b3: 1, vitamin_b5: 0.35, vitamin_b7: 1,
  },
  meat: {
    vitamin_b1: 0.08, vitamin_b2: 0.18, vitamin_b6: 0.45, vitamin_k2: 2, calcium: 13, folic_acid: 7, cholesterol: 85,
    purine: 130, iron: 2, dha: 3, vitamin_b12: 1.6, vitamin_d3: 0.1, magnesium: 24, zinc: 3.6, potassium: 320,
    selenium: 26, coq10: 2.5, phosphorus: 205, copper: 80, iodine: 3, manganese: 0.02, chromium: 1, molybdenum: 2,
    vitamin_a: 5, vitamin_e: 0.3, vitamin_k1: 1, vitamin_b3: 5.5, vitamin_b5: 0.8, vitamin_b7: 2,
  },
  fish: {
    vitamin_b1: 0.2, vitamin_b2: 0.2, vitamin_b6: 0.6, vitamin_k2: 0.5, calcium: 15, folic_acid: 25, cholesterol: 65,
    purine: 165, iron: 0.5, dha: 1100, vitamin_b12: 3, vitamin_d3: 11, magnesium: 30, zinc: 0.6, potassium: 380,
    selenium: 40, coq10: 0.6, phosphorus: 255, copper: 60, iodine: 14, manganese: 0.02, chromium: 1, molybdenum: 1,
    vitamin_a: 30, vitamin_e: 2, vitamin_k1: 0.1, vitamin_b3: 8, vitamin_b5: 1.5, vitamin_b7: 5,
  },
  egg: {
    vitamin_b1: 0.05, vitamin_b2: 0.48, vitamin_b6: 0.14, vitamin_k2: 7, calcium: 53, folic_acid: 45, cholesterol: 372,
    purine: 4, iron: 1.6, dha: 50, vitamin_b12: 1, vitamin_d3: 2.1, magnesium: 11, zinc: 1.1, potassium: 132,
    selenium: 30, coq10: 0.2, phosphorus: 185, copper: 70, iodine: 48, manganese: 0.03, chromium: 2, molybdenum: 9,
    vitamin_a: 155, vitamin_e: 1.1, vitamin_k1: 0.3, vitamin_b3: 0.1, vitamin_b5: 1.5, vitamin_b7: 20,
  },
  dairy: {
    vitamin_b1: 0.04, vitamin_b2: 0.18, vitamin_b6: 0.04, vitamin_c: 0.5, vitamin_k2: 0.8, calcium: 115, folic_acid: 5,
    cholesterol: 12, purine: 1, iron: 0.03, vitamin_b12: 0.45, vitamin_d3: 0.1, magnesium: 11, zinc: 0.4,
    potassium: 150, selenium: 3, coq10: 0.1, phosphorus: 92, copper: 10, iodine: 15, chromium: 0.5, molybdenum: 5,
    vitamin_a: 46, vitamin_e: 0.07, vitamin_k1: 0.3, vitamin_b3: 0.1, vitamin_b5: 0.37, vitamin_b7: 2.5,
  },
  vegetable: {
    vitamin_b1: 0.06, vitamin_b2: 0.08, vitamin_b6: 0.14, vitamin_c: 28, calcium: 48, folic_acid: 55, purine: 25,
    iron: 0.9, magnesium: 20, zinc: 0.35, potassium: 250, selenium: 0.8, coq10: 0.2, phosphorus: 42, copper: 65,
    iodine: 1, manganese: 0.25, chromium: 1.5, molybdenum: 5, vitamin_a: 130, vitamin_e: 0.9, vitamin_k1: 85,
    vitamin_b3: 0.6, vitamin_b5: 0.3, vitamin_b7: 1.5,
  },
  fruit: {
    vitamin_b1: 0.02, vitamin_b2: 0.03, vitamin_b6: 0.05, vitamin_c: 4.6, calcium: 6, folic_acid: 3, purine: 8,
    iron: 0.12, magnesium: 5, zinc: 0.04, potassium: 107, selenium: 0.1, coq10: 0.1, phosphorus: 11, copper: 27,
    manganese: 0.04, chromium: 0.5, molybdenum: 1, vitamin_a: 3, vitamin_e: 0.18, vitamin_k1: 2.2, vitamin_b3: 0.09,
    vitamin_b5: 0.06, vitamin_b7: 0.3,
  },
  soy: {
    vitamin_b1: 0.08, vitamin_b2: 0.05, vitamin_b6: 0.05, calcium: 140, folic_acid: 19, purine: 55, iron: 2,
    magnesium: 40, zinc: 0.8, potassium: 125, selenium: 9, coq10: 0.3, phosphorus: 110, copper: 190, iodine: 3,
    manganese: 0.6, chromium: 3, molybdenum: 30, vitamin_e: 0.1, vitamin_k1: 2.4, vitamin_b3: 0.2, vitamin_b5: 0.1,
    vitamin_b7: 3,
  },
  nut: {
    vitamin_b1: 0.35, vitamin_b2: 0.45, vitamin_b6: 0.35, vitamin_c: 1, calcium: 150, folic_acid: 60, purine: 40,
    iron: 3.3, magnesium: 210, zinc: 3.3, potassium: 630, selenium: 5, coq10: 2, phosphorus: 430, copper: 1200,
    iodine: 1, manganese: 2.3, chromium: 3, molybdenum: 25, vitamin_a: 1, vitamin_e: 12, vitamin_k1: 3,
    vitamin_b3: 3, vitamin_b5: 0.6, vitamin_b7: 25,
  },
  sweet: {
    vitamin_b1: 0.08, vitamin_b2: 0.13, vitamin_b6: 0.04, vitamin_k2: 1, calcium: 45, folic_acid: 18, cholesterol: 70,
    purine: 6, iron: 1, vitamin_b12: 0.15, vitamin_d3: 0.3, magnesium: 10, zinc: 0.4, potassium: 100, selenium: 8,
    coq10: 0.1, phosphorus: 110, copper: 50, iodine: 8, manganese: 0.15, chromium: 1, molybdenum: 3, vitamin_a: 70,
    vitamin_e: 0.8, vitamin_k1: 2, vitamin_b3: 0.7, vitamin_b5: 0.35, vitamin_b7: 2,
  },
  drink: { magnesium: 1, potassium: 5, phosphorus: 2, copper: 3 },
} satisfies Record<string, Amounts>;

/** Shares of the fat: saturated, monounsaturated, polyunsaturated, trans. The rest is not fatty acids. */
const FAT_SHARES: Record<keyof typeof PER_100_G, readonly [number, number, number, number]> = {
  grain: [0.25, 0.3, 0.38, 0],
  meat: [0.39, 0.42, 0.1, 0.02],
  fish: [0.2, 0.38, 0.33, 0],
  egg: [0.32, 0.4, 0.18, 0],
  dairy: [0.62, 0.26, 0.04, 0.03],
  vegetable: [0.15, 0.4, 0.38, 0],
  fruit: [0.2, 0.1, 0.4, 0],
  soy: [0.15, 0.22, 0.56, 0],
  nut: [0.09, 0.55, 0.31, 0],
  sweet: [0.45, 0.32, 0.15, 0.01],
  drink: [0.3, 0.2, 0.3, 0],
};

/**
 * `satisfies` checks the table but keeps its literal keys, so this is a union of the group names.
 * With a plain `Record<string, Amounts>` annotation it would widen to `string`, and `FAT_SHARES`
 * would no longer have to cover each group.
 */
type Group = keyof typeof PER_100_G;

/**
 * The groups that a food consists of, with their share of its weight. A dried food may have a share above 1.
 * The first group determines the kind of fat.
 */
export type Makeup = Partial<Record<Group, number>>;

/** Table salt is two fifths sodium and three fifths chloride. */
const CHLORIDE_PER_SODIUM = 1.54;

/**
 * The nutrients of `grams` of a food that its `portion` does not list. `own` has the amounts in 100 g that
 * differ from the group's, such as the potassium of bananas.
 */
export function micronutrients(makeup: Makeup, grams: number, fat: number, own: Amounts): Amounts {
  const per100: Amounts = {};
  // Entries keep the order in which the makeup was written, and the choice of fat below relies on
  // that. The makeup needs at least one group, since `groups[0]` is read without a check.
  const groups = Object.entries(makeup) as [Group, number][];
  // Shares are used as they are, not normalised to 1. Half grain and half egg give 0.6 × 0.5 + 1.6
  // × 0.5 = 1.1 iron, and dried fruit with a share of 4 gives 4 × 107 = 428 potassium.
  for (const [group, share] of groups)
    for (const [key, amount] of Object.entries(PER_100_G[group]) as [NutrientKey, number][])
      per100[key] = (per100[key] ?? 0) + amount * share;
  // Replaces and does not add: fruit with a share of 1 and its own potassium of 358 ends at 358,
  // not 465. This has to follow the loop, which would otherwise add the groups' amounts on top.
  Object.assign(per100, own);
  // No group lists sodium, so it can only come from `own`, which must be merged first. Sodium of
  // 400 gives 616 chloride; a chloride that the food states itself is kept, even if it is 0.
  per100.chloride ??= (per100.sodium ?? 0) * CHLORIDE_PER_SODIUM;

  // The shares are not mixed like the other nutrients, so reordering a makeup changes its fatty
  // acids.
  const [saturated, mono, poly, trans] = FAT_SHARES[groups[0][0]];
  const scaled = Object.entries(per100).map(([key, amount]) => [key, (amount * grams) / 100]);
  // `fat` is for the whole amount eaten, so it must not be scaled by `grams` again: 10 g of dairy
  // fat give 6.2 saturated and 2.6 monounsaturated. The spread comes last so that a fatty acid in
  // `own`, given per 100 g, overrides the estimate.
  return {
    saturated_fat: fat * saturated,
    monounsaturated_fat: fat * mono,
    polyunsaturated_fat: fat * poly,
    trans_fat: fat * trans,
    ...(Object.fromEntries(scaled) as Amounts),
  };
}
