import type { SupplementTimeSlot } from '@/constants/supplement-slots';
import { minuteOfDay, toMinutes } from '@/lib/dates/clock-time';
import { getLocalDateString } from '@/lib/dates/local-date';
import { doseDate } from '@/lib/records/dose-date';
import { loadReminderSettingsLocal } from '@/lib/reminders/settings';
import { slotsToday, type UserSupplement } from '@/lib/supplements/model';

interface RulerSlot {
  key: SupplementTimeSlot;
  /** The hour at which the next slot begins. It can differ from the hours that users see (`h24`, `h12`). */
  until: number;
  h24: string;
  h12: string;
}

export const RULER_SLOTS: readonly RulerSlot[] = [
  { key: 'midnight', until: 5, h24: '0:00-5:00', h12: '12-5AM' },
  { key: 'dawn', until: 6, h24: '5:00-6:00', h12: '5-6AM' },
  { key: 'morning', until: 9, h24: '6:00-9:00', h12: '6-9AM' },
  { key: 'forenoon', until: 11, h24: '9:00-11:00', h12: '9-11AM' },
  { key: 'noon', until: 14, h24: '11:00-13:00', h12: '11AM-1PM' },
  { key: 'afternoon', until: 18, h24: '14:00-17:00', h12: '2-5PM' },
  { key: 'evening', until: 20, h24: '18:00-20:00', h12: '6-8PM' },
  { key: 'night', until: 22, h24: '20:00-22:00', h12: '8-10PM' },
  { key: 'before_bed', until: 24, h24: '22:00-24:00', h12: '10PM-12' },
];

/** Index of the current slot on the card's ruler. */
export const getCurrentSlotIdx = (now: Date): number =>
  RULER_SLOTS.findIndex(({ until }) => now.getHours() < until);

/** The date for which a dose counts that is checked in now in this slot. */
export const doseDateOf = (slotIndex: number, now: Date): string => doseDate(RULER_SLOTS[slotIndex].key, now);

/** Older lists contain other times, such as "with_meal". They count as the morning. */
const mapToSlot = (time: string) => RULER_SLOTS.find(({ key }) => key === time)?.key ?? 'morning';

/** The supplements that are listed in a slot today, and how many of them are not taken yet. */
export function planOfSlot(supplements: readonly UserSupplement[], slot: SupplementTimeSlot) {
  const planned = supplements.filter((supplement) => slotsToday(supplement).map(mapToSlot).includes(slot));
  return { planned, left: planned.filter(({ takenSlots }) => !takenSlots.has(slot)).length };
}

/**
 * The slot to open for the doses that are due. Late at night this is `before_bed`, unless something is planned for
 * `midnight` itself. In the `dawn` slot it is not, because last night's dose would look like that of the morning.
 */
export function dueSlot(
  supplements: readonly UserSupplement[],
  slot: SupplementTimeSlot,
  now: Date,
): SupplementTimeSlot {
  const isPlanned = (key: SupplementTimeSlot) => planOfSlot(supplements, key).planned.length > 0;
  const isNight = doseDate('before_bed', now) !== getLocalDateString(now);
  return isNight && slot === 'midnight' && !isPlanned(slot) && isPlanned('before_bed') ? 'before_bed' : slot;
}

/** The slots of the reminder page follow the hours at which people are reminded, not the ruler's hours. */
const REMINDER_SLOT_HOURS: readonly (readonly [SupplementTimeSlot, until: number])[] = [
  ['midnight', 4],
  ['dawn', 6],
  ['morning', 10],
  ['forenoon', 12],
  ['noon', 14],
  ['afternoon', 17],
  ['evening', 19],
  ['night', 21],
];

export const getCurrentSlot = (now: Date): SupplementTimeSlot =>
  REMINDER_SLOT_HOURS.find(([, until]) => now.getHours() < until)?.[0] ?? 'before_bed';

/** Index of the slot of today's last reminder, which opens even if an older reminder was tapped. */
export function getRemindedSlotIdx(now: Date): number {
  const { enabled = false, times = [] } = loadReminderSettingsLocal()?.supplement ?? {};
  const rung = times.map(toMinutes).filter((minute) => minute <= minuteOfDay(now));
  if (!enabled || rung.length === 0) return getCurrentSlotIdx(now);
  const last = new Date(now);
  last.setHours(0, Math.max(...rung));
  return RULER_SLOTS.findIndex(({ key }) => key === getCurrentSlot(last));
}
