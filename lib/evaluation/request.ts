import type { AppLocale } from '@/constants/i18n/locale';
import {
  type EvaluationEnergy,
  type EvaluationExercise,
  getDailyEvaluationStream,
} from '@/lib/ai-service/evaluation';
import { evaluationContext } from '@/lib/evaluation/context';
import { buildEvaluationNutrition } from '@/lib/evaluation/nutrition';
import { type EvaluationTexts, type Reading, readEvaluation } from '@/lib/evaluation/reading';
import type { DailyInputRow } from '@/lib/tables/daily-row';
import type { ProfileRow } from '@/lib/tables/profile-row';

/** What an evaluation is made of. */
export interface EvaluationInputs {
  row: DailyInputRow | null;
  userName: string;
  tdee: EvaluationEnergy | null;
  exercise: EvaluationExercise | null;
  locale: AppLocale;
  /** Read anew when undefined, as is the next one */
  profile?: ProfileRow | null;
  healthContext?: string;
}

interface Request {
  userId: string;
  inputs: EvaluationInputs & { row: DailyInputRow };
  /** A new one, not the server's copy */
  force: boolean;
  signal: AbortSignal;
  /** Called with each text that changes while the answer arrives */
  show: (texts: Partial<EvaluationTexts>) => void;
}

/** Has the AI evaluate the day. Null when it was cut off. */
export async function requestEvaluation(request: Request): Promise<Reading | null> {
  const { userId, inputs, force, signal, show } = request;
  const { row, userName, tdee, exercise, locale, profile, healthContext } = inputs;
  const context = await evaluationContext({ userId, locale, profile, healthContext });
  if (signal.aborted) return null;
  const reading = readEvaluation(show);
  await getDailyEvaluationStream(
    userId,
    buildEvaluationNutrition(row),
    userName,
    force,
    tdee,
    exercise,
    locale,
    context,
    { ...reading.handlers, signal },
  );
  const result = reading.end();
  return signal.aborted ? null : result;
}
