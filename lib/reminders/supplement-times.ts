import { ALL_TIME_SLOTS, type SupplementTimeSlot } from '@/constants/supplement-slots';
import { callTable } from '@/lib/http/table';
import { isTextList } from '@/lib/utils/json';

/** The reminder time for each part of the day */
const SUPPLEMENT_SLOT_TIMES: Record<SupplementTimeSlot, string> = {
  midnight: '01:00',
  dawn: '05:30',
  morning: '08:00',
  forenoon: '10:30',
  noon: '12:30',
  afternoon: '15:30',
  evening: '18:00',
  night: '20:00',
  before_bed: '21:30',
};

interface Row {
  time_slots: unknown;
  /** Used in older records, which have no `time_slots` */
  time_of_day: string | null;
}

/** The times at which any of the supplements is due, in order. Unknown slots are ignored. */
export function timesOfSupplements(rows: readonly Row[]): string[] {
  const slots = new Set(
    rows.flatMap(({ time_slots, time_of_day }) =>
      isTextList(time_slots) && time_slots.length > 0 ? time_slots : [time_of_day || 'morning'],
    ),
  );
  return ALL_TIME_SLOTS.filter((slot) => slots.has(slot)).map((slot) => SUPPLEMENT_SLOT_TIMES[slot]);
}

/** The times for the user's active supplements. Empty when they cannot be read. */
export async function loadSupplementTimes(userId: string): Promise<string[]> {
  const result = await callTable<Row[]>('GET', 'user_supplements', {
    query: { user_id: `eq.${userId}`, active: 'eq.true', select: 'time_slots,time_of_day' },
    silent: true,
    label: 'loadSupplementTimes',
  });
  return result.success ? timesOfSupplements(result.data ?? []) : [];
}
