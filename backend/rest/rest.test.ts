import { createClient } from '@supabase/supabase-js';
import { afterAll, beforeAll, expect, it } from 'vitest';

import { startBackend, type RunningBackend } from '../server';

let backend: RunningBackend;
beforeAll(async () => {
  backend = await startBackend({ dev: true, quiet: true });
});
afterAll(() => backend.close());

it('starts and reads', async () => {
  const client = createClient(backend.url, backend.anonKey);
  const config = await client.from('app_config').select('id, maintenance_enabled').single();
  expect(config).toMatchObject({ error: null, data: { id: 1, maintenance_enabled: false } });
  expect((await client.from('sms_countries').select('*')).error?.code).toBe('42501');
  expect((await client.rpc('sms_supported_codes')).data).toEqual(['1', '44', '61']);
});
