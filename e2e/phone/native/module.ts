/** A function of a native module. Its arguments have been checked before they arrive. */
export type NativeFunction = (...given: never[]) => unknown;
export type NativeModule = Record<string, NativeFunction | undefined>;

/** Functions that a phone has and that do nothing worth telling here. */
export const silent = (names: string): NativeModule =>
  Object.fromEntries(names.split(' ').map((name) => [name, () => {}]));
