import { supabase } from '@/lib/supabase';
import type { UserGoalRow } from '@/lib/tables/profile-row';
import { createQueue } from '@/lib/utils/queue';

/**
 * A plan counts as soon as its row is "active". Somebody who already has a plan keeps it until the run is
 * finished: until then the new one is only "pending", also when the app is closed in between.
 */
export type PlanStatus = 'active' | 'pending';

export interface PlanWriter {
  /** False when the row was not stored. */
  (userId: string, status: PlanStatus, plan: Partial<UserGoalRow>): Promise<boolean>;
}

/**
 * Writes the plan of one run. All writes go to the row with this id, one after the other: a repeated one finds it
 * also when the answer to the first one got lost.
 */
export function createPlanWriter(id: string): PlanWriter {
  const inTurn = createQueue();
  return (userId, status, plan) =>
    inTurn(async () => {
      const { error } = await supabase.from('user_goals').upsert({ id, user_id: userId, ...plan, status });
      return !error;
    }).catch(() => false);
}
