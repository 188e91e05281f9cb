import { fmt, type I18nTable } from '@/constants/i18n';
import { round } from '@/lib/utils/round';

export const KCAL_PER_G_FAT = 7.7;

/** Longest walk, in minutes, that is suggested for burning an excess. */
export const LONGEST_WALK = 120;

/** kcal in one portion of each food. The string table has their names in the same order. */
const FOOD_KCAL = [95, 78, 232, 105, 150, 140, 190, 270, 40, 53, 320, 220, 250, 280, 500, 450, 285, 350];

/** Always has one decimal: 3.0. */
export const gramsOfFat = (kcal: number): string => round(Math.abs(kcal) / KCAL_PER_G_FAT, 1).toFixed(1);

/** Describes the deficit, which is the energy burned minus the energy eaten, in kcal. */
export function getStatusText(deficit: number, texts: I18nTable): string {
  if (deficit > 500) return texts.deficitStatusLarge;
  if (deficit > 200) return texts.deficitStatusHealthy;
  if (deficit > 50) return texts.deficitStatusNear;
  if (deficit >= -50) return texts.deficitStatusBalanced;
  if (deficit >= -200) return texts.deficitStatusSlightOver;
  if (deficit >= -500) return texts.deficitStatusOver;
  return texts.deficitStatusSevere;
}

/** Up to three foods that each have about this energy: "3 apple", "4 egg". */
export function pickFoodEquivalence(kcal: number, texts: I18nTable): string[] {
  const energy = Math.abs(kcal);
  if (energy < 30) return [];
  return FOOD_KCAL.map((portion, index) => ({
    ...texts.foodDB[index],
    count: round((energy / portion) * 2) / 2,
  }))
    .filter(({ count }) => count >= 0.5 && count <= 8)
    .slice(0, 3)
    .map((food) => fmt(texts.foodEquivFormat, food));
}

/** Sentences that compare the deficit or excess with food, fat and exercise. The card shows them in turn. */
export function generateInsights(
  deficit: number,
  consumed: number,
  tdeeTotal: number,
  texts: I18nTable,
): string[] {
  const size = Math.abs(round(deficit));
  if (size < 30) return [texts.insightBalanced1, texts.insightBalanced2];

  const g = gramsOfFat(size);
  const lines: (string | false | undefined)[] = [];
  if (deficit > 0) {
    const [food, another] = pickFoodEquivalence(deficit, texts);
    const min = round(size / 8);
    lines.push(
      food && fmt(texts.insightDeficitEquiv, { food }),
      another && fmt(texts.insightDeficitAlso, { food: another }),
      fmt(texts.insightDeficitFat, { g }),
      tdeeTotal > 0 && fmt(texts.insightBudgetUsed, { pct: round((consumed / tdeeTotal) * 100) }),
      deficit > 300 && texts.insightBurningReserve,
      min >= 10 && min <= 90 && fmt(texts.insightJogEquiv, { min }),
      texts.insightGoodDeficit,
    );
  } else {
    const [food, another] = pickFoodEquivalence(size, texts);
    const min = round(size / 5);
    lines.push(
      food && fmt(texts.insightExcessEquiv, { food }),
      another && fmt(texts.insightExcessAlso, { food: another }),
      fmt(texts.insightExcessFat, { g }),
      min >= 5 && min <= LONGEST_WALK && fmt(texts.insightWalkBurn, { min }),
      size < 200 ? texts.insightSmallExcess : texts.insightRecoverTomorrow,
    );
  }
  return lines.filter((line) => typeof line === 'string');
}
