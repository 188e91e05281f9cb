/*
 * Drives the toast bus and the quota notice with a fake clock and compares what a subscribed
 * listener receives. The toast counter and both repeat guards live in module scope, so the modules
 * are loaded anew before each test and numbering restarts at 1. The listener writes id, type and
 * message into one string, which lets a single comparison check order, numbering and text.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';

let bus: typeof import('@/lib/net-toast');
let kv: typeof import('@/lib/kv').kv;
let shown: string[];

beforeEach(async () => {
  vi.useFakeTimers({ now: 1_000_000 });
  vi.resetModules();
  // Loaded after the reset as well, so that a language set here reaches the fresh toast module.
  ({ kv } = await import('@/lib/kv'));
  bus = await import('@/lib/net-toast');
  shown = [];
  bus.NetToast._subscribe((toast) => shown.push(`${toast.id} ${toast.type} ${toast.message}`));
});

describe('toasts', () => {
  it('shows a steady failure once every three seconds', () => {
    // The calls fall at 0, 1,000, 2,900 and 3,000 ms. Dropped repeats neither restart the three
    // seconds nor use up a number, so the last call shows toast 2.
    for (const step of [0, 1_000, 1_900, 100]) {
      vi.advanceTimersByTime(step);
      bus.NetToast.show('offline');
    }
    expect(shown).toEqual(['1 error offline', '2 error offline']);
  });

  it('drops only a repeat of the last one, of the same look', () => {
    bus.NetToast.error('a');
    bus.NetToast.warning('a');
    bus.NetToast.error('a');
    expect(shown).toEqual(['1 error a', '2 warning a', '3 error a']);
  });
});

describe('quota notice', () => {
  it.each([
    [{ endpoint: 'ravo', current: 5, limit: 5 }, 'zh', '今日 Ravo 语音 AI 次数已用完（5/5），UTC 0:00 重置'],
    [{}, 'zh', '今日 该功能 次数已用完（?/?），UTC 0:00 重置'],
    [
      { endpoint: 'new_one', limit: 3 },
      'en',
      'Daily limit reached for new_one (?/3). Resets at UTC midnight.',
    ],
    [{ current: 0, limit: 0 }, 'en', 'Daily limit reached for this feature (0/0). Resets at UTC midnight.'],
  ])('%j in %s', (reply, language, text) => {
    kv.set('app_language', language);
    expect(bus.notifyIfQuotaExceeded({ quota_exceeded: true, ...reply })).toBe(true);
    expect(shown).toEqual([`1 warning ${text}`]);
  });

  it('tells the same count once in ten seconds, a new count at once', () => {
    const reply = { quota_exceeded: true, endpoint: 'ravo', current: 5, limit: 5 };
    bus.notifyIfQuotaExceeded(reply);
    vi.advanceTimersByTime(9_999);
    expect(bus.notifyIfQuotaExceeded(reply)).toBe(true);
    expect(shown).toHaveLength(1);
    // The guard's key changes from "ravo:5/5" to "ravo:6/5", so the ten seconds do not apply.
    bus.notifyIfQuotaExceeded({ ...reply, current: 6 });
    expect(shown).toHaveLength(2);
  });

  it('stays quiet for silent replies and for all that are none', () => {
    const logged = vi.spyOn(console, 'log').mockImplementation(() => {});
    expect(bus.notifyIfQuotaExceeded({ quota_exceeded: true, silent: true })).toBe(true);
    expect(logged).toHaveBeenCalledOnce();
    logged.mockRestore();
    for (const reply of [null, undefined, 'quota_exceeded', {}, { quota_exceeded: false }]) {
      expect(bus.notifyIfQuotaExceeded(reply)).toBe(false);
    }
    expect(shown).toEqual([]);
  });
});
