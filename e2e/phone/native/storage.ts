/*
 * Keeps key-value stores in the phone's memory, where they outlast the app's process. JavaScript
 * first calls install, which puts a proxy on the global object; through it, the proxy's callers
 * create the store factory and open stores by id. Objects opened for the same id share one record.
 */
import type { App } from '../app';
import { versionOf } from '../specs/packages';
import type { NativeModule } from './module';

const LONGEST_KEY = { 'AES-128': 16, 'AES-256': 32 };

interface StoreOptions {
  id: string;
  encryptionKey?: string;
  encryptionType?: keyof typeof LONGEST_KEY;
}

/** react-native-mmkv, which reaches its native half through react-native-nitro-modules. */
export function storage(app: App): Record<string, NativeModule> {
  const { stores } = app.phone.memory;

  function openStore({ id, encryptionKey: key, encryptionType = 'AES-128' }: StoreOptions) {
    // The default type allows 16 characters, so a key of 32 needs 'AES-256' to be named as well.
    if (key && key.length > LONGEST_KEY[encryptionType]) {
      throw app.main.error(`The encryption key is longer than ${LONGEST_KEY[encryptionType]} bytes`);
    }
    // The first opening creates the record and fixes its key. Later ones find it with its data.
    const store = (stores[id] ??= { key, data: {} });
    if (store.key !== key) {
      app.fault('misuse of a native module', `store ${id} was opened with another key: its data are lost`);
      // The record is changed in place, so objects that were opened earlier see the new key and
      // the empty data too.
      Object.assign(store, { key, data: {} });
    }
    // A value of another type counts as absent: getString gives undefined for a stored 5.
    const getter = (type: string) => (name: string) =>
      typeof store.data[name] === type ? store.data[name] : undefined;
    return {
      id,
      set(name: string, value: unknown) {
        if (!name || !['string', 'number', 'boolean'].includes(typeof value)) {
          app.fault('refused argument', `MMKV.set: ${name} = ${typeof value}`);
        }
        store.data[name] = value;
      },
      getString: getter('string'),
      getNumber: getter('number'),
      getBoolean: getter('boolean'),
      contains: (name: string) => name in store.data,
      remove: (name: string) => delete store.data[name],
      getAllKeys: () => app.main.copy(Object.keys(store.data)),
      clearAll: () => void (store.data = {}),
    };
  }

  const objects: Record<string, () => object> = {
    MMKVFactory: () => ({
      defaultMMKVInstanceId: 'mmkv.default',
      initializeMMKV() {},
      createMMKV: openStore,
      // An object that is already open keeps the removed record, while the next opening of this id
      // starts an empty one.
      deleteMMKV: (id: string) => delete stores[id],
    }),
    MMKVPlatformContext: () => ({ getBaseDirectory: () => app.phone.disk, getAppGroupDirectory() {} }),
  };

  return {
    NitroModules: {
      install() {
        Object.assign(app.main.global, {
          __nitroJsiCache: {},
          __nitroDispatcher: {},
          NitroModulesProxy: {
            version: versionOf('react-native-nitro-modules'),
            buildType: 'release',
            createHybridObject: (name: string) => objects[name](),
            box: (object: unknown) => ({ unbox: () => object }),
          },
        });
      },
    },
  };
}
