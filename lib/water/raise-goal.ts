import { type ChangeOutcome, changeTodayNutrition } from '@/lib/records/ledger';
import { keepFormerWaterGoal } from '@/lib/records/former-water-goal';
import { WATER_DEFAULT_TARGET_ML } from '@/lib/water/hydration';

/** Raises the water goal for today. Tomorrow the one from before counts again. */
export const raiseWaterGoal = (userId: string, goal: number): Promise<ChangeOutcome> =>
  changeTodayNutrition(userId, (row) => {
    // Before the write, since its answer may be lost.
    keepFormerWaterGoal(row, row.intake_water_target ?? WATER_DEFAULT_TARGET_ML, goal);
    return { intake_water_target: goal };
  });
