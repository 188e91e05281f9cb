import { buildHealthContext } from '@/lib/ai-context/health-context';
import { formatNutritionContext } from '@/lib/ai-context/nutrition-context';
import { getTodayOutput, withoutBalance } from '@/lib/records/activity';
import { getTodayNutrition } from '@/lib/records/ledger';
import { getGlucoseUnit } from '@/lib/settings/units';

/** Today's intake for the AI, read from the server; empty without a day. */
export async function readIntakeContext(userId: string): Promise<string> {
  const day = await getTodayNutrition(userId);
  return day.success ? formatNutritionContext(day.data) : '';
}

/** The same for what was measured today. */
export async function readHealthContext(userId: string): Promise<string> {
  const day = await getTodayOutput(userId);
  return day.success ? buildHealthContext(withoutBalance(day.data), getGlucoseUnit()) : '';
}
