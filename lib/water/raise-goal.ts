import { type ChangeOutcome, changeTodayNutrition } from '@/lib/records/ledger';
import { WATER_DEFAULT_TARGET_ML } from '@/lib/water/hydration';

/** Raises the water goal for today. Tomorrow the usual one counts again. */
export const raiseWaterGoal = (userId: string, goal: number): Promise<ChangeOutcome> =>
  changeTodayNutrition(userId, (row) => ({
    intake_water_target: goal,
    usual_water_target: row.usual_water_target || row.intake_water_target || WATER_DEFAULT_TARGET_ML,
  }));
