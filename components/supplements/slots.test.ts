import { expect, it } from 'vitest';

import { supplementFrom, type SupplementRow } from '@/lib/supplements/model';

import { getCurrentSlot, getCurrentSlotIdx, planOfSlot, RULER_SLOTS } from './slots';

it.each([
  ['00:00', 'midnight', 'midnight'],
  ['03:59', 'midnight', 'midnight'],
  ['04:00', 'midnight', 'dawn'],
  ['05:10', 'dawn', 'dawn'],
  ['09:30', 'forenoon', 'morning'],
  ['11:30', 'noon', 'forenoon'],
  ['13:59', 'noon', 'noon'],
  ['17:30', 'afternoon', 'evening'],
  ['19:30', 'evening', 'night'],
  ['21:00', 'night', 'before_bed'],
  ['23:59', 'before_bed', 'before_bed'],
])('at %s the card opens on %s and the reminder page on %s', (time, card, page) => {
  const now = new Date(`2027-03-05T${time}:00`);
  expect([RULER_SLOTS[getCurrentSlotIdx(now)].key, getCurrentSlot(now)]).toEqual([card, page]);
});

it('lists a supplement under each of its slots, and one for another time in the morning', () => {
  const pill = (id: string, columns: object, taken: 'noon'[] = []) =>
    supplementFrom({ id, ...columns } as SupplementRow, new Set(taken));
  const pills = [
    pill('a', { time_slots: ['noon', 'night'] }, ['noon']),
    pill('b', { time_slots: ['noon'] }),
    pill('c', { time_slots: [], time_of_day: 'with_meal' }),
    pill('d', { time_slots: ['with_meal'] }),
  ];
  const show = (slot: 'noon' | 'night' | 'morning') => {
    const { planned, left } = planOfSlot(pills, slot);
    return `${planned.map(({ id }) => id).join('')} ${left}`;
  };
  expect([show('noon'), show('night'), show('morning')]).toEqual(['ab 1', 'a 1', 'cd 2']);
});
