import { SUPABASE_URL } from '@/lib/config';
import { apiHeaders } from '@/lib/http/access-token';

/** How an image view loads a photo of the private bucket `food-images`. */
interface MealImageSource {
  uri: string;
  headers: { Authorization: string; apikey: string };
}

/** The address and headers of a photo in the storage, for loading as well as for uploading it. */
export function mealImageSource(path: string): MealImageSource {
  return {
    uri: `${SUPABASE_URL}/storage/v1/object/food-images/${path.split('/').map(encodeURIComponent).join('/')}`,
    headers: apiHeaders(),
  };
}
