/*
 * Checks which events the onboarding funnel posts, using a `fetch` that records the body and the
 * Authorization header and then fails. Each test loads the module afresh through `start`, because
 * the furthest step is kept in a module variable. The stub records before it throws, so `sent` can
 * be read right after a call without waiting.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';

let sent: Record<string, unknown>[];
let tokens: Set<unknown>;

/** Loads the module afresh, as after a restart of the app. The stored values stay. */
async function start() {
  vi.resetModules();
  return import('./onboarding-funnel');
}

beforeEach(() => {
  [sent, tokens] = [[], new Set()];
  vi.stubEnv('EXPO_PUBLIC_SUPABASE_ANON_KEY', 'anon');
  vi.stubGlobal('fetch', async (_: string, init: { body: string; headers: Record<string, string> }) => {
    sent.push(JSON.parse(init.body));
    tokens.add(init.headers.Authorization);
    throw new TypeError('offline');
  });
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
});

it('reports each step once, the furthest first time, and survives being offline', async () => {
  const funnel = await start();
  // The second 1 is dropped because 2 was already reported. Step 25 has no label in the list and
  // falls back to "Step 25".
  for (const step of [0, 1, 2, 1, 3, 25]) funnel.trackOnboardingStep(step, 'en');
  expect(sent.map(({ step, stepLabel }) => [step, stepLabel])).toEqual([
    [0, 'Welcome'],
    [1, 'Intro'],
    [2, 'Terms'],
    [3, 'Gender'],
    [25, 'Step 25'],
  ]);
  funnel.trackOnboardingComplete(undefined, 'zh');
  // Completion takes the larger of 25 and 21, so the step never goes back, while the label stays
  // that of step 21. The pattern also rules out the fallback id "unknown", which has no hyphen.
  expect(sent.at(-1)).toEqual({
    deviceId: expect.stringMatching(/^[0-9a-z]+-[0-9a-z]{1,10}$/),
    platform: 'android',
    step: 25,
    stepLabel: 'All Set',
    completed: true,
    locale: 'zh',
  });
  expect([...tokens]).toEqual(['Bearer anon']);
});

it('completes with "All Set" after an earlier step and names the user', async () => {
  const funnel = await start();
  funnel.trackOnboardingStep(17, 'en');
  funnel.trackOnboardingComplete('anna', 'en');
  funnel.trackOnboardingActivated('anna', 'en');
  expect(sent.slice(1)).toMatchObject([
    { step: 21, stepLabel: 'All Set', completed: true, userId: 'anna' },
    { step: 22, stepLabel: 'Welcomed', activated: true, userId: 'anna' },
  ]);
  expect(new Set(sent.map(({ deviceId }) => deviceId)).size).toBe(1);
});
