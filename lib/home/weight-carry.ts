import { currentPeriod } from '@/lib/auth/signed-in-period';
import { authStore } from '@/lib/auth/state';
import { getLocalDateString } from '@/lib/dates/local-date';
import { kv } from '@/lib/kv';
import { recordTodayWeight } from '@/lib/records/activity';

/**
 * Records the profile's weight (kg) for today, once for each day and weight. After a failure the next call tries again.
 */
export async function carryWeight(userId: string, weight: number): Promise<void> {
  const key = `weight_carry_v1::${userId}` as const;
  const carried = `${getLocalDateString()}:${weight}`;
  if (kv.get(key) === carried || !(await isStillWeight(userId, weight))) return;
  if (await recordTodayWeight(userId, weight)) kv.set(key, carried);
}

/**
 * Waits until the profile is reloaded, then compares the weight again. After a return to the app the old profile is
 * still shown, although another phone may have signed this one out or stored a new weight.
 */
async function isStillWeight(userId: string, weight: number): Promise<boolean> {
  await currentPeriod()?.inBackground(async () => {});
  const { profile } = authStore.get();
  return profile?.id === userId && profile.weight === weight;
}
