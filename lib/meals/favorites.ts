import {
  addFavorite,
  type FavoriteMeal,
  listFavorites,
  type NewFavorite,
  removeFavorite,
} from '@/lib/meals/favorite-meals';
import { createLatest } from '@/lib/utils/latest';
import { createStore } from '@/lib/utils/store';

interface State {
  /** Null until it is loaded. */
  list: readonly FavoriteMeal[] | null;
  /** Names of the meals whose star is lit. A star changes when it is tapped, `list` when the server has answered. */
  lit: ReadonlySet<string>;
}

/** A user's favourite meals, shared by all screens. */
export function createFavorites(userId: string) {
  const store = createStore<State>({ list: null, lit: new Set() });
  const reads = createLatest();
  let reading = false;
  let wasRead = false;
  /** Names of the meals that are being added to the favourites or removed from them. */
  const changing = new Set<string>();

  const stored = (name: string) => store.get().list?.find(({ food_name }) => food_name === name);

  function light(name: string, on: boolean) {
    const lit = new Set(store.get().lit);
    if (on) lit.add(name);
    else lit.delete(name);
    store.set((state) => ({ ...state, lit }));
  }

  /** Returns false if the list could not be loaded. The stars then stay as they are. */
  async function load(): Promise<boolean> {
    const read = reads.begin();
    reading = true;
    const result = await listFavorites(userId);
    if (!read.isCurrent()) return result.success;
    reading = false;
    if (!result.success) return false;
    wasRead = true;
    const settled = result.data.map(({ food_name }) => food_name).filter((name) => !changing.has(name));
    const tapped = [...changing].filter((name) => store.get().lit.has(name));
    store.set({ list: result.data, lit: new Set([...settled, ...tapped]) });
    return true;
  }

  /** Replaces the favourite of this name in the list. Null removes it. */
  function relist(name: string, favorite: FavoriteMeal | null) {
    store.set(({ list, lit }) => {
      const others = (list ?? []).filter(({ food_name }) => food_name !== name);
      return { list: favorite ? [favorite, ...others] : others, lit };
    });
    // A request that is already running may return the list without this change.
    if (reading) void load();
  }

  async function add(meal: NewFavorite): Promise<boolean> {
    const added = await addFavorite(userId, meal);
    if (added.success) relist(meal.foodName, added.data);
    return added.success;
  }

  async function remove({ id, food_name }: FavoriteMeal): Promise<boolean> {
    const removed = await removeFavorite(userId, id);
    if (removed.success) relist(food_name, null);
    return removed.success;
  }

  return {
    store,
    load,

    /**
     * Loads the favourites for the stars. Changes made here keep them current, and the list reloads them when it opens.
     */
    async loadOnce(): Promise<void> {
      if (!wasRead && !reading) await load();
    },

    /** Adds a meal to the favourites or removes it. After a failure the star returns to what is stored. */
    async change(meal: NewFavorite, on: boolean): Promise<void> {
      const name = meal.foodName;
      light(name, on);
      // The call that is still running checks the star again before it ends.
      if (changing.has(name)) return;
      changing.add(name);
      for (let old = stored(name); store.get().lit.has(name) !== Boolean(old); old = stored(name)) {
        const done = old ? await remove(old) : await add(meal);
        if (!done) light(name, Boolean(old));
      }
      changing.delete(name);
    },
  };
}

export type Favorites = ReturnType<typeof createFavorites>;
