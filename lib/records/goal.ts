import { callTable, firstRow } from '@/lib/http/table';
import type { ProfileRow, UserGoalRow } from '@/lib/tables/profile-row';

const GOAL_COLUMNS = [
  'goal_type',
  'daily_deficit',
  'daily_cal_target',
  'target_weight',
  'target_date',
  'fasting_protocol',
  'eating_start',
  'eating_end',
  'keto_type',
  'fasting_experience',
] as const satisfies (keyof UserGoalRow)[];

export type ActiveGoal = Pick<UserGoalRow, (typeof GOAL_COLUMNS)[number]>;

const LOSS = { daily_deficit: null, daily_cal_target: null, target_weight: null, target_date: null };
const FASTING = {
  fasting_protocol: null,
  eating_start: null,
  eating_end: null,
  keto_type: null,
  fasting_experience: null,
};

/**
 * Clears the columns that do not belong to the plan's goal. The stored row keeps their old values when the user changes
 * the goal.
 */
export const ofItsGoal = (goal: ActiveGoal): ActiveGoal => ({
  ...goal,
  ...(goal.goal_type !== 'flexible_loss' && LOSS),
  ...(goal.goal_type !== 'cellular_repair' && FASTING),
});

type GoalRead = { success: true; data: ActiveGoal | null } | { success: false };

/** `data` is null when the user has no goal. */
export async function readActiveGoal(userId: string): Promise<GoalRead> {
  const result = await callTable<ActiveGoal[]>('GET', 'user_goals', {
    query: {
      user_id: `eq.${userId}`,
      status: 'eq.active',
      select: GOAL_COLUMNS.join(','),
      order: 'created_at.desc',
      limit: 1,
    },
    timeout: 10_000,
    silent: true,
    label: 'getActiveGoal',
  });
  if (!result.success) return { success: false };
  const goal = firstRow(result);
  return { success: true, data: goal && ofItsGoal(goal) };
}

const FRESH_MS = 10_000;
let lastRead: { userId: string; at: number; reply: Promise<GoalRead> } | null = null;

/**
 * At each start, the home screen reads the goal and the AI's memory of the goal needs it a moment later. This call
 * takes over the reply to the home screen, but only once.
 */
export function takeActiveGoal(userId: string): Promise<GoalRead> {
  const last = lastRead;
  lastRead = null;
  const fresh = last?.userId === userId && Date.now() - last.at < FRESH_MS;
  return fresh ? last.reply : readActiveGoal(userId);
}

/** The home screen's read at each start. `takeActiveGoal` can take over the reply. */
export function readGoalForHome(userId: string): Promise<GoalRead> {
  const reply = readActiveGoal(userId);
  lastRead = { userId, at: Date.now(), reply };
  return reply;
}

/** The newest active goal, which is the one that counts. Earlier ones keep the status "active". */
export async function getActiveGoal(
  userId: string,
): Promise<{ success: true; data: ActiveGoal } | { success: false; data: null }> {
  const result = await readActiveGoal(userId);
  return result.success && result.data
    ? { success: true, data: result.data }
    : { success: false, data: null };
}

export async function getProfileForContext(userId: string | null | undefined): Promise<ProfileRow | null> {
  if (!userId) return null;
  const result = await callTable<ProfileRow[]>('GET', 'profiles', {
    query: { id: `eq.${userId}`, select: '*', limit: 1 },
    label: 'getProfileForContext',
  });
  return result.success ? firstRow(result) : null;
}
