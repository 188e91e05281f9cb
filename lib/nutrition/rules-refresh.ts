import { adoptNutritionRules } from '@/lib/nutrition/rules';
import { supabase } from '@/lib/supabase';

/** Runs once, at the start. Without an answer the current record stays in force. */
export async function loadNutritionRules(): Promise<void> {
  try {
    const { data } = await supabase
      .from('app_nutrition_rules')
      .select('version, rules')
      .limit(1)
      .maybeSingle<{ version: unknown; rules: unknown }>();
    if (data) adoptNutritionRules(data.version, data.rules);
  } catch {
    // The targets also work with the current record.
  }
}
