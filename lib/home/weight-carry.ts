import { currentPeriod } from '@/lib/auth/signed-in-period';
import { authStore } from '@/lib/auth/state';
import { getLocalDateString } from '@/lib/dates/local-date';
import { kv } from '@/lib/kv';
import { recordTodayWeight } from '@/lib/records/activity';

/** Notes the profile's weight (kg) for today, once for each day and weight. A failure leaves it to the next call. */
export async function carryWeight(userId: string, weight: number): Promise<void> {
  const key = `weight_carry_v1::${userId}` as const;
  const carried = `${getLocalDateString()}:${weight}`;
  if (kv.get(key) === carried || !(await isStillWeight(userId, weight))) return;
  if (await recordTodayWeight(userId, weight)) kv.set(key, carried);
}

/**
 * On the return to the app the profile is still to be read, and this screen shows the old one: another phone may have
 * the account by now, or have stored another weight.
 */
async function isStillWeight(userId: string, weight: number): Promise<boolean> {
  await currentPeriod()?.inBackground(async () => {});
  const { profile } = authStore.get();
  return profile?.id === userId && profile.weight === weight;
}
