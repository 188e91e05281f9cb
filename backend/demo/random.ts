import { createHash } from 'node:crypto';

export interface Dice {
  /** From 0 up to, but not including, 1. */
  roll(): number;
  /** A whole number, both ends included. */
  between(low: number, high: number): number;
  chance(probability: number): boolean;
  pick<T>(list: readonly T[]): T;
}

/** The same text always gives the same numbers, so that each start continues the same days. */
export const diceFor = (text: string): Dice => {
  let throws = 0;
  const roll = () => createHash('sha256').update(`${text}:${throws++}`).digest().readUInt32BE(0) / 2 ** 32;
  const between = (low: number, high: number) => low + Math.floor(roll() * (high - low + 1));
  return {
    roll,
    between,
    chance: (probability) => roll() < probability,
    pick: (list) => list[between(0, list.length - 1)],
  };
};
