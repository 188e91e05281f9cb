import { mayEatLess } from '@/lib/nutrition/eating-less';
import { getNutritionRules } from '@/lib/nutrition/rules';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

/**
 * How the day's energy may be spoken of:
 * - free: a gap is praised, an excess is named, and exercise is suggested
 * - within_target: nothing is called too much that the app itself has asked for. The target counts the usual activity,
 *   the burned energy only what is certain, so whoever eats the target seems to be over it.
 * - unfed: the day is nearly over and hardly anything was eaten. Its gap is shown, but not praised.
 * - gentle: no balance is judged at all
 */
export type Manner = 'free' | 'within_target' | 'unfed' | 'gentle';

interface Day {
  profile: Partial<ProfileRow> | null;
  /** kcal */
  eaten: number;
  /** The day's own, in kcal. */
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

/** kcal. A smaller excess is called a balance. */
const EVEN = 50;

/** Whether this deficit, in kcal, is better not judged. */
export const isUnjudged = (manner: Manner, deficit: number): boolean =>
  manner === 'gentle' || (manner === 'within_target' && deficit < -EVEN);

/** The deficit to speak of, in kcal: within the target nobody is told of a small excess. */
export const spokenDeficit = (manner: Manner, deficit: number): number =>
  manner === 'within_target' && !isUnjudged(manner, deficit) ? Math.max(0, deficit) : deficit;
