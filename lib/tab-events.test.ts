/*
 * Checks the event bus and the tour flags against fresh copies of both modules. The bus keeps its
 * listeners at module level, so without the reset those of one test would still be called in the
 * next. The two copies belong together: the tour tests listen on `bus` for what `tour` emits.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';

let bus: typeof import('@/lib/tab-events');
let tour: typeof import('@/lib/home-tour/flags');

beforeEach(async () => {
  // Must come before the imports, which would otherwise return the cached modules with their old
  // state.
  vi.resetModules();
  bus = await import('@/lib/tab-events');
  tour = await import('@/lib/home-tour/flags');
});

describe('events', () => {
  it('calls the listeners in order, past one that throws', () => {
    // Keeps the expected error out of the test output and records it for the check below.
    const logged = vi.spyOn(console, 'error').mockImplementation(() => {});
    const heard: string[] = [];
    bus.onAppEvent('meals-changed', () => heard.push('first'));
    bus.onAppEvent('meals-changed', () => {
      throw new Error('broken view');
    });
    const off = bus.onAppEvent('meals-changed', () => heard.push('last'));
    bus.emitAppEvent('meals-changed');
    off();
    // Unsubscribing a second time does nothing and leaves the other listeners in place.
    off();
    bus.emitAppEvent('meals-changed');
    expect(heard).toEqual(['first', 'last', 'first']);
    expect(logged).toHaveBeenCalledWith('[AppEvent] meals-changed error:', expect.any(Error));
    logged.mockRestore();
  });

  it('calls a listener once that subscribes anew while it is called, from then on as the last', () => {
    const heard: string[] = [];
    // `off` is declared further down, which works because this body first runs at the emit.
    const renewing = () => {
      heard.push('renewing');
      off();
      off = bus.onAppEvent('day-changed', renewing);
    };
    let off = bus.onAppEvent('day-changed', renewing);
    bus.onAppEvent('day-changed', () => heard.push('steady'));
    bus.emitAppEvent('day-changed');
    bus.emitAppEvent('day-changed');
    // The first emit goes through a copy of the list: renewing, steady. By then renewing has moved
    // to the end of the set, so the second emit gives steady, renewing.
    expect(heard).toEqual(['renewing', 'steady', 'steady', 'renewing']);
  });

  it('keeps events with and without a payload apart, also under one name', () => {
    const plain = vi.fn();
    const loaded = vi.fn();
    // 'reminder-tap' is no plain event, so the cast is needed to register the same name in both
    // registries.
    bus.onAppEvent('reminder-tap' as never, plain);
    bus.onAppEventWithPayload('reminder-tap', loaded);
    bus.emitAppEventWithPayload('reminder-tap', { reminderType: 'meal', mealType: 'lunch' });
    expect(plain).not.toHaveBeenCalled();
    bus.emitAppEvent('reminder-tap' as never);
    expect(loaded.mock.calls).toEqual([[{ reminderType: 'meal', mealType: 'lunch' }]]);
    expect(plain).toHaveBeenCalledTimes(1);
  });
});

describe('tour flags', () => {
  it('tells once when the last overlay goes, and the splash is there from the start', () => {
    const unblocked = vi.fn();
    bus.onAppEvent('tour-unblocked', unblocked);
    expect(tour.isTourBlocked()).toBe(true);
    tour.setTourBlocker('legal', false);
    tour.setTourBlocker('update', true);
    tour.setSplashDone(true);
    // The splash no longer blocks, but 'update' does, so the event has to wait.
    expect(tour.activeTourBlockers()).toEqual(['update']);
    expect(unblocked).not.toHaveBeenCalled();
    tour.setTourBlocker('update', false);
    // Repeats a call that changes nothing, to show that the event is not sent again.
    tour.setSplashDone(true);
    expect(unblocked).toHaveBeenCalledTimes(1);
  });

  it('remembers for each user who has seen the tour', () => {
    tour.markHomeTourSeen('anna', 'done');
    expect([tour.isHomeTourSeen('anna'), tour.isHomeTourSeen('ben')]).toEqual([true, false]);
    tour.resetHomeTourSeen('anna');
    expect(tour.isHomeTourSeen('anna')).toBe(false);
  });

  it('counts as seen when the store cannot be read', async () => {
    // Imported here, after the reset, to get the same store object that `tour` uses.
    const store = (await import('@/lib/platform/kv-store')).kvStore;
    const broken = vi.spyOn(store, 'get').mockImplementation(() => {
      throw new Error('unreadable');
    });
    // Nobody marked the tour as seen in this test, so the true comes from the failed read alone.
    expect(tour.isHomeTourSeen('anna')).toBe(true);
    broken.mockRestore();
  });
});
