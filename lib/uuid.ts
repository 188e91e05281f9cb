/*
 * Passes on a new random UUID from the platform module at each call.
 */
import { randomUUID } from '@/lib/platform/random';

export const uuid = (): string => randomUUID();
