import { expect, it, vi } from 'vitest';

import { buildStaticMemoryContent } from '@/lib/ai-context/goal-memory-text';
import { evaluationContext } from '@/lib/evaluation/context';
import type { ProfileRow } from '@/lib/tables/profile-row';

const known = vi.hoisted(() => ({ memory: '', supplements: '' }));

vi.mock('@/lib/ai-context/builder', () => ({
  AIContextBuilder: class {
    build = async () => ({ raw: known });
  },
}));
vi.mock('@/lib/records/goal', () => ({ getActiveGoal: async () => ({ success: true, data: null }) }));

const profile = { gender: 'female', health_conditions: ['gout'] } as unknown as ProfileRow;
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
  expect(await memoriesWith('', null)).toBeUndefined();
});
