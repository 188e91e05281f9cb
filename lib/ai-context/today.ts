import { buildHealthContext } from '@/lib/ai-context/health-context';
import { formatNutritionContext } from '@/lib/ai-context/nutrition-context';
import { getTodayOutput, withoutBalance } from '@/lib/records/activity';
import { getTodayNutrition } from '@/lib/records/ledger';
import { getGlucoseUnit } from '@/lib/settings/units';

/** Reads today's intake as text for the AI. Empty when there is no row or it cannot be read. */
export async function readIntakeContext(userId: string): Promise<string> {
  const day = await getTodayNutrition(userId);
  return day.success ? formatNutritionContext(day.data) : '';
}

/** Reads today's health data as text for the AI. Empty when there are none or they cannot be read. */
export async function readHealthContext(userId: string): Promise<string> {
  const day = await getTodayOutput(userId);
  return day.success ? buildHealthContext(withoutBalance(day.data), getGlucoseUnit()) : '';
}
