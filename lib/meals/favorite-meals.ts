import { callTable, failed, firstRow } from '@/lib/http/table';
import type { FoodData } from '@/lib/nutrition/food-record';
import type { Done, Result } from '@/lib/utils/result';

const TABLE = 'user_favorite_meals';
const COLUMNS = 'id,food_name,food_portion,food_data,image_path,created_at';
/** Only the newest favourites, up to this number, are listed. */
const MOST = 100;

/** A meal that the user has marked with a star. There is only one favourite for each name. */
export interface FavoriteMeal {
  id: string;
  food_name: string;
  food_portion: string | null;
  food_data: FoodData;
  /** Path of the photo in the storage */
  image_path: string | null;
  created_at: string;
}

/** Lists the favourites, newest first. */
export async function listFavorites(userId: string): Promise<Result<FavoriteMeal[]>> {
  const result = await callTable<FavoriteMeal[]>('GET', TABLE, {
    query: {
      user_id: `eq.${userId}`,
      select: COLUMNS,
      order: 'created_at.desc',
      limit: MOST,
    },
    silent: true,
    label: 'listFavorites',
  });
  return result.success ? { success: true, data: result.data ?? [] } : failed(result.error);
}

export interface NewFavorite {
  foodName: string;
  foodPortion?: string | null;
  foodData: FoodData;
  imagePath?: string | null;
}

/** Stores a favourite. It replaces an earlier one of the same name. */
export async function addFavorite(userId: string, meal: NewFavorite): Promise<Result<FavoriteMeal>> {
  const result = await callTable<FavoriteMeal[]>('POST', TABLE, {
    query: { on_conflict: 'user_id,food_name', select: COLUMNS },
    prefer: 'return=representation,resolution=merge-duplicates',
    body: {
      user_id: userId,
      food_name: meal.foodName,
      food_portion: meal.foodPortion ?? null,
      food_data: meal.foodData,
      image_path: meal.imagePath ?? null,
    },
    label: 'addFavorite',
  });
  const stored = result.success ? firstRow(result) : null;
  return stored ? { success: true, data: stored } : failed(result.success ? '' : result.error);
}

export async function removeFavorite(userId: string, id: FavoriteMeal['id']): Promise<Done> {
  const result = await callTable('DELETE', TABLE, {
    query: { id: `eq.${id}`, user_id: `eq.${userId}` },
    label: 'removeFavorite',
  });
  return result.success ? { success: true } : failed(result.error);
}
