/*
 * Checks what `evaluationContext` passes on about conditions, goal and units. The context builder
 * and the goal are mocked, while the code that words the memories and notes is real. The mocked
 * builder hands out the shared object `known`, whose memory `memoriesWith` replaces before each
 * call.
 */
import { expect, it, vi } from 'vitest';

import { evaluateDay } from '@/backend/functions/ai/reviews/day-evaluation';
import { buildStaticMemoryContent } from '@/lib/ai-context/goal-memory-text';
import { evaluationContext } from '@/lib/evaluation/context';
import { setWaterUnit } from '@/lib/settings/units';
import type { ProfileRow } from '@/lib/tables/profile-row';

/**
 * `vi.mock` calls are moved above the imports, so the object they refer to is created by
 * `vi.hoisted`.
 */
const known = vi.hoisted(() => ({ memory: '', supplements: '' }));

vi.mock('@/lib/ai-context/builder', () => ({
  AIContextBuilder: class {
    build = async () => ({ raw: known });
  },
}));
vi.mock('@/lib/records/goal', () => ({
  getActiveGoal: async () => ({ success: true, data: { daily_deficit: 400 } }),
}));

const profile = { gender: 'female', health_conditions: ['gout'] } as unknown as ProfileRow;
/**
 * The expected line is built by the app's own function, so a change of wording does not break the
 * test.
 */
const summary = `- ${buildStaticMemoryContent(profile, null)}`;
const memoriesWith = async (memory: string, who: ProfileRow | null = profile) => {
  Object.assign(known, { memory });
  return (await evaluationContext({ userId: 'anna', locale: 'en', profile: who })).memories;
};

it('tells of the conditions once, also before they are stored as a memory', async () => {
  expect(summary).toContain('Gout');
  expect(await memoriesWith('')).toEqual([summary]);
  expect(await memoriesWith('- Likes tea')).toEqual([`${summary}\n- Likes tea`]);
  expect(await memoriesWith(`${summary}\n- Likes tea`)).toEqual([`${summary}\n- Likes tea`]);
  // Without a profile, memory or supplements the field is absent, not an empty list.
  expect(await memoriesWith('', null)).toBeUndefined();
});

it('asks for a gap only where it does no harm', async () => {
  const told = async (change: Partial<ProfileRow>) =>
    evaluationContext({ userId: 'anna', locale: 'en', profile: { ...profile, ...change } });
  expect(await told({})).toMatchObject({ goalGap: 400, profileContext: undefined });
  // In pregnancy the goal's 400 is withheld and the warning takes its place.
  expect(await told({ reproductive_mode: 'pregnant' })).toMatchObject({
    goalGap: undefined,
    profileContext: expect.stringContaining('Do not encourage this user to eat less'),
  });
});

it('asks for ounces where the user drinks in them', async () => {
  const told = async () => (await evaluationContext({ userId: 'anna', locale: 'en' })).profileContext;
  expect(await told()).toBeUndefined();
  setWaterUnit('oz');
  const note = (await told()) ?? '';
  // The unit is shared by the whole module and is set back here. The ounces below therefore come
  // from the note: at about 29.57 ml each, 591 ml is 20 and 2957 ml is 100.
  setWaterUnit('ml');
  const day = { water: { current: 591, target: 2957 } };
  const { recommendation } = evaluateDay(day, '2026-03-05 09:00', 'en', note);
  expect(recommendation).toContain('20 of 100 oz water');
});
