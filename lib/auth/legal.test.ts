/*
 * Checks the consent functions against a test backend, whose tables it also reads and changes
 * directly by SQL. The tests share one signed-up user and the same tables, so their order matters:
 * the first needs both published documents, and the last deletes them.
 */
import { afterAll, beforeAll, expect, it } from 'vitest';

import { startTestBackend, type TestBackend } from '@/backend/testing';

let backend: TestBackend;
let legal: typeof import('./legal');
let userId: string;

beforeAll(async () => {
  backend = await startTestBackend();
  // A static import would load the module, and with it the Supabase client, before the backend has
  // started.
  legal = await import('./legal');
  const { supabase } = await import('@/lib/supabase');
  const email = 'reader@example.com';
  await supabase.auth.signUp({ email, password: 'secret1' });
  const { data } = await supabase.auth.verifyOtp({ email, token: backend.codeTo(email), type: 'signup' });
  userId = data.user!.id;
});
afterAll(() => backend.close());

it('asks again for every new version, and keeps the time of the first consent', async () => {
  const first = await legal.fetchLegalVersions();
  expect(first).toEqual({ terms: expect.any(String), privacy: expect.any(String) });
  const accepted = async () =>
    legal.hasAccepted((await legal.fetchAgreements(userId))!, (await legal.fetchLegalVersions())!);
  expect(await accepted()).toBe(false);

  expect(await legal.acceptLegalVersions(userId, first!)).toBe(true);
  expect(await accepted()).toBe(true);
  const stored = () =>
    backend.sql('select * from public.user_agreements where user_id = $1 order by doc_type', [userId]);
  const rows = await stored();
  expect(rows).toHaveLength(2);
  expect(await legal.acceptLegalVersions(userId, first!)).toBe(true);
  // The rows are compared with `accepted_at` included, so a repeated consent may neither add a row
  // nor change the time of the first.
  expect(await stored()).toEqual(rows);

  await backend.sql(`update public.app_legal_versions set version = '2' where doc_type = 'privacy'`);
  expect(await accepted()).toBe(false);
  expect(await legal.acceptLegalVersions(userId, (await legal.fetchLegalVersions())!)).toBe(true);
  expect(await accepted()).toBe(true);
  // The unchanged terms conflict with their existing row and are skipped, while version 2 of the
  // privacy text is new: 2 + 1 = 3.
  expect(await stored()).toHaveLength(3);
});

it('tells when a consent was not stored', async () => {
  const stranger = '00000000-0000-4000-8000-000000000000';
  expect(await legal.acceptLegalVersions(stranger, { terms: '1', privacy: '1' })).toBe(false);
});

it('needs both documents to name versions, and any to give texts', async () => {
  await backend.sql(`delete from public.app_legal_versions where doc_type = 'privacy'`);
  // One row is left, which is too few for `versionsOf` but enough for `fetchLegalDocs`.
  expect(await legal.fetchLegalVersions()).toBeNull();
  expect(await legal.fetchLegalDocs()).toEqual([expect.objectContaining({ doc_type: 'terms' })]);
  await backend.sql('delete from public.app_legal_versions');
  expect(await legal.fetchLegalDocs()).toBeNull();
});
