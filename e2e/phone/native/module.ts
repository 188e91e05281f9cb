/** A function of a native module. Its arguments are checked before the call. */
export type NativeFunction = (...given: never[]) => unknown;
export type NativeModule = Record<string, NativeFunction | undefined>;

/** A module with these functions. All others do nothing, which is enough for those that only show something. */
export const quiet = (functions: NativeModule = {}): NativeModule =>
  new Proxy(functions, {
    get: (own, name) => (typeof name === 'string' && !(name in own) ? () => {} : Reflect.get(own, name)),
  });
