import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';

import { coffeeAliases, supplementAliases } from './aliases';

let intents: typeof import('@/lib/app-intents');

beforeEach(async () => {
  vi.useFakeTimers();
  vi.resetModules();
  intents = await import('@/lib/app-intents');
});
afterEach(() => vi.useRealTimers());

const open = (path: string) => intents.redirectSystemPath({ path, initial: false });

describe('links', () => {
  it.each([
    ['la/water', '/water', 'water'],
    ['zuruvuz://la/meal?from=card', '/', 'recognize'],
    ['/la/ravo', '/', 'ravo'],
    ['la/waterfall', 'la/waterfall', null],
    ['xla/water', 'xla/water', null],
    ['la/tea', 'la/tea', null],
  ])('%s leads to %s', (path, route, action) => {
    const heard = vi.fn();
    intents.subscribeLiveActivityActions(heard);
    expect(open(path)).toBe(route);
    expect(heard.mock.calls).toEqual(action ? [[action]] : []);
  });

  it('keep the newest action for the first who listens', () => {
    open('la/water');
    open('la/coffee');
    const [first, second] = [vi.fn(), vi.fn()];
    intents.subscribeLiveActivityActions(first);
    intents.subscribeLiveActivityActions(second);
    vi.advanceTimersByTime(299);
    expect(first).not.toHaveBeenCalled();
    vi.advanceTimersByTime(1);
    expect(first.mock.calls).toEqual([['coffee']]);
    expect(second).not.toHaveBeenCalled();
  });
});

it('hands a waiting picture out once', () => {
  intents.setPendingAnalyzeImage('file:a');
  intents.setPendingAnalyzeImage('file:b');
  expect([intents.takePendingAnalyzeImage(), intents.takePendingAnalyzeImage()]).toEqual(['file:b', null]);
});

describe('other names', () => {
  it.each([
    ['Vitamin D3 2000 IU Softgels', ['Vitamin D3', '维生素D', '维D', 'Vitamin D', 'Vit D']],
    ['鱼油软胶囊 1000mg', ['鱼油', '欧米伽3', 'Fish Oil', 'Omega-3']],
    ['Vit C', ['维生素C', '维C', 'Vitamin C']],
    ['DHA', []],
    [
      'Calcium + Vitamin D3 (Extra Strength)',
      ['Calcium Vitamin D3', '维生素D', '维D', 'Vitamin D', 'Vit D', '钙', '钙片', 'Calcium'],
    ],
    ['Environ Drops', ['Environ']],
  ])('%s', (name, aliases) => {
    expect(supplementAliases(name)).toEqual(aliases);
  });

  it.each([
    ['Latte · Oat milk', ['Latte']],
    ['美式咖啡（大杯）', ['美式咖啡']],
    ['Espresso', []],
  ])('%s', (name, aliases) => {
    expect(coffeeAliases(name)).toEqual(aliases);
  });
});
