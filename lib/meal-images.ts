import { authBearer } from '@/lib/access-token';
import { SUPABASE_ANON_KEY, SUPABASE_URL } from '@/lib/config';

/** How an image view loads a photo of the private bucket `food-images`. */
export interface MealImageSource {
  uri: string;
  headers: { Authorization: string; apikey: string };
}

export function mealImageSource(path: string): MealImageSource {
  return {
    uri: `${SUPABASE_URL}/storage/v1/object/food-images/${path}`,
    headers: { Authorization: `Bearer ${authBearer()}`, apikey: SUPABASE_ANON_KEY },
  };
}
