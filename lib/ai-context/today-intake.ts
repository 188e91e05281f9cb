import { formatNutritionContext } from '@/lib/ai-context/nutrition-context';
import { getTodayNutrition } from '@/lib/records/ledger';

/** Today's intake for the AI, read from the server. */
export async function readIntakeContext(userId: string): Promise<string> {
  const day = await getTodayNutrition(userId);
  return day.success ? formatNutritionContext(day.data) : '';
}
