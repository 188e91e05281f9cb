import { mayEatLess } from '@/lib/nutrition/eating-less';
import { getNutritionRules } from '@/lib/nutrition/rules';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

/**
 * How the app may speak about the day's energy:
 * - free: praises a deficit, names an excess and suggests exercise
 * - within_target: does not criticise an intake within the day's calorie target. The target assumes the usual activity,
 *   but the burned energy counts only what is certain, so eating the target can look like an excess.
 * - unfed: it is evening and hardly anything was eaten. The deficit is shown, but not praised.
 * - gentle: does not judge the balance at all
 */
export type Manner = 'free' | 'within_target' | 'unfed' | 'gentle';

interface Day {
  profile: Partial<ProfileRow> | null;
  /** kcal */
  eaten: number;
  /** The day's calorie target, in kcal */
  target: number | null | undefined;
  now: Date;
}

const EVENING = 21;

export function mannerOf({ profile, eaten, target, now }: Day): Manner {
  if (!mayEatLess(profile, now)) return 'gentle';
  const { calorieFloorMale, calorieFloorFemale } = getNutritionRules().goal;
  const least = profile?.gender === 'male' ? calorieFloorMale : calorieFloorFemale;
  if (now.getHours() >= EVENING && eaten < least / 2) return 'unfed';
  return target && round(eaten) <= round(target) ? 'within_target' : 'free';
}

/** Up to this excess, in kcal, the day counts as balanced. */
const EVEN = 50;

/** Whether the app shows this deficit, in kcal, without judging it. */
export const isUnjudged = (manner: Manner, deficit: number): boolean =>
  manner === 'gentle' || (manner === 'within_target' && deficit < -EVEN);

/** The deficit to show, in kcal. Within the calorie target, a small excess is shown as 0. */
export const spokenDeficit = (manner: Manner, deficit: number): number =>
  manner === 'within_target' && !isUnjudged(manner, deficit) ? Math.max(0, deficit) : deficit;
