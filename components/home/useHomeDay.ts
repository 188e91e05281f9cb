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
  /** Focused, and the app is in the foreground. */
  inFront: boolean;
}

/** The day that home's cards show. It belongs to one user: another one needs another screen. */
export function useHomeDay({ userId, profile, focused, inFront }: Props) {
  const now = useMinute(inFront);
  const activity = useTodayActivity();
  const { day, row: held, state } = useDay(userId);
  // With a hook between these lines the compiler would not keep their results, and each render would reach the cards.
  const today = getLocalDateString(now);
  const row = held && rowOn(held, today);
  const consumed = row?.intake_calories_current ?? 0;
  // What is burned goes by the real weight.
  const energy = energyOfToday({ profile, consumed, activity, now });
  const person = profile && profileOfTargets(profile, row?.targets_for);

  /** The numbers come first: everything else is sent after them. */
  const shown = held !== null;
  const goal = useActiveGoal(userId, profile, shown);

  useEffect(() => {
    if (!focused || !userId) return;
    let left = false;
    let retry: ReturnType<typeof setTimeout> | undefined;
    const load = async (again = false) => {
      await day.load(again);
      // Until the first answer there is nothing to show.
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
    /** The user as the day's targets know them: all that speaks of the goal goes by it. */
    person,
    goalInForce: person && goalInForce(person.health_goal, person, now),
    consumed,
    energy,
    goal,
    /** The deficit that the plan asks of the day, in kcal; undefined while it loads */
    goalGap: gapOfDay(row, goal),
    reads: day.reads,
    reload: day.load,
    /** The user asks for all that is new. */
    refresh: async () => (await Promise.all([day.load(), readActivity()])).every(Boolean),
    /** Given while there is nothing to show because the day could not be read. */
    retry: state === 'failed' ? () => void day.load() : undefined,
  };
}
