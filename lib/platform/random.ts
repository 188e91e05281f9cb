/*
 * Draws ids from expo-crypto's secure random source, so callers keep no counter.
 */
import * as Crypto from 'expo-crypto';

export const uuid = (): string => Crypto.randomUUID();
