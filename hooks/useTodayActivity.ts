import { useToday } from '@/hooks/useToday';
import { healthState } from '@/lib/health/state';
import { type Activity, NO_ACTIVITY } from '@/lib/home/energy';
import { useStore } from '@/lib/utils/store';

/** Reads today's activity from the phone again, for all screens. Resolves to false without an answer. */
export async function readActivity(): Promise<boolean> {
  if (healthState.get().status !== 'authorized') return true;
  const { fetchHealthData } = await import('@/lib/health/today');
  return (await fetchHealthData(undefined, true)) !== null;
}

/** The steps, exercise and workouts that the phone has measured today, for the day's energy. */
export function useTodayActivity(): Activity {
  const { status, reading } = useStore(healthState);
  const today = useToday();
  if (status !== 'authorized' || reading?.date !== today) return NO_ACTIVITY;
  const { steps, activeCalories, totalDuration, primaryWorkoutType, workouts } = reading.data;
  const output = {
    steps_count: steps,
    exercise_calories_burned: activeCalories,
    exercise_duration_minutes: totalDuration,
    exercise_type: primaryWorkoutType,
  };
  return { output, workouts };
}
