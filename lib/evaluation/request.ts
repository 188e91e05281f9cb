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

/** The data for an evaluation. */
export interface EvaluationInputs {
  row: DailyInputRow | null;
  userName: string;
  tdee: EvaluationEnergy | null;
  exercise: EvaluationExercise | null;
  locale: AppLocale;
  /** Loaded anew if undefined, as is `healthContext` */
  profile?: ProfileRow | null;
  healthContext?: string;
}

interface Request {
  userId: string;
  inputs: EvaluationInputs & { row: DailyInputRow };
  /** Whether to ask for a new evaluation instead of the server's copy */
  force: boolean;
  signal: AbortSignal;
  /** Called with each text that changes while the answer arrives */
  show: (texts: Partial<EvaluationTexts>) => void;
}

/** Has the AI evaluate the day. Resolves to null if the request was aborted. */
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
