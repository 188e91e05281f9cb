import { afterAll, beforeAll, expect, it } from 'vitest';
import { startBackend, type RunningBackend } from './server';

let server: RunningBackend;
beforeAll(async () => {
  server = await startBackend({ dev: true, quiet: true });
});
afterAll(() => server.close());

it('runs sql as a user through the control path', async () => {
  const answer = await fetch(`${server.url}/__dev/sql`, {
    method: 'POST',
    headers: { 'x-zuruvuz-dev': '1' },
    body: JSON.stringify({
      sql: "select auth.uid() as id, current_user as role, date '2025-03-05' as day, now() as t, 5::int8 as n",
      as: '3f2b8c1e-0000-4000-8000-000000000001',
    }),
  });
  expect(await answer.json()).toMatchObject([
    { id: '3f2b8c1e-0000-4000-8000-000000000001', role: 'authenticated', day: '2025-03-05', n: 5 },
  ]);
});
