/*
 * Tests how a plan and the doses taken become today's list, and how a plan adapts to another
 * frequency. The first table uses one set of doses for both days, the second tells last night from
 * today, and the third needs no doses. The rows hold only the fields that matter, hence the casts.
 */
import { expect, it } from 'vitest';

import type { SupplementTimeSlot } from '@/constants/supplement-slots';

import {
  isDoneToday,
  slotsToday,
  supplementFrom,
  type SupplementFrequency,
  type SupplementRow,
  timesFor,
  withDoses,
} from './model';

type Slots = SupplementTimeSlot[];

// In "one of two doses", the unplanned morning replaces noon, the first open slot. Night stays
// open, and 1 of 2 doses is not enough.
it.each<[string, string, Slots, Slots, Slots, boolean]>([
  ['the plan', 'daily', ['noon'], [], ['noon'], false],
  ['a part of it taken', 'twice_daily', ['morning', 'night'], ['morning'], ['morning', 'night'], false],
  ['fewer times than doses', 'twice_daily', ['noon'], ['noon'], ['noon'], true],
  ['the same time twice', 'twice_daily', ['noon', 'noon'], ['noon'], ['noon'], true],
  ['a dose of an earlier plan', 'daily', ['noon'], ['morning'], ['morning'], true],
  ['one of two doses', 'twice_daily', ['noon', 'night'], ['morning'], ['morning', 'night'], false],
  ['an additional dose', 'daily', ['noon'], ['noon', 'night'], ['night', 'noon'], true],
])('lists %s: %s, planned %j, taken %j', (_, frequency, time_slots, taken, listed, done) => {
  const pill = supplementFrom({ frequency, time_slots } as SupplementRow, new Set(taken));
  expect([slotsToday(pill), isDoneToday(pill)]).toEqual([listed, done]);
});

// A dose at midnight is unplanned today, so it also counts for last night and replaces Bedtime.
// One at noon yesterday does the same but is not listed itself, which leaves an empty list that
// counts as done.
it.each<[string, Slots, Slots, Slots, Slots, boolean]>([
  ['a dose that was taken', ['before_bed'], ['before_bed'], [], ['before_bed'], true],
  ['one that was not', ['before_bed'], [], [], ['before_bed'], false],
  ['none, since it was taken at noon', ['before_bed'], ['noon'], [], [], true],
  ['none, since it was taken after midnight', ['before_bed'], [], ['midnight'], ['midnight'], true],
  ['one of an earlier plan, and today’s', ['morning'], ['before_bed'], [], ['morning', 'before_bed'], false],
])('until 5:00 lists for last night %s: planned %j, taken yesterday %j, today %j', (_, ...night) => {
  const [time_slots, yesterday, today, listed, done] = night;
  const pill = withDoses(supplementFrom({ time_slots } as SupplementRow), {
    today: new Set(today),
    bedtimeDay: new Set(yesterday),
  });
  expect([slotsToday(pill), isDoneToday(pill)]).toEqual([listed, done]);
});

// Planned slots keep their order and are not sorted by time. Bedtime already covers the evening,
// so three doses add morning and noon.
it.each<[Slots, SupplementFrequency, Slots]>([
  [['morning', 'noon', 'evening'], 'daily', ['morning']],
  [['night', 'morning', 'noon'], 'twice_daily', ['night', 'morning']],
  [['morning'], 'twice_daily', ['morning', 'evening']],
  [['before_bed'], 'three_daily', ['before_bed', 'morning', 'noon']],
  [['evening', 'night'], 'three_daily', ['evening', 'night', 'morning']],
  [['noon', 'night'], 'twice_daily', ['noon', 'night']],
])('%j become %s: %j', (planned, frequency, times) => {
  expect(timesFor(frequency, planned)).toEqual(times);
});
