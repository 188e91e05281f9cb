import { supabase } from '@/lib/supabase';
import type { UserGoalRow } from '@/lib/tables/profile-row';
import { createQueue } from '@/lib/utils/queue';

/**
 * A plan is in force as soon as its row is "active". Users who already have a plan keep it until the run is finished.
 * Until then the new plan stays "pending", even if the app is closed in between.
 */
export type PlanStatus = 'active' | 'pending';

export interface PlanWriter {
  /** Resolves to false when the row was not stored. */
  (userId: string, status: PlanStatus, plan: Partial<UserGoalRow>): Promise<boolean>;
}

/**
 * Creates the function that writes the plan of one run. All writes go to the row with this id, one after the other, so
 * a repeated write changes the same row even if the reply to the first one was lost.
 */
export function createPlanWriter(id: string): PlanWriter {
  const inTurn = createQueue();
  return (userId, status, plan) =>
    inTurn(async () => {
      const { error } = await supabase.from('user_goals').upsert({ id, user_id: userId, ...plan, status });
      return !error;
    }).catch(() => false);
}
