import { mayEatLess } from '@/lib/nutrition/eating-less';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { round } from '@/lib/utils/round';

/**
 * How the day's energy may be spoken of:
 * - free: a gap is praised, an excess is named, and exercise is suggested
 * - within_target: nothing is called too much that the app itself has asked for. The target counts the usual activity,
 *   the burned energy only what is certain, so whoever eats the target seems to be over it.
 * - gentle: eating little is not praised either
 */
export type Manner = 'free' | 'within_target' | 'gentle';

interface Day {
  profile: Partial<ProfileRow> | null;
  /** kcal */
  eaten: number;
  /** The day's own, in kcal. */
  target: number | null | undefined;
  now: Date;
}

export function mannerOf({ profile, eaten, target, now }: Day): Manner {
  if (!mayEatLess(profile, now)) return 'gentle';
  return target && round(eaten) <= round(target) ? 'within_target' : 'free';
}

/** Whether this deficit, in kcal, is better not judged. */
export const isUnjudged = (manner: Manner, deficit: number): boolean =>
  manner === 'gentle' || (manner === 'within_target' && deficit < 0);
