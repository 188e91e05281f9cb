import { getLocalDateString } from '@/lib/dates/local-date';
import { kv } from '@/lib/kv';
import { recordTodayWeight } from '@/lib/records/activity';

/** Notes the profile's weight (kg) for today, once for each day and weight. A failure leaves it to the next call. */
export async function carryWeight(userId: string, weight: number): Promise<void> {
  const key = `weight_carry_v1::${userId}`;
  const carried = `${getLocalDateString()}:${weight}`;
  if (kv.get(key) === carried) return;
  if (await recordTodayWeight(userId, weight)) kv.set(key, carried);
}
