import type { Output } from '@/lib/home/energy';
import { kv } from '@/lib/kv';
import type { TDEEBreakdown } from '@/lib/nutrition/energy';
import { round } from '@/lib/utils/round';

/** The day's energy as the AI gets it for its evaluation of the day. */
export function energyForEvaluation(energy: TDEEBreakdown, consumed: number) {
  const { bmr, exercise, neat, tef, total, totalFull } = energy;
  const projectedDeficit = round(totalFull - consumed);
  return { bmr, exercise, neat, tef, total, deficit: total - consumed, projectedDeficit };
}

/** The day's activity as the AI gets it for its evaluation of the day. */
export const exerciseForEvaluation = (output: Output) => ({
  steps: output.steps_count ?? 0,
  activeCalories: output.exercise_calories_burned ?? 0,
  durationMinutes: output.exercise_duration_minutes ?? 0,
  exerciseType: output.exercise_type,
});

interface Evaluation {
  status?: string | null;
  recommendation?: string | null;
}

/** Leaves the evaluation for the Ravo screen, which reads it once when it opens. */
export const leaveForRavo = ({ status, recommendation }: Evaluation): void =>
  void kv.setJson('ravo_review_context', { text: recommendation ?? '', status: status ?? '' });
