import { useEffect } from 'react';

import { useActiveGoal } from '@/hooks/useActiveGoal';
import { useDay } from '@/hooks/useDay';
import { useMinute } from '@/hooks/useLive';
import { readActivity, useTodayActivity } from '@/hooks/useTodayActivity';
import { getLocalDateString } from '@/lib/dates/local-date';
import { energyOfToday } from '@/lib/home/energy';
import { gapOfDay } from '@/lib/home/goal-gap';
import { carryWeight } from '@/lib/home/weight-carry';
import { goalInForce } from '@/lib/nutrition/eating-less';
import { profileOfTargets } from '@/lib/nutrition/target-person';
import type { ProfileRow } from '@/lib/tables/profile-row';
import { rowOn } from '@/lib/today/day';

const RETRY_MS = 5000;

interface Props {
  userId: string | null;
  profile: ProfileRow | null;
  focused: boolean;
  /** Whether the tab is focused and the app is in the foreground. */
  inFront: boolean;
}

/** The data that home's cards show. They belong to one user: mount another screen for the next one. */
export function useHomeDay({ userId, profile, focused, inFront }: Props) {
  const now = useMinute(inFront);
  const activity = useTodayActivity();
  const { day, row: held, state } = useDay(userId);
  // Keep these lines together: with a hook between them, the compiler would not memoize their results, and each render
  // would reach the cards.
  const today = getLocalDateString(now);
  const row = held && rowOn(held, today);
  const consumed = row?.intake_calories_current ?? 0;
  // The burned energy is based on the current weight, and not on that of the targets.
  const energy = energyOfToday({ profile, consumed, activity, now });
  const person = profile && profileOfTargets(profile, row?.targets_for);

  /** All other requests wait until the numbers are shown. */
  const shown = held !== null;
  const goal = useActiveGoal(userId, profile, shown);

  useEffect(() => {
    if (!focused || !userId) return;
    let left = false;
    let retry: ReturnType<typeof setTimeout> | undefined;
    const load = async (again = false) => {
      await day.load(again);
      // Without a first row there is nothing to show, so try again.
      if (!left && !day.store.get().row) retry = setTimeout(load, RETRY_MS, true);
    };
    void load();
    void readActivity();
    return () => {
      left = true;
      clearTimeout(retry);
    };
  }, [focused, userId, day]);

  const weight = profile?.weight ?? 0;
  useEffect(() => {
    if (userId && weight > 0 && shown) void carryWeight(userId, weight);
  }, [userId, weight, shown, today]);

  return {
    row,
    /** The profile with the values on which today's targets are based. Everything about the goal uses it. */
    person,
    goalInForce: person && goalInForce(person.health_goal, person, now),
    consumed,
    energy,
    goal,
    /** The deficit to reach today, in kcal. Undefined while the plan loads. */
    goalGap: gapOfDay(row, goal),
    reads: day.reads,
    reload: day.load,
    /** Reloads everything when the user pulls the page down. Resolves to false if a part could not be loaded. */
    refresh: async () => (await Promise.all([day.load(), readActivity()])).every(Boolean),
    /** Reloads the day. Only given if there is nothing to show because the day could not be loaded. */
    retry: state === 'failed' ? () => void day.load() : undefined,
  };
}
