/** The parts of a day in which supplements are taken, in their order. */
export const ALL_TIME_SLOTS = [
  'midnight',
  'dawn',
  'morning',
  'forenoon',
  'noon',
  'afternoon',
  'evening',
  'night',
  'before_bed',
] as const;

export type SupplementTimeSlot = (typeof ALL_TIME_SLOTS)[number];
