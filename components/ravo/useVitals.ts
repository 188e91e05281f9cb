/*
 * Loads two records for a user side by side and turns them into the inputs `weeklyAverages` and
 * `goalDeficit`. The result is kept with the user id it belongs to, so a change of user can't show
 * someone else's numbers.
 */
import { useEffect, useState } from 'react';

import type { VitalInputs, WeeklyAverages } from '@/lib/ravo/vital-tags';
import { getActiveGoal } from '@/lib/records/goal';
import { getRecentNutritionHistory } from '@/lib/records/ledger-history';
import type { DailyInputHistoryRow } from '@/lib/tables/daily-row';

type Vitals = Pick<VitalInputs, 'weeklyAverages' | 'goalDeficit'>;

function averagesOf(rows: readonly DailyInputHistoryRow[]): WeeklyAverages | null {
  if (rows.length === 0) return null;
  // A missing value counts as 0 and its row still counts in the divisor: 1800, null and 1200 give
  // 3000 / 3 = 1000.
  const mean = (read: (row: DailyInputHistoryRow) => number | null) =>
    rows.reduce((sum, row) => sum + (read(row) ?? 0), 0) / rows.length;
  return {
    calories: mean((row) => row.intake_calories_current),
    protein: mean((row) => row.intake_protein_current),
    fiber: mean((row) => row.intake_fiber_current),
  };
}

/** The averages of the user's last week, and the goal's deficit. What cannot be read is left out. */
export function useVitals(userId: string | undefined): Vitals {
  const [read, setRead] = useState<{ userId?: string; vitals: Vitals }>({ vitals: {} });
  useEffect(() => {
    if (!userId) return;
    // Cleared by the cleanup, so an answer that arrives after the user changed is dropped.
    let current = true;
    void Promise.all([getRecentNutritionHistory(userId, 7), getActiveGoal(userId)]).then(([week, goal]) => {
      if (!current) return;
      setRead({
        userId,
        vitals: { weeklyAverages: averagesOf(week.data), goalDeficit: goal.data?.daily_deficit },
      });
    });
    return () => {
      current = false;
    };
  }, [userId]);
  return read.userId === userId ? read.vitals : {};
}
