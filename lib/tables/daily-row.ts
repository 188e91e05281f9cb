import type { CurrentColumn, TargetColumn } from '@/constants/nutrition-metrics';

/**
 * A user's day in the table `daily_input`. In older rows, nutrients that the app did not have yet are null, which
 * counts as 0.
 */
export type DailyInputRow = Record<CurrentColumn | TargetColumn, number | null> & {
  id: number;
  user_id: string;
  /** The device's local date */
  date: string;
  /** How many foods the average GI covers */
  gi_count: number | null;
  /** The usual water goal, with which the next day begins. Null unless the goal is raised for this day only. */
  usual_water_target: number | null;
  /** The person for whom the targets were calculated. `readPerson` reads this value. */
  targets_for: object | null;
  /** Earlier versions of the app set this when they replace the targets. Then `targets_for` no longer applies. */
  replaced_targets: object | null;
  created_at: string;
  updated_at: string;
};

/** A past day in `daily_input_history`. */
export type DailyInputHistoryRow = DailyInputRow & {
  original_created_at: string | null;
  original_updated_at: string | null;
};
