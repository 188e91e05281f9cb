import { readNativeSpecs, type NativeSpecs } from './codegen';
import { readExpoSpecs, type ExpoSpecs } from './kotlin';

/** The native modules and views of the installed packages, as the packages' sources declare them. */
export type Specs = NativeSpecs & ExpoSpecs;

export const readSpecs = (): Specs => ({ ...readNativeSpecs(), ...readExpoSpecs() });
