/** In the browser the page's local storage holds the app's local keys. Outside a page, memory holds them. */
const memory = new Map<string, string>();
const page = () => (typeof localStorage === 'undefined' ? null : localStorage);

export const kvStore = {
  get: (key: string): string | null => {
    const storage = page();
    return storage ? storage.getItem(key) : (memory.get(key) ?? null);
  },
  set: (key: string, value: string): void => {
    const storage = page();
    if (storage) storage.setItem(key, value);
    else memory.set(key, value);
  },
  remove: (key: string): void => {
    const storage = page();
    if (storage) storage.removeItem(key);
    else memory.delete(key);
  },
  keys: (): string[] => {
    const storage = page();
    return storage ? Object.keys(storage) : [...memory.keys()];
  },
};
