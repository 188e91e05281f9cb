import { kv } from '@/lib/kv';

const keyOf = (userId: string) => `stage_targets_v1::${userId}` as const;

/**
 * The targets of a pregnancy or breastfeeding that this phone has given the user's days, or that it has ended.
 * Null for everybody else, and after a sign-out.
 */
export const stageRecord = {
  read: (userId: string): string | null => kv.get(keyOf(userId)),
  keep: (userId: string, record: string): void => void kv.set(keyOf(userId), record),
};
