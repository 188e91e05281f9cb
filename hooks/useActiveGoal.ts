import { useEffect } from 'react';

import { onUserCachesCleared } from '@/lib/auth/user-cache';
import { type ActiveGoal, readGoalForHome } from '@/lib/records/goal';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { createStore, useStore } from '@/lib/utils/store';

const RETRY_MS = 5000;

interface Held {
  userId: string;
  /** When the set-up that stored this goal was completed. Absent when the goal could not be read. */
  setUpAt?: string | null;
  goal: ActiveGoal | null;
}
const held = createStore<Held | null>(null);
onUserCachesCleared(() => held.set(null));

/**
 * The user's active goal, shared by all screens: null without one, undefined while it loads. It is read once
 * `wanted` is true.
 */
export function useActiveGoal(
  userId: string | null,
  profile: ProfileRow | null,
  wanted: boolean,
): ActiveGoal | null | undefined {
  // The set-up stores a new goal and then changes this time, so the goal is read again.
  const setUpAt = profile?.onboarding_completed_at ?? null;
  useEffect(() => {
    if (!userId || !wanted) return;
    let current = true;
    let retry: ReturnType<typeof setTimeout> | undefined;
    const load = async () => {
      const known = held.get();
      if (known?.userId === userId && known.setUpAt === setUpAt) return;
      const result = await readGoalForHome(userId);
      if (!current) return;
      // After a failure the views go on with the last known goal, or with none.
      const before = known?.userId === userId ? known.goal : null;
      held.set(result.success ? { userId, setUpAt, goal: result.data } : { userId, goal: before });
      if (!result.success) retry = setTimeout(load, RETRY_MS);
    };
    void load();
    return () => {
      current = false;
      clearTimeout(retry);
    };
  }, [userId, setUpAt, wanted]);

  const shown = useStore(held);
  return shown?.userId === userId ? shown.goal : undefined;
}
