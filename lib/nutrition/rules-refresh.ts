import { adoptNutritionRules } from '@/lib/nutrition/rules';
import { supabase } from '@/lib/supabase';

/** Loads the published rules, once at the app's start. If that fails, the current ones stay in force. */
export async function loadNutritionRules(): Promise<void> {
  try {
    const { data } = await supabase
      .from('app_nutrition_rules')
      .select('version, rules')
      .limit(1)
      .maybeSingle<{ version: unknown; rules: unknown }>();
    if (data) adoptNutritionRules(data.version, data.rules);
  } catch {
    // The targets also work with the current rules.
  }
}
