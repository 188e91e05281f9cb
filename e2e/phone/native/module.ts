/** A function of a native module. Its arguments have been checked before they arrive. */
export type NativeFunction = (...given: never[]) => unknown;
export type NativeModule = Record<string, NativeFunction | undefined>;

/** A module whose other functions do nothing worth telling here, like those that only show something. */
export const quiet = (functions: NativeModule = {}): NativeModule =>
  new Proxy(functions, {
    get: (own, name) => (typeof name === 'string' && !(name in own) ? () => {} : Reflect.get(own, name)),
  });
