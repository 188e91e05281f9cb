/*
 * Gives an account's newest chat meals a drawn picture. The rows are read with admin rights, while
 * the PNG travels over HTTP with the user's own token, and the row gets its path only after the
 * upload has succeeded.
 */
import type { Backend } from '../contract';
import { drawFood } from '../functions/ai/meals/picture';
import { signToken } from '../tokens';

/**
 * Counts the newest meals, including those that already have a photo, so repeated runs don't work
 * back through older meals.
 */
const PHOTOS = 4;

/** Draws a photo for the newest meals without one, and uploads it with the user's token as the app would. */
export const addPhotos = async ({ db, secret, url, anonKey }: Backend, userId: string) => {
  const meals = await db.admin((sql) =>
    sql<{ id: number; food_name: string; image_path: string | null; at: string }>(
      `select id, food_name, image_path, created_at at from public.meal_records
        where user_id = $1 and source = 'ai_chat' and ai_message_id is null order by created_at desc limit $2`,
      [userId, PHOTOS],
    ),
  );
  const token = signToken({ role: 'authenticated', sub: userId, exp: Date.now() / 1000 + 60 }, secret);
  for (const meal of meals.filter((one) => !one.image_path)) {
    const path = `${userId}/${Date.parse(meal.at)}_${meal.id.toString(36).padStart(6, '0')}.png`;
    const reply = await fetch(`${url}/storage/v1/object/food-images/${path}`, {
      method: 'POST',
      headers: { apikey: anonKey, Authorization: `Bearer ${token}`, 'Content-Type': 'image/png' },
      body: new Uint8Array(drawFood(meal.food_name)),
    });
    // The path stays null, so a later run tries this meal again while it is among the newest.
    if (!reply.ok) continue;
    await db.admin((sql) =>
      sql('update public.meal_records set image_path = $2 where id = $1', [meal.id, path]),
    );
  }
};
