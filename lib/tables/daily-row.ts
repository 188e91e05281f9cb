import type { CurrentColumn, TargetColumn } from '@/constants/nutrition-metrics';

/** A user's day in the table `daily_input`. Older rows hold null where a nutrient came later: it counts as 0. */
export type DailyInputRow = Record<CurrentColumn | TargetColumn, number | null> & {
  id: number;
  user_id: string;
  /** The device's local date */
  date: string;
  /** How many foods the average GI covers */
  gi_count: number | null;
  /** While the water goal is raised for this day only: the goal that the next day begins with. */
  usual_water_target: number | null;
  /** Whom the targets were made for, as `readPerson` reads it */
  targets_for: object | null;
  /** Set by earlier versions of the app when they have put other targets there, whatever `targets_for` says. */
  replaced_targets: object | null;
  created_at: string;
  updated_at: string;
};

/** A past day in `daily_input_history`. */
export type DailyInputHistoryRow = DailyInputRow & {
  original_created_at: string | null;
  original_updated_at: string | null;
};
