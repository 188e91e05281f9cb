/*
 * Reads and writes a user's supplements and reads their check-ins, through `callTable`. Each query
 * filters by the user's id, and inserts carry it in the body. The column builders turn camelCase
 * input into table columns: `insertSupplement` combines them itself, whereas `patchSupplement`
 * takes columns that are already built. Both writes ask for the stored row back and pass the
 * answer through `storedRow`, so callers get one row or a failure.
 */
import type { SupplementTimeSlot } from '@/constants/supplement-slots';
import { callTable, failed, firstRow } from '@/lib/http/table';
import { nutritionToDbPayload } from '@/lib/nutrition/food-record';
import {
  type GivenNutrition,
  nutritionFromDbRow,
  type SupplementFrequency,
  type SupplementRow,
  takenKey,
  type TakenSlots,
} from '@/lib/supplements/model';
import type { Result } from '@/lib/utils/result';

const TABLE = 'user_supplements';

/** The user's active supplements, the oldest first. */
export async function listSupplements(userId: string): Promise<Result<SupplementRow[]>> {
  const result = await callTable<SupplementRow[]>('GET', TABLE, {
    query: { user_id: `eq.${userId}`, active: 'eq.true', select: '*', order: 'created_at.asc' },
    silent: true,
    label: 'listSupplements',
  });
  // A success without data becomes a failure with an empty message. An empty array is truthy, so a
  // user without supplements still gets a success.
  return result.success && result.data
    ? { success: true, data: result.data }
    : failed(result.success ? '' : result.error);
}

interface TakenSlot {
  supplement_id: string;
  date: string;
  time_slot: SupplementTimeSlot;
}

/** The slots that were checked in since this day. */
export async function listTakenSlots(userId: string, since: string): Promise<Result<TakenSlots>> {
  const result = await callTable<TakenSlot[]>('GET', 'supplement_intake_log', {
    query: { user_id: `eq.${userId}`, date: `gte.${since}`, select: 'supplement_id,date,time_slot' },
    silent: true,
    label: 'listTakenSlots',
  });
  if (!result.success || !result.data) return failed(result.success ? '' : result.error);
  const taken: TakenSlots = new Map();
  for (const { supplement_id, date, time_slot } of result.data) {
    const key = takenKey(date, supplement_id);
    // `new Set(undefined)` is empty, so the first slot of a day and supplement needs no special
    // case. A slot that was logged twice counts once.
    taken.set(key, new Set(taken.get(key)).add(time_slot));
  }
  return { success: true, data: taken };
}

export interface SupplementPlan {
  dosage: string;
  frequency: SupplementFrequency;
  /** At least one */
  timeSlots: SupplementTimeSlot[];
  takeWithMeal: boolean;
}

export interface NewSupplement extends Omit<SupplementPlan, 'takeWithMeal'> {
  /** A supplement that is sent twice with the same id is stored once. The first answer may have been lost. */
  id?: string;
  name: string;
  takeWithMeal?: boolean;
  presetId?: string;
  nutrition?: GivenNutrition;
}

/**
 * `time_of_day` repeats the first slot, so the order of the list matters. An empty list gives `[]`
 * and 'morning'.
 */
const slotColumns = (timeSlots: readonly SupplementTimeSlot[]) => ({
  time_slots: timeSlots,
  time_of_day: timeSlots[0] ?? 'morning',
});

/** All 49 columns for nutrients. Those that the dose does not name become 0. */
export const nutritionColumns = (nutrition: GivenNutrition) =>
  nutritionToDbPayload(nutritionFromDbRow(nutrition));

/**
 * A field that is left out yields no key, so a patch built from this leaves its column alone.
 * `takeWithMeal: false` and an empty dosage are still written, because the test is for undefined.
 */
export const planColumns = ({ dosage, frequency, timeSlots, takeWithMeal }: Partial<SupplementPlan>) => ({
  ...(dosage !== undefined && { dosage }),
  ...(frequency !== undefined && { frequency }),
  ...(timeSlots && slotColumns(timeSlots)),
  ...(takeWithMeal !== undefined && { take_with_meal: takeWithMeal }),
});

/** Resolves to the row as it is stored. */
export async function insertSupplement(userId: string, input: NewSupplement): Promise<Result<SupplementRow>> {
  // With these defaults, sending an existing id again also overwrites its preset, meal flag and
  // nutrients: what the second input omits becomes null, false or 0.
  const { id, name, presetId = null, nutrition = {}, takeWithMeal = false, ...plan } = input;
  const result = await callTable<SupplementRow[]>('POST', TABLE, {
    query: { on_conflict: 'id' },
    prefer: 'return=representation,resolution=merge-duplicates',
    body: {
      id,
      user_id: userId,
      name,
      preset_id: presetId,
      ...planColumns({ ...plan, takeWithMeal }),
      ...nutritionColumns(nutrition),
    },
    silent: true,
    label: 'insertSupplement',
  });
  return storedRow(result);
}

/** Resolves to the row as it is stored. */
export async function patchSupplement(
  userId: string,
  id: string,
  columns: Readonly<Record<string, unknown>>,
): Promise<Result<SupplementRow>> {
  // Both filters must match, so an id that belongs to another user changes nothing and ends as '0
  // rows'.
  const result = await callTable<SupplementRow[]>('PATCH', TABLE, {
    query: { id: `eq.${id}`, user_id: `eq.${userId}` },
    prefer: 'return=representation',
    body: columns,
    silent: true,
    label: 'patchSupplement',
  });
  return storedRow(result);
}

/**
 * A write can succeed and still touch no row. That counts as a failure here, so a success always
 * carries a row.
 */
function storedRow(result: Awaited<ReturnType<typeof callTable<SupplementRow[]>>>): Result<SupplementRow> {
  if (!result.success) return failed(result.error);
  const row = firstRow(result);
  return row ? { success: true, data: row } : failed('0 rows');
}
