/*
 * Signs in a user with a full profile on a test bench and prints the answers of reading and
 * creating today's nutrition. The service is imported once the bench has started.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';

import { type Bench, startBench } from '../../backend/test-bench';

let bench: Bench;
let ai: typeof import('@/lib/ai-service');
beforeAll(async () => {
  bench = await startBench();
  ai = await import('@/lib/ai-service');
});
afterAll(() => bench.close());

it('makes a day', async () => {
  const user = await bench.signIn({ weight: 60, height: 165, birthday: '1990-01-01', gender: 'female', activity_level: 'moderate', health_goal: 'maintain' });
  console.log(await ai.getTodayNutrition(user));
  console.log(await ai.createTodayNutrition(user));
});
