/*
 * Tests `createFavorites` against a small table that stands in for the server. Mocked calls put
 * their replies in a queue, and each test releases them one at a time, so it decides the order in
 * which overlapping reads and changes finish. The tests check that stars and list agree with the
 * table after quick taps, failures and late answers.
 */
import { beforeEach, expect, it, vi } from 'vitest';

import { foodWith } from '@/lib/nutrition/food-record';

import { addFavorite, type FavoriteMeal, listFavorites, removeFavorite } from './favorite-meals';
import { createFavorites } from './favorites';

vi.mock('./favorite-meals');

const soup = { foodName: 'Soup', foodData: foodWith({ name: 'Soup', portion: '' }) };
const stored = (id: string, food_name = 'Soup') => ({ id, food_name }) as FavoriteMeal;
const FAILED = { success: false as const, error: 'offline' };

/** Stands for the table on the server. Each of the three mocked calls waits until the test calls `answer`. */
let table: FavoriteMeal[];
let answers: (() => void)[];
/**
 * Waiting for a timer lets the code under test react to the reply, and perhaps queue its next
 * call, before the test goes on. The loops that empty `answers` rely on this.
 */
const answer = async () => {
  answers.shift()?.();
  await new Promise((done) => setTimeout(done));
};
/**
 * `value` runs when the reply is released, not when the call is made, so a list shows the table as
 * it is at that moment.
 */
const later = <T>(value: () => T) => new Promise<T>((resolve) => answers.push(() => resolve(value())));

beforeEach(() => {
  vi.resetAllMocks();
  table = [];
  answers = [];
  vi.mocked(addFavorite).mockImplementation((_, { foodName }) =>
    later(() => {
      const favorite = stored(`id of ${foodName}`, foodName);
      table.push(favorite);
      return { success: true, data: favorite };
    }),
  );
  vi.mocked(listFavorites).mockImplementation(() => later(() => ({ success: true, data: [...table] })));
  vi.mocked(removeFavorite).mockImplementation((_, id) =>
    later(() => {
      table = table.filter((favorite) => favorite.id !== id);
      return { success: true };
    }),
  );
});

it.each([1, 2, 3])('after %i quick taps star and table agree', async (taps) => {
  const favorites = createFavorites('anna');
  // The calls are not awaited, so the taps overlap. With two taps, the first call adds the meal,
  // then finds the star dark and removes it again, while the second call only changes the star.
  for (let tap = 1; tap <= taps; tap++) void favorites.change(soup, tap % 2 === 1);
  const lit = taps % 2 === 1;
  expect(favorites.store.get().lit.has('Soup')).toBe(lit);
  while (answers.length > 0) await answer();
  expect([favorites.store.get().lit.has('Soup'), table.length]).toEqual([lit, lit ? 1 : 0]);
  // A removal needs the id that the server gave when the meal was added.
  for (const [, id] of vi.mocked(removeFavorite).mock.calls) expect(id).toBe('id of Soup');
});

it('a star returns to what is stored when its change fails', async () => {
  const favorites = createFavorites('anna');
  vi.mocked(addFavorite).mockResolvedValue(FAILED);
  await favorites.change(soup, true);
  expect(favorites.store.get().lit.size).toBe(0);

  // The star must be lit by a loaded favourite first, so that the failed removal has something to
  // return to.
  vi.mocked(listFavorites).mockResolvedValue({ success: true, data: [stored('7')] });
  await favorites.load();
  vi.mocked(removeFavorite).mockResolvedValue(FAILED);
  await favorites.change(soup, false);
  expect(favorites.store.get().lit.has('Soup')).toBe(true);
});

it('no star goes out for a list that cannot be read or was read too early', async () => {
  const favorites = createFavorites('anna');
  // This reply is fixed as empty, like a list that the server read before the meal was added.
  vi.mocked(listFavorites).mockImplementationOnce(() => later(() => ({ success: true, data: [] })));
  const early = favorites.load();
  const change = favorites.change(soup, true);
  // Now the addition is answered first, while the read is still running. That starts a second
  // read, so the empty list is outdated when it arrives and must be ignored.
  answers.reverse();
  await answer();
  await change;
  await answer();
  await early;
  expect(favorites.store.get().lit.has('Soup')).toBe(true);

  vi.mocked(listFavorites).mockResolvedValue(FAILED);
  expect(await favorites.load()).toBe(false);
  expect(favorites.store.get().lit.has('Soup')).toBe(true);
});

it.each(['before', 'after'])('a star tapped %s the list was answered puts out no other', async (moment) => {
  table = [stored('7', 'Rice')];
  const favorites = createFavorites('anna');
  const first = favorites.load();
  const change = favorites.change(soup, true);
  // Without the reversal the list arrives first, holding only Rice, and the star for Soup must
  // survive because its change is still running.
  if (moment === 'before') answers.reverse();
  while (answers.length > 0) await answer();
  await Promise.all([first, change]);
  const { list, lit } = favorites.store.get();
  expect([list?.length, [...lit].toSorted()]).toEqual([2, ['Rice', 'Soup']]);
});
