/*
 * Tests the logic behind the home tab under a fake clock: the energy burned so far, what the
 * evaluation receives, the daily carrying of the weight and the timing of the tour offer. Only the
 * recording of the weight is mocked here; the weight and tour tests drive the code through the
 * auth state, the stored values and app events. The order of steps within a test matters, since
 * each step builds on the state left by the one before.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { beginPeriod } from '@/lib/auth/signed-in-period';
import { patchAuth } from '@/lib/auth/state';
import { energyOfToday, NO_ACTIVITY } from '@/lib/home/energy';
import { energyForEvaluation, leaveForRavo } from '@/lib/home/evaluation';
import { offerHomeTour } from '@/lib/home/tour-start';
import { carryWeight } from '@/lib/home/weight-carry';
import { setTourBlocker } from '@/lib/home-tour/flags';
import { kv } from '@/lib/kv';
import { recordTodayWeight } from '@/lib/records/activity';
import { APP_EVENT_WELCOME_DONE, emitAppEvent } from '@/lib/tab-events';
import type { ProfileRow } from '@/lib/tables/profile-row';

vi.mock('@/lib/records/activity', () => ({ recordTodayWeight: vi.fn(async () => true) }));

beforeEach(() => {
  vi.useFakeTimers();
  // Without a zone the time is local, so the date and the elapsed half of the day are the same
  // wherever the tests run.
  vi.setSystemTime(new Date('2026-03-09T12:00'));
});
afterEach(() => {
  vi.useRealTimers();
  // Forgets the recorded calls but keeps the mock's default answer of true.
  vi.clearAllMocks();
});

describe("the day's energy", () => {
  const anna = {
    gender: 'female',
    height: 165,
    weight: 60,
    birthday: '1990-05-01',
    body_fat_percentage: null,
  } as const;
  const day = { profile: anna, consumed: 900, activity: NO_ACTIVITY, now: new Date('2026-03-09T12:00') };

  it('grows through the day', () => {
    const noon = energyOfToday(day);
    const evening = energyOfToday({ ...day, now: new Date('2026-03-09T18:00') });
    // Half of the 1295 kcal is 648 when rounded, and 90 for digesting the 900 eaten make 738. By
    // 18:00 it is 971 + 90 = 1061.
    expect(noon).toMatchObject({ bmr: 1295, bmrElapsed: 648, tef: 90, exercise: 0, total: 738 });
    expect(evening?.total).toBe(1061);
  });

  it('counts what the phone has measured', () => {
    const output = {
      steps_count: 8000,
      exercise_calories_burned: 400,
      exercise_duration_minutes: 45,
      exercise_type: 'walking',
    };
    expect(energyOfToday({ ...day, activity: { output, workouts: [] } })).toMatchObject({
      exercise: 400,
      useAEB: true,
    });
  });

  it.each(['gender', 'height', 'weight', 'birthday'] as const)('needs the %s', (field) => {
    expect(energyOfToday({ ...day, profile: { ...anna, [field]: null } })).toBeNull();
  });

  it('tells the evaluation of the whole day, halves up', () => {
    const energy = energyOfToday(day)!;
    const projected = (consumed: number) => energyForEvaluation(energy, consumed).projectedDeficit;
    // Halves round towards the larger number, so 546.5 becomes 547 but -546.5 becomes -546.
    expect([projected(energy.totalFull - 546.5), projected(energy.totalFull + 546.5)]).toEqual([547, -546]);
    // The deficit so far stays unrounded: 738 - 900.5.
    expect(energyForEvaluation(energy, 900.5).deficit).toBe(-162.5);
  });
});

it('leaves Ravo an evaluation of which only the status has arrived', () => {
  leaveForRavo({ status: 'Balanced' });
  expect(kv.getJson('ravo_review_context')).toEqual({ text: '', status: 'Balanced' });
});

it('carries a weight once for each day and value, and again after a failure', async () => {
  const record = vi.mocked(recordTodayWeight);
  record.mockResolvedValueOnce(false);
  // The weight must also be in the profile, because carryWeight compares the two before it records
  // anything.
  const show = (weight: number) => patchAuth({ profile: { id: 'anna', weight } as ProfileRow });
  for (const weight of [68.5, 68.5, 68.5, 68]) {
    show(weight);
    await carryWeight('anna', weight);
  }
  vi.setSystemTime(new Date('2026-03-10T12:00'));
  await carryWeight('anna', 68);
  // The next morning, another phone has changed the weight, and this one still holds the old profile.
  vi.setSystemTime(new Date('2026-03-11T12:00'));
  // carryWeight first waits for the period's background work. By then the profile says 67, so the
  // outdated 68 is not recorded.
  void beginPeriod('anna').inBackground(async () => show(67));
  await carryWeight('anna', 68);
  // The first 68.5 fails and is tried again, the third is skipped as already carried. Then 68
  // counts as a new value, and once more on the next day.
  expect(record.mock.calls.map(([, weight]) => weight)).toEqual([68.5, 68.5, 68, 68]);
});

describe('the offer of the tour', () => {
  beforeEach(() => setTourBlocker('splash', false));

  it('waits until nothing covers home, then for the welcome', () => {
    setTourBlocker('update', true);
    const open = vi.fn();
    let welcomed = false;
    offerHomeTour({ isWelcomed: () => welcomed, open });
    // The first attempt, after 1100 ms, finds the tab covered and from then on waits for the event
    // instead of a timer.
    vi.advanceTimersByTime(5000);
    setTourBlocker('update', false);
    vi.advanceTimersByTime(700);
    expect(open).not.toHaveBeenCalled();

    // Must be set before the timer ends: the event only starts another attempt, which asks
    // isWelcomed again.
    welcomed = true;
    emitAppEvent(APP_EVENT_WELCOME_DONE);
    vi.advanceTimersByTime(599);
    expect(open).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect(open).toHaveBeenCalledTimes(1);
  });

  // After 500 ms the first timer is still running; after 2000 ms the offer is listening for the
  // end of the blocker. Withdrawing has to stop both.
  it.each([500, 2000])('is gone when the user leaves home after %i ms', (ms) => {
    setTourBlocker('update', true);
    const open = vi.fn();
    const withdraw = offerHomeTour({ isWelcomed: () => true, open });
    vi.advanceTimersByTime(ms);
    withdraw();
    setTourBlocker('update', false);
    vi.advanceTimersByTime(5000);
    expect(open).not.toHaveBeenCalled();
  });
});
