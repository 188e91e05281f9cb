import type { App } from '@/e2e/phone/app';

type Listener = (...given: unknown[]) => void;

/** The classes that Expo's modules are made of. The packages' JavaScript extends them. */
export function makeSharedObjects(app: App) {
  class EventEmitter {
    // Private, so that it can't collide with a field of the packages' classes that extend this one.
    #listeners = new Map<string, Set<Listener>>();
    startObserving?(name: string): void;
    stopObserving?(name: string): void;

    addListener(name: string, listener: Listener) {
      const listeners = this.#listeners.get(name) ?? new Set();
      this.#listeners.set(name, listeners.add(listener));
      if (listeners.size === 1) this.startObserving?.(name);
      return { remove: () => this.removeListener(name, listener) };
    }
    removeListener(name: string, listener: Listener) {
      const listeners = this.#listeners.get(name);
      if (listeners?.delete(listener) && listeners.size === 0) this.stopObserving?.(name);
    }
    removeAllListeners(name: string) {
      this.#listeners.delete(name);
    }
    emit(name: string, ...given: unknown[]) {
      for (const listener of [...(this.#listeners.get(name) ?? [])]) {
        app.run(`a listener of ${name}`, () => listener.apply(this, given));
      }
    }
  }

  class SharedObject extends EventEmitter {
    release() {}
  }
  class SharedRef extends SharedObject {
    nativeRefType = 'unknown';
  }
  class NativeModule extends EventEmitter {}

  return { EventEmitter, SharedObject, SharedRef, NativeModule };
}

export type SharedObjects = ReturnType<typeof makeSharedObjects>;
