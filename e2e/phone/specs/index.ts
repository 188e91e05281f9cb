import { readNativeSpecs, type NativeSpecs } from './codegen';
import { readExpoSpecs, type ExpoSpecs } from './kotlin';

/** What the native halves of the installed packages offer and take, from their own sources. */
export type Specs = NativeSpecs & ExpoSpecs;

export const readSpecs = (): Specs => ({ ...readNativeSpecs(), ...readExpoSpecs() });
