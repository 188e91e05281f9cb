/*
 * Registers nothing: whatever it is given, it returns an empty object.
 */
import type { Registry } from '../../contract';

export const aiControl: Registry = () => ({});
