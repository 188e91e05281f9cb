/*
 * Looks up one row of `meal_records` by its id. A failed query and an id without a row both give
 * null, because the error is not read.
 */
import { supabase } from '@/lib/supabase';

export interface ReferredMeal {
  food_name: string | null;
  created_at: string;
  calories: number | null;
  /** The photo's path in the private bucket */
  image_path: string | null;
}

export async function fetchReferredMeal(id: number): Promise<ReferredMeal | null> {
  const { data } = await supabase
    .from('meal_records')
    .select('id, food_name, created_at, calories, image_path')
    .eq('id', id)
    .limit(1);
  return data?.[0] ?? null;
}
