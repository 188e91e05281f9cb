import { NUTRITION_METRICS, type NutrientField, type NutrientKey } from '@/constants/nutrition-metrics';
import { ALL_TIME_SLOTS, type SupplementTimeSlot } from '@/constants/supplement-slots';

export type SupplementFrequency = 'daily' | 'twice_daily' | 'three_daily';

/** The nutrients of one dose. */
export type SupplementNutrition = Record<NutrientField, number>;

/**
 * Nutrients from outside the app, perhaps incomplete. Their names are the app's fields or the columns of the database.
 */
export type GivenNutrition = Readonly<Partial<Record<NutrientField | NutrientKey, unknown>>>;

/** A complete dose. Missing nutrients count as 0. */
export const nutritionFromDbRow = (row: GivenNutrition): SupplementNutrition =>
  Object.fromEntries(
    NUTRITION_METRICS.map(({ key, field }) => [field, Number(row[field] ?? row[key]) || 0]),
  ) as SupplementNutrition;

export const EMPTY_NUTRITION: Readonly<SupplementNutrition> = nutritionFromDbRow({});

export interface SupplementRow extends GivenNutrition {
  id: string;
  name: string;
  dosage: string | null;
  frequency: string | null;
  time_slots: SupplementTimeSlot[] | null;
  /** The first of `time_slots`. Older rows have only this one. */
  time_of_day: SupplementTimeSlot | 'with_meal' | null;
  take_with_meal: boolean | null;
  preset_id: string | null;
  notes: string | null;
  active: boolean;
  created_at: string;
}

type Slots = ReadonlySet<SupplementTimeSlot>;

/** The slots in which each supplement was taken on each day, by `takenKey` */
export type TakenSlots = Map<string, Slots>;
export const takenKey = (date: string, id: string): string => `${date} ${id}`;

/**
 * The slots in which a supplement was taken, planned or not. Until 5:00 Bedtime still belongs to the day before; from
 * then on both days are the same.
 */
export interface Doses {
  today: Slots;
  /** The slots on the day to which Bedtime belongs */
  bedtimeDay: Slots;
}

export interface UserSupplement extends SupplementNutrition {
  id: string;
  presetId?: string;
  name: string;
  dosage: string;
  frequency: SupplementFrequency;
  /** The planned slots: at least one, and each only once */
  timeSlots: SupplementTimeSlot[];
  takeWithMeal: boolean;
  timeOfDay: SupplementTimeSlot | 'with_meal';
  dosesRequired: number;
  doses: Doses;
  /** The slots that were checked in, planned or not: Bedtime on the day to which it belongs, all others today */
  takenSlots: Slots;
  dosesTaken: number;
  /** Whether all doses of the day were taken */
  takenToday: boolean;
  active: boolean;
  createdAt: string;
  notes: string;
}

const DOSES: Readonly<Record<string, number>> = { twice_daily: 2, three_daily: 3 };
export const getDosesRequired = (frequency: string): number => DOSES[frequency] ?? 1;

/** The parts of a day, each with its usual time, in the order in which doses are added. */
const DAY_PARTS: readonly { usual: SupplementTimeSlot; slots: readonly SupplementTimeSlot[] }[] = [
  { usual: 'morning', slots: ['midnight', 'dawn', 'morning', 'forenoon'] },
  { usual: 'evening', slots: ['evening', 'night', 'before_bed'] },
  { usual: 'noon', slots: ['noon', 'afternoon'] },
];

/**
 * The slots for another frequency. Fewer doses keep the first slots. More doses add the usual slots of other parts of
 * the day.
 */
export function timesFor(
  frequency: SupplementFrequency,
  planned: readonly SupplementTimeSlot[],
): SupplementTimeSlot[] {
  const free = DAY_PARTS.filter(({ slots }) => !slots.some((slot) => planned.includes(slot)));
  return [...planned, ...free.map(({ usual }) => usual)].slice(0, getDosesRequired(frequency));
}

const frequencyOf = (stored: string | null): SupplementFrequency =>
  stored === 'twice_daily' || stored === 'three_daily' ? stored : 'daily';

/** Calls `list` for both days. Bedtime is taken from the day to which it belongs, all other slots from today. */
const ofBothDays = ({ today, bedtimeDay }: Doses, list: (taken: Slots) => Iterable<SupplementTimeSlot>) => [
  ...[...list(today)].filter((slot) => slot !== 'before_bed'),
  ...[...list(bedtimeDay)].filter((slot) => slot === 'before_bed'),
];

/** The fields of a supplement that depend on the doses taken. */
function progress(doses: Doses, dosesRequired: number) {
  const takenSlots = new Set(ofBothDays(doses, (taken) => taken));
  const dosesTaken = doses.today.size;
  return { doses, takenSlots, dosesTaken, takenToday: dosesTaken >= dosesRequired };
}

export function supplementFrom(row: SupplementRow, taken: Slots = new Set()): UserSupplement {
  const timeOfDay = row.time_of_day || 'morning';
  const frequency = frequencyOf(row.frequency);
  const dosesRequired = getDosesRequired(frequency);
  return {
    ...nutritionFromDbRow(row),
    id: row.id,
    ...(row.preset_id !== null && { presetId: row.preset_id }),
    name: row.name,
    dosage: row.dosage ?? '',
    frequency,
    timeSlots: row.time_slots?.length
      ? [...new Set(row.time_slots)]
      : [timeOfDay === 'with_meal' ? 'morning' : timeOfDay],
    takeWithMeal: row.take_with_meal ?? false,
    timeOfDay,
    dosesRequired,
    ...progress({ today: taken, bedtimeDay: taken }, dosesRequired),
    active: row.active,
    createdAt: row.created_at,
    notes: row.notes ?? '',
  };
}

export const inDayOrder = (slots: readonly SupplementTimeSlot[]): SupplementTimeSlot[] =>
  [...slots].sort((a, b) => ALL_TIME_SLOTS.indexOf(a) - ALL_TIME_SLOTS.indexOf(b));

/**
 * The slots in which the supplement is listed. A dose taken outside the plan, perhaps before the plan changed, is
 * listed instead of the next planned one of its day. So it can be unchecked, and the user is not asked to take it
 * twice.
 */
export function slotsToday({ timeSlots, doses }: Pick<UserSupplement, 'timeSlots' | 'doses'>) {
  const unplanned = (taken: Slots) => [...taken].filter((slot) => !timeSlots.includes(slot));
  // An unplanned dose since midnight may have been the one for bedtime.
  const bedtimeDay = new Set([...doses.bedtimeDay, ...unplanned(doses.today)]);
  return ofBothDays({ ...doses, bedtimeDay }, (taken) => {
    const others = unplanned(taken);
    const left = timeSlots.filter((slot) => !taken.has(slot)).slice(others.length);
    return [...others, ...timeSlots.filter((slot) => taken.has(slot) || left.includes(slot))];
  });
}

/** Whether nothing is left to take today. The plan may have fewer slots than the frequency has doses. */
export const isDoneToday = (supplement: UserSupplement): boolean =>
  supplement.takenToday || slotsToday(supplement).every((slot) => supplement.takenSlots.has(slot));

export const withDoses = (supplement: UserSupplement, doses: Doses): UserSupplement => ({
  ...supplement,
  ...progress(doses, supplement.dosesRequired),
});
