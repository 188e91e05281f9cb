/*
 * Checks how favourite meals are stored, how photos are found for meals and how a logged meal is
 * put into JSON for the AI. One bench serves the whole file: it signs in a fresh user where a test
 * needs the database, runs SQL and makes chosen requests fail. The modules that talk to the server
 * are imported inside the tests, hence after the bench has started, while `food-card` needs no
 * server and is imported at the top. Faults are cleared after each test so that an unused one
 * cannot hit the next.
 */
import { afterAll, afterEach, beforeAll, expect, it, vi } from 'vitest';

import { type Bench, startBench } from '@/backend/test-bench';
import { foodWith } from '@/lib/nutrition/food-record';
import type { MealRecordRow } from '@/lib/records/meals';

import { foodCardToReviewJson, mealRowToFoodCardData } from './food-card';

let bench: Bench;
beforeAll(async () => {
  bench = await startBench();
});
afterAll(() => bench.close());
afterEach(() => bench.clearFaults());

it('keeps one favourite for each name', async () => {
  const { addFavorite, listFavorites, removeFavorite } = await import('./favorite-meals');
  const user = await bench.signIn();
  // Commas and quotes have a meaning of their own in PostgREST filters, so this name also shows
  // that they do not disturb the match.
  const soup = (calories: number) => ({
    foodName: 'Soup, "hot"',
    foodData: foodWith({ name: 'Soup', portion: '', calories }),
  });
  const first = await addFavorite(user, soup(100));
  const second = await addFavorite(user, { ...soup(200), imagePath: 'a/soup.jpg' });
  const listed = await listFavorites(user);
  expect(listed).toMatchObject({ data: [{ food_data: { calories: 200 }, image_path: 'a/soup.jpg' }] });
  const [favorite] = listed.success ? listed.data : [];
  // Both calls must return the same row. The first result is compared by id alone, since its 100
  // calories have been replaced by 200.
  expect([first, second]).toMatchObject([{ data: { id: favorite.id } }, { data: favorite }]);

  // The first removal uses up this fault, so the same call succeeds right after it without
  // `clearFaults`.
  bench.fault({ method: 'DELETE', path: 'user_favorite_meals', status: 500 });
  expect(await removeFavorite(user, favorite.id)).toMatchObject({ success: false });
  expect(await removeFavorite(user, favorite.id)).toEqual({ success: true });
  expect(await listFavorites(user)).toEqual({ success: true, data: [] });
});

// With the status as a factor the clock is moved by 4,290 or 5,000 seconds, which keeps the two
// cases about twelve minutes apart. Faking `Date` alone leaves the real timers running for the
// requests.
it.each([429, 500])('a star that is refused by %i does not go out without a word', async (status) => {
  const { addFavorite } = await import('./favorite-meals');
  const told = vi.fn();
  const stop = (await import('@/lib/net-toast')).NetToast._subscribe(told);
  bench.fault({ method: 'POST', path: 'user_favorite_meals', status });
  // A toast does not repeat its message right away, so each case starts at another time.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + status * 10_000 });
  const soup = { foodName: 'Soup', foodData: foodWith({ name: 'Soup', portion: '' }) };
  expect(await addFavorite(await bench.signIn(), soup)).toMatchObject({ success: false });
  vi.useRealTimers();
  stop();
  expect(told).toHaveBeenCalledTimes(1);
});

it('finds the photo of a meal with its record, or among the eight messages before the reply', async () => {
  const { fetchMealImageMap } = await import('./meal-photos');
  const user = await bench.signIn();
  const send = async (compressed: string | null, original: string | null) => {
    const [{ id }] = await bench.sql<{ id: number }>(
      `insert into public.ravo_chat_history (user_id, session_id, role, content, compressed_image_path, image_path)
       values ($1, 'camera', 'user', '', $2, $3) returning id`,
      [user, compressed, original],
    );
    return id;
  };
  const photo = await send('small.jpg', 'large.jpg');
  const meal = (id: number, reply: number | null, image_path: string | null = null) => ({
    id,
    ai_message_id: reply,
    image_path,
  });
  // No reply is in the table, so the conversation is not compared and the distance decides. For
  // meal 3 the range starts at photo + 8 - 8, the photo itself; for meal 4 it starts one later and
  // misses it. The reply of meal 5 precedes the photo, and meal 6 has no reply to search from.
  const meals = [
    meal(1, photo + 1, 'own.jpg'),
    meal(2, photo + 1),
    meal(3, photo + 8),
    meal(4, photo + 9),
    meal(5, photo - 1),
    meal(6, null),
  ];
  expect(await fetchMealImageMap(user, meals)).toEqual({ 1: 'own.jpg', 2: 'small.jpg', 3: 'small.jpg' });

  // Without the messages the lookup still returns the photos that the records name themselves. Two
  // failures also cover a request that is sent again.
  bench.fault({ path: 'ravo_chat_history', status: 500, times: 2 });
  expect(await fetchMealImageMap(user, meals)).toEqual({ 1: 'own.jpg' });
});

it('gives a meal no photo of another conversation', async () => {
  const { fetchMealImageMap } = await import('./meal-photos');
  const user = await bench.signIn();
  const say = async (session: string, photo: string | null = null) => {
    const [{ id }] = await bench.sql<{ id: number }>(
      `insert into public.ravo_chat_history (user_id, session_id, content, image_path)
       values ($1, $2, '', $3) returning id`,
      [user, session, photo],
    );
    return id;
  };
  // The vitamins are the photo nearest to the salad's reply, but their session differs, so the
  // search goes on back to the salad. The typed meal has photos within reach, though none from its
  // own session.
  await say('salad', 'salad.jpg');
  await say('scan', 'vitamins.jpg');
  const photographed = { id: 1, image_path: null, ai_message_id: await say('salad') };
  const typed = { id: 2, image_path: null, ai_message_id: await say('typed') };
  expect(await fetchMealImageMap(user, [photographed, typed])).toEqual({ 1: 'salad.jpg' });
});

it('describes a logged meal to the AI', () => {
  const row = { food_name: 'Rice', food_portion: null, carbs: 30, vitamin_b1: 0.2, sodium: null };
  const food = mealRowToFoodCardData(row as MealRecordRow);
  expect(food).toMatchObject({ name: 'Rice', portion: '', carbs: 30, vitaminB1: 0.2, fat: 0, sodium: 0 });
  // The pattern fixes the order of the first keys and the last one, and `.*` leaves the nutrients
  // in between open.
  expect(foodCardToReviewJson(food)).toMatch(
    /^\{"food_name":"Rice","portion":"","calories":0,"protein":0,"net_carbs":30,"carbs":30,"fat":0,.*"sodium":0,.*"alcohol":0\}$/,
  );
});
