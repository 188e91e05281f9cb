/** How many recorded days a trend covers. */
export const RANGES = [7, 14, 30] as const;
export type Range = (typeof RANGES)[number];
